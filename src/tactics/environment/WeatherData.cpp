/*
 * Shows and hides the effect of a zone's weather. WeatherData passes each call to the item at the
 * zone's index; an index out of range, such as -1, finds null and nothing happens.
 */
#include "tactics/environment/WeatherData.h"

#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(WeatherItemData, EnvironmentItem, Icon, Type)
FIELDS(WeatherData, DataAsset, Weathers)

void WeatherItemData::Apply() {
  constexpr Vec2 kMiddleCell{2, 3};  // lane and row, of what is seen
  // A set e means the effect is already up, so a second Apply does not spawn another.
  if (Type == WeatherType::Normal || !effect || e) return;
  e = Pool::Spawn(effect, kMiddleCell * Constant::Cell);
  e->Play();
}

void WeatherItemData::Remove() {
  if (e) Pool::Recycle(e);
}

WeatherItemData* WeatherData::GetItem(int index) const {
  return index >= 0 && index < static_cast<int>(Weathers.size()) ? Weathers[index].get() : nullptr;
}

void WeatherData::Apply(int index) {
  if (WeatherItemData* weather = GetItem(index)) weather->Apply();
}

void WeatherData::Remove(int index) {
  if (WeatherItemData* weather = GetItem(index)) weather->Remove();
}

}  // namespace Vastel
