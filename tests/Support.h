#pragma once
#include <gtest/gtest.h>

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/Game.h"
#include "engine/platform/Services.h"

// Answers the numbers that a test names, then a fixed sequence.
class ScriptedRandom : public engine::Random {
 public:
  std::deque<double> next;  // each call of Range answers the next of these, while there are any
  uint32_t seed = 1;
  uint32_t Next() override;
  int Range(int from, int before) override;
  float Range(float from, float to) override;
};

class FixedClock : public engine::Clock {
 public:
  int64_t now = 1700000000;
  int baseOffset = 0, localOffset = 0;
  int64_t UnixSeconds() override { return now; }
  int BaseOffsetMinutes() override { return baseOffset; }
  int LocalOffsetMinutes() override { return localOffset; }
};

// How often memory was asked for since this was made.
class Allocations {
 public:
  static inline long all = 0;
  long Count() const { return all - before_; }

 private:
  long before_ = all;
};

// A fresh engine without a window for each test, with a fixed clock, scripted random numbers and an empty data folder.
// An error line that the test did not ask for with `Expect` fails it.
class EngineTest : public testing::Test {
 protected:
  EngineTest();
  ~EngineTest() override;
  void SetUp() override;
  void TearDown() override;

  void StartGame();  // again: as a player who quits and comes back
  void Expect(const std::string& partOfErrorLine) { expected_.push_back(partOfErrorLine); }
  // A content folder of the test's own, beside the real one.
  void WriteContent(const std::string& path, const std::string& json);

  std::unique_ptr<engine::Game> game;
  std::shared_ptr<FixedClock> clock = std::make_shared<FixedClock>();
  std::shared_ptr<ScriptedRandom> random = std::make_shared<ScriptedRandom>();
  std::string dataFolder, contentFolder;
  engine::Game::Options options;

 private:
  std::vector<std::string> expected_, errors_;
  std::function<void()> stopListening_;
};
