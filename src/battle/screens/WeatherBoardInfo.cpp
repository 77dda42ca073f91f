/*
 * Shows the weather button only in Story battles from zone 3 on, and there only when the zone's
 * weather is not Normal. Active picks the weather record and wires the button; holding it fills
 * and opens the board, and releasing it closes the board again. Active must have found a record
 * before the board opens, since Tell reads it without a null check.
 */
#include "battle/screens/WeatherBoardInfo.h"

#include "data/GameRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/frames/Transitions.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/WeatherData.h"

namespace Vastel {

FIELDS(WeatherBoardInfo, Component, weatherButton, weatherInfo, weatherValue, icon, anim)

void WeatherBoardInfo::Active() {
  constexpr int kFirstZone = 3;  // with weather
  const int zone = GameRS::Ins()->Conqueror->CZ;
  const bool told = RM::Instance()->mode == GameMode::Story && zone >= kFirstZone;
  data = told ? EnviromentSystem::Instance()->Weather->GetItem(zone) : nullptr;
  const bool shown = data && data->Type != WeatherType::Normal;
  weatherButton->object->SetActive(shown);
  if (!shown) return;
  weatherButton->AddHoldEvent({this, &WeatherBoardInfo::OpenWeatherBoard});
  weatherButton->AddReleaseEvent({this, &WeatherBoardInfo::CloseWeatherBoard});
  icon->sprite = data->Icon;
}

void WeatherBoardInfo::Tell() {
  constexpr float kWidth = 720, kHeight = 190, kLine = 80;  // design px; the last is what the tactics' words take
  // The extra line appears only if this weather affects units and a tactic that always acts is
  // present.
  const bool tactics = data->WeighsOnUnits() && TacticSystem::Instance()->HasAlways();
  weatherValue->text = Fmt("<color=#FFC93C><b>{0}</b></color>\n{1}", data->GetName(), data->GetDes());
  if (tactics)
    weatherValue->text +=
        "\n" + Language::GetKey("weather_tactics", "Move a unit, and your tactics cancel the weather for your side.");
  // 190 px high without the tactics line, 270 with it.
  weatherInfo->Need<Rect>()->SetSize({kWidth, kHeight + (tactics ? kLine : 0)});
}

void WeatherBoardInfo::OpenWeatherBoard() {
  Tell();
  weatherInfo->SetActive(true);
  if (anim) anim->Stop();
  // Full opacity, whatever alpha the stopped animation left behind.
  icon->color.a = 1;
}

void WeatherBoardInfo::CloseWeatherBoard() {
  // With the button hidden, a late release must not restart the animation.
  if (!weatherButton->object->activeSelf()) return;
  if (anim) anim->Play();
  weatherInfo->SetActive(false);
}

}  // namespace Vastel
