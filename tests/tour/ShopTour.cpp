/*
 * Buys, opens and claims its way through the shop by taps, and compares the inventory and the
 * shop's data with what should be left. ScrollTo brings a section into view, Buy presses one offer
 * in it, and CloseRewards clears the reward popup so that the next tap reaches the shop again. The
 * steps of a test build on each other: keys, gems and free chests carry over from one to the next,
 * so a step moved or added changes the amounts expected later.
 */
#include <nlohmann/json.hpp>

#include "Tour.h"
#include "data/Inventory.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/ToolbarScaler.h"
#include "shop/ShopData.h"
#include "shop/ShopPanel.h"
#include "shop/chests/ChestPackData.h"
#include "shop/chests/OpenChestPopups.h"
#include "shop/packs/StagePackView.h"

namespace Vastel {

// A morning on which a unit is promoted, in the shop and at its chests.
class ShopTour : public Tour {
 protected:
  using ID = ConstantItemID;
  ShopTour() : Tour("shop_") {}
  // The environment belongs to the whole process, so a variable left set would reach the tests
  // that run after this one.
  ~ShopTour() override { unsetenv("IRONVALE_DEVELOPER"); }

  void Promote() {
    RM::Instance()->RealTime = DateTime::FromDate(2023, 5, 12);  // inside the window that holds without a server
    // Derived from RealTime, so that both clocks name the same moment.
    clock->now = RM::Instance()->RealTime.Seconds();
  }
  static int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }
  static Ref<ShopPanel> Panel() { return HomeHUD::Instance()->GetFrame<ShopPanel>(); }
  static SceneObject* Part(const char* name) { return Panel()->object->Find(name); }
  void ScrollTo(const char* name) {
    Panel()->scroll->Show(Part(name)->Get<Rect>());
    game->Play(0.1f);
  }
  // The offer is its place among the container's children, from 0. The cells all have a buyButton,
  // so it is tapped by position and not by name.
  void Buy(const char* section, int offer) {
    const SceneObject* cell = Part(section)->Find("container")->children().at(offer);
    game->TapWorld(cell->Find("buyButton")->Position());
    game->Play(0.7f);
  }
  void CloseRewards() {
    game->Play(1.5f);
    Tap("closeButton", 1);
  }
};

TEST_P(ShopTour, ChestsAreOpened) {
  ReachHome();
  Promote();
  GameRS::Ins()->Inv->Add({{ID::EliteKey, 12}, {ID::LegendKey, 1}});
  Tap("tabShop");
  Tap("coinChest");
  Look("coin_page");
  random->next = {999};
  Tap("freeButton");
  Look("closed");
  Tap("openButton", 0.88f);
  Glimpse("bursting");
  game->Play(2.6f);
  Look("one_card");
  Tap("openButton");
  CloseRewards();
  Tap("btnClose");

  Tap("epicChest");
  Look("epic_page");
  Tap("key10Button");
  Tap("openButton", 0.1f);
  Tap("openButton", 1.4f);
  Look("ten_face_down");
  Tap("card0");
  // The tap at {540, 60} must not count for a card; items[1] would show it by being selected.
  game->TapAt({540, 60});  // beside the cards
  EXPECT_FALSE(PopupHUD::Instance()->GetFrameOnTop<OpenChestX10Popup>()->items[1]->selected);
  Tap("skipButton", 3);
  Look("ten_cards");
  Tap("tap2Close");
  CloseRewards();
  // 12 keys less the 10 that key10Button takes.
  EXPECT_EQ(Held(ID::EliteKey), 2);
  Tap("freeButton", 5);
  // The game's own Tap is used because a tap that finds no button is fine here: the number of taps
  // needed depends on the card.
  for (int i = 0; i < 6; i++) {  // a rare card takes longer
    game->Tap("openButton");
    game->Play(0.7f);
  }
  CloseRewards();
  EXPECT_FALSE(GameRS::Ins()->Shop->Chest->normalChest->free);
  Tap("btnClose");

  Tap("legendChest");
  Look("legend_page");
  // Written while the page is open, so the page is closed and opened again to show it.
  GameRS::Ins()->Shop->Chest->eliteChest->progress = 9;
  Tap("btnClose");
  Tap("legendChest");
  Look("legend_page_full");
  Tap("btnClose");

  ScrollTo("specialChest");
  Tap("buyx10Button");
  Look("promoted_page");
  Tap("gem10Button");
  Look("short_of_gems");
  Tap("btnGo", 1.6f);
  Look("gems");
  Buy("gem", 0);
  Tap("askYes");
  CloseRewards();
  EXPECT_EQ(Held(ID::GemId), 200);

  // 200 + 2500 = 2700 gems. The ten chests must bring them to exactly 0, so the check below also
  // holds their price.
  GameRS::Ins()->Inv->Add(ID::GemId, 2500);
  ScrollTo("specialChest");
  Tap("buyx10Button");
  Tap("gem10Button");
  EXPECT_EQ(Held(ID::GemId), 0);
  EXPECT_EQ(GameRS::Ins()->Shop->Chest->specialChest->progress, 10);
}

