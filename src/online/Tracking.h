#pragma once
#include <string>

#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class ParameterBuilder;

// Tells the statistics what players do.
struct Tracking {
  static void Preload();
  static void SimpleTrack(const std::string& event, const std::string& name = "", int value = 0);
  // Campaign battles also tell their team.
  static void TrackingStoryStartGame(const std::string& event, int difficulty);
  static void TrackingStoryGameEnd(int zone, int difficulty, int wave, bool isWin);
  static void TrackingDailyGameStart(int version, int difficulty);
  static void TrackingDailyGameEnd(int version, int difficulty, int wave, bool isWin);
  static void RewardAdsPaidEvent(const std::string& unitId, const AdRevenue& revenue);
  static void InterstitialAdsPaidEvent(const std::string& unitId, const AdRevenue& revenue);
  // These two wait for the service to be ready.
  static void SetUserProperty(const std::string& name, const std::string& property);
  static void LogEvent(const std::string& event, const ParameterBuilder& builder);
};

}  // namespace Vastel
