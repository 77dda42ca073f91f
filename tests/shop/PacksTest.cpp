/*
 * Checks what the shop's packs grant, what they cost and how often they can be had. Paid packs go
 * through a SlowStore, which keeps the callbacks of the purchases until a test calls them, so an
 * answer can come late, twice or after the save was unloaded. Several tests then reload the save
 * without writing it, so a grant or a used-up limit that wasn't saved on the spot shows as
 * missing. Days pass by moving the game's clock.
 */
#include "ShopTest.h"
#include "progression/profile/ProfileData.h"
#include "shop/packs/CardPackData.h"
#include "shop/packs/CurrencyPacks.h"
#include "shop/packs/DailyShopData.h"
#include "shop/packs/StagePackData.h"

namespace Vastel {

using ID = ConstantItemID;

TEST_F(ShopTest, OnlyTheFirstPaidGemPackIsDoubled) {
  auto store = std::make_shared<SlowStore>();
  Use().store = store;
  // The sums run on over the rounds: a refused payment leaves 0 gems and the doubling unused, the
  // first paid one gives 200 and the next one 100 more, 300 in all.
  for (auto [paid, gems] : {std::pair{false, 0}, {true, 200}, {true, 300}}) {
    Shop()->Gems->packs[0]->Buy({});
    Shop()->Gems->packs[0]->Buy({});  // a double tap
    ASSERT_EQ(store->asked.size(), 1u);
    // Emptying the list lets the next round count its own requests from zero.
    std::exchange(store->asked, {}).front()(paid);
    ReloadWithoutSaving();
    EXPECT_EQ(Held(ID::GemId), gems);
  }
}

TEST_F(ShopTest, EachPurchaseIsGrantedOnceWhateverTheStoreReports) {
  struct Case {
    const char* steps;  // b: buy, 0 and 1: that purchase is paid, x: the first one is cancelled, u, l: unload and load
    size_t asked;
    int gems;
  };
  // In "bxbu01l" the first purchase is cancelled, a second one is made and the save is unloaded;
  // then both turn out to be paid, which gives 200 for the doubled one and 100 for the other.
  for (const Case& c : {Case{"b00", 1, 200},
                        {"bx0", 1, 200},     // the money came late
                        {"bb", 1, 0},        // a double tap
                        {"b0b0b", 2, 200},   // the first one's second report doesn't end the second one
                        {"bxbx1", 2, 200},   //
                        {"bu0l", 1, 200},    // paid while another save is loaded, or after signing out
                        {"bu00l0", 1, 200},  //
                        {"bxbu01l", 2, 300},
                        {"bul0", 1, 200}}) {
    SCOPED_TRACE(c.steps);
    auto store = std::make_shared<SlowStore>();
    Use().store = store;
    // Every case starts from the same save, with the doubling open again and no gems. Without
    // SaveNow the reloads below would bring back what the case before had saved.
    Shop()->Gems->packs[0]->bought = false;
    GameRS::Ins()->Inv->RemoveAllAmount(ID::GemId);
    SaveNow();
    for (const char* step = c.steps; *step; step++) switch (*step) {
        case 'b': Shop()->Gems->packs[0]->Buy({}); break;
        case 'x': store->asked.at(0)(/*paid=*/false); break;
        case 'u': GameRS::Ins()->Reload(); break;
        case 'l': SaveLoad::Instance()->Load(); break;
        default: store->asked.at (*step - '0')(/*paid=*/true);
      }
    EXPECT_EQ(store->asked.size(), c.asked);
    ReloadWithoutSaving();
    EXPECT_EQ(Held(ID::GemId), c.gems);
    // A case such as "bb" ends with a purchase unanswered; refusing what is left keeps it from
    // blocking the first Buy of the next case.
    for (const auto& open : store->asked) open(/*paid=*/false);
  }
}

TEST_F(ShopTest, AStagePackArrivesAlsoInABattleAndIsSoldOnce) {
  auto store = std::make_shared<SlowStore>();
  Use().store = store;
  StagePackData::Buy(Shop()->Stage->packs[3], {});  // of a later zone
  EXPECT_TRUE(store->asked.empty());
  StagePackData::Buy(Shop()->Stage->packs[0], {});
  ASSERT_TRUE(Player(*game).EnterBattle());
  // The payment arrives in the middle of the battle. It must be granted there and mark the pack as
  // sold, so that the next Buy doesn't reach the store.
  store->asked.at(0)(true);
  StagePackData::Buy(Shop()->Stage->packs[0], {});
  EXPECT_EQ(store->asked.size(), 1u);
  EXPECT_EQ(Held(ID::GemId), 200);
  EXPECT_EQ(Shop()->Stage->Save2Json().dump(), R"({"b":[1,0,0,0]})");
}

TEST_F(ShopTest, FreeCoinsGrowWithTheLevelAndComeOnceADay) {
  CoinPackItemData* pack = Shop()->Coin->packs[0];
  // The tier changes at levels that end in 4, as 13 and 14 show, and stops at 4. Level 24 comes
  // last and stays set for the claims below.
  for (auto [level, tier] : {std::pair{3, 0}, {13, 0}, {14, 1}, {23, 1}, {43, 3}, {44, 4}, {60, 4}, {24, 2}}) {
    GameRS::Ins()->Profile->currentLv = level;
    EXPECT_EQ(pack->GetMultiReward(), tier) << level;
  }
  // This is a copy of the coins but a reference to the running count, which is therefore read with
  // its final value.
  const int before = Held(ID::CoinID), &bought = Count(EventKey::MissionBuyItemInShop);
  pack->WacthedAds();
  ReloadWithoutSaving();
  // The ad and this claim on the same day give 3000 together; the claim of the next day adds 1000.
  pack->NormalBuy();
  EXPECT_EQ(Held(ID::CoinID) - before, 3000);
  PassDays(1);
  ReloadWithoutSaving();
  pack->NormalBuy();
  EXPECT_EQ(Held(ID::CoinID) - before, 4000);
  EXPECT_EQ(bought, 1);
}

TEST_F(ShopTest, AWeeklyPackNeedsItsLevelAndRunsOutUntilNextWeek) {
  GoldPackItemData* pack = Shop()->Gold->packs[0];
  const int amount = pack->reward.amount;
  Get(ID::GemId, 10000);
  GameRS::Ins()->Profile->currentLv = 9;
  pack->Buy();
  EXPECT_EQ(Held(ID::WildCard), 0);
  GameRS::Ins()->Profile->currentLv = 10;
  // Three of the five tries go through, and the gems pay for just those three.
  for (int i = 0; i < 5; i++) pack->Buy();
  PassDays(6);
  ReloadWithoutSaving();
  EXPECT_EQ(Held(ID::WildCard), 3 * amount);
  EXPECT_EQ(Held(ID::GemId), 10000 - 3 * amount * pack->basePrice);
  EXPECT_EQ(pack->RatioString(), "0/3");
  // After six days the limit still stood at 0/3; the seventh renews it.
  PassDays(1);
  GameRS::Ins()->Refresh();
  EXPECT_EQ(pack->RatioString(), "3/3");
}

TEST_F(ShopTest, TheDailyShopHoldsItsOffersAndLimitsForADay) {
  DailyShopData* daily = Shop()->Card;
  daily->CheckReset();
  DailyShopItemData *gems = daily->items[0], *cards = daily->items[2];
  const ItemClaim offer = cards->GetItemClaim();
  const int cost = cards->GetPrice().a;
  // Without coins this fails and leaves the offer open. The 10000 given next are thus the whole
  // balance, and the cost must leave it once, in spite of another Buy after the reload.
  cards->Buy();
  EXPECT_FALSE(cards->bought);
  Get(ID::CoinID, 10000);
  cards->Buy();
  for (int i = 0; i < 4; i++) gems->TakeGems();
  ReloadWithoutSaving();
  cards->Buy();
  EXPECT_EQ(cards->GetItemClaim().id, offer.id);
  EXPECT_EQ(Held(ID::CoinID), 10000 - cost);
  EXPECT_EQ(Held(ID::GemId), 90);
  PassDays(1);
  GameRS::Ins()->Refresh();
  EXPECT_TRUE(cards->IsBuyAble() && gems->IsFirstWatch());
}

TEST_F(ShopTest, ADamagedSlotIsDrawnAgainWithinItsTable) {
  DailyShopItemData* slot = Shop()->Card->items[1];
  for (const char* saved : {R"({"c":true,"its":9999,"a":3,"i1":2})", R"({"c":true,"its":2,"a":500,"i1":77})",
                            R"({"c":true,"its":100,"a":-1,"i1":2})"}) {
    // Whatever is drawn in place of the bad numbers must be an existing card, and the price must
    // fit the amount that is given.
    slot->LoadFJson(Json::parse(saved));
    ASSERT_TRUE(Card(slot->GetItemClaim().id)) << saved;
    EXPECT_EQ(slot->GetPrice().a, slot->item.Chosen().price.a * slot->GetItemClaim().amount);
  }
}

TEST_F(ShopTest, TheCardShopsFirstOffersFollowTheirScript) {
  const auto scripted = [] {
    const ItemClaim& offer = CardPackData::Today()->packs[1]->reward;
    return Fmt("{0} x{1}", offer.id, offer.amount);
  };
  EXPECT_EQ(scripted(), "106 x11");
  // Three of these rerolls count, as the 0/3 below shows; the other two must leave the offer
  // alone.
  for (int i = 0; i < 5; i++) CardPackData::Today()->Reroll();
  EXPECT_EQ(scripted(), "106 x7");
  EXPECT_EQ(CardPackData::Today()->RefreshRatio(), "0/3");
  // No Refresh follows, as scripted() asks Today() anew and that notices the new day.
  PassDays(1);
  EXPECT_EQ(scripted(), "115 x3");

  CardPackItemData* offer = CardPackData::Today()->packs[2];
  // The price is worked out in this call: ten pieces cost 25 each while the player doesn't own the
  // card and 100 each once he does, so it is called again after Get.
  offer->UpdateReward(122, 10);
  EXPECT_EQ(offer->price.a, 250);
  Get(122, 1);
  offer->UpdateReward(122, 10);
  EXPECT_EQ(offer->price.a, 1000);
}

}  // namespace Vastel
