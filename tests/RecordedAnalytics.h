/*
 * Stores events in the order they come, drops user properties and leaves the dependency check open
 * until a test calls the stored callback.
 */
#pragma once
#include "engine/platform/Services.h"

// Keeps what the statistics are told.
struct RecordedAnalytics : engine::Analytics {
  std::vector<std::pair<std::string, Values>> events;
  engine::Callback<bool> checked;
  void CheckDependencies(engine::Callback<bool> done) override { checked = done; }
  void Event(const std::string& name, const Values& values) override { events.emplace_back(name, values); }
  void UserProperty(const std::string&, const std::string&) override {}
};
