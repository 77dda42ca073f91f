/*
 * Leads a battle from the intro through its waves to the verdict. OnAwake gathers the systems and
 * chooses the mode's controller and spawner, then Intro prepares them and brings the first foes.
 * EndWave starts Respawn, which brings the units home, places the next foes and passes on to
 * ActiveInteraction, where the run is saved and the player may act again. Ending is the shared
 * stop sign: EndSession raises it, and the routines between waves check it after each wait.
 */
#include "battle/flow/GameManager.h"

#include "battle/board/BoardController.h"
#include "battle/board/CameraIngameFitSize.h"
#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/ConfigIngame.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/flow/OfMode.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/flow/TimeManager.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "battle/screens/RevivePopup.h"
#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/fighter/PassiveActions.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/core/Yielder.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/synergy/SynergySystem.h"

namespace Vastel {

FIELDS(GameManager, Component, esmMode, controllerMode)

namespace {
// A battle that is played without a screen has none of these.
template <class T>
Ref<T> IfThere() {
  // Null here is normal, so uses of Scroll and Input test them first.
  return T::Initialized() ? T::Instance() : nullptr;
}
}  // namespace

void GameManager::OnAwake() {
  Board = BoardController::Instance();
  GameSpawn = GameSpawn::Instance();
  Passive = PassiveManager::Instance();
  Counter = GameCounter::Instance();
  Enviroment = EnviromentSystem::Instance();
  Tactic = TacticSystem::Instance();
  Synergy = Get<SynergySystem>();
  Collection = Get<CollectionSystem>();
  Config = Get<ConfigIngame>();
  Scroll = IfThere<ScrollBoard>();
  Input = IfThere<InputController>();

  controller = OfMode(controllerMode);
  controller->Active();
  ESM = OfMode(esmMode);
  ESM->Active();
  IsIntro = true;
  Config->Active();
}

void GameManager::WhenStarted() {
  // While a name is being asked for, the intro is not started here.
  if (Links().askForName()) return;
  RoutineRef intro = Start(Intro());
  HUDManager::IgnoreUserInputWhile([intro] { return intro.Running(); });
}

Routine GameManager::Intro() {
  co_await Yielder::Wait(0.5f);
  Ending = false;
  ESM->GenData();
  GameRS::Ins()->Cards->StartGame();
  Counter->Initialize();
  Enviroment->Apply();
  Collection->InitData();
  TechCoreSystem::Instance()->Apply();
  // Follows the tech core's Apply, because the controller reads the starting crystals and the
  // reroll discount from that system.
  controller->InitData();
  Synergy->InitData();
  co_await Yielder::Wait(1);
  if (SceneLoader::Initialized()) SceneLoader::Instance()->ShowCurtain(false);
  CameraIngameFitSize::Instance()->PlayIntro();
  if (RM::Instance()->mode != GameMode::Trial) co_await Yielder::Wait(1.5f);
  // Passing a win makes the spawner lay the first wave's tiles as well; after a loss it would skip
  // them.
  ESM->StartWave(/*tut=*/false, /*isWin=*/true);
  co_await Yielder::Wait(1.5f);
  if (GamePlayUI* screen = GamePlayUI::Current()) screen->PlayIntro();
  if (Input) {
    Input->Intro();
    Input->SetSepState(true);
  }
  Revived = false;
  TechCoreSystem::Instance()->Intro();
  // The first battle's script and a resumed run let the player in themselves.
  HUDManager::IgnoreUserInput(!Lessons().IsDone || GameRS::Ins()->SaveSquad->IsApplying());
  IsIntro = false;
}

void GameManager::StartWave() {
  // The flags change before the systems are told, so whoever asks during their StartWave already
  // finds a battle in combat.
  IsIntro = false;
  IsCombating = true;
  WaveEnding = false;
  Board->StartWave();
  if (Scroll) Scroll->StartWave();
  controller->StartWave();
  GameSpawn->StartWave();
  if (Input) Input->StartWave();
  Tactic->StartWave();
  Enviroment->StartWave();
  Synergy->StartWave();
  Collection->StartWave();
}

void GameManager::EndWave(bool isWin) {
  IsCombating = false;
  Board->EndWave();
  // Whatever fails there, the next wave comes.
  Callback<bool>(GameSpawn.get(), &Vastel::GameSpawn::EndWave).Try("GameSpawn error", isWin);
  controller->EndWave(isWin);
  Tactic->EndWave();
  Enviroment->EndWave();
  if (GamePlayUI* screen = GamePlayUI::Current()) screen->EndWave();
  // When one of the calls above has ended the battle, no further wave is prepared.
  if (!Ending) Start(Respawn(isWin));
}

// The units are home before the next foes take their cells. Others switch input on again in between, so it is switched
// off after each wait.
Routine GameManager::Respawn(bool isWin) {
  // Both ways the foes come 1.6 s after the wave: a win waits 1 + 0.6 s, a loss 1.5 + 0.1 s.
  const float untilHome = isWin ? 1 : 1.5f, untilFoes = 1.6f - untilHome;  // seconds
  HUDManager::IgnoreUserInput(true);
  SoundIG::Instance()->PrepareField();
  co_await Yielder::Wait(untilHome);
  // The battle may have ended during the wait, and EndSession has then cleared the units and pools
  // that the next steps need.
  if (Ending) co_return;
  Callback<bool>(GameSpawn.get(), &Vastel::GameSpawn::ReturnUnits).Try("ReturnUnits error", isWin);
  co_await Yielder::Wait(untilFoes);
  if (Ending) co_return;
  HUDManager::IgnoreUserInput(true);
  ESM->StartWave(/*tut=*/false, isWin);
  // Bosses are placed a second after StartWave, so their wave gets 2.5 s before the board is
  // handed back.
  const float arrival = ESM->HasBoss() ? 2.5f : 0.5f;
  co_await Yielder::Wait(arrival);
  if (Ending) co_return;
  if (Scroll && RM::Instance()->mode != GameMode::Trial) Scroll->EndWave();
  if (Input) Input->EndWave();
  Start(ActiveInteraction(isWin));
}

Routine GameManager::ActiveInteraction(bool isWin) {
  HUDManager::IgnoreUserInput(true);
  co_await Yielder::Wait(1);
  if (Ending) co_return;
  HUDManager::IgnoreUserInput(true);
  // Also releases the input lock of OnRevive, which lasts as long as this flag is set.
  WaveEnding = false;
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  // Saved before the tactics are offered, so the finished wave is kept even if the game stops at
  // the offer.
  run->SaveTeam();
  GamePlayUI* screen = GamePlayUI::Current();
  if (isWin && screen) {
    screen->ShowTactic();
    if (run->Marks().Choice) run->SaveTeam();  // a game that is killed now must not lose the offer
  } else {
    // Without an offer the player gets control back here; after a win with a screen this branch
    // does not run and input stays ignored.
    if (Input) Input->InputSuccess();
    HUDManager::IgnoreUserInput(false);
  }
}

// Leaves Ending unset, so the battle can go on after a revival or still be lost through ShowLose.
void GameManager::ShowRevive() {
  if (Ending) return;
  IsCombating = false;
  IngameHUD::Instance()->MakeWayForVerdict();
  IngameHUD::Instance()->Show<RevivePopup>();
}

void GameManager::OnRevive(bool isGem) {
  // Makes the ship's next death a loss without another offer.
  Revived = true;
  TimeManager::Instance()->ResetTimeScale(/*useOrigin=*/true);
  GameSpawn->ship->Revive(isGem);
  GameRS::Ins()->SaveSquad->AddRevive();
  HUDManager::IgnoreUserInputWhile([battle = Ref<GameManager>(this)] { return battle && battle->WaveEnding; });
}

void GameManager::Win() {
  if (Ending) return;
  // Raises Ending, so a second verdict returns at the check above. The mission counters are not
  // touched by it and can still be reported afterwards.
  EndSession();
  Counter->Action(/*isWin=*/true);
  IngameHUD::Instance()->ShowResult(/*won=*/true);
}

void GameManager::ShowLose() {
  if (Ending) return;
  EndSession();
  Counter->Action(/*isWin=*/false);
  Dispatch(EventKey::EndSession);
  Dispatch(EventKey::OnLose);
  IngameHUD::Instance()->ShowResult(/*won=*/false);
}

void GameManager::EndSession() {
  // Set first, so that routines still waiting stop at their next check instead of working on a
  // cleared board.
  Ending = true;
  IsCombating = false;
  controller->EndSession();
  Enviroment->Remove();
  // Other modes keep whatever is saved. Quit comes through here as well, so leaving a Story battle
  // also clears its run.
  if (RM::Instance()->mode == GameMode::Story) GameRS::Ins()->SaveSquad->ClearSave();
  // Units leave the field before the pools themselves are destroyed.
  GameSpawn->DeSpawnAll();
  Pool::DestroyAll();
}

void GameManager::Quit() {
  EndSession();
  // Follows EndSession, so that a cleared run is part of what gets written.
  SaveNow();
  SoundIG::Instance()->PauseBackgroundMusic();
  // Restores the normal speed before the home scene loads, or a changed time scale would go along.
  TimeManager::Instance()->ResetTimeScale(/*useOrigin=*/true);
  SceneLoader::Instance()->LoadHomeScene();
}

void GameManager::ResetData() {
  controller->ResetData();
  Tactic->ResetAll();
  TrayManager::Instance()->ResetData();
  MergeManager::Instance()->ResetData();
}

void GameManager::ResumeGame() { TimeManager::Instance()->ResetTimeScale(/*useOrigin=*/true); }

}  // namespace Vastel
