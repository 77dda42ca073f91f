#pragma once
#include <string>
#include <vector>

#include "engine/platform/Services.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Values that can be changed for all players without a new version. Fetched once for each run.
class RemoteConfig : public SingletonFreeAlive<RemoteConfig> {
 public:
  // Calls when the values are there: at once, or when the fetch has ended.
  void GetStringAsync(const std::string& key, Callback<std::string> callback);
  static std::string GetString(const std::string& key);
  void OnAwake() override;

 private:
  void Ready(bool fetched);
  struct Waiting {
    std::string key;
    Callback<std::string> callback;
  };
  std::vector<Waiting> waitForInitializeds_;
  bool isInitialize_ = false;
};

}  // namespace Vastel
