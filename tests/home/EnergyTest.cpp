/*
 * Checks how energy is regained, spent and shown, and what the clubs add to the limits. Time is
 * moved in two ways: by changing the clock between Save2Json and LoadFJson, as if the game had
 * been closed, and by playing seconds while the currency bar is on screen. One energy returns
 * every 600 s up to 20, and startCountAt holds the seconds left until the next. The amount itself
 * lies in the inventory, so the tests set it there and read it there.
 */
#include <nlohmann/json.hpp>

#include "Support.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/ui/Layout.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/energy/MoreEnergyData.h"
#include "shop/CurrencyFrame.h"
#include "shop/clubs/MonthlyClubData.h"

using namespace Vastel;

class EnergyTest : public EngineTest {
 protected:
  // The base set-up runs first; the three objects added after it provide the data that the
  // accessors below reach through GameRS.
  void SetUp() override {
    EngineTest::SetUp();
    (new SceneObject("constants"))->Add<ConstantRS>();
    (new SceneObject("rm"))->Add<RM>();
    (new SceneObject("save"))->Add<SaveLoad>();
  }
  MoreEnergyData& Energy() { return *GameRS::Ins()->MoreEnergy.GetRef(); }
  Inventory& Inv() { return *GameRS::Ins()->Inv.GetRef(); }
};

TEST_F(EnergyTest, ComesBackWhileTheGameIsClosed) {
  struct Case {
    int energy, countdown, closed;  // seconds
    int given, next;
  };
  // In the first case 120 of the 1000 s give one energy, 600 of the remaining 880 give another,
  // and the 280 left over shorten the next wait to 320. At 19 only one fits, and the countdown
  // starts afresh. A full store keeps its countdown, and a clock set back gives nothing.
  for (Case c : {Case{15, 120, 1000, 2, 320},
                 {19, 600, 10800, 1, 600},
                 {5, 600, 600, 1, 600},
                 {5, 599, 100, 0, 499},
                 {20, 300, 5000, 0, 300},
                 {5, 300, -500, 0, 300}}) {
    // Starts each case from a reloaded inventory, so energy from the case before is not added on
    // top.
    Inv().Reload();
    Inv().Add(ConstantItemID::EnergyId, c.energy);
    Energy().startCountAt = c.countdown;
    Json saved = Energy().Save2Json();
    clock->now += c.closed;
    Energy().LoadFJson(saved);
    EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId) - c.energy, c.given) << c.closed;
    EXPECT_EQ(Energy().startCountAt, c.next) << c.closed;
  }
}

TEST_F(EnergyTest, ComesBackAfterAFlightAndAfterADateThatLayAhead) {
  const auto restart = [this](int hours) {
    const Json saved = Energy().Save2Json();
    clock->now += hours * 3600;
    Energy().LoadFJson(saved);
    return Inv().GetAmount(ConstantItemID::EnergyId);
  };
  Energy().LoadFJson(nullptr);
  Inv().RemoveAllAmount(ConstantItemID::EnergyId);
  // The offset changes between saving and loading, but only the three hours that really passed may
  // count: 10800 / 600 = 18.
  clock->baseOffset = clock->localOffset = 540;
  const Json saved = Energy().Save2Json();
  clock->baseOffset = clock->localOffset = -420;
  clock->now += 3 * 3600;
  Energy().LoadFJson(saved);
  EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId), 18);
  EXPECT_EQ(restart(1), 20);
  // The save made after the ten hours carries a date that lies ahead once the clock is set back.
  // Loading it must take the present as the new start, or the two hours that follow would bring
  // nothing instead of 7200 / 600 = 12.
  restart(10);
  restart(-10);
  Inv().RemoveAllAmount(ConstantItemID::EnergyId);
  EXPECT_EQ(restart(2), 12);
}

