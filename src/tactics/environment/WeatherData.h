#pragma once

#include <vector>

#include "tactics/environment/EnvironmentItem.h"

namespace Vastel {

enum class WeatherType {
  Normal,
  Windy,
  Sandstorm,
  Blizzard,
  HeavyRain,
  Thunderstorm,
  VolcanoEruption,
  MeteorShower,
  AcidRain,
  Coast,
  Vacuum,
  Foggy,
  Cloudy,
  Snowy,
  Drought,
  DarkArua
};

// The weather of one zone. By itself it is only seen and heard.
class WeatherItemData : public EnvironmentItem {
 public:
  Sprite Icon;
  WeatherType Type = WeatherType::Normal;
  LifeRef<Particles> e;  // the effect while it is shown

  virtual void Apply();
  virtual void Remove();
  virtual bool WeighsOnUnits() const { return false; }  // until tactics for the set-up are applied anew
};

// The weather of all zones, by their index.
class WeatherData : public DataAsset {
 public:
  std::vector<Ref<WeatherItemData>> Weathers;

  WeatherItemData* GetItem(int index) const;  // null where there is none
  void Apply(int index);
  void Remove(int index);
};

}  // namespace Vastel
