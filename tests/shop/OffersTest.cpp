/*
 * Checks the limited offers, clubs and markets against a store and a clock that the test controls.
 * A purchase leaves a callback in the store, and Pay answers it, possibly after the offer has
 * ended or the player has moved on. Restart saves before it reloads; ReloadWithoutSaving alone
 * shows that a purchase or claim was saved by the code under test. Pointers to the data are used
 * across reloads, so loading has to fill the same objects.
 */
#include <nlohmann/json.hpp>

#include "ShopTest.h"
#include "cards/upgrade/CardUpgrade.h"
#include "data/CardData.h"
#include "data/Item.h"
#include "framework/frames/HudRoots.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"
#include "shop/clubs/MonthlyClubData.h"
#include "shop/markets/CyberMarketData.h"
#include "shop/markets/HonorShopData.h"
#include "shop/offers/DWMPackData.h"
#include "shop/offers/ExclusiveOfferData.h"
#include "shop/offers/FirstPurchaseData.h"
#include "shop/offers/PackOfferPopup.h"

namespace Vastel {

// A player at home whose store answers when the test says so.
class OffersTest : public ShopTest {
 protected:
  using ID = ConstantItemID;
  static constexpr int kDay = 86400;

  void SetUp() override {
    ShopTest::SetUp();
    Use().store = store;
    RM::Instance()->Confirmed = true;
  }
  // Answers whether the store was asked at all.
  bool Pay() {
    // The list is emptied before the callbacks run, so each is answered once, and an order placed
    // by a callback waits for the next Pay.
    const auto asked = std::exchange(store->asked, {});
    for (const auto& done : asked) done(true);
    return !asked.empty();
  }
  void SetTime(int year, int month, int day, int hour) {
    // The clock and the game's own time are set together, or a later reload could bring back the
    // other date.
    RM::Instance()->RealTimeOffset = clock->now = DateTime::FromDate(year, month, day).Seconds() + hour * 3600;
    RM::Instance()->RealTime = DateTime::FromSeconds(clock->now);
    RM::Instance()->Confirmed = true;
  }
  static void Restart() {
    SaveNow();
    ReloadWithoutSaving();
  }
  static PackOfferItemData& RunKeyOffer() {
    // Using up the keys is what starts this offer; the player is left with none of them.
    Get(ID::LegendKey, 5);
    GameRS::Ins()->Inv->Remove(ID::LegendKey, 5);
    return GameRS::Ins()->Offer->Of(PackOfferType::OfferKey);
  }

