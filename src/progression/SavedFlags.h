#pragma once
#include <functional>
#include <nlohmann/json.hpp>

#include "data/JsonKey.h"

namespace Vastel {

// One flag of each of `items`, as the list of 1 and 0 that save blocks keep.
template <class Items, class Flag>
Json SaveFlags(const Items& items, Flag flag) {
  Json list = Json::array();
  for (const auto& item : items) list.push_back(int{std::invoke(flag, item)});
  return list;
}

// What the list lacks is false.
template <class Items, class Flag>
void LoadFlags(Items& items, Flag flag, const Json& block, const char* key) {
  for (size_t i = 0; i < items.size(); i++) std::invoke(flag, items[i]) = JK::At(JK::List(block, key), i, 0) == 1;
}

}  // namespace Vastel
