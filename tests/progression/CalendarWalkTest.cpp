/*
 * Walks a player through dates and checks what each feature pays, what runs out and what the dots
 * on the buttons show. The first tests set the date and then start the game or bring it back, as
 * some features notice a new day only at a start. WrongClockTest goes further: its visits give the
 * device, the server or both a wrong time, and later visits with the right time show whether
 * anything was lost or paid twice. Nearly all of it rests on TakeRegulars, which empties what it
 * reports, so the order of calls is part of each test.
 */
#include <filesystem>
#include <random>

#include "ProgressionTest.h"
#include "cards/techcore/TechCoreData.h"
#include "data/Almanac.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "home/menu/HomePanel.h"
#include "modes/tower/TowerModeData.h"
#include "play/Regulars.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/calendars/CalendarData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "shop/clubs/MonthlyClubData.h"
#include "shop/offers/FirstPurchaseData.h"

namespace Vastel {

namespace {

enum class Comes { ByStart, ByResume };

// The mark stands for the visit in the strings of kPaysAt.
struct Visit {
  char mark;
  Comes how;
  int year, month, day;
};

// Most dates come both ways because features differ. The tower tickets are new as soon as the app
// comes back at c, while the monthly calendar waits for the start at d on the same day. Going back
// at g and forward at h must bring nothing.
const Visit kVisits[] = {
    {'a', Comes::ByStart, 2023, 12, 30},                                        // a Saturday: the first start
    {'b', Comes::ByStart, 2023, 12, 30},                                        // once more
    {'c', Comes::ByResume, 2023, 12, 31},                                       // Sunday
    {'d', Comes::ByStart, 2023, 12, 31},  {'e', Comes::ByResume, 2024, 1, 1},   // a new week, month and year
    {'f', Comes::ByStart, 2024, 1, 1},    {'g', Comes::ByStart, 2023, 12, 31},  // the clock is set back
    {'h', Comes::ByStart, 2024, 1, 1},                                          // and right again
    {'i', Comes::ByStart, 2024, 1, 7},                                          // the end of that week
    {'j', Comes::ByStart, 2024, 2, 28},   {'k', Comes::ByResume, 2024, 2, 29},  // a leap day
    {'l', Comes::ByStart, 2024, 2, 29},   {'m', Comes::ByStart, 2024, 3, 1},
    {'n', Comes::ByStart, 2024, 12, 31},  // day 366, a Tuesday
    {'o', Comes::ByStart, 2025, 1, 1},
};

// The marks of the visits at which each feature pays.
const std::map<std::string, std::string> kPaysAt{
    {"challenge entries", "aceijkmno"},
    {"coin mode entries", "aceijkmno"},
    {"tower tickets", "aceijkmno"},
    {"daily login mission", "aceijkmno"},
    {"weekly mission", "afjn"},
    {"welcome missions", "adfi"},
    {"first week", "acei"},
    {"monthly calendar", "adfijlmno"},
    {"quick AFK reward", "adfijlmno"},
    {"battle pass", "afjmno"},
    {"training", "aijn"},
    {"free coin chest", "aceijkmno"},
    {"free legend chest", "aijn"},
    {"free gems", "aceijkmno"},
    {"energy for advertisements", "aceijkmno"},
    {"weekly goods", "aijn"},
    {"cards of the day", "aceijkmno"},
    {"free coins", "adfijlmno"},
    {"daily pack", "adfijlmno"},
    {"weekly pack", "aijn"},
    {"monthly pack", "ajn"},
    {"cyber market", "adfijlmno"},
    {"honor shop", "af"},
};

}  // namespace

TEST_F(ProgressionTest, EachFeaturePaysOnceInItsPeriod) {
  // A feature gets an entry only once it pays, so one that never does is missing here and fails
  // the comparison at the end.
  std::map<std::string, std::string> paidAt;
  for (const Visit& visit : kVisits) {
    SetDate(visit.year, visit.month, visit.day);
    remote->SetSeason(visit.year, visit.month);
    if (visit.how == Comes::ByStart) Start();
    else Resume();
    for (const Regular& feature : Regulars()) {
      if (feature.take()) paidAt[feature.name] += visit.mark;
      // Asked again at once, under the same date: the first call must have taken all there was.
      EXPECT_FALSE(feature.take()) << feature.name << " pays twice at " << visit.mark;
    }
  }
  EXPECT_EQ(paidAt, kPaysAt);
}

// One start shows a date that lies ahead or behind, and nothing is done there.
TEST_F(ProgressionTest, AStartUnderAnotherDateCostsNothing) {
  // Days beyond 31 run on into the next months: 33 is 2 April and 45 is Monday, 14 April. The save
  // is written, so the next start knows that this date was seen.
  const auto startOn = [this](int day) {
    SetDate(2025, 3, day);
    Start();
    SaveNow();
  };
  // Takes everything that is offered, not just the feature that is asked for. It can therefore be
  // asked only once after each start.
  const auto offers = [](const char* feature) { return TakeRegulars().find(feature) != std::string::npos; };
  startOn(3);
  // Day 6 is only looked at. Afterwards days 4, 5 and 6 must all pay, 6 included.
  startOn(6);
  for (int day : {4, 5, 6, 9}) {
    startOn(day);
    EXPECT_TRUE(offers("tower tickets")) << day;
  }
  // A Wednesday, in the week after the one that begins on the 10th. Both weeks must still pay when
  // their Mondays come.
  startOn(19);
  for (int monday : {10, 17}) {
    startOn(monday);
    EXPECT_TRUE(offers("weekly mission")) << monday;
  }
  startOn(33);
  // 31 and 38 are Mondays and open a week each; 32 and 40 lie in weeks whose pack was just taken.
  for (auto [day, isNew] : {std::pair(31, true), {32, false}, {38, true}, {40, false}}) {
    startOn(day);
    EXPECT_EQ(offers("weekly pack"), isNew) << day;
  }
  for (int day : {45, 44, 46}) startOn(day);  // a Monday brings honor's new goods
  EXPECT_TRUE(offers("honor shop"));
  startOn(61);
  EXPECT_TRUE(offers("weekly mission"));
  // Day 61 has taken this week's mission. Going back a week to 54 and on to 62, in the same week
  // as 61, must not bring it again.
  for (int day : {54, 62}) startOn(day);  // first in the week before, which was missed
  EXPECT_FALSE(offers("weekly mission"));
  startOn(75);
  TakeRegulars();
  // Day 73 is the Monday of the week in which day 75 took everything, and 76 is still in that
  // week.
  for (int day : {73, 76}) startOn(day);  // first on a Monday that was missed, in no known week
  const std::string offered = TakeRegulars();
  for (const char* feature : {"weekly pack", "weekly goods", "honor shop"})
    EXPECT_EQ(offered.find(feature), std::string::npos) << offered;
}

TEST_F(ProgressionTest, ADamagedAlmanacStopsNoStart) {
  for (int day : {4, 5}) {
    SetDate(2025, 3, day);
    Start();
  }
  Json almanac = GameRS::Ins()->Almanac->Save2Json();
  almanac["w"] = almanac["r"];  // all that was left counts as left by mistake, over and over
  // The start has to come to an end with this record and still leave the player something to take.
  StartWith("alm", almanac.dump().c_str());
  EXPECT_NE(TakeRegulars().find("daily pack"), std::string::npos);
}

TEST_F(ProgressionTest, CountdownsGoOnWhileTheAppIsAway) {
  SetDate(2024, 6, 25);
  remote->SetSeason(2024, 6);
  Start();
  const auto daysLeft = [] {
    return std::tuple(GameRS::Ins()->WeeklyMisson->DaysLeft(), GameRS::Ins()->WelcomeMission->GetRemainDay(),
                      GameRS::Ins()->BattlePass->GetRemainDay());
  };
  // 25 June is a Tuesday. Six days remain until Monday, 1 July, which ends both the week and the
  // month of the pass. Three days later each countdown must be lower by 3, without a new start.
  EXPECT_EQ(daysLeft(), std::tuple(6, 14, 6));
  SetDate(2024, 6, 28);
  Resume();
  EXPECT_EQ(daysLeft(), std::tuple(3, 11, 3));
}

TEST_F(ProgressionTest, WhatBeginsAfterAMidnightInTheGameLastsItsTime) {
  SetDate(2024, 6, 25);
  Start();
  // The date changes while the game runs, with neither a start nor a resume. The training must
  // count its seven days from the 26th: 33 - 26 = 7, then 6 on the 27th. Counted from the day of
  // the start, it would be one less.
  SetDate(2024, 6, 26);
  GameRS::Ins()->AdvancedTraining->SetUnitTraining(111);
  for (int day : {26, 27}) {
    SetDate(2024, 6, day);
    Start();
    SaveNow();
    EXPECT_EQ(GameRS::Ins()->AdvancedTraining->GetRemainDay(), 33 - day);
  }
}

TEST_F(ProgressionTest, ANewWeekTakesTheBadgesOfTheLastOne) {
  SetDate(2024, 6, 26);
  Start();
  GameRS::Ins()->Inv->Add(ConstantItemID::WeeklyBadge, 5);
  SaveNow();
  // 30 June is the Sunday of the same week and keeps the 5 badges; Monday, 1 July, clears them.
  for (auto [month, day, badges] : {std::tuple{6, 30, 5}, {7, 1, 0}}) {
    SetDate(2024, month, day);
    Start();
    EXPECT_EQ(Held(ConstantItemID::WeeklyBadge), badges) << day;
  }
}

// ---- Wrong clocks

namespace {

constexpr int64_t kHour = 3600, kDay = 24 * kHour;

// Says whose time is off. With Device the server still tells the right time, with
// DeviceWithoutServer no answer comes, and with Both the server is wrong by the same amount as the
// device.
enum class Wrong { None, Device, DeviceWithoutServer, Both };

// Each purchase succeeds within the call, so BuyAll needs no waiting.
struct PaidStore : Store {
  std::string PriceText(const std::string&, const std::string& fallback) override { return fallback; }
  void Buy(const std::string&, const std::string&, Callback<bool> done) override { done(true); }
};

// A player who has bought everything that runs for some days, and meets a clock that is wrong.
class WrongClockTest : public ProgressionTest {
 protected:
  // A start so long after a Wednesday evening in June.
  void Visit(int64_t after, Wrong wrong = Wrong::None, int64_t by = 0) {
    // The true time, counted from 26 June 2024, 20:00. Two hours later with Both and 40 days,
    // device and server alike say 5 August, 22:00; with Device the server keeps to 26 June.
    const int64_t now = DateTime::FromDate(2024, 6, 26).Seconds() + 20 * kHour + after;
    const int64_t served = now + (wrong == Wrong::Both ? by : 0);
    const DateTime date = DateTime::FromSeconds(served);
    clock->now = now + by;
    http->reply = Json{{"t", served}}.dump();
    http->fails = wrong == Wrong::DeviceWithoutServer;
    // The season comes from the server, so it follows the server's date, and without a server it
    // stays as the last visit left it.
    if (!http->fails) remote->SetSeason(date.Year, date.Month);
    Start();
    SaveNow();
    Use().store = std::make_shared<PaidStore>();
  }
  void BeNew() {
    // Each life gets a folder of its own by making the path one character longer, so the next
    // start finds no save.
    options.data = dataFolder += "+";
    std::filesystem::create_directories(dataFolder);
  }

