#pragma once
#include <string_view>

#include "engine/core/Log.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The game's own messages for developers, with a switch for each area.
struct Logs {
  struct Settings {
    static inline bool LogEnable = false;          // everything
    static inline bool CoreLogEnable = false;      // what singletons do
    static inline bool ObserverLogEnable = false;  // what the event dispatcher does
  };
  static bool IsEnable() { return Settings::LogEnable; }
  // `forceLog` is the area's own switch.
  static void Log(std::string_view msg, bool forceLog = false);
  static void LogError(std::string_view msg, bool forceLog = false);
  // A message of the singletons; its text is made only when it is wanted.
  static void Core(std::string_view pattern, std::string_view type, bool keepAlive = false);
};

}  // namespace Vastel
