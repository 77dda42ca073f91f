#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class HoldButton;
class TransitionAnimation;
class WeatherItemData;

// Tells about the zone's weather while its button is held.
class WeatherBoardInfo : public Component {
 public:
  Ref<HoldButton> weatherButton;
  Ref<SceneObject> weatherInfo;
  Ref<Text> weatherValue;
  Ref<Image> icon;
  Optional<TransitionAnimation> anim;
  Ref<WeatherItemData> data;

  void Active();
  void OpenWeatherBoard();
  void CloseWeatherBoard();

 private:
  void Tell();
};

}  // namespace Vastel