TEST_F(EnergyTest, AdvertisementsAreCountedByTheDay) {
  Energy().LoadFJson(nullptr);
  EXPECT_EQ(Energy().startCountAt, 599);
  Energy().currentTurn = Energy().maxTurn;
  EXPECT_FALSE(Energy().Watchable());
  // Refreshing on the same day must not give the turns back; only the change of day below does.
  Energy().Refresh();
  EXPECT_FALSE(Energy().Watchable());
  RM::Instance()->RealTime = DateTime::FromSeconds(clock->now + 86400);
  Energy().Refresh();
  EXPECT_TRUE(Energy().Watchable());
}

TEST_F(EnergyTest, ABattleTakesFive) {
  Inv().Add(ConstantItemID::EnergyId, 9);
  EXPECT_TRUE(Energy().CanPlayGame());
  Energy().Paid();
  EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId), 4);
  EXPECT_FALSE(Energy().CanPlayGame());
}

TEST_F(EnergyTest, TheBarCountsDownToTheNextOne) {
  (new SceneObject("camera"))->Add<Camera>();
  Inv().Add(ConstantItemID::EnergyId, 18);
  Energy().LoadFJson(nullptr);
  Energy().startCountAt = 2;
  SceneObject* screen = new SceneObject("screen");
  screen->Add<Rect>();
  SceneObject* bar = Instantiate(Assets::Template("Prefabs/CurrencyBar"), screen);
  Text* time = bar->Find("time")->Get<Text>();
  EXPECT_EQ(time->text, "00:02");
  // The gain arrives while the label still reads 00:00. It takes another second until the new
  // countdown shows, already one second down from ten minutes.
  game->Play(3.5f);
  EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId), 19);
  EXPECT_EQ(time->text, "00:00");
  game->Play(1);
  EXPECT_EQ(time->text, "09:59");
  EXPECT_EQ(bar->Find("energy")->Find("label")->Get<Text>()->text, "19/20");

  // Leaves 14. Each save comes 400 s after the last, too short for one energy, so the remainder
  // has to survive saving: 1200 s in all give two, hence 16.
  Inv().Remove(ConstantItemID::EnergyId, 5);
  bar->SetActive(false);  // a battle, which saves now and then
  for (int wave = 0; wave < 3; wave++) {
    clock->now += 400;
    Energy().Save2Json();
  }
  bar->SetActive(true);
  EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId), 16);

  auto* countdown = bar->GetInChildren<EnergyRecoveryView>();
  countdown->WhenAppPauses();
  clock->now += 600;
  countdown->WhenAppResumes();
  // Saving between the return to the game and the next tick must not swallow the 600 s spent away;
  // they still bring the 17th energy.
  Energy().Save2Json();  // before it has caught up
  game->Play(1.5f);
  EXPECT_EQ(Inv().GetAmount(ConstantItemID::EnergyId), 17);
  // Reaches the limit of 20, at which the countdown is hidden and set back to its full length.
  Inv().Add(ConstantItemID::EnergyId, 3);
  EXPECT_FALSE(time->object->activeSelf());
  EXPECT_EQ(Energy().startCountAt, 600);
}

TEST_F(EnergyTest, OnlyClubsThatRunKeepTheirLongerEarnings) {
  MonthlyConfigData* config = GameRS::Ins()->ConfigData;
  MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
  struct Case {
    bool elite, champion;
    int afkTime, quickClaims;
  };
  // The save is the same in all three cases, so only the club flags can make the difference. They
  // are set before loading: elite raises the quick claims from 3 to 4, and both clubs together
  // give 6 and the longer earning time.
  for (Case c : {Case{false, false, 57600, 3}, {true, false, 57600, 4}, {true, true, 86400, 6}}) {
    clubs->elite.actived = c.elite;
    clubs->champion.actived = c.champion;
    config->LoadFJson(Json::parse(R"({"keg":20,"aft":28800,"kaq":9,"afe":2})"));
    EXPECT_EQ(config->MaxEnergy(), 40);
    EXPECT_EQ(config->MaxTimeAfk(), c.afkTime);
    EXPECT_EQ(config->MaxQuickAfkReward(), c.quickClaims);
    EXPECT_FALSE(config->adsFree);
  }
}
