/*
 * Runs the battle screen from the set-up of a wave to its verdict and back again. Active wires the
 * buttons and events, IEStartGame starts the clock, and a death or a forced end leads to
 * ShowEndWaveStatus, which settles the wave and hands over to the GameManager. The manager's
 * WaveEnding flag is shared by the ways to end a wave, so that one wave gets one verdict.
 */
#include "battle/screens/GamePlayUI.h"

#include "battle/board/InputController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/TimeManager.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/CheatPopup.h"
#include "battle/screens/IngameHUD.h"
#include "battle/screens/PausePopup.h"
#include "battle/screens/WeatherBoardInfo.h"
#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/widgets/ButtonBase.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(GamePlayUI, Component, pauseGameButton, timer, setup, weather, header, endWaveAnim, shipHit, openCheat, cheat)

namespace {

constexpr int kWaveTime = 30;       // seconds
constexpr float kEndOfWave = 0.5f;  // seconds; a banner stays some of these

}  // namespace

// ---- Its life

GamePlayUI* GamePlayUI::Current() { return IngameHUD::HasInstance() ? IngameHUD::Instance()->GameUI.get() : nullptr; }

void GamePlayUI::Active() {
  // Set before the listeners are added: WhenDestroyed takes a null manager to mean that there is
  // nothing to remove.
  manager = GameManager::Instance();
  object->SetActive(true);
  if (weather) weather->Active();
  AddListener();
  setup->Init(this);
  UpdateUI();
  timer->object->SetActive(false);
  SetCheatStatus(DeveloperMode());
  if (openCheat) openCheat->AddListener({this, &GamePlayUI::OpenCheat});
}

void GamePlayUI::SetCheatStatus(bool status) {
  if (openCheat) openCheat->object->SetActive(status);
}

void GamePlayUI::OpenCheat() { cheat->Open(); }

void GamePlayUI::AddListener() {
  setup->AddEvent();
  if (pauseGameButton) pauseGameButton->AddListener({this, &GamePlayUI::PauseGame});
  // Each dispatcher listener added here needs its counterpart in RemoveListener, or an event could
  // reach a screen that is gone.
  EventDispatcher::Instance()->AddListener(EventKey::OnMonsterDied, {this, &GamePlayUI::CheckEndGame});
  EventDispatcher::Instance()->AddListener(EventKey::SwipeUp, {this, &GamePlayUI::OnSwipeUp});
  EventDispatcher::Instance()->AddListener(EventKey::SwipeDown, {this, &GamePlayUI::OnSwipeDown});
}

void GamePlayUI::RemoveListener() {
  setup->RemoveEvent();
  EventDispatcher::Instance()->RemoveListener(EventKey::OnMonsterDied, {this, &GamePlayUI::CheckEndGame});
  EventDispatcher::Instance()->RemoveListener(EventKey::SwipeUp, {this, &GamePlayUI::OnSwipeUp});
  EventDispatcher::Instance()->RemoveListener(EventKey::SwipeDown, {this, &GamePlayUI::OnSwipeDown});
}

void GamePlayUI::WhenDestroyed() {
  if (manager) RemoveListener();
}

void GamePlayUI::PlayIntro() {
  GameSpawn::Instance()->ship->PlayIntro();
  setup->PlayIntro();
  if (header) header->SetActive(true);
}

void GamePlayUI::UpdateUI() {
  setup->UpdateUI();
  ActivePause();
}

void GamePlayUI::ActivePause() {
  // There is no pause button until the game tutorial is done.
  if (pauseGameButton) pauseGameButton->object->SetActive(GameRS::Ins()->Tut->IsTutGameDone);
}

void GamePlayUI::IEStartGame() {
  timer->object->SetActive(true);
  timer->SetData(kWaveTime)->Play();
  if (weather) weather->CloseWeatherBoard();
  // The hit effect serves as a warning while the ship has a single life left; EndWave stops it.
  if (shipHit && GameSpawn::Instance()->ship->life == 1) shipHit->ShowFade(0, 0.7f);
}

// ---- The end of a wave

void GamePlayUI::CheckEndGame() {
  if (!manager->IsCombating) return;
  // Enemies are counted first, so a wave in which the last of both sides are gone counts as won.
  bool won = GameSpawn::Instance()->EnemyUsingCount() <= 0;
  if (!won && GameSpawn::Instance()->UnitUsingCount() > 0) return;
  if (DecideWave()) Start(ShowEndWaveStatus(won, kEndOfWave, /*isTimeOut=*/false));
}

bool GamePlayUI::DecideWave() {
  if (manager->WaveEnding || manager->Ending) return false;
  // The assignment also gives the result: the first caller sets the flag and gets true, later ones
  // get false while it stands.
  return manager->WaveEnding = true;
}

