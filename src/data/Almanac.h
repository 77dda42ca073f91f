#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "data/Data.h"

namespace Vastel {

// The day, week or season that a feature is in: how it is saved, brought back and begun anew.
struct Period {
  std::string feature;
  std::function<Json()> save;
  std::function<void(const Json&)> load;
  std::function<void()> begin;
  bool isWorkedFor = false;  // by the player: it isn't given up when it turns out to lie ahead
};

// Remembers what the clock has shown. When it goes back, either the dates before were wrong or the new one is: features
// find the days, weeks and seasons that they left, and a count that began later than now goes on from the change. The
// next other day tells: if it lies before the earlier date, that one was wrong, else the clock was wrong to go back.
class Almanac : public Data {
 public:
  // A day, week or season that a feature has left, by its first day.
  struct Left {
    int64_t first = 0;
    Json state;
    int64_t afterReturn = 0;  // when the clock had last come back
  };
  void Keep(const std::string& feature, Left period);
  // Takes back the one that was left last of those that began in these days, both included.
  std::optional<Left> Recall(const std::string& feature, int64_t from, int64_t to);

  // Moves a feature on to the period of today, if that is another one, and answers whether it did. One that was left
  // comes back as it was; else a new one begins so many days after the last, or at once when a wrong date began the
  // last.
  bool Turn(DayStamp& since, int days, const Period& period);

  void Look();  // at today's date
  // From a day to today, or between two Unix times. A start that lies ahead counts from when the clock came back.
  int64_t DaysSince(int64_t day);
  int64_t SecondsBetween(int64_t start, int64_t now);
  int64_t DayOfReturn() const;  // on which the clock came back
  bool IsDoubtful() const;      // no server told today's date, or one has told a later one before
  bool IsSettled() const;       // by a server's date, some days ago: what lay ahead of it was wrong

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  bool IsBehind() const;  // a server has told a later date
  bool GoesOn() const;    // for some days since the clock came back
  bool ReturnWasWrong(int64_t now) const;
  bool TakeBack(DayStamp& since, const Period& period);
  void Change(DayStamp& since, const std::optional<Left>& known, const Period& period);
  bool MayBegin(DayStamp& last, int days, const Period& period);
  void ForgetAhead(const Period& period);

  // Local seconds: the last time shown, the one before the clock came back, the first one since, the first one of the
  // last return that turned out wrong, and the last one from a server.
  int64_t shown_ = 0, before_ = 0, return_ = 0, wrongReturn_ = 0, told_ = 0;
  bool returnIsSure_ = false;  // a server told it; until one does, the first one that it tells takes its place
  std::map<std::string, std::vector<Left>> left_;  // the last ones, by feature
};

}  // namespace Vastel
