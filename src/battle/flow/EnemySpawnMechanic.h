#pragma once
#include <vector>

#include "data/zones/WaveInfo.h"
#include "engine/core/Object.h"

namespace Vastel {

class BoardController;
class EBase;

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

  void SetBoard(BoardController* value);
  bool HasBoss() { return !GetBoss().empty(); }

 protected:
  virtual EBase* GetB(int id);  // the template of a wave's boss
  // Takes an enemy from its pool and puts it on its cell. Null when nothing may be spawned any more.
  EBase* Place(EBase* prefab, const LevelEnemyInfo& info);

 private:
  void PlaceBosses();
};

}  // namespace Vastel
