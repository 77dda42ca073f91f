#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/platform/Services.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Makes sure that the platform's services can run on this device, and then starts what depends on them.
class AppServicesFacade : public Singleton<AppServicesFacade> {
 public:
  bool Available = false;
  static bool IsReady() { return Initialized() && Instance()->Available; }
  void InitModule(Callback<> module);
  void Initialize() override;

 private:
  void Checked(bool usable);
  std::vector<Callback<>> initOnAvailable_;
};

// Collects the parameters of one event. A name keeps its first value.
class ParameterBuilder {
 public:
  static ParameterBuilder Create() { return {}; }
  static ParameterBuilder Create(const std::string& name, Analytics::Value value) { return Create().Add(name, value); }
  ParameterBuilder& Add(const std::string& name, Analytics::Value value);
  Analytics::Values BuildParameters() const;  // each value as a text
  const std::map<std::string, Analytics::Value>& BuildDictObject() const { return parameters_; }
  std::map<std::string, std::string> BuildDictString() const;

 private:
  std::map<std::string, Analytics::Value> parameters_;
};

// Holds calls to the statistics back until their service is ready.
class AnalyticsFacade : public Singleton<AnalyticsFacade> {
 public:
  void SetUserProperty(const std::string& name, const std::string& property);
  void LogEvent(const std::string& event, const Analytics::Values& parameters);
  void LogEvent(const std::string& event, const std::string& name, Analytics::Value value);
  void LogEvent(const std::string& event, const ParameterBuilder& builder);
  void Initialize() override;

 private:
  void Register();
  void InitAnalytics();
  void Push(std::function<void()> action);
  bool available_ = false;
  std::vector<std::function<void()>> callOnAvailable_;
};

}  // namespace Vastel