  std::shared_ptr<SlowStore> store = std::make_shared<SlowStore>();
};

TEST_F(OffersTest, TheFirstPurchasePaysEachDayOnceAndInAnyOrder) {
  FirstPurchaseData* first = GameRS::Ins()->FirstPurchase;
  SetTime(2023, 12, 31, 23);
  // Nothing is bought yet, so this claim must have no effect, as the three zeros below confirm.
  first->Claim(0);
  first->Purchase({});
  ASSERT_TRUE(Pay());
  ReloadWithoutSaving();
  EXPECT_EQ(first->Save2Json()["d"], 1460);
  // Still the day of the purchase, so the second day's reward is not due.
  first->Claim(1);
  EXPECT_EQ(first->Save2Json()["cls"].dump(), "[0,0,0]");

  // Just 25 hours later, but two dates on: days are counted by the calendar, so days 1 and 2 are
  // both ready.
  SetTime(2024, 1, 2, 0);
  for (int day : {2, 2, 1, 1}) first->Claim(day);
  ReloadWithoutSaving();
  EXPECT_EQ(Held(ID::GemId), 300);
  EXPECT_EQ(Held(ID::Star), 10);
  // Day 0 has not been claimed yet; once it is, nothing remains and the offer is over.
  EXPECT_TRUE(first->Status());
  first->Claim(0);
  EXPECT_FALSE(first->Status() || first->Claimable());
}

TEST_F(OffersTest, AFirstPurchaseUnderAClockThatRanAheadIsNotWithheld) {
  FirstPurchaseData* first = GameRS::Ins()->FirstPurchase;
  SetTime(2040, 1, 1, 12);
  first->Purchase({});
  ASSERT_TRUE(Pay());
  SetTime(2034, 1, 1, 12);
  ReloadWithoutSaving();
  // The purchase seems to lie six years ahead. It counts as made today, so the first reward is
  // ready and the second due tomorrow.
  EXPECT_TRUE(first->IsReady(0));
  EXPECT_EQ(first->DaysUntil(1), 1);
}

TEST_F(OffersTest, ExclusivePacksAreSoldInOrderAndArriveAlsoInABattle) {
  ExclusiveOfferData* chain = GameRS::Ins()->ExclusiveOffer;
  EXPECT_FALSE(chain->Status());
  // The second pack is closed until the first is bought, so the store is not even asked.
  chain->Purchase(1, {});
  EXPECT_FALSE(Pay());
  chain->Purchase(0, {});
  ASSERT_TRUE(Player(*game).EnterBattle());
  ASSERT_TRUE(Pay());
  ReloadWithoutSaving();
  // Already bought, which the reload must not have forgotten.
  chain->Purchase(0, {});
  EXPECT_FALSE(Pay());
  EXPECT_EQ(Held(ID::GemId), 300);
  EXPECT_EQ(chain->Save2Json().dump(),
            R"({"ps":{"ipc":true,"c":true},"p1":{"ipc":false,"c":false},"p2":{"ipc":false,"c":false}})");
}

TEST_F(OffersTest, AnOfferRunsForADayAndRestsUntilAStartAfterTwo) {
  const int64_t start = clock->now;
  PackOfferItemData& offer = RunKeyOffer();
  // True in the session in which the offer started, no longer after a restart.
  EXPECT_TRUE(offer.SpecialTriggerable());
  Restart();
  EXPECT_FALSE(offer.SpecialTriggerable());
  struct Case {
    int after, left;
    bool active, delaying;
  };
  // Times count from the start of the offer. Both bounds belong to the earlier state: at exactly
  // one day it still runs with 0 seconds left, and at exactly two days it still rests.
  for (Case c : {Case{1, kDay - 1, true, false},
                 {kDay, 0, true, false},
                 {kDay + 1, 0, false, true},
                 {2 * kDay, 0, false, true},
                 {2 * kDay + 1, 0, false, false}}) {
    clock->now = start + c.after;
    Restart();
    EXPECT_EQ(offer.GetRemainTime(), c.left) << c.after;
    EXPECT_EQ(std::pair(offer.active, offer.delaying), std::pair(c.active, c.delaying)) << c.after;
  }
  // The end of the rest alone does not allow the offer to start again.
  EXPECT_FALSE(offer.Activeable());
}

TEST_F(OffersTest, AnOfferThatEndsWhileItIsPaidIsGranted) {
  RunKeyOffer().Buy({});
  // The order is placed while the offer runs, and the payment arrives after its end; the keys are
  // owed all the same.
  clock->now += 2 * kDay;
  EXPECT_FALSE(GameRS::Ins()->Offer->IsActiving());
  ASSERT_TRUE(Pay());
  EXPECT_EQ(Held(ID::LegendKey), 10);
}

TEST_F(OffersTest, ARefusedUpgradeOffersThePiecesOfThatCard) {
  PackOfferItemData& offer = GameRS::Ins()->Offer->Of(PackOfferType::OfferSR);
  Card(118)->level = 6;
  // Card 114 was played and card 110 raised, so neither meets both conditions until 114 is raised
  // too.
  offer.AddPlayCount(114);
  offer.AddUpgradeCount(110);
  CardUpgrade::Level(*Card(118));
  EXPECT_FALSE(offer.active) << "no card was both played and raised";
  offer.AddUpgradeCount(114);
  Restart();
  Card(118)->level = 6;
  CardUpgrade::Level(*Card(118));
  EXPECT_TRUE(PopupHUD::Instance()->GetFrameOnTop<PackOfferPopup>());
  ReloadWithoutSaving();
  EXPECT_TRUE(offer.active);
  // The offer is for the card whose upgrade was refused, not for 114, which merely fulfilled the
  // condition.
  EXPECT_EQ(offer.Rewards()[0].id, 118);
}

TEST_F(OffersTest, TheOfferThatWasChosenIsPaidWhileThePlayerPagesOn) {
  PackOfferData* offers = GameRS::Ins()->Offer;
  offers->Of(PackOfferType::OfferStar).AddUpgradeCount(2);
  // The same refused upgrade starts the offer at level 7 but not at level 6.
  for (auto [level, runs] : {std::pair{6, false}, {7, true}}) {
    GameRS::Ins()->Profile->currentLv = level;
    CardUpgrade::Star(*Card(100));
    ASSERT_EQ(offers->IsActiving(), runs);
  }
  const PackOfferItemData& keys = RunKeyOffer();
  const Ref<PackOfferPopup> popup = PopupHUD::Instance()->GetFrameOnTop<PackOfferPopup>();
  popup->SetOffer(PackOfferType::OfferStar);
  // The star offer is ordered first, then the popup turns to the key offer, so the payment arrives
  // while another page is shown.
  for (const char* button : {"btnBuy", "btnPrevious"}) {
    game->Play(0.7f);
    ASSERT_TRUE(game->Tap(button)) << button;
  }
  game->Play(0.7f);
  ASSERT_TRUE(Pay());
  // The stars were paid for, so the keys must stay at 0 and their offer must go on.
  EXPECT_EQ(std::pair(Held(ID::Star), Held(ID::LegendKey)), std::pair(30, 0));
  EXPECT_TRUE(keys.active && popup->Showed);
  EXPECT_EQ(popup->offerType, PackOfferType::OfferKey);
  // With the star offer sold there is no other page to turn to.
  EXPECT_FALSE(popup->btnNext->interactable);
}

TEST_F(OffersTest, TheLastDailyMilestoneTakesFourPacks) {
  DailyPackData* daily = GameRS::Ins()->DWMPack->daily;
  size_t pack = 0;
  for (auto [taken, fill] :
       {std::pair{"[1,0,0]", 1 / 3.0f}, {"[1,1,0]", 2 / 3.0f}, {"[1,1,0]", 0.75f}, {"[1,1,1]", 1.0f}}) {
    daily->packs[pack]->Purchase();
    // The first pack is free and does not reach the store; the other three do.
    EXPECT_EQ(Pay(), pack++ > 0);
    for (size_t milestone : {0, 1, 2}) daily->ClaimProgressReward(milestone);
    ReloadWithoutSaving();
    EXPECT_EQ(daily->Save2Json()["c"].dump(), taken);
    // The bar is not even: the third pack brings it to 0.75, short of the last milestone, which
    // needs the fourth.
    EXPECT_FLOAT_EQ(daily->FillAmount(), fill);
  }
  EXPECT_EQ(Held(ID::LegendKey), 1);
}

TEST_F(OffersTest, TheEffectsOfAClubBeginAtOnceAndEndWithIt) {
  MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
  const auto effects = [] {
    const MonthlyConfigData* config = GameRS::Ins()->ConfigData;
    return Fmt("{0} {1} {2} {3}", config->MaxEnergy(), config->MaxTimeAfk(), config->MaxQuickAfkReward(),
               int{config->adsFree});
  };
  // The first round lets the clubs end over a restart, the second while the game runs. The months
  // differ so that both clubs can be bought afresh.
  for (bool byRestart : {true, false}) {
    const int month = byRestart ? 5 : 6;
    SetTime(2034, month, 10, 15);
    Restart();
    for (Club* club : {&clubs->elite, &clubs->champion}) {
      clubs->Buy(*club, {});
      ASSERT_TRUE(Pay());
    }
    EXPECT_EQ(effects(), "40 86400 6 1");
    // Minus 6 days and 9 hours, 518400 + 32400 seconds: from the 10th at 15:00 to midnight at the
    // start of the 17th.
    EXPECT_EQ(clubs->elite.GetLifePack(), -550800);
    ReloadWithoutSaving();
    EXPECT_EQ(GameRS::Ins()->Afk->currentClaimEnergy, 6);

    Get(ID::EnergyId, 20);  // beyond what comes back by itself
    const int energy = Held(ID::EnergyId);
    SetTime(2034, month, 16, 23);
    Restart();
    // The first start on this day adds 20 energy; the second must not add it again.
    Restart();
    EXPECT_EQ(Held(ID::EnergyId), energy + 20);
    EXPECT_EQ(effects(), "40 86400 6 1");

    // One hour later the clubs are over, and the limits fall back to those of a player without
    // them.
    SetTime(2034, month, 17, 0);
    if (byRestart) Restart();
    else GameRS::Ins()->Refresh();
    EXPECT_EQ(effects(), "20 57600 3 0");
    EXPECT_FALSE(clubs->Claimable());
  }
}

TEST_F(OffersTest, ADayThatNoCalendarHasStocksTheMarketAnew) {
  CyberMarketData* market = GameRS::Ins()->CyberMarket;
  // The smallest 32-bit integer, so a difference taken from it can leave the range of int. Such a
  // day cannot be today's, hence the saved progress of 2 is dropped.
  market->LoadFJson(Json::parse(R"({"y":2024,"d":-2147483648,"kpr":2})"));
  EXPECT_EQ(market->progess, 0);
  EXPECT_EQ(market->Save2Json()["d"], RM::Instance()->RealTime.DayOfYear);
}

TEST_F(OffersTest, TheMarketKeepsItsCardsAndItsOrderForADay) {
  CyberMarketData* market = GameRS::Ins()->CyberMarket;
  // Lets the offers for ads be taken without an ad being played.
  GameRS::Ins()->ConfigData->adsFree = true;
  // Repeats are ignored, and 3 stays closed while 2 has not been taken, which leaves [1,1,0,0].
  for (size_t index : {1, 0, 0, 1, 3}) market->TakeAds(index, {});
  for (size_t index : {0, 0, 4, 4}) {
    market->TakeDaily(index, {});
    Pay();
  }
  for (size_t milestone : {0, 0, 1}) market->ClaimProgess(milestone);
  const Json today = market->Save2Json();
  EXPECT_EQ(today["dwm"].dump() + today["ps"].dump(), "[1,1,0,0][1,0,0,0,1]");
  EXPECT_EQ(Card(today["i"])->rarity, CardRarity::R);
  EXPECT_EQ(Card(today["kprs"])->rarity, CardRarity::SR);
  ReloadWithoutSaving();
  EXPECT_EQ(market->Save2Json(), today);
  // The repeated takes add nothing to the progress, and the first milestone pays its key once.
  EXPECT_EQ(market->progess, 2);
  EXPECT_EQ(Held(ID::EliteKey), 1);
}

TEST_F(OffersTest, HonorIsSpentUpToTheLimitAndEachMondayRestocks) {
  HonorShopData* shop = GameRS::Ins()->Honor;
  HonorShopItemData* keys = shop->itemDatas[2];  // two for 300 each
  Get(ID::HonorToken, 1000);
  SaveNow();
  struct Case {
    int day, keys, tokens, daysLeft;
  };
  // The 2nd and the 9th are Mondays. Two keys cost 600 of the 1000 tokens, and the limit stops the
  // third. After restocking, the 400 left pay for one more. On Sunday the 15th 100 tokens are too
  // few, and Monday is one day off.
  for (Case c : {Case{2, 2, 400, 7}, {2, 2, 400, 7}, {9, 3, 100, 7}, {15, 3, 100, 1}}) {
    SetTime(2034, 1, c.day, 12);
    ReloadWithoutSaving();
    for (int i = 0; i < 3; i++) keys->Claim();
    EXPECT_EQ(std::pair(Held(ID::EliteKey), Held(ID::HonorToken)), std::pair(c.keys, c.tokens)) << c.day;
    EXPECT_EQ(shop->DaysToMonday(), c.daysLeft);
    SaveNow();
  }

  random->next = {2, 0, 1, 0};
  // The saved amount of 10 and price of -5 do not survive the loading: a new amount and price are
  // drawn with the rolls above.
  shop->LoadFJson(Json::parse(R"({"isr":110,"sra":10,"Srp":-5,"rsr":1})"));
  const Json drawn = shop->Save2Json();
  EXPECT_EQ(Json({drawn["sra"], drawn["Srp"], drawn["isS"], drawn["ssra"], drawn["ssrp"]}).dump(),
            "[20,2000,111,10,3500]");
}

}  // namespace Vastel
