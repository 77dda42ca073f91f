#pragma once
#include <string>
#include <vector>

#include "data/DateTime.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// Something that is offered from one day to another.
class RemoteWindow {
 public:
  bool Enable = true;
  int Id = 0;                           // of its unit: card id - 100
  int SDay = 0, SMonth = 0, SYear = 0;  // the first day; year 0: not set
  int EDay = 0, EMonth = 0, EYear = 0;  // the last one

  bool IsTimeOut() const;               // today, on the server, lies outside
  std::string GetDayOpenChest() const;  // both days, for the player
  DateTime GetEndTime();                // a month after the start, where none is set

 protected:
  bool Read(const Json& section);               // false: something in it can't be right
  DateTime StartTimeOr(const DateTime& today);  // a window without a start begins today and lasts a month

 private:
  void EndAfterAMonth();
};

// The chest with a featured unit.
class PromotedRemote : public RemoteWindow {
 public:
  enum OutsideOfWindow { Hide = 1, ShowLocked = 2 };
  int TimeOutType = ShowLocked;
  DateTime GetStartTime();
  bool IsEnable() const { return Enable && (!IsTimeOut() || TimeOutType != Hide); }
  bool IsLock() const { return Enable && TimeOutType == ShowLocked && IsTimeOut(); }
  void Load(const Json& section);
};

// The season of the battle pass.
class BattlePassRemote : public RemoteWindow {
 public:
  int Season = 0;
  bool Told = false;  // by the server, now or in an earlier run; else no season is known
  DateTime GetStartTime();
  int GetTimeLife() const;  // days
  void Load(const Json& section);
};

// The team power that is advised for each zone.
class PowerRemote {
 public:
  bool Enable = false;
  std::vector<int> diff1, diff2, diff3;  // by zone; easy, normal, hard
  void Load(const Json& section);
  // Tells the server how strong a team was that opened the next zone.
  void UploadPower(int test, int zone, int mode);
};

// The remote values that the game reads, with defaults of its own. The last known ones hold from the first moment, so
// that a save never meets others than those it was made with.
class RemoteSystem : public SingletonBindAlive<RemoteSystem> {
 public:
  std::string RemoteKey = "KestraneRemote";
  PromotedRemote promoted;
  BattlePassRemote battlepass;
  PowerRemote power;

  void OnAwake() override;
  void WhenStarted() override;

 private:
  void GetData(std::string text);
};

}  // namespace Vastel