void GamePlayUI::ForceEndwave() {
  // The wave is claimed before the units fall, so a CheckEndGame set off by their deaths finds it
  // decided and starts no second verdict.
  if (!DecideWave()) return;
  const auto units = GameSpawn::Instance()->units;  // the list changes as they fall
  for (const auto& unit : units)
    if (unit && unit->Fights()) unit->Died();
  Start(ShowEndWaveStatus(/*isWinWave=*/false, kEndOfWave, /*isTimeOut=*/true));
}

void GamePlayUI::ForceNextwave() {
  if (!DecideWave()) return;
  // A copy for the same reason as in ForceEndwave: deaths may change the list during the loop.
  const auto enemies = GameSpawn::Instance()->enemies;
  for (const auto& enemy : enemies)
    if (enemy && !enemy->IsDied) enemy->Died();
  const auto units = GameSpawn::Instance()->units;
  for (const auto& unit : units) {
    if (!unit || !unit->Fights()) continue;
    // Outside combat a unit may stand away from its own place, so its hitbox is set back before it
    // dies.
    if (!manager->IsCombating) unit->hitboxBase->SetOriginPos();
    unit->Died();
  }
  Start(ShowEndWaveStatus(/*isWinWave=*/true, kEndOfWave, /*isTimeOut=*/true));
}

// A lost wave costs its life while the player looks, so the banner stays longer.
Routine GamePlayUI::ShowEndWaveStatus(bool isWinWave, float time, bool isTimeOut) {
  // Input stays blocked beyond this routine; ShowTactic gives it back when no tactic is offered.
  HUDManager::IgnoreUserInput(true);
  endWaveAnim->UpdateUI(isWinWave, isTimeOut);
  // With time 0.5 and no banner time, a win rests 1 second and a loss 2.5. If BannerTime gave 1, a
  // win would take 1 + 1 = 2 seconds in all and a loss 1 + 3.5 = 4.5.
  const float banner = BannerTime(), rest = isWinWave ? 2 * time : 5 * time + banner;
  if (banner > 0) co_await Wait(banner);
  // Settled between the two waits, so that the change in lives and crystals can be seen before
  // EndWave moves on.
  SettleWave(isWinWave);
  co_await Wait(rest);
  timer->Hide();
  manager->EndWave(isWinWave);
}

void GamePlayUI::SettleWave(bool isWinWave) {
  manager->controller->SetCrytalEndWave(manager->controller->WaveCrystals(isWinWave));
  if (!isWinWave) GameSpawn::Instance()->ship->ChangeHp(-1);
}

void GamePlayUI::EndWave() {
  if (shipHit) shipHit->StopShowFadeConfig();
  timer->object->SetActive(false);
  setup->startGameButton->SetState(true);
  setup->ForceRefresh(/*delay=*/true);
  setup->EndWave();
  TimeManager::Instance()->SetTimeScale(1, /*saveOri=*/true);
  timer->ResetData();
  // Sent last, so listeners find the timer reset, the set-up refreshed and the time scale back at
  // 1.
  Dispatch(EventKey::EndWave);
}

bool GamePlayUI::IsTacticDue() { return GameRS::Ins()->Conqueror->cz->IsTactic(); }

void GamePlayUI::ShowTactic() {
  const bool due = !manager->Ending && IsTacticDue();
  // The popup is asked for only when a tactic is due. If it can't be shown, the flow goes on below
  // as if none were due, so the battle doesn't wait for a choice.
  const bool offered = due && IngameHUD::Instance()->ShowNamed("TacticPopup");
  if (offered) return;
  TacticSystem::Instance()->ApplyOnStartWave();
  if (InputController::Initialized()) InputController::Instance()->InputSuccess();
  HUDManager::IgnoreUserInput(false);
}

// ---- Buttons and swipes

void GamePlayUI::PauseGame() { IngameHUD::Instance()->Show<PausePopup>(); }

void GamePlayUI::OnSwipeUp() {
  IsBoardUp = true;
  setup->OnSwipeUp();
}

void GamePlayUI::OnSwipeDown() {
  IsBoardUp = false;
  setup->OnSwipeDown();
}

void GamePlayUI::UpdateUISlot(bool force) {
  // During combat the slots are left alone unless forced, while the prices are refreshed in either
  // case.
  if (!manager->IsCombating || force) setup->UpdateUISlot();
  setup->UpdatePriceSlot();
}

void GamePlayUI::SetCardSelected(CardView* card) {
  cardSelected = card;
  setup->EnablePlayButton(false);
  setup->UpdatePriceSlot();
}

}  // namespace Vastel
