#pragma once
#include <vector>

#include "engine/Object.h"
#include "framework/Vastel.h"

namespace Vastel {

class BoardController;
struct LevelEnemyInfo;
struct TerrainWaveInfo;

// Places what a wave brings: enemies, bosses and tiles. Each mode chooses its own waves.
class EnemySpawnMechanic : public Component {
 public:
  Ref<BoardController> board;
  int oldBossWave = -1;  // id of the boss that was announced last

  virtual void Active();
  virtual void GenData() {}
  virtual void StartWave(bool tut, bool isWin);
  virtual void SetData(bool tut) {}
  virtual void Spawn(bool isWin);
  virtual const std::vector<LevelEnemyInfo>& GetEnemy();
  virtual const std::vector<LevelEnemyInfo>& GetBoss();
  virtual const std::vector<TerrainWaveInfo>& GetTerrain();
  virtual void SpawnEnemy() {}
  virtual int GetCountEliteEnemy() { return 0; }
  virtual void ChooseEliteEnemy() {}
  virtual void SpawnBoss();
  virtual void SpawnObstacle();

  bool HasBoss();

 private:
  void PlaceBosses();
};

}  // namespace Vastel
