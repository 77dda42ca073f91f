#include "online/Tracking.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"

namespace Vastel {
namespace {

using Values = std::vector<std::pair<std::string, std::string>>;

Values WithTeam(Values values) {
  int slot = 0;
  for (CardData* card : GameRS::Ins()->Cards->CardUsable())
    values.emplace_back(Fmt("slot{0}", ++slot), std::to_string(card ? card->uId - 99 : 0));
  return values;
}

}  // namespace

void Tracking::TrackingStoryStartGame(const std::string& event, int difficulty) {
  Use().analytics->Event(event, WithTeam({{"difficulty", std::to_string(difficulty)}}));
}

void Tracking::TrackingStoryGameEnd(int zone, int difficulty, int, bool isWin) {
  const Values values = WithTeam({{"zone", std::to_string(zone)}, {"difficulty", std::to_string(difficulty)}});
  Use().analytics->Event("story_end", values);
  if (isWin) Use().analytics->Event(Fmt("complete_zone_{0}", zone), values);
}

void Tracking::TrackingDailyGameStart(int version, int difficulty) {
  Use().analytics->Event("daily_start",
                         {{"version", std::to_string(version)}, {"difficulty", std::to_string(difficulty)}});
}

void Tracking::TrackingDailyGameEnd(int version, int difficulty, int wave, bool isWin) {
  Use().analytics->Event("daily_end", {{"version", std::to_string(version)},
                                       {"difficulty", std::to_string(difficulty)},
                                       {"wave", std::to_string(wave)},
                                       {"win", std::to_string(isWin)}});
}

}  // namespace Vastel
