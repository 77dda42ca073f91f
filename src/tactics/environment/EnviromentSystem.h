#pragma once
#include "data/CacheLoader.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class CharacterBase;
class TerrainData;
class WeatherData;
enum class TerrainType;

// The weather of a zone and the tiles on the board. For now the sky is clear and the ground is even.
class EnviromentSystem : public SingletonBind<EnviromentSystem> {
 public:
  CacheLoader<WeatherData> Weather;
  CacheLoader<TerrainData> Terrain;

  void Apply() {}
  void Remove() {}
  void StartWave() {}
  void EndWave() {}
  void InvokeAfterSpawn() {}
  void ApplyTerrain(CharacterBase* owner, TerrainType type) {}
  void RemoveTerrain(CharacterBase* owner, TerrainType type) {}
};

}  // namespace Vastel
