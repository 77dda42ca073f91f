#pragma once
#include <string>

#include "engine/Services.h"
#include "framework/Vastel.h"

namespace Vastel {

// Tells the statistics what players do.
struct Tracking {
  static void SimpleTrack(const std::string& event) { Use().analytics->Event(event, {}); }
  static void SimpleTrack(const std::string& event, const std::string& name, int value) {
    Use().analytics->Event(event, {{name, std::to_string(value)}});
  }
  // Something about a campaign battle.
  static void Story(const std::string& event, int zone, int difficulty, int wave) {
    Use().analytics->Event(event, {{"zone", std::to_string(zone)},
                                   {"difficulty", std::to_string(difficulty)},
                                   {"wave", std::to_string(wave)}});
  }
};

}  // namespace Vastel
