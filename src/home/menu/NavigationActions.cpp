// The ways from a mission, a price or a counter to where the thing can be had. Content names one by its class:
//   "selectAction": {"class": "GotoShopCoin"}
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"
#include "home/menu/HomePanel.h"
#include "home/menu/ToolbarScaler.h"
#include "modes/daily/DailyModeData.h"
#include "progression/afk/AfkEarningPopup.h"
#include "progression/energy/MoreEnergyPopup.h"
#include "progression/profile/ProfileData.h"
#include "shop/ShopPanel.h"
#include "shop/markets/CyberMarketPopup.h"

namespace Vastel {
namespace {

// Strictly later: while CurrentStep is UnlockShop itself, IsPast(UnlockShop) is still false, and
// it turns true once the next step is reached.
bool IsPast(GameProgressStep step) { return GameRS::Ins()->Tut->CurrentStep > step; }

PopupHUD* ClearPopups() {
  PopupHUD::Instance()->HideAll();
  return PopupHUD::Instance();
}

void GoToHome() { ToolbarScaler::Instance()->ShowHomePanel(); }
void GoToShop() { ToolbarScaler::Instance()->ShowShopPanel(); }

// Also from under a frame that lies over the shop.
ShopPanel* UncoverShop() {
  HomeHUD* hud = HomeHUD::Instance();
  // ShowPanel returns early when the shop is already the chosen tab, so a frame lying over it
  // would stay. It is hidden here only if there is another beneath it and it isn't the shop
  // itself.
  if (hud->GetActiveFrameCount() > 1 && hud->GetFrameOnTop() != hud->Shop) hud->Hide();
  GoToShop();
  return hud->GetFrame<ShopPanel>();
}

}  // namespace

// Declares an action, registers it under its class name and leaves the head of Go open, so the
// braces after NAVIGATION(...) become its body. Execute drops both the entity and the callback:
// nobody is told when the way has been gone.
#define NAVIGATION(Class)                                \
  struct Class : GameAction {                            \
    void Execute(Entity*, Callback<>) override { Go(); } \
    static void Go();                                    \
  };                                                     \
  FIELDS(Class, GameAction)                              \
  void Class::Go()

// ---- Home and its popups

NAVIGATION(GotoHome) { GoToHome(); }

NAVIGATION(GotoCampaignMode) {
  GoToHome();
  HomePanel::Current()->ShowStartPopup();
}

NAVIGATION(GotoDailyModeAction) {
  const DailySession1Data& daily = GameRS::Ins()->DailyMode->session1;
  // A locked mode tells the reason and leaves the player where they are, popups included.
  if (!daily.Unlockable()) return Toast(daily.LockText());
  GoToHome();
  // This must follow GoToHome, which hides every popup even when home is already chosen.
  PopupHUD::Instance()->ShowNamed("DailyModePopup");
}

NAVIGATION(GotoTowerModeAction) {}  // players have no way to the tower

NAVIGATION(GotoBuyEnergy) {
  // Too early, it does nothing and shows no message.
  if (IsPast(GameProgressStep::UnlockShop)) ClearPopups()->Show<MoreEnergyPopup>();
}

NAVIGATION(GotoAfkEarning) {
  if (IsPast(GameProgressStep::UnlockShop)) ClearPopups()->Show<AfkEarningPopup>();
}

NAVIGATION(GotoQuickClaimAfk) {
  if (!IsPast(GameProgressStep::UnlockQuickRewardAfk)) return Toast(Constant::UnlockMorePlay());
  ClearPopups()->Show<AfkEarningPopup>()->GotoQuickClaim();
}

NAVIGATION(GotoCyberMarket) {
  if (!IsPast(GameProgressStep::UnlockCyperMarket)) return;
  ClearPopups()->Show<CyberMarketPopup>()->EventButtonAds();
}

NAVIGATION(GotoCardPanel) { ToolbarScaler::Instance()->ShowCardPanel(); }

// ---- The shop

NAVIGATION(GotoShopAction) { GoToShop(); }

NAVIGATION(GotoBeginerChest) { GoToShop(); }

NAVIGATION(GotoShopCard) {
  constexpr int kFromLevel = 2;  // counted from 0
  // A currentLv of 1 is level 2 to the player and gets the message; 2 is level 3 and passes.
  if (GameRS::Ins()->Profile->currentLv < kFromLevel)
    return Toast(Language::GetKey("noti_unlocklevel3", "Unlock level 3!"));
  UncoverShop()->FocusCardView();
}

NAVIGATION(GotoShopCoin) {
  if (IsPast(GameProgressStep::UnlockShop)) UncoverShop()->FocusCoinView();
}

NAVIGATION(GotoShopGem) {
  if (IsPast(GameProgressStep::UnlockShop)) UncoverShop()->FocusGemView();
}

NAVIGATION(GotoShopGold) {
  // Opens the shop without moving to one of its sections.
  if (!IsPast(GameProgressStep::UnlockShop)) return;
  UncoverShop();
}

NAVIGATION(GotoShopWeekly) {
  if (!IsPast(GameProgressStep::UnlockShop)) return;
  GoToShop();
}

#undef NAVIGATION

}  // namespace Vastel
