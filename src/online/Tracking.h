#pragma once
#include <string>

#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Tells the statistics what players do.
struct Tracking {
  static void Preload() {}  // for now they go into a file, which needs no start
  static void SimpleTrack(const std::string& event) { Use().analytics->Event(event, {}); }
  static void SimpleTrack(const std::string& event, const std::string& name, int value) {
    Use().analytics->Event(event, {{name, std::to_string(value)}});
  }
  // Campaign battles also tell their team.
  static void TrackingStoryStartGame(const std::string& event, int difficulty);
  static void TrackingStoryGameEnd(int zone, int difficulty, int wave, bool isWin);
  static void TrackingDailyGameStart(int version, int difficulty);
  static void TrackingDailyGameEnd(int version, int difficulty, int wave, bool isWin);
};

}  // namespace Vastel
