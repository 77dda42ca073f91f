#include "modes/story/StoryMode.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/screens/IngameHUD.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "enemies/EBase.h"
#include "enemies/EliteEnemy.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/ButtonBase.h"
#include "home/tutorial/GameTutorialSystem.h"
#include "modes/story/ConquerorData.h"
#include "online/Tracking.h"
#include "tactics/synergy/SynergySystem.h"

namespace Vastel {

FIELDS(StoryGameController, GameController)
FIELDS(StoryModeSpawner, EnemySpawnMechanic)
FIELDS(StoryModeGameUI, GamePlayUI, btnNextWave)

// ---- StoryGameController

void StoryGameController::AwakeGame() {
  GameController::AwakeGame();
  conqueror = GameRS::Ins()->Conqueror.GetRef();
  conqueror->SetCurrentWave(0);
}

void StoryGameController::EndWave(bool isWin) {
  GetReward(isWin);
  refreshCount = 1 - TechCoreSystem::Instance()->refreshCore;
  if (!isWin) return;
  conqueror->SetCurrentWave(true);
  if (!conqueror->IsWin()) return;
  Dispatch(EventKey::EndSession);
  Dispatch(EventKey::OnWin);
  After(1, this, {this, &StoryGameController::WinZone});
}

// The result is taken before the next zone opens, which changes the zone's numbers.
void StoryGameController::WinZone() {
  GameManager::Instance()->Win();
  conqueror->UnlockNextZone();
  SaveNow();
}

int StoryGameController::GetBonusCrystal(bool) {
  return crytalEndWave + TechCoreSystem::Instance()->GetAllCrystalPerWave(crytalEndWave, conqueror->CW()) +
         GameManager::Instance()->Synergy->GetCrystal();
}

void StoryGameController::EndSession() {
  GameController::EndSession();
  if (TutorialFlag& done = GameRS::Ins()->Tut->IsTutGameDone; !done.saved) {
    done = true;
    SoundManager::SetAutoDeploy(true);
  }
  Tracking::TrackingStoryGameEnd(conqueror->CZ, conqueror->cz->cDiffMode, conqueror->CW(), conqueror->IsWin());
}

// ---- StoryModeSpawner

void StoryModeSpawner::Active() {
  conquerorData = GameRS::Ins()->Conqueror.GetRef();
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  if (run->Applyale) {
    run->info.ApplyZoneIndex();
  } else {
    saved = apply = true;
    if (SetupBoard* setup = SetupBoard::Current()) setup->SaveTeamable = true;
  }
  EnemySpawnMechanic::Active();
}

void StoryModeSpawner::GenData() {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  conquerorData->SetCZ();
  conquerorData->cz->GenData();
  if (!saved && run->Applyale) {
    run->info.ApplyWave();
    saved = true;
  }
  SetData(false);
}

void StoryModeSpawner::SetData(bool) {
  levelData = conquerorData->GetCurrentLevel();
  waveData = levelData ? levelData->WaveData : nullptr;
}

void StoryModeSpawner::Spawn(bool isWin) {
  if (conquerorData->IsWin()) return;
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  if (!apply && run->Applyale) {
    apply = true;
    run->ApplyTeam();
    conquerorData->cz->NumberPlay--;  // this battle was counted when it began
  }
  EnemySpawnMechanic::Spawn(isWin);
}

const std::vector<LevelEnemyInfo>& StoryModeSpawner::GetEnemy() {
  return waveData ? waveData->Enemies : EnemySpawnMechanic::GetEnemy();
}
const std::vector<LevelEnemyInfo>& StoryModeSpawner::GetBoss() {
  return waveData ? waveData->Bosses : EnemySpawnMechanic::GetBoss();
}
const std::vector<TerrainWaveInfo>& StoryModeSpawner::GetTerrain() {
  return waveData ? waveData->Terrain : EnemySpawnMechanic::GetTerrain();
}

void StoryModeSpawner::SpawnEnemy() {
  for (const LevelEnemyInfo& info : GetEnemy()) {
    EBase* prefab = RM::Instance()->PrefabRS->GetE(conquerorData->CZ, info.Id);
    if (!Place(prefab, info) && !GameSpawn::Instance()->isBlockSpawn)
      LogError("Cann't spawn Enemy {0} at {1}, {2}", info.Id, info.PosX, info.PosY);
  }
}

int StoryModeSpawner::GetCountEliteEnemy() { return conquerorData->cz->GetEliteCount(); }

void StoryModeSpawner::ChooseEliteEnemy() {
  if (!levelData) return;
  EliteEnemy* elite = ConstantRS::Instance()->Elite;
  if (levelData == oldLevel) {  // the same wave once more: its elites come back on their cells
    for (const auto& saved : levelData->EliteSave) {
      BackgroundHitBox* cell = board->Cell(saved.PosX, saved.PosY);
      if (CharacterBase* enemy = cell ? cell->GetE(false) : nullptr) elite->Apply(enemy);
    }
    return;
  }
  oldLevel = levelData;
  if (GetEnemy().empty()) return;
  constexpr int kRedraws = 10;
  bool bossesToo = conquerorData->cz->cDiffMode == static_cast<int>(Difficulty::Easy);
  for (int i = GetCountEliteEnemy(); i > 0; i--) {
    CharacterBase* enemy = GameSpawn::Instance()->GetRandomEnemy();
    auto fits = [&] { return enemy && !enemy->isElite && (bossesToo || !dynamic_cast<BBase*>(enemy)); };
    for (int draw = 0; draw < kRedraws && !fits(); draw++) enemy = GameSpawn::Instance()->GetRandomEnemy();
    if (!enemy) continue;
    int type = elite->Apply(enemy);
    levelData->SaveElite(enemy->hitboxBase->PositionX, enemy->hitboxBase->PositionY, type);
  }
}

// ---- StoryModeGameUI

void StoryModeGameUI::AddListener() {
  GamePlayUI::AddListener();
  if (btnNextWave) btnNextWave->AddEvent({this, &StoryModeGameUI::NextWave});
}

void StoryModeGameUI::PlayIntro() {
  GamePlayUI::PlayIntro();
  if (GameRS::Ins()->Tut->IsTutGameDone) return;
  After(2, this, {this, [] { GameTutorialSystem::ShowStep(Tutorial1Step::Step1); }});
}

void StoryModeGameUI::NextWave() { ForceNextwave(); }

Routine StoryModeGameUI::ShowEndWaveStatus(bool isWinWave, float time, bool isTimeOut) {
  HUDManager::IgnoreUserInput(true);
  endWaveAnim->UpdateUI(isWinWave, isTimeOut);
  co_await Wait(0.5f);
  GameController* controller = manager->controller;
  if (isWinWave) {
    controller->crytalEndWave = ConquerorData::GetBasicCrystal(GameRS::Ins()->Conqueror->CW());
  } else {
    ShipBase* base = GameSpawn::Instance()->ship;  // a lost wave pays too, while there are lives to turn it round
    controller->crytalEndWave = base->life == 3 ? 16 : base->life == 2 ? 24 : 0;
    base->ChangeHp(-1);
    co_await Wait(0.5f);
  }
  float rest = time * (isWinWave ? 2 : 5);
  co_await Wait(rest);
  timer->Hide();
  manager->EndWave(isWinWave);
}

}  // namespace Vastel
