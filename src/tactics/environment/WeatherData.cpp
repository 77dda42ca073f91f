#include "tactics/environment/WeatherData.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(WeatherItemData, DataAsset, Name, Des, Icon, Type)
FIELDS(WeatherData, DataAsset, Weathers)

WeatherItemData* WeatherData::GetItem(int index) const {
  return index >= 0 && index < static_cast<int>(Weathers.size()) ? Weathers[index].get() : nullptr;
}

}  // namespace Vastel
