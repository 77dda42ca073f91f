#pragma once
#include <nlohmann/json.hpp>
#include <vector>

#include "data/JsonKey.h"

namespace Vastel {

// Which rewards of a list are claimed, as saves keep it: 1 or 0 for each. What is missing is not claimed.
template <class Reward>
void LoadClaimed(std::vector<Reward>& rewards, const Json& flags) {
  for (size_t i = 0; i < rewards.size(); i++) rewards[i].claimed = JK::At(flags, i, 0) == 1;
}

template <class Reward>
Json SaveClaimed(const std::vector<Reward>& rewards) {
  Json flags = Json::array();
  for (const Reward& reward : rewards) flags.push_back(int{reward.claimed});
  return flags;
}

}  // namespace Vastel
