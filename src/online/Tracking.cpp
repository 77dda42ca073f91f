/*
 * Gives game events their names and values for the reports. Story events carry the team's slots,
 * daily ones a version, and paid advertisements their revenue. These go straight to the analytics
 * service, while user properties and events made with a ParameterBuilder pass through
 * AnalyticsFacade, which Preload brings up early.
 */
#include "online/Tracking.h"

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "framework/core/Excutor.h"
#include "online/AnalyticsFacade.h"

namespace Vastel {
namespace {

// Adds slot1, slot2 and so on, in the order of CardUsable. Card 100 is sent as 1, which keeps it
// apart from an empty slot, sent as 0.
Analytics::Values WithTeam(Analytics::Values values) {
  int slot = 0;
  for (CardData* card : GameRS::Ins()->Cards->CardUsable())
    values.emplace_back(Fmt("slot{0}", ++slot), card ? card->uId - 99 : 0);
  return values;
}

}  // namespace

void Tracking::Preload() {
  // Instance is called only to bring the facade into being. If the services aren't ready, that
  // happens after the delay, without asking again.
  if (AppServicesFacade::IsReady()) AnalyticsFacade::Instance();
  else Excutor::Schedule([] { AnalyticsFacade::Instance(); }, /*delayTime=*/1);
}

void Tracking::SimpleTrack(const std::string& event, const std::string& name, int value) {
  // Without a name the event goes out bare and the value is dropped.
  Use().analytics->Event(event, name.empty() ? Analytics::Values{} : Analytics::Values{{name, value}});
}

void Tracking::TrackingStoryStartGame(const std::string& event, int difficulty) {
  Use().analytics->Event(event, WithTeam({{"difficulty", difficulty}}));
}

void Tracking::TrackingStoryGameEnd(int zone, int difficulty, int, bool isWin) {
  const Analytics::Values values = WithTeam({{"zone", zone}, {"difficulty", difficulty}});
  Use().analytics->Event("story_end", values);
  // A win sends two events with the same values: for zone 3, story_end and then complete_zone_3.
  if (isWin) Use().analytics->Event(Fmt("complete_zone_{0}", zone), values);
}

void Tracking::TrackingDailyGameStart(int version, int difficulty) {
  Use().analytics->Event("daily_start", {{"version", version}, {"difficulty", difficulty}});
}

// The reports expect version 0 here, whichever was played.
void Tracking::TrackingDailyGameEnd(int, int difficulty, int wave, bool isWin) {
  Use().analytics->Event("daily_end",
                         {{"version", 0}, {"difficulty", difficulty}, {"wave", wave}, {"win", isWin ? 1 : 0}});
}

void Tracking::RewardAdsPaidEvent(const std::string& unitId, const AdRevenue& revenue) {
  // 1500000 micros become 1.5. A float holds only about seven digits, so the exact sum goes along
  // as valuemicros.
  const float value = static_cast<float>(revenue.micros) / 1e6f;
  Use().analytics->Event("Ad_Impression_Revenue", {{"valuemicros", revenue.micros},
                                                   {"value", value},
                                                   {"currency", revenue.currency},
                                                   {"precision", revenue.precision},
                                                   {"adunitid", unitId},
                                                   {"network", std::string("adkit")}});
}

void Tracking::InterstitialAdsPaidEvent(const std::string& unitId, const AdRevenue& revenue) {
  // Both kinds of advertisement share one event, so only the values, such as the unit id, can tell
  // them apart.
  RewardAdsPaidEvent(unitId, revenue);
}

void Tracking::SetUserProperty(const std::string& name, const std::string& property) {
  AnalyticsFacade::Instance()->SetUserProperty(name, property);
}

void Tracking::LogEvent(const std::string& event, const ParameterBuilder& builder) {
  AnalyticsFacade::Instance()->LogEvent(event, builder);
}

}  // namespace Vastel
