/*
 * Runs a tower battle, a stage of rooms in which some are halls, the Buyable ones, where a team is
 * recruited. Controller, spawner and board look up the stage and room in the shared tower data at
 * each use, so they agree on where the battle stands. On reaching a hall the spawner clears the
 * field and opens the cards, and it may put back a kept squad. Starting from the hall records the
 * squad and locks the cards until the next one.
 */
#include "modes/tower/TowerMode.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/IngameHUD.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/tower/TowerModeData.h"
#include "modes/tower/TowerNotices.h"

namespace Vastel {

FIELDS(TowerGameController, WaveGameController)
FIELDS(TowerModeSpawner, WaveSpawner)
FIELDS(TowerModeGameUI, GamePlayUI)
FIELDS(TowerSetupBoard, SetupBoard, dailyNotice)

namespace {

TowerStageData& FoughtStage() { return GameRS::Ins()->TowerMode->CStage(); }
TowerLevelInfo& FoughtRoom() { return *FoughtStage().GetCurrentLevel(); }

// IsTeam1 tells the halls apart, so each of the two teams has its own record.
void RecordSquad() { GameRS::Ins()->TowerMode->SquadInfo.SaveTeam(FoughtRoom().IsTeam1); }

// Null when the hall is recruited anew.
const SaveSquadData::UnitSave* KeptSquad() {
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  const SaveSquadData::UnitSave& squad = tower->SquadInfo.Hall(FoughtRoom().IsTeam1);
  // An empty record counts as none even with KeepSquad set, and the hall then keeps its starting
  // crystals.
  return tower->KeepSquad && !squad.usingTeam.empty() ? &squad : nullptr;
}

}  // namespace

// ---- TowerGameController

TowerGameController* TowerGameController::Current() {
  // Null outside a battle, and also in a battle of another mode, where the cast fails.
  if (!GameManager::Initialized()) return nullptr;
  return dynamic_cast<TowerGameController*>(GameManager::Instance()->controller.get());
}

void TowerGameController::AwakeGame() {
  GameController::AwakeGame();
  crystal = kHallCrystals;
  // The stage lives in the shared data, so the room reached in an earlier battle has to be
  // cleared.
  FoughtStage().currentRoom = 0;
}

void TowerGameController::InitData() {
  GameController::InitData();
  refreshCount = 1;
}

std::span<const Ref<CardData>> TowerGameController::Team() const { return GameRS::Ins()->TowerMode->team; }

int TowerGameController::Zone() const { return FoughtStage().Index; }
std::optional<GroundColors> TowerGameController::Ground() const { return FoughtStage().background; }

void TowerGameController::ResetData() {
  crystal = kHallCrystals;
  maxSlot = kHallSlots;
  refreshCount = 1;
}

void TowerGameController::StartWave() {
  // Rooms without recruiting leave the last hall's record as it was.
  if (FoughtRoom().Buyable) RecordSquad();
}

bool TowerGameController::CountWonWave() {
  // Moves on first, so that IsWin takes the room just won into account.
  FoughtStage().SetCurrentWave(/*inc=*/true);
  return FoughtStage().IsWin();
}

// A room can also be won with the last unit's last blow: then only a new hall goes on.
void TowerGameController::EndWave(bool isWin) {
  WaveGameController::EndWave(isWin);
  if (isWin && (FoughtStage().IsWin() || FoughtRoom().Buyable)) return;
  // Lost only when nothing is left to fight with: no respawn, no unit of the player's own on the
  // field and an empty tray. Any one of them keeps the battle going.
  if (respawnable || GameSpawn::Instance()->UnitUsingNotForeignCount() > 0 || !TrayManager::Instance()->None()) return;
  After(1, this, {this, [] { GameManager::Instance()->ShowLose(); }});
}

// The flag lasts for one battle; the next one recruits anew unless it is set again.
void TowerGameController::EndSession() { GameRS::Ins()->TowerMode->KeepSquad = false; }

// ---- TowerModeSpawner

void TowerModeSpawner::GenData() { FoughtStage().GenData(); }
void TowerModeSpawner::SetData(bool) { SetLevel(FoughtStage().GetCurrentLevel()); }
bool TowerModeSpawner::IsWin() { return FoughtStage().IsWin(); }
EBase* TowerModeSpawner::GetE(int id) { return RM::Instance()->PrefabRS->GetE(FoughtStage().Index, id); }

// The id is ignored: every boss of the tower comes from the same prefab.
EBase* TowerModeSpawner::GetB(int) {
  BBase* boss = Assets::Template<BBase>("Prefabs/Boss/Tower");
  if (boss) boss->Create();
  return boss;
}

int TowerModeSpawner::GetCountEliteEnemy() {
  // Needs a TowerGameController in charge of the battle, as Current is used without a null check.
  return WaveSpawner::GetCountEliteEnemy() + TowerGameController::Current()->EliteCountUp;
}

void TowerModeSpawner::StartWave(bool tut, bool isWin) {
  WaveSpawner::StartWave(tut, isWin);
  // IsWin is asked first, so that no room is looked up once the stage is won.
  if (IsWin() || !FoughtRoom().Buyable) return;
  // The order of the delays matters: the hall is cleared after 0.5 seconds and the squad returns
  // after 2. Put back any earlier, its units would be despawned with the rest.
  After(0.5f, this, {this, &TowerModeSpawner::SetUpHall});
  if (KeptSquad()) After(2, this, {this, &TowerModeSpawner::RestoreSquad});
}

void TowerModeSpawner::SetUpHall() {
  GameManager* battle = GameManager::Instance();
  // The battle may have begun to end during the delay.
  if (battle->Ending) return;
  battle->ResetData();
  // Comes after the reset, so that the hall's starting crystals cannot be spent on top of a squad
  // that is about to return.
  if (KeptSquad()) battle->controller->crystal = 0;
  // Switched before OpenHall, whose deal takes its cards from the same tower data.
  GameRS::Ins()->TowerMode->SetTeamUsing(FoughtRoom().IsTeam1);
  battle->GameSpawn->DespawnAllUnit();
  battle->GameSpawn->DespawnAllDummy();
  board->Refresh();
  if (!FoughtRoom().IsTeam1) Toast(Language::GetKey("noti_rightHall", "Right Hall"));
  if (auto* recruits = dynamic_cast<TowerSetupBoard*>(SetupBoard::Current())) recruits->OpenHall();
}

void TowerModeSpawner::RestoreSquad() {
  const SaveSquadData::UnitSave* squad = KeptSquad();
  if (!squad) return;  // the battle was left meanwhile
  squad->Apply();
  // The squad was applied behind the board's back, so slots and upgrade button are brought up to
  // date by hand.
  SetupBoard::Current()->UpdateUISlot();
  SetupBoard::Current()->ForceUpdateUpgradeButton();
}

void TowerModeSpawner::ApplyDebuff() {
  // The old monsters go first, as the wave is ranked and spawned again below and they would
  // otherwise stand among the new ones.
  GameSpawn::Instance()->DespawnAllMonster();
  RankWaves(FoughtStage().level);
  ForgetElites();
  Spawn(/*isWin=*/false);  // the room's tiles lie there already
}

// ---- The screen

bool TowerModeGameUI::IsTacticDue() { return FoughtStage().IsTactic(); }

void TowerSetupBoard::PlayIntro() {
  SetupBoard::PlayIntro();
  IngameHUD::Instance()->Show<ChallengePopup>();
}

void TowerSetupBoard::UpdateWaveText() { ShowWave(FoughtStage().currentRoom, FoughtStage().Rooms()); }

void TowerSetupBoard::OpenHall() {
  buyable = true;
  for (CardView* card : cards) {
    card->Unlock();
    card->ResetCard();
  }
  // Must be the deal without delay, since the delayed one returns before it sets a card. The cards
  // are unlocked and reset by then.
  ForceResetCard(/*delay=*/false);
  ForceUpdateUpgradeButton();
  UpdateUICoinText(kNoChange);
  UpdateUISlot();
}

// The deal with a delay is that after a room, where the cards stay locked.
void TowerSetupBoard::ForceResetCard(bool delay) {
  if (delay) return;
  for (CardView* card : cards) card->SetData(GameRS::Ins()->TowerMode->GetCard(), /*isActive=*/true);
}

void TowerSetupBoard::RefreshCard() { FoughtRoom().Buyable ? SetupBoard::RefreshCard() : ShowWarning(); }
void TowerSetupBoard::UpgradeSlot() { FoughtRoom().Buyable ? SetupBoard::UpgradeSlot() : ShowWarning(); }

void TowerSetupBoard::StartGame() {
  // With the hall closed already, or with no unit placed, the base handles the start. Otherwise
  // the notice opens first, with CloseHall as its callback, and the squad is recorded as soon as
  // Open returns.
  if (!buyable || GameSpawn::Instance()->UnitUsingCount() == 0) return SetupBoard::StartGame();
  dailyNotice->Open({this, &TowerSetupBoard::CloseHall});
  RecordSquad();
}

void TowerSetupBoard::CloseHall() {
  buyable = false;
  for (CardView* card : cards) card->LockCard();
  // Calls the base and not the override above, so the notice does not open a second time.
  SetupBoard::StartGame();
}

}  // namespace Vastel
