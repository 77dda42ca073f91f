#pragma once
#include <nlohmann/json.hpp>

#include "Support.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "play/Veteran.h"

// Answers requests with what a test says, in the next frame.
class ScriptedHttp : public engine::Http {
 public:
  std::string reply;
  bool fails = false;
  int asked = 0;
  void Get(const std::string&, engine::Callback<std::string> done, engine::Callback<std::string> failed) override {
    asked++;
    engine::World::Queue([this, done, failed] { fails ? failed("") : done(reply); });
  }
  void Post(const std::string& url, const Fields&, engine::Callback<std::string> done,
            engine::Callback<std::string> failed) override {
    Get(url, done, failed);
  }
};

class SwitchedNetwork : public engine::Network {
 public:
  bool on = true;
  bool Reachable() override { return on; }
};

// The objects that every start of the game brings, and a player who is past the tutorial.
class DataTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    engine::Use().http = http;
    engine::Use().network = network;
    (new engine::SceneObject("constants"))->Add<Vastel::ConstantRS>();
    (new engine::SceneObject("rm"))->Add<Vastel::RM>();
    (new engine::SceneObject("save"))->Add<Vastel::SaveLoad>();
    PassTheTutorial();
  }

  std::shared_ptr<ScriptedHttp> http = std::make_shared<ScriptedHttp>();
  std::shared_ptr<SwitchedNetwork> network = std::make_shared<SwitchedNetwork>();
};
