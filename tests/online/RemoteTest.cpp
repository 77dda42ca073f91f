/*
 * Checks how the values that the server sends for events, chests and advised power become dates,
 * flags and cards. Most tests load a JSON section straight into one of the remote types, set the
 * game's date and read the result. Start goes the whole way instead, through an HTTP reply and a
 * RemoteSystem in the scene. Bad or absent values have to end in defaults, because the shop and
 * the card pool read the result without asking where it came from.
 */
#include "../data/DataTest.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/zones/ConquerorData.h"
#include "online/RemoteSystem.h"

using namespace Vastel;

namespace {

std::string Day(const DateTime& date) { return Fmt("{0}/{1}/{2}", date.Day, date.Month, date.Year); }

// The inside of an object without its braces, so that each test can put further fields beside it.
constexpr const char* kJune = R"("sday":1,"smonth":6,"syear":2024,"eday":30,"emonth":6,"eyear":2024)";

}  // namespace

class RemoteTest : public DataTest {
 protected:
  // A start of the game while the server holds these values.
  RemoteSystem& Start(const std::string& values) {
    // The values travel as a string inside the reply, JSON within JSON. dump escapes the inner
    // quotes.
    http->reply = Json{{"KestraneRemote", values}}.dump();
    RemoteSystem* remote = (new SceneObject("remote"))->Add<RemoteSystem>();
    game->Play(0.1f);
    return *remote;
  }
  // Sets RM's time, not the device's clock. The two can differ, and one test below relies on that.
  void Today(int day, int month, int year) { RM::Instance()->RealTime = {year, month, day}; }
};

TEST_F(RemoteTest, AWindowHoldsFromItsFirstDayToItsLast) {
  PromotedRemote chest;
  struct Case {
    int day, month, outside;
    bool over, shown, locked;
  };
  // Both end days still count as inside. Outside the window, timeout decides: on 1 July, 2 leaves
  // the chest shown but locked, and 0 shown and open; on 30 May, 1 hides it.
  for (Case c : {Case{1, 6, 2, false, true, false},
                 {30, 6, 1, false, true, false},
                 {1, 7, 2, true, true, true},
                 {30, 5, 1, true, false, false},
                 {1, 7, 0, true, true, false},
                 {31, 5, 2, false, true, false}}) {  // counts as much as the first of June
    chest.Load(Json::parse(Fmt(R"({"enable":true,"timeout":{0},{1}})", c.outside, kJune)));
    Today(c.day, c.month, 2024);
    EXPECT_EQ(std::tuple(chest.IsTimeOut(), chest.IsEnable(), chest.IsLock()), std::tuple(c.over, c.shown, c.locked))
        << c.day << "/" << c.month;
  }
}

TEST_F(RemoteTest, WhatCannotBeRightGivesWayToTheDefaults) {
  // Unknown ids, a date without its month and 30 February. One wrong field is enough to discard
  // the section, so season, id and dates always fit together.
  for (const char* section : {"null", "{}", R"({"id":99})", R"({"id":-1})", R"({"sday":1,"syear":2024})",
                              R"({"eday":30,"emonth":2,"eyear":2024})"}) {
    BattlePassRemote pass;
    pass.Load(Json::parse(section));
    EXPECT_EQ(Fmt("{0} {1} {2} {3}", pass.Season, pass.Id, pass.GetDayOpenChest(), pass.GetTimeLife()),
              "5 23 13/5/2023 - 13/6/2023 30")
        << section;
  }
}

TEST_F(RemoteTest, AWindowWithoutDatesBeginsTodayAndLastsAMonth) {
  PromotedRemote chest;
  chest.Load({{"id", 3}});
  // Set after Load, so the open dates must be worked out when they are asked for. A month from 31
  // January ends on 29 February, the last day that month has in 2024.
  Today(31, 1, 2024);
  EXPECT_EQ(Day(chest.GetStartTime()), "31/1/2024");
  EXPECT_EQ(Day(chest.GetEndTime()), "29/2/2024");
  chest.Load({{"sday", 5}, {"smonth", 12}, {"syear", 2024}});
  EXPECT_EQ(Day(chest.GetEndTime()), "5/1/2025");

  BattlePassRemote pass;
  pass.Load({{"id", 3}});
  EXPECT_EQ(Day(pass.GetStartTime()), "14/11/2023") << "by the device's clock";
}

TEST_F(RemoteTest, AdvisedPowerIsTheZonesOwnUnlessTheServerNamesOne) {
  const auto& zones = GameRS::Ins()->Conqueror->Zones;
  PowerRemote power;
  // The server names a value for zone 0 only: 7 is taken, and the others stay 0. With enable false
  // the 7 is ignored and the zone's own power counts.
  power.Load(Json::parse(R"({"enable":true,"diff2":{"z0":7}})"));
  ASSERT_EQ(power.diff2.size(), zones.size());
  EXPECT_EQ(power.diff2[0], 7);
  EXPECT_EQ(power.diff2[1], 0);
  power.Load(Json::parse(R"({"enable":false,"diff2":{"z0":7}})"));
  EXPECT_EQ(power.diff2[0], zones[0].GetNewPower()[1]);
}

TEST_F(RemoteTest, TheLastValuesHoldBeforeTheServerAnswers) {
  EXPECT_EQ(Start(Fmt(R"({"BattlePass":{"season":18,{0}}})", kJune)).battlepass.Season, 18);
  StartGame();
  // No time passes after Add, so 18 can't come from a new reply; it was stored by the game before.
  EXPECT_EQ((new SceneObject("remote"))->Add<RemoteSystem>()->battlepass.Season, 18);
}

TEST_F(RemoteTest, TheCardsOfRunningEventsComeFromNoOtherChest) {
  RemoteSystem& remote = Start("");
  const CardInventory* pool = ConstantRS::Instance()->Cards;
  EXPECT_EQ(pool->cardBattlepassChest->uId, 100 + remote.battlepass.Id);
  // Within the default window, 13 May to 13 June 2023. Two SSR cards, the pass's and the promoted
  // chest's, then leave the general pool; on 1 July they are back.
  Today(14, 5, 2023);
  EXPECT_EQ(pool->GetCardType(CardRarity::SSR).size(), pool->cardSSR.size() - 2);
  EXPECT_EQ(pool->PromotedGetCardNotOwnerType().back()->uId, 100 + remote.promoted.Id);
  EXPECT_EQ(pool->PromotedGetCardOwnerType(), pool->GetCardType(CardRarity::SSR)) << "when none is owned";
  Today(1, 7, 2023);
  EXPECT_EQ(pool->GetCardType(CardRarity::SSR), pool->cardSSR);
}
