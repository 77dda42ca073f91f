/*
 * Buys what the home menu offers and checks the amounts that arrive in the inventory. A purchase
 * runs through the same steps, namely the buy button, the question answered with askYes and the
 * rewards to be closed, which Pay and CloseRewards bundle. Buttons with the same name occur in
 * several parts of a popup, so TapIn looks for them inside a named part.
 */
#include "Tour.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/HomePanel.h"
#include "progression/profile/ProfileData.h"
#include "shop/clubs/MonthlyClubData.h"
#include "shop/markets/CyberMarketData.h"
#include "shop/offers/PackOfferPopup.h"

namespace Vastel {

// A player who buys what the home menu offers.
class OffersTour : public Tour {
 protected:
  using ID = ConstantItemID;
  OffersTour() : Tour("offers_") {}

  static int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }
  // A button inside a part of the popup on top.
  void TapIn(const char* part, const char* button) {
    // Both lookups are used without a check, so the popup on top must contain the part, and the
    // part the button.
    game->TapWorld(PopupHUD::Instance()->GetFrameOnTop()->object->Find(part)->Find(button)->Position());
    game->Play(0.7f);
  }
  void CloseRewards() {
    game->Play(2);
    Tap("closeButton", 1);
  }
  void Pay() {
    Tap("askYes");
    CloseRewards();
  }
};

TEST_P(OffersTour, TheFirstPurchaseLeadsToTheExclusivePacks) {
  ReachHome();
  Tap("btnFirstPurchase");
  Look("first");
  Tap("btnBuy");
  // Pay does not fit here: this purchase first waits for btnClaim, and only then are there rewards
  // to close.
  Tap("askYes");
  Look("first_bought");
  Tap("btnClaim");
  CloseRewards();
  Tap("btnClose", 1.5f);

  Tap("btnExclusive");
  Look("exclusive");
  Tap("BuyGroup");
  Pay();
  EXPECT_EQ(Held(ID::GemId), 300);
  Tap("offer3");
  Look("exclusive_locked");
}

TEST_P(OffersTour, TheKeyOfferGreetsThePlayerAndLeavesWithItsPurchase) {
  ReachHome();
  // The keys are held on the visit to the shop and gone on the way back, and the return home is
  // what brings up the offer. The net change is zero, so the 10 keys found later come from the
  // purchase alone.
  GameRS::Ins()->Inv->Add(ID::LegendKey, 5);
  Tap("tabShop");
  GameRS::Ins()->Inv->Remove(ID::LegendKey, 5);
  Tap("tabHome", 2);
  Look("keys");
  Tap("btnClose");
  Tap("btnOffer");
  Tap("btnBuy");
  Pay();
  EXPECT_EQ(Held(ID::LegendKey), 10);
  EXPECT_FALSE(World::Find("btnOffer"));
}

TEST_P(OffersTour, AChampionShopsAtTheMarketWithoutAds) {
  ReachHome();
  GameRS::Ins()->Profile->currentLv = 7;
  // The level was written straight into the profile, so the menu has to be told before the club's
  // button can be tapped.
  HomePanel::Current()->menu->UpdateLeftMenu();
  game->Play(0.1f);
  Tap("btnWeeklyClub");
  TapIn("champion", "btnJoin");
  Pay();
  Look("clubs");
  TapIn("champion", "btnClaim");
  CloseRewards();
  EXPECT_EQ(Held(ID::GemId), 620);
  TapIn("elite", "buttonFrameInfo");
  Look("clubs_info");
  Tap("buttonCloseFrameInfo");
  Tap("btnClose");

  Tap("btnCyberMarket");
  // This pack goes straight to its rewards without askYes, as signal1 does below; pack3 is paid
  // for.
  TapIn("pack1", "buy");
  CloseRewards();
  TapIn("pack3", "buy");
  Pay();
  Look("market");
  Tap("claimReward");
  CloseRewards();
  Tap("tab2");
  TapIn("signal1", "buy");
  CloseRewards();
  Look("market_ads");
  EXPECT_TRUE(GameRS::Ins()->CyberMarket->progessClaimed[0]);
  EXPECT_EQ(GameRS::Ins()->CyberMarket->progessAds, 1);
}

TEST_P(OffersTour, PacksAndHonor) {
  ReachHome();
  Tap("btnPeriodPacks");
  TapIn("container", "buy");
  CloseRewards();
  Look("daily_packs");
  Tap("tabMonthly");
  Look("monthly_packs");
  Tap("btnClose");

  GameRS::Ins()->Inv->Add(ID::HonorToken, 150);
  Tap("dailyMissionButton");
  Look("missions");
  Tap("honorShopButton");
  Look("honor");
  TapIn("offer1", "buyButton");
  Look("honor_buy");
  Tap("buttonBuyItem");
  CloseRewards();
  // Of the 150 tokens 100 are spent. The remaining 50 do not cover the same offer again, so the
  // next attempt leads to the daily missions instead.
  EXPECT_EQ(Held(ID::HonorToken), 50);
  Tap("btnClose");
  TapIn("offer1", "buyButton");
  Tap("btnGoDailyMission");
  Tap("honorShopButton");
}

ON_BOTH_SCREENS(OffersTour);

}  // namespace Vastel
