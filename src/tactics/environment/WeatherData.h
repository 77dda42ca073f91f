#pragma once
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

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

// The weather of one zone.
class WeatherItemData : public DataAsset {
 public:
  std::string Name, Des;
  Sprite Icon;
  WeatherType Type = WeatherType::Normal;
};

// The weather of all zones, by their index.
class WeatherData : public DataAsset {
 public:
  std::vector<Ref<WeatherItemData>> Weathers;
  WeatherItemData* GetItem(int index) const;  // null where there is none
};

}  // namespace Vastel
