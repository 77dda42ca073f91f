#pragma once
#include <cstdint>
#include <nlohmann/json.hpp>
#include <string>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "play/Monkey.h"

// The save of a rich developer who has played everything: of each block the longest form that it had on the way. No
// other game may run meanwhile.
struct FullSave {
  std::string text;
  int playedBlocks = 0;  // that the play has changed

  explicit FullSave(uint32_t seed) {
    constexpr int kSittings = 40;
    constexpr const char* kOfOlderVersion = R"({"sqd":{"st":true}})";  // whose interrupted battle is dropped
    setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);
    Monkey monkey(seed);
    monkey.TakeOver(kOfOlderVersion);
    monkey.GetRich();
    const engine::Json first = engine::Json::parse(monkey.Save());
    engine::Json full = first;
    for (int i = 0; i < kSittings; i++) {
      monkey.Play(/*seconds=*/1);
      const engine::Json now = engine::Json::parse(monkey.Save(), nullptr, /*allow_exceptions=*/false);
      if (!now.is_object()) continue;  // it has just signed out
      for (const auto& [key, block] : now.items())
        if (block != first[key] && (full[key] == first[key] || block.dump().size() >= full[key].dump().size()))
          full[key] = block;
    }
    unsetenv("IRONVALE_DEVELOPER");
    text = full.dump();
    for (const auto& [key, block] : full.items()) {
      if (block != first[key]) playedBlocks++;
      else engine::LogInfo("nothing was played into the block {0}", key);
    }
  }
};