  static void BuyAll() {
    BPData* pass = GameRS::Ins()->BattlePass;
    AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
    MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
    pass->Purchase();
    pass->level = 5;
    GameRS::Ins()->Inv->Add(ConstantItemID::DailyBadge, 7);
    training->SetUnitTraining(111);
    training->Purchase();
    training->AddPoints(55);
    clubs->Buy(clubs->elite, {});
    clubs->Buy(clubs->champion, {});
    GameRS::Ins()->FirstPurchase->Purchase({});
    GameRS::Ins()->Inv->Add(ConstantItemID::LegendKey, 5);
    GameRS::Ins()->Inv->Remove(ConstantItemID::LegendKey, 5);  // brings an offer
    TowerModeData* tower = GameRS::Ins()->TowerMode;
    tower->season = 2;  // the first one never ends
    tower->unlockedStage = 3;
    // Everything has to be in the save, since the next Visit starts the game anew.
    SaveNow();
  }
  static bool AllBoughtRuns() {
    const MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
    const AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
    // GetLifePack is below 0 as long as the club has time left.
    return GameRS::Ins()->BattlePass->purchased && training->purchased && training->GetRemainDay() > 0 &&
           clubs->elite.actived && clubs->elite.GetLifePack() < 0 && clubs->champion.actived;
  }
  static int SpendEnergy() {
    // The energy is taken away as it is counted, so the next call shows only what has come in
    // since.
    const int held = Held(ConstantItemID::EnergyId);
    GameRS::Ins()->Inv->Remove(ConstantItemID::EnergyId, held);
    SaveNow();
    return held;
  }
  void ClaimIdleTime() {
    GameRS::Ins()->Afk->Claim({});
    // The claim waits for the server's answer; saved any earlier, it would be missing from the
    // save.
    game->Play(0.1f);
    SaveNow();
  }
};

struct WrongClock {
  Wrong wrong;
  int64_t by;
  std::string Name() const { return Fmt("wrong {0} by {1} hours", static_cast<int>(wrong), by / kHour); }
};

// Three kinds of fault with seven errors each make 21 clocks. The short errors lie on both sides
// of midnight: at 22:00, five hours ahead is already 03:00 tomorrow, while 21 hours back is 01:00
// on the same day.
std::vector<WrongClock> AllWrongClocks() {
  std::vector<WrongClock> all;
  for (Wrong wrong : {Wrong::Device, Wrong::DeviceWithoutServer, Wrong::Both})
    for (int64_t by : {5 * kHour, 9 * kDay, 40 * kDay, 400 * kDay, -21 * kHour, -40 * kDay, -400 * kDay})
      all.push_back({wrong, by});
  return all;
}

}  // namespace

TEST_F(WrongClockTest, AStartUnderItEndsAndStopsNothing) {
  // Plays one life: buy and take everything, start under the given clocks, then come back three
  // times with the right time. What it notes down must equal the life that met no wrong clock.
  const auto live = [this](const std::vector<WrongClock>& clocks) {
    std::vector<std::string> seen;
    BeNew();
    Visit(0);
    BuyAll();
    ClaimIdleTime();
    TakeRegulars();
    // All wrong starts happen at the same true moment, so no real time passes that could explain a
    // difference.
    for (const WrongClock& clock : clocks) Visit(2 * kHour, clock.wrong, clock.by);
    // Under Both the server itself names the wrong date, so what was bought may look ended during
    // that start. Only the visits afterwards count then.
    if (clocks.size() == 1 && clocks[0].wrong != Wrong::Both)
      EXPECT_TRUE(AllBoughtRuns() && GameRS::Ins()->BattlePass->GetRemainDay() > 0) << clocks[0].Name();
    // Nine days are more than the training lasts, so the comparison covers things that end as well
    // as things that run.
    for (int64_t after : {3 * kHour, 2 * kDay, 9 * kDay}) {
      Visit(after);
      seen.push_back(WhatRuns());
      seen.push_back(TakeRegulars());
    }
    return seen;
  };
  const std::vector<std::string> right = live({});
  const std::vector<WrongClock> all = AllWrongClocks();
  for (const WrongClock& clock : all) EXPECT_EQ(live({clock}), right) << clock.Name();

  // With few dice, honor's goods are new once more: one wrong clock showed a Monday right after another one.
  std::mt19937 dice(155);
  // Six lives with twelve wrong starts each. The seed is fixed, so a life that fails can be played
  // again.
  for (int life = 0; life < 6; life++) {
    const auto wrongBy = [&] { return all[dice() % all.size()].by + static_cast<int64_t>(dice() % 20) * kDay; };
    const int64_t server = wrongBy();
    std::vector<WrongClock> some;
    std::string names;
    for (int i = 0; i < 12; i++) {
      const Wrong wrong = all[dice() % all.size()].wrong;
      // The server keeps one error for the whole life, while the device is wrong by another amount
      // each time.
      some.push_back({wrong, wrong == Wrong::Both ? server : wrongBy()});
      names += some.back().Name() + "; ";
    }
    EXPECT_EQ(live(some), right) << names;
  }
}

TEST_F(WrongClockTest, WhatIsTakenUnderItIsTakenOnce) {
  for (const WrongClock& clock : AllWrongClocks()) {
    BeNew();
    Visit(0);
    TakeRegulars();
    SpendEnergy();
    // The first round may pay under the wrong date, for instance because it shows a new day. The
    // second comes back to the same date, and there nothing may be left.
    for (int round = 0; round < 2; round++) {
      Visit(kHour, clock.wrong, clock.by);
      // Counted before TakeRegulars, which brings energy of its own for advertisements; that is
      // spent again below so that it does not count in the next visit.
      const int energy = SpendEnergy();
      const std::string taken = TakeRegulars();
      EXPECT_TRUE(round == 0 || (taken.empty() && energy <= 6)) << clock.Name() << " pays again: " << taken << energy;
      SpendEnergy();
      ClaimIdleTime();
      Visit(2 * kHour);
      EXPECT_LE(SpendEnergy(), 12) << clock.Name();
      // Still the day of the first visit, where everything was taken, so nothing may be new.
      EXPECT_EQ(TakeRegulars(), "") << clock.Name();
    }
    Visit(4 * kHour);
    GameRS::Ins()->Afk->CaculaterTime();
    // No more idle time than has truly passed, even if the last claim was made under a date 400
    // days back.
    EXPECT_LE(GameRS::Ins()->Afk->currentTime, 4 * kHour) << clock.Name();
    Visit(2 * kDay);
    // The other side of the rule: a date far ahead must not keep the real days from paying.
    EXPECT_NE(TakeRegulars().find("daily pack, "), std::string::npos) << clock.Name();
    GameRS::Ins()->Afk->CaculaterTime();
    EXPECT_GE(GameRS::Ins()->Afk->currentTime, 16 * kHour) << clock.Name();
  }
}

TEST_F(WrongClockTest, WhatIsBoughtUnderItLastsItsTime) {
  for (const WrongClock& clock : AllWrongClocks()) {
    BeNew();
    Visit(0);
    Visit(kHour, clock.wrong, clock.by);
    BuyAll();
    const auto running = [] {
      const AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
      return std::tuple(training->idSSR, training->purchased, GameRS::Ins()->MonthlyClub->elite.actived);
    };
    for (int64_t after : {2 * kHour, 5 * kDay}) {
      Visit(after);
      EXPECT_EQ(running(), std::tuple(111, true, true)) << clock.Name() << " after " << after;
      // Five days later it is 1 July and the pass of June may be over, so it is only asked for on
      // the first day.
      EXPECT_TRUE(GameRS::Ins()->BattlePass->purchased || after > kDay) << clock.Name();
      EXPECT_LE(GameRS::Ins()->AdvancedTraining->GetRemainDay(), 7);
      // Bought under a date ahead, the second gift must still be waited for once the time is right
      // again.
      if (after < kDay && clock.by > 0) EXPECT_GT(GameRS::Ins()->FirstPurchase->DaysUntil(1), 0) << clock.Name();
    }
    Visit(9 * kDay);
    // After nine days it all has to be over, also when it was bought under a date far ahead. An
    // idSSR of 0 means that no unit is in training any more.
    EXPECT_EQ(running(), std::tuple(0, false, false)) << clock.Name();
  }
}

TEST_F(WrongClockTest, DaysWithoutAServerEndNothingThatWasPaidFor) {
  for (int64_t by : {40 * kDay, -40 * kDay}) {
    BeNew();
    Visit(0);
    BuyAll();
    // Four starts on four days, each with a device that is 40 days off and no server to correct
    // it. When the server answers again on day 4 it is 30 June, still in the month of the pass and
    // within the seven days of the training.
    for (int day = 0; day < 4; day++) Visit(day * kDay + kHour, Wrong::DeviceWithoutServer, by);
    Visit(4 * kDay);
    EXPECT_TRUE(AllBoughtRuns()) << by / kDay;
  }
}

TEST_F(WrongClockTest, ADateThatTheServerTookBackStopsNoDay) {
  Visit(0, Wrong::Both, 40 * kDay);
  for (int day = 0; day < 4; day++) {
    // The server corrects its date once, on day 0, and is then gone. The days after that must
    // count by the device alone.
    Visit(day * kDay + kHour, day == 0 ? Wrong::None : Wrong::DeviceWithoutServer);
    EXPECT_NE(TakeRegulars().find("daily pack, "), std::string::npos) << day;
  }
}

TEST_F(WrongClockTest, ADateOfAServerThatIsGoneStopsNoDayForLong) {
  // Unlike in the test before, the server never takes this date back. The device's own date must
  // win in the end, although it lies 400 days behind.
  Visit(0, Wrong::Both, 400 * kDay);
  for (int day : {0, 3, 4}) {
    Visit(day * kDay + kHour, Wrong::DeviceWithoutServer);
    EXPECT_NE(TakeRegulars().find("daily pack, "), std::string::npos) << day;
  }
}

// What is free comes back also for a player who never has a server, and what was bought stays.
TEST_F(WrongClockTest, ALifeWithoutAServerIsAsGood) {
  // The day before, the device was 400 days ahead and everything was taken under that date.
  Visit(-kDay, Wrong::DeviceWithoutServer, 400 * kDay);
  TakeRegulars();
  for (int day = 0; day < 12; day++) {
    Visit(day * kDay, Wrong::DeviceWithoutServer);
    if (day == 0) BuyAll();
    // Day 0 still pays nothing after that wrong date; from day 1 on each day pays.
    EXPECT_EQ(TakeRegulars().find("daily pack, ") != std::string::npos, day > 0) << day;
    // Twelve days are longer than the training lasts with a server; without one it must not run
    // out.
    EXPECT_TRUE(AllBoughtRuns()) << day;
    // The gifts come one a day from the purchase on day 0: gift 2 is ready from day 2 on.
    for (int gift : {0, 1, 2}) EXPECT_EQ(GameRS::Ins()->FirstPurchase->IsReady(gift), gift <= day) << day;
  }
}

TEST_F(ProgressionTest, ANewDayLightsItsDotsWhereTheAppComesBackTo) {
  SetDate(2024, 5, 6);
  Start();
  const auto isLit = [] { return HomePanel::Current()->menu->Daily7d()->Get<ANotiListener>()->noti->IsActive(); };
  EXPECT_TRUE(isLit());
  GameRS::Ins()->Daily7d->Claim();
  game->Play(0.5f);
  EXPECT_FALSE(isLit());
  SetDate(2024, 5, 7);
  // No new start here: the dot has to notice the new day when the app comes back.
  Resume();
  EXPECT_TRUE(isLit());
}

TEST_F(ProgressionTest, DotsFollowWhateverTheirConditionsAskFor) {
  // Holds each dot against its own condition at that moment. It does not say which dots should be
  // lit, only that none is out of date.
  const auto look = [](const char* when) {
    for (const char* name : {"piggyButton", "tabShop", "tabCards", "tabCore", "tabUnits"}) {
      ANotiListener* dot = World::Find(name)->Get<ANotiListener>();
      EXPECT_EQ(dot->noti->activeSelf(), dot->CheckConditions()) << name << " after " << when;
    }
  };
  Start();
  GameRS::Ins()->Conqueror->UZ = 4;
  GameRS::Ins()->Conqueror->Zones[3].winMax = 1;
  // Means for upgrades, saved before the second start so that the dots meet them as a player's
  // save would.
  for (int chip = 31; chip <= 39; chip++) GameRS::Ins()->Inv->Add(chip, 3000);
  SaveNow();
  Start();
  look("a start");
  game->Tap("piggyButton");
  game->Play(1.5f);
  look("a glance at the bank");
  game->PressBack();
  game->Play(1.5f);
  game->Tap("tabCore");
  game->Play(1.5f);
  TechCoreData* core = GameRS::Ins()->TechCore;
  for (const auto& node : core->items)
    while (node->Upgradeable(core->remainCore) && core->Buy(*node)) continue;
  look("spending all points");
  game->Tap("btnReset");
  look("taking them back");
  GameRS::Ins()->Tut->CurrentStep = GameProgressStep::UnlockShop;
  SaveNow();
  GameRS::Ins()->Tut->RaiseStep(GameProgressStep::UnlockCard);
  look("a step");
}

TEST_F(ProgressionTest, TheFirstWeekPaysMissedDaysTogetherAndEndsWithAUnit) {
  SetDate(2024, 12, 30);
  Start();
  SetDate(2025, 1, 2);
  Resume();
  Daily7dData* week = GameRS::Ins()->Daily7d;
  // 30 December to 2 January makes four days, though the app was away on two of them and a year
  // began.
  ASSERT_EQ(week->currentDay, 4);
  const auto heldByDay = [week] {
    std::vector<int> held;
    // Counts by the item that a day gives. The sums below fit only while no two of these days give
    // the same item.
    for (const Daily7dItemData& day : week->itemData) held.push_back(Held(day.rewards.id));
    return held;
  };
  const std::vector<int> before = heldByDay();
  week->Claim();
  for (int day : {0, 1, 2, 3}) EXPECT_EQ(heldByDay()[day] - before[day], week->itemData[day].rewards.amount) << day;
  // Day 5 has not come yet, so its reward must not be among those paid together.
  EXPECT_EQ(heldByDay()[4], before[4]);

  const Daily7dItemData& last = week->itemData.back();
  EXPECT_EQ(last.GetReward().amount, 1);
  // Long past the seventh day, one claim still has to pay all that is left and close the week.
  SetDate(2025, 1, 12);
  Resume();
  week->Claim();
  EXPECT_FALSE(week->Status());
  EXPECT_TRUE(last.cardReward.IsOwn());
  // Before, the last day gave 1, the unit itself. Now that the unit is owned, the same day gives
  // 15 at a multiplier of 3.
  EXPECT_EQ(last.GetReward(/*multiplier=*/3).amount, 15);
}

}  // namespace Vastel
