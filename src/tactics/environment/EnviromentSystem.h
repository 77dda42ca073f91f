#pragma once

#include <map>
#include <vector>

#include "data/CacheLoader.h"
#include "engine/core/Callback.h"
#include "framework/core/Countdowner.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class CharacterBase;
class TerrainData;
class WeatherData;
enum class TerrainType;

// The weather of a campaign battle, the clock that it and the electric tiles act by, and the way from a cell to the
// effect of its tile.
class EnviromentSystem : public SingletonBind<EnviromentSystem> {
 public:
  CacheLoader<WeatherData> Weather;
  CacheLoader<TerrainData> Terrain;
  std::vector<LifeRef<CharacterBase>> characterFrozen;    // units that were put on an electric tile
  std::vector<LifeRef<CharacterBase>> characterRecovery;  // enemies that were

  void Apply();
  void Remove();
  void StartWave();
  void EndWave();
  void EachFrame() override;
  void InvokeAfterSpawn();

  void AddActionAfterSpawn(Callback<> action) { actionAfterSpawn.Add(std::move(action)); }
  void AddActionRuntime(int period, Callback<> action);  // every so many seconds of a fight, at most 100
  void AddFrozenCharacter(CharacterBase* character);
  void AddRecoveryCharacter(CharacterBase* character);
  void RemoveFrozenCharacter(CharacterBase* character);
  void RemoveRecoveryCharacter(CharacterBase* character);
  void ApplyTerrain(CharacterBase* owner, TerrainType type);
  void RemoveTerrain(CharacterBase* owner, TerrainType type);  // takes from a fighter what such a tile does

 private:
  void Discharge();

  CallbackList<> actionAfterSpawn;
  std::map<int, CallbackList<>> actionRuntime;  // by period
  int cz = -1;                                  // the zone whose weather holds
  int time = 0;                                 // seconds of the fight
  bool active = false;
  Countdowner cd;
};

}  // namespace Vastel
