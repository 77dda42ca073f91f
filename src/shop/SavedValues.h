#pragma once
#include <cstdint>
#include <functional>
#include <nlohmann/json.hpp>

#include "data/JsonKey.h"

namespace Vastel {

// One flag of each thing in a list, as save blocks keep them: [1, 0, 0].
template <class List, class Flag>
Json SaveFlags(const List& things, Flag flag) {
  Json saved = Json::array();
  for (const auto& thing : things) saved.push_back(int{std::invoke(flag, thing)});
  return saved;
}

template <class List, class Flag>
void LoadFlags(const Json& node, const char* key, List& things, Flag flag) {
  for (size_t i = 0; i < things.size(); i++) std::invoke(flag, things[i]) = JK::At(JK::List(node, key), i, 0) == 1;
}

// Saved moments count steps of 100 ns from the year 1; the game counts seconds from 1970.
inline constexpr int64_t kTicksPerSecond = 10'000'000, kSecondsBefore1970 = 62'135'596'800;
inline int64_t ToTicks(int64_t seconds) { return (seconds + kSecondsBefore1970) * kTicksPerSecond; }
inline int64_t FromTicks(int64_t ticks) { return ticks / kTicksPerSecond - kSecondsBefore1970; }

}  // namespace Vastel
