#pragma once
#include "data/CacheLoader.h"
#include "data/DateTime.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class GameConfig;
class PrefabRS;

enum class GameMode { Story, DailyCoin, Trial, Tower, DailyChallenge };

// Knows which mode is played and what time it is on the server.
class RM : public SingletonBindAlive<RM> {
 public:
  CacheLoader<Vastel::PrefabRS> PrefabRS;
  CacheLoader<GameConfig> Config;
  GameMode mode = GameMode::Story;  // of the battle that is prepared or played
  // The server's time as last fetched; it stands still in between.
  DateTime RealTime;           // in whole hours of the device's time zone
  int64_t RealTimeOffset = 0;  // Unix seconds, for measuring how long something took
  bool Confirmed = false;      // a server told it when it was asked last; else the device's clock may be wrong

  void WhenStarted() override;
  GameMode Mode() const { return mode; }
  void SetMode(GameMode value) { mode = value; }

  // Fetches the time, then loads the save document and calls back.
  void LoadAllData(Callback<> onLoadDone);
  // Fetches the time again and calls back, whether it succeeded or not.
  void GetRealTime1(Callback<> onCompleted = {});

 private:
  void FetchTime(Callback<bool> done);     // false: the server told no time
  bool SetTime(const std::string& reply);  // false: it holds none
  void SetDeviceTime();
  void Load(Callback<> onLoadDone);
};

}  // namespace Vastel
