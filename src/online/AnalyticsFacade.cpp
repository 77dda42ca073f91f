/*
 * Holds work back until the platform's services are known to run, in two stages. AppServicesFacade
 * checks the device and then starts the modules that wait for it; AnalyticsFacade is one of them
 * and keeps its own queue of calls until it is started. On a device that fails the check, both
 * queues stay as they are.
 */
#include "online/AnalyticsFacade.h"

#include "engine/core/Log.h"
#include "engine/core/Tween.h"

namespace Vastel {

// ---- AppServicesFacade

void AppServicesFacade::Initialize() { Use().analytics->CheckDependencies({this, &AppServicesFacade::Checked}); }

void AppServicesFacade::Checked(bool usable) {
  if (!usable) return LogWarning("The platform's services can't run on this device");
  // Set before the modules run, so that a module registered by one of them starts at once instead
  // of joining a list that has already been emptied.
  Available = true;
  Use().analytics->StartCollecting();
  for (const Callback<>& module : std::exchange(initOnAvailable_, {})) module.Try("start of a service");
}

void AppServicesFacade::InitModule(Callback<> module) {
  if (Available) module();
  else initOnAvailable_.push_back(std::move(module));
}

// ---- ParameterBuilder

ParameterBuilder& ParameterBuilder::Add(const std::string& name, Analytics::Value value) {
  // try_emplace leaves an existing entry alone: adding "level" with 1 and then with 2 keeps 1.
  parameters_.try_emplace(name, std::move(value));
  return *this;
}

std::map<std::string, std::string> ParameterBuilder::BuildDictString() const {
  std::map<std::string, std::string> texts;
  for (const auto& [name, value] : parameters_) texts[name] = Analytics::ToText(value);
  return texts;
}

Analytics::Values ParameterBuilder::BuildParameters() const {
  const auto texts = BuildDictString();
  return {texts.begin(), texts.end()};
}

// ---- AnalyticsFacade

void AnalyticsFacade::Initialize() {
  if (AppServicesFacade::IsReady()) Register();
  else After(1, this, {this, &AnalyticsFacade::Register});
}

void AnalyticsFacade::Register() { AppServicesFacade::Instance()->InitModule({this, &AnalyticsFacade::InitAnalytics}); }

void AnalyticsFacade::InitAnalytics() {
  available_ = true;
  for (const auto& call : std::exchange(callOnAvailable_, {})) call();
}

void AnalyticsFacade::Push(std::function<void()> action) {
  if (available_) action();
  else callOnAvailable_.push_back(std::move(action));
}

void AnalyticsFacade::SetUserProperty(const std::string& name, const std::string& property) {
  // The texts are captured by value, because a held call runs long after the caller's arguments
  // are gone.
  Push([name, property] { Use().analytics->UserProperty(name, property); });
}

void AnalyticsFacade::LogEvent(const std::string& event, const Analytics::Values& parameters) {
  Push([event, parameters] { Use().analytics->Event(event, parameters); });
}

void AnalyticsFacade::LogEvent(const std::string& event, const std::string& name, Analytics::Value value) {
  LogEvent(event, Analytics::Values{{name, std::move(value)}});
}

void AnalyticsFacade::LogEvent(const std::string& event, const ParameterBuilder& builder) {
  LogEvent(event, builder.BuildParameters());
}

}  // namespace Vastel
