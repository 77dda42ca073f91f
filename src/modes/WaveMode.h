#pragma once
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "data/RM.h"
#include "data/zones/Waves.h"
#include "engine/core/Tween.h"

namespace Vastel {

class CharacterBase;

// Leaves the home screen for a battle of that mode. What it costs is paid before. Nothing happens while
// another battle is under way.
void StartBattle(GameMode mode);

// The rules of a battle that is won with its last wave.
class WaveGameController : public GameController {
 public:
  void EndWave(bool isWin) override;
  void WhenAppPauses() override { winning_.Complete(); }
  void WhenAppQuits() override { winning_.Complete(); }

 protected:
  virtual void PayWave(bool isWin) { GetReward(isWin); }
  virtual bool CountWonWave() = 0;  // answers whether that was the last one
  virtual void AnnounceWin();
  virtual void Win();                    // a second later, or when the player leaves before
  int GetCrystalsWithBonuses(int wave);  // what the wave pays with the tech core and the synergies

 private:
  Tween winning_;
};

// Places a mode's waves one after the other and chooses their elites. A mode's `SetData` calls `SetLevel`.
class WaveSpawner : public EnemySpawnMechanic {
 public:
  WaveLevel* levelData = nullptr;
  Ref<WaveTemplate> waveData;

  void Spawn(bool isWin) override;
  const std::vector<LevelEnemyInfo>& GetEnemy() override;
  const std::vector<LevelEnemyInfo>& GetBoss() override;
  const std::vector<TerrainWaveInfo>& GetTerrain() override;
  void SpawnEnemy() override;
  int GetCountEliteEnemy() override { return levelData->EliteCount; }
  void ChooseEliteEnemy() override;

 protected:
  virtual bool IsWin() = 0;         // no wave is left
  virtual EBase* GetE(int id) = 0;  // the template of a wave's enemy
  virtual bool BossesBecomeElites() { return true; }

  void ForgetElites();  // the next spawn chooses them anew

  template <class T>
  void SetLevel(WaveLevelOf<T>* level) {
    levelData = level;
    waveData = level ? level->WaveData.get() : nullptr;
  }

 private:
  void RestoreElites();
  CharacterBase* DrawElite();
  WaveLevel* oldLevel_ = nullptr;  // whose elites were chosen last
};

}  // namespace Vastel
