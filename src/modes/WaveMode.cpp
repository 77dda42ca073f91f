/*
 * Runs a battle made of waves, from entering it to winning it. The controller pays for each wave,
 * counts it if it was won, and after the last one waits a second before it announces the win. The
 * spawner reads enemies, bosses and terrain from the template that `SetLevel` stored, and turns
 * some of the placed enemies into elites. Their cells are kept on the level, so that a wave fought
 * again gets its elites back without a new draw.
 */
#include "modes/WaveMode.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/ConstantRS.h"
#include "data/SceneLoader.h"
#include "enemies/EliteEnemy.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundManager.h"
#include "tactics/synergy/SynergySystem.h"

namespace Vastel {

FIELDS(WaveGameController, GameController)
FIELDS(WaveSpawner, EnemySpawnMechanic)

void StartBattle(GameMode mode) {
  if (SceneLoader::Instance()->IsBattleUnderWay()) return;
  RM::Instance()->mode = mode;
  SoundManager::Instance()->PauseBackgroundMusic();
  SceneLoader::Instance()->LoadGameScene();
}

// ---- WaveGameController

void WaveGameController::EndWave(bool isWin) {
  PayWave(isWin);
  // Set anew after a lost wave too. A `refreshCore` of 0 gives 1, and one of 2 gives -1.
  refreshCount = 1 - TechCoreSystem::Instance()->refreshCore;
  // `CountWonWave` moves the progress on, so the `&&` must keep it from running for a lost wave.
  // The tween is kept in `winning_` because a pause or a quit completes it early.
  if (isWin && CountWonWave()) winning_ = After(1, this, {this, &WaveGameController::Win});
}

void WaveGameController::AnnounceWin() {
  Dispatch(EventKey::EndSession);
  Dispatch(EventKey::OnWin);
}

// Missions hear of it only now: a battle that is killed before goes on with its last wave and is won once more.
void WaveGameController::Win() {
  AnnounceWin();
  GameManager::Instance()->Win();
}

// The tech core works its share out from the base pay and the wave; the synergies' crystals are
// added afterwards and do not enter into it.
int WaveGameController::GetCrystalsWithBonuses(int wave) {
  return crytalEndWave + TechCoreSystem::Instance()->GetAllCrystalPerWave(crytalEndWave, wave) +
         GameManager::Instance()->Synergy->GetCrystal();
}

// ---- WaveSpawner

void WaveSpawner::Spawn(bool isWin) {
  if (!IsWin()) EnemySpawnMechanic::Spawn(isWin);
}

const std::vector<LevelEnemyInfo>& WaveSpawner::GetEnemy() {
  // Without a template the base class's lists serve, here and in the two getters below.
  return waveData ? waveData->Enemies : EnemySpawnMechanic::GetEnemy();
}
const std::vector<LevelEnemyInfo>& WaveSpawner::GetBoss() {
  return waveData ? waveData->Bosses : EnemySpawnMechanic::GetBoss();
}
const std::vector<TerrainWaveInfo>& WaveSpawner::GetTerrain() {
  return waveData ? waveData->Terrain : EnemySpawnMechanic::GetTerrain();
}

void WaveSpawner::SpawnEnemy() {
  for (const LevelEnemyInfo& info : GetEnemy())
    if (!Place(GetE(info.Id), info) && !GameSpawn::Instance()->isBlockSpawn)
      LogError("Cann't spawn Enemy {0} at {1}, {2}", info.Id, info.PosX, info.PosY);
}

void WaveSpawner::ChooseEliteEnemy() {
  if (!levelData) return;
  // The exchange notes the level at once, so a second call for the same level restores its elites
  // and draws no further ones.
  if (std::exchange(oldLevel_, levelData) == levelData) return RestoreElites();
  if (GetEnemy().empty()) return;
  for (int i = GetCountEliteEnemy(); i > 0; i--) {
    CharacterBase* enemy = DrawElite();
    if (!enemy) continue;
    const int type = ConstantRS::Instance()->Elite->Apply(enemy);
    levelData->SaveElite(enemy->hitboxBase->PositionX, enemy->hitboxBase->PositionY, type);
  }
}

void WaveSpawner::ForgetElites() {
  // Both go together: with the old saves left in place, the next draw would append to them.
  oldLevel_ = nullptr;
  if (levelData) levelData->EliteSave.clear();
}

// The same wave once more: its elites come back on their cells.
void WaveSpawner::RestoreElites() {
  for (const WaveLevel::EliteSaveInfo& saved : levelData->EliteSave) {
    BackgroundHitBox* cell = board->Cell(saved.PosX, saved.PosY);
    if (CharacterBase* enemy = cell ? cell->GetE(/*isFake=*/false) : nullptr)
      ConstantRS::Instance()->Elite->Apply(enemy);
  }
}

// The last draw holds, whether it fits or not.
CharacterBase* WaveSpawner::DrawElite() {
  constexpr int kDraws = 11;
  CharacterBase* enemy = nullptr;
  for (int draw = 0; draw < kDraws; draw++) {
    enemy = GameSpawn::Instance()->GetRandomEnemy();
    if (enemy && !enemy->isElite && (BossesBecomeElites() || !dynamic_cast<BBase*>(enemy))) break;
  }
  return enemy;
}

}  // namespace Vastel
