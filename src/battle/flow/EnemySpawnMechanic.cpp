/*
 * Fills the board for a wave from lists that the derived modes supply; the base lists are empty.
 * StartWave prepares the data, then Spawn places enemies, bosses and, after a win, the tiles.
 * Active must have set the board before, since cells are looked up on it. Foes and blocking tiles
 * become owners of their cells.
 */
#include "battle/flow/EnemySpawnMechanic.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "battle/screens/BossAppearPopup.h"
#include "battle/screens/IngameHUD.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/zones/TerrainType.h"
#include "enemies/bosses/BBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainBase.h"

namespace Vastel {

FIELDS(EnemySpawnMechanic, Component)

void EnemySpawnMechanic::Active() {
  object->SetActive(true);
  SetBoard(BoardController::Instance());
}

void EnemySpawnMechanic::SetBoard(BoardController* value) { board = value; }

void EnemySpawnMechanic::StartWave(bool tut, bool isWin) {
  SetData(tut);
  Spawn(isWin);
}

void EnemySpawnMechanic::Spawn(bool isWin) {
  SpawnEnemy();
  SpawnBoss();
  if (isWin) SpawnObstacle();  // after a lost wave they are laid again when the units return
}

const std::vector<LevelEnemyInfo>& EnemySpawnMechanic::GetEnemy() {
  // Static, because the caller gets a reference that must outlive the call.
  static const std::vector<LevelEnemyInfo> none;
  return none;
}

const std::vector<LevelEnemyInfo>& EnemySpawnMechanic::GetBoss() {
  static const std::vector<LevelEnemyInfo> none;
  return none;
}

const std::vector<TerrainWaveInfo>& EnemySpawnMechanic::GetTerrain() {
  static const std::vector<TerrainWaveInfo> none;
  return none;
}

void EnemySpawnMechanic::SpawnBoss() {
  if (HasBoss()) {
    // The id is stored at once, so a boss that comes again in the next boss wave is not announced
    // twice. Only the first boss of the list counts here.
    if (std::exchange(oldBossWave, GetBoss()[0].Id) != GetBoss()[0].Id && IngameHUD::HasInstance())
      IngameHUD::Instance()->Show<BossAppearPopup>();
    After(1, this, {this, &EnemySpawnMechanic::PlaceBosses});
  }
  EnviromentSystem::Instance()->InvokeAfterSpawn();
  ChooseEliteEnemy();
}

EBase* EnemySpawnMechanic::GetB(int id) { return RM::Instance()->PrefabRS->GetB(id); }

void EnemySpawnMechanic::PlaceBosses() {
  // Bosses come a second after the order, and spawning may have been blocked in the meantime.
  if (GameSpawn::Instance()->isBlockSpawn) return;
  for (const LevelEnemyInfo& info : GetBoss())
    if (!Place(GetB(info.Id), info)) LogWarning("Cann't spawn Boss {0}", info.Id);
}

EBase* EnemySpawnMechanic::Place(EBase* prefab, const LevelEnemyInfo& info) {
  BackgroundHitBox* cell = board->Cell(info.PosX, info.PosY);
  EBase* enemy = cell ? GameSpawn::Instance()->SpawnEnemy(prefab, {}) : nullptr;
  // A missing cell or a refused spawn gives null, and the cell stays without a new owner.
  if (!enemy) return nullptr;
  enemy->SetRank(info.Rank);
  enemy->SetFake(false, 0);
  cell->SetOwner(enemy->object);
  return enemy;
}

void EnemySpawnMechanic::SpawnObstacle() {
  for (const TerrainWaveInfo& info : GetTerrain()) {
    const bool block = info.Id == TerrainType::Block;
    BackgroundHitBox* cell = board->Cell(info.PosX, info.PosY);
    // A block needs an empty cell and then owns it; other tiles may lie under a unit and leave the
    // owner alone.
    if (!cell || (block && !cell->Empty())) continue;
    // Ids count from 1 and the templates from 0, so id 3 takes template 2.
    auto* prefab = RM::Instance()->PrefabRS->GetTerrain(static_cast<int>(info.Id) - 1);
    TerrainBase* tile = GameSpawn::Instance()->SpawnTerrain(prefab, {});
    if (!tile) {
      LogWarning("Cann't spawn Terrain {0}", static_cast<int>(info.Id));
      continue;
    }
    tile->object->SetParent(cell->object);
    // Relative to the cell set as parent just before, so the tile sits at its centre.
    tile->object->local.position = {};
    tile->Container = cell;
    cell->terrainType = info.Id;
    if (block) cell->SetOwner(tile->object);
  }
}

}  // namespace Vastel
