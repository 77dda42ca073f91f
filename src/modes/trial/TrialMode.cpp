/*
 * Runs a trial battle: one card's unit fights waves of enemies at a rank that the player sets.
 * StartTrial leaves the unit's id in GameRS, where the spawner and the screen pick it up. The
 * spawner keeps the rank and the fighters; the screen's buttons change them through it and then
 * redraw from its state. The level panel belongs to the time between waves, the skip button to a
 * running one.
 */
#include "modes/trial/TrialMode.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/ConfigIngame.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "combat/fighter/CharacterAttack.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/Item.h"
#include "data/PrefabRS.h"
#include "data/SceneLoader.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/frames/Transitions.h"
#include "framework/widgets/ButtonBase.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(TrialGameController, GameController)
FIELDS(TrialModeSpawner, EnemySpawnMechanic)
FIELDS(TrialModeGameUI, GamePlayUI, cgMain, cgBot, cgLevelSetting, imgAbilityIcon, imgLine, txtAbilityName,
       txtAbilityDes, txtUnitName, txtRank, btnPlay, btnExit, btnImmortal, btnRankup, btnRankdown, btnSkipWave,
       goImmortalOn, goImmortalOff)
FIELDS(TrialSetupBoard, SetupBoard)

void StartTrial(int cardId, TrialPosition from) {
  if (SceneLoader::Instance()->IsBattleUnderWay()) return;
  // Both have to be set before the battle starts, since the spawner and the screen read TrialId
  // from here.
  GameRS::Ins()->TrialId = ConstantItemID::UnitOf(cardId);
  GameRS::Ins()->TrialPos = from;
  StartBattle(GameMode::Trial);
}

void TrialGameController::AwakeGame() {
  GameController::AwakeGame();
  crystal = 0;
  maxSlot = 1;
}

void TrialSetupBoard::StartGame() {
  if (GameSpawn::Instance()->UnitUsingCount() == 0) return ShowNoti(Constant::DragToBoard());
  InvokeStartGame();
}

// ---- TrialModeSpawner

// The units stay from wave to wave. The last enemy shoots at the tried one from afar, so that it takes hits too.
void TrialModeSpawner::SpawnEnemy() {
  constexpr int kCompanion = 6, kWholeBoard = 10;
  // Only an empty reference gets a unit, so one that is still there keeps its cell and its state.
  // If the cell is taken, PlaceUnit returns null, the reference stays empty and the next wave
  // tries again.
  if (!currentUnit) currentUnit = PlaceUnit(GameRS::Ins()->TrialId, /*row=*/2, /*lane=*/2);
  if (!u1) u1 = PlaceUnit(kCompanion, /*row=*/3, /*lane=*/1);
  if (!u2) u2 = PlaceUnit(kCompanion, /*row=*/3, /*lane=*/3);
  e1 = PlaceEnemy(/*id=*/0, /*row=*/6, /*lane=*/1);
  e2 = PlaceEnemy(/*id=*/0, /*row=*/6, /*lane=*/3);
  e3 = PlaceEnemy(/*id=*/1, /*row=*/8, /*lane=*/2);
  if (!e3) return;
  e3->SetOnlyFocus(currentUnit);
  e3->attackBase->SetAttackRange(kWholeBoard);
}

UBase* TrialModeSpawner::PlaceUnit(int id, int row, int lane) {
  BackgroundHitBox* cell = board->Cell(row, lane);
  UBase* unit = cell->Empty() ? GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(id), {}) : nullptr;
  if (!unit) return nullptr;
  unit->SetRank(currentRank);
  unit->SetFake(false, 0);
  unit->SetUsing(true);
  cell->SetOwner(unit->object);
  MergeManager::Instance()->AddOldUnit(unit);
  return unit;
}

EBase* TrialModeSpawner::PlaceEnemy(int id, int row, int lane) {
  return Place(RM::Instance()->PrefabRS->GetE(/*zone=*/0, id), {id, currentRank, row, lane});
}

std::vector<CharacterBase*> TrialModeSpawner::Fighters() const {
  // Any of the six may be empty; before the first wave they all are, and the list comes out empty.
  std::vector<CharacterBase*> all{e1, e2, e3, u1, u2, currentUnit};
  std::erase(all, nullptr);
  return all;
}

bool TrialModeSpawner::RankUpable() const { return currentRank < CharacterBase::kMaxRank; }

void TrialModeSpawner::RankUp() {
  if (!RankUpable()) return;
  // The rank changes first, then each fighter that is there follows with one upgrade. Those placed
  // later start from currentRank: going from 0 to 1 upgrades the ones on the board, and the next
  // wave's enemies are placed with 1.
  currentRank++;
  for (CharacterBase* fighter : Fighters()) fighter->Upgrade();
}

void TrialModeSpawner::RankDown() {
  if (!RankDownable()) return;
  currentRank--;
  for (CharacterBase* fighter : Fighters()) fighter->Downgrade();
}

