/*
 * Passes messages on to the engine's log when the general switch or the caller's own one is on,
 * and drops them silently otherwise.
 */
#include "framework/debug/Logs.h"

namespace Vastel {

void Logs::Log(std::string_view msg, bool forceLog) {
  if (forceLog || Settings::LogEnable) engine::Log(LogLevel::Info, msg);
}

void Logs::LogError(std::string_view msg, bool forceLog) {
  if (forceLog || Settings::LogEnable) engine::Log(LogLevel::Error, msg);
}

void Logs::Core(std::string_view pattern, std::string_view type, bool keepAlive) {
  if (Settings::CoreLogEnable || Settings::LogEnable) LogInfo(pattern, type, keepAlive ? "True" : "False");
}

}  // namespace Vastel
