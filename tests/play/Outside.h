#pragma once
#include <filesystem>
#include <memory>

#include "engine/platform/Services.h"

// What lies around a game that is played for days: clocks that only move when they are set, a server that tells its
// time and its month's battle pass and knows nothing else, and a device that opens no links.
class Outside : public engine::Clock,
                public engine::Http,
                public engine::Device,
                public std::enable_shared_from_this<Outside> {
 public:
  explicit Outside(uint32_t seed);
  ~Outside() override;  // the save goes with it

  int64_t now;                                   // Unix seconds
  int64_t deviceIsAhead = 0, serverIsAhead = 0;  // seconds; their clocks may be wrong
  bool online = true;
  bool askedToQuit = false;  // by the game

  void Surround();  // the game that starts next
  std::string Folder() const { return folder_.string(); }

  int64_t UnixSeconds() override { return now + deviceIsAhead; }
  int BaseOffsetMinutes() override { return 0; }
  int LocalOffsetMinutes() override { return 0; }
  void Get(const std::string&, engine::Callback<std::string> done, engine::Callback<std::string>) override;
  void Post(const std::string&, const Fields&, engine::Callback<std::string>,
            engine::Callback<std::string> failed) override;
  std::string Id() override { return "outside"; }
  std::string AppVersion() override { return version_; }
  void OpenLink(const std::string&) override {}
  void Vibrate(Haptic) override {}
  void Quit() override { askedToQuit = true; }

 private:
  std::filesystem::path folder_;
  std::shared_ptr<engine::Random> luck_;
  std::string version_;
};