// ---- TrialModeGameUI

void TrialModeGameUI::AddListener() {
  GamePlayUI::AddListener();
  btnPlay->AddEvent({this, &TrialModeGameUI::EventButtonPlay});
  btnExit->AddEvent({this, &TrialModeGameUI::EventButtonHome});
  btnImmortal->AddEvent({this, &TrialModeGameUI::ChangeImmortal});
  btnRankup->AddEvent({this, &TrialModeGameUI::ChangeRankUp});
  btnRankdown->AddEvent({this, &TrialModeGameUI::ChangeRankDown});
  btnSkipWave->AddEvent({this, &TrialModeGameUI::SkipWave});
}

void TrialModeGameUI::UpdateUI() {
  // ShowSwitches uses the spawner without testing it, so this has to run before the panel is
  // opened.
  spawner = dynamic_cast<TrialModeSpawner*>(manager->ESM.get());
  TrayManager::Instance()->Hide();
  const CardData* card = GameRS::Ins()->Cards->GetBaseCard(GameRS::Ins()->TrialId);
  txtUnitName->text = card->unitData->Name();
  imgAbilityIcon->sprite = card->ability->abilityIcon;
  txtAbilityName->text = card->ability->AbilityName();
  ShowAbility();
  TweenExtension::To(cgMain, 1, 0.5f);
}

// Its card tells it until the unit is there.
void TrialModeGameUI::ShowAbility() {
  const CardData* card = GameRS::Ins()->Cards->GetBaseCard(GameRS::Ins()->TrialId);
  txtAbilityDes->text = spawner && spawner->currentUnit ? spawner->currentUnit->AbilityText() : card->ability->GetDes();
}

void TrialModeGameUI::PlayIntro() {
  GamePlayUI::PlayIntro();
  ShowLevelSetting(true);
  LineMove();
}

void TrialModeGameUI::LineMove() {
  constexpr float kTop = 20, kBottom = -10;  // world units
  TweenExtension::To(cgBot, 1, 0.5f);
  SceneObject* line = imgLine->object;
  line->SetActive(true);
  line->SetPosition({line->Position().x, kTop});
  // From 20 down to -10 is 30 units in 1.5 seconds, with the linear ease a steady 20 units per
  // second.
  MoveY(line, kBottom, 1.5f).With(Ease::Linear).Repeat(-1);
}

void TrialModeGameUI::ShowLevelSetting(bool isOn) {
  // Stops what an earlier call left pending. Otherwise the end of an old fade could bring the play
  // button into a running wave, or an old delay the skip button onto the open panel.
  KillTweens(cgLevelSetting->object);
  skipComing_.Kill();
  cgLevelSetting->object->SetActive(isOn);
  cgLevelSetting->alpha = 0;
  btnPlay->object->SetActive(false);
  btnSkipWave->object->SetActive(false);
  if (isOn) {
    ShowSwitches();
    // The play button comes only at the end of the fade, 0.3 seconds later, so a wave can't be
    // started from a panel that is still appearing.
    TweenExtension::To(cgLevelSetting, 1, 0.3f, {this, [this] { btnPlay->object->SetActive(true); }});
  } else {
    skipComing_ = After(2, this, {this, [this] { btnSkipWave->object->SetActive(true); }});
  }
}

void TrialModeGameUI::ShowSwitches() {
  goImmortalOn->SetActive(manager->Config->immortal);
  goImmortalOff->SetActive(!manager->Config->immortal);
  // Ranks count from 0 but are shown from 1, so rank 0 reads "1".
  txtRank->text = std::to_string(spawner->currentRank + 1);
  btnRankup->SetState(spawner->RankUpable(), /*setAlpha=*/true, /*setMat=*/true);
  btnRankdown->SetState(spawner->RankDownable(), /*setAlpha=*/true, /*setMat=*/true);
  ShowAbility();
}

void TrialModeGameUI::ChangeImmortal() {
  manager->Config->SetImmortal(/*automatic=*/true, /*isOn=*/false);
  ShowSwitches();
}

void TrialModeGameUI::ChangeRankUp() {
  spawner->RankUp();
  ShowSwitches();
}

void TrialModeGameUI::ChangeRankDown() {
  spawner->RankDown();
  ShowSwitches();
}

void TrialModeGameUI::EventButtonPlay() {
  setup->TutPlayGame();
  ShowLevelSetting(false);
}

// No life is at stake.
void TrialModeGameUI::SettleWave(bool) {
  // A wave can end before the 2 seconds are over, say after 1.5. Without this the button would
  // come up half a second later, with no wave left to skip.
  skipComing_.Kill();
  btnSkipWave->object->SetActive(false);
}

void TrialModeGameUI::EndWave() {
  GamePlayUI::EndWave();
  After(2, this, {this, [this] { ShowLevelSetting(true); }});
}

void TrialModeGameUI::EventButtonHome() { manager->Quit(); }

}  // namespace Vastel