TEST_P(ShopTour, OverItsWholeLength) {
  setenv("IRONVALE_DEVELOPER", "on", 1);
  ReachHome();
  Promote();
  GameRS::Ins()->Tut->NumberPlayTime = 4;
  GameRS::Ins()->Conqueror->UZ = 1;
  GameRS::Ins()->Inv->Add({{ID::CoinID, 1500}, {ID::NormalKey, 3}});
  Tap("tabShop");
  Look("1_chests");
  ScrollTo("starter");
  Look("2_stage_packs");
  Tap("nextButton");
  Buy("starter", 1);
  Tap("askYes");
  CloseRewards();
  EXPECT_EQ(GameRS::Ins()->Shop->Stage->Save2Json()["b"][1], 1);
  // Half the height is 1200 on the tall screen and 960 on the short one, so the drag crosses the
  // middle of both.
  game->Drag({900, options.height / 2.0f}, {700, options.height / 2.0f});
  game->Play(1);
  EXPECT_EQ(Panel()->starter->currentIndex, 1);

  ScrollTo("card");
  Buy("card", 0);
  CloseRewards();
  Look("3_daily");
  Buy("card", 1);
  Look("daily_offer");
  Tap("claim");
  CloseRewards();
  ScrollTo("gold");
  Look("4_weekly");
  ScrollTo("coin");
  Buy("coin", 0);
  Tap("claimNow");
  CloseRewards();
  Look("5_coins");
  ScrollTo("cardShop");
  Tap("refreshButton", 5);
  Look("6_card_shop");

  ScrollTo("front");
  Tap("beginnerChest/buyButton");
  EXPECT_TRUE(GameRS::Ins()->Shop->Chest->beginnerChest->Freeable());
}

TEST_P(ShopTour, TheTutorialLeadsToAGiftAndThePromotionToTheShop) {
  ReachHome();
  ToolbarScaler::Instance()->ShowTutUnlockShop();
  game->Play(0.5f);
  Tap("hintShop", 1);
  Look("tutorial_chest");
  // The tutorial may block this tap or let it through without effect. Only a tap that succeeds and
  // leaves a popup active is a failure.
  EXPECT_FALSE(game->Tap("coinChest") && PopupHUD::Instance()->GetActiveFrameCount());
  Tap("epicChest");
  game->PressBack();
  game->Play(0.5f);
  Look("tutorial_gift");
  Tap("btnFreeNoAds");
  Tap("openButton", 3.5f);
  Tap("openButton");
  CloseRewards();
  // The tutorial's gift must not use up the free chest, unlike the freeButton in ChestsAreOpened.
  EXPECT_TRUE(GameRS::Ins()->Shop->Chest->normalChest->free);
  Tap("btnClose");

  // Set only after the tutorial's part, so that the promotion first meets the player on the way
  // back to the home tab.
  Promote();
  Tap("tabHome", 1.5f);
  Look("promotion");
  Tap("btnDetail");
  game->PressBack();
  game->Play(0.7f);
  Tap("btnGoToPromoted");
  EXPECT_TRUE(Panel()->Showed);
}

ON_BOTH_SCREENS(ShopTour);

}  // namespace Vastel
