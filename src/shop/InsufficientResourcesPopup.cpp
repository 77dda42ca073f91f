/*
 * Tells the player how many gems are missing and can lead to the gem section of the shop. The code
 * that runs into the shortage does not name this popup: it goes through the offerGems hook, which
 * is filled in at the end.
 */
#include "shop/InsufficientResourcesPopup.h"

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "shop/ShopPanel.h"

namespace Vastel {

FIELDS(InsufficientResourcesPopup, TweenFrame, btnGo, txtContent)

void InsufficientResourcesPopup::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  btnGo->AddEvent({this, &InsufficientResourcesPopup::Go});
}

void InsufficientResourcesPopup::UpdateUI(int value) {
  PlaySound("toast");
  txtContent->text = Fmt(Language::GetKey("noti_needmoregems", "You need <color=#FF4F4F>{0}</color> more Gems"), value);
  // Go needs the home HUD, so the button shows only where there is one, and only past the
  // UnlockShop step, not during it.
  btnGo->object->SetActive(HomeHUD::HasInstance() && GameRS::Ins()->Tut->CurrentStep > GameProgressStep::UnlockShop);
}

void InsufficientResourcesPopup::Go() {
  constexpr float kWait = 0.3f;  // seconds
  Links().showTab(ToolBarType::Shop);
  ShopPanel* shop = HomeHUD::Instance()->GetFrame<ShopPanel>();
  const Tween waiting = After(kWait, shop, {shop, &ShopPanel::FocusGemView});
  HUDManager::IgnoreUserInputWhile([waiting] { return waiting.Exists(); });
}

// The variable exists for its initializer, which sets the hook during static initialization. The
// hook answers false where there is no popup HUD to show anything on.
[[maybe_unused]] static const bool gemOfferLinked = [] {
  Above().offerGems = [](int missing) {
    if (PopupHUD::HasInstance()) PopupHUD::Instance()->Show<InsufficientResourcesPopup>()->UpdateUI(missing);
    return PopupHUD::HasInstance();
  };
  return true;
}();

}  // namespace Vastel
