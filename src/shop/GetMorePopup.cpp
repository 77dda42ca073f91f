/*
 * Fills a popup with one item's icon, name and description, shows one of three content blocks for
 * it, and takes the player to a place where it is earned. The home and mission buttons pass
 * through Go, which switches the tab before anything else opens. OfferWhatIsShort is the way in
 * from a screen whose payment was refused, and picks the popup by the item.
 */
#include "shop/GetMorePopup.h"

#include "data/Item.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"
#include "progression/energy/MoreEnergyPopup.h"
#include "progression/missions/DWMissionPopup.h"

namespace Vastel {

FIELDS(GetMorePopup, TweenFrame, txtItemName, txtItemDes, imgItemIcon, btnGo, btnGoDailyMission, btnGoWeeklyMission,
       btnTechcoreGoHome, objectContentDefault, objectContentHonorToken, objectContentTechcore)

void GetMorePopup::AddEvent() {
  tap2Hide->AddEvent({this, &GetMorePopup::Close});
  btnGo->AddEvent({this, &GetMorePopup::Go});
  btnGoDailyMission->AddEvent({this, &GetMorePopup::GoDailyMission});
  btnGoWeeklyMission->AddEvent({this, &GetMorePopup::GoWeeklyMission});
  btnTechcoreGoHome->AddEvent({this, &GetMorePopup::GotoZoneReward});
}

void GetMorePopup::UpdateUI(int itemId, Callback<> onClose) {
  ItemStack item;
  item.Clone(itemId);
  imgItemIcon->sprite = item.Icon();
  txtItemName->text = item.Name();
  txtItemDes->text = item.Description();
  const bool honor = itemId == ConstantItemID::HonorToken, techcore = itemId == ConstantItemID::Techcore;
  objectContentHonorToken->SetActive(honor);
  objectContentTechcore->SetActive(techcore);
  objectContentDefault->SetActive(!honor && !techcore);
  // For other items an empty callback is stored, so one left by an earlier honor token is not run
  // for them.
  OnOneShotHide = honor ? std::move(onClose) : Callback<>{};
}

void GetMorePopup::Go() { Links().showTab(ToolBarType::Home); }

void GetMorePopup::GoToMissions(bool daily) {
  Go();
  PopupHUD::Instance()->Show<DWMissionPopup>()->Open(daily);
}

void GetMorePopup::GotoZoneReward() {
  constexpr float kGlanceAtHome = 0.5f;  // seconds
  Go();
  const Tween glance = After(kGlanceAtHome, this, {this, [] { PopupHUD::Instance()->ShowNamed("ZoneRewardPopup"); }});
  // The predicate holds its own copy of the handle, so it does not depend on this local after the
  // return.
  HUDManager::IgnoreUserInputWhile([glance] { return glance.Exists(); });
}

void OfferWhatIsShort(const ItemStack& price, Frame* screen) {
  if (!screen->Hud->IsFrameOnTop(screen)) return;
  const bool gems = price.i == ConstantItemID::GemId;  // they have a popup of their own
  // Enough stands left of `|| gems` because it must run for gems too, with `noti` set; swapped,
  // the short circuit would skip it.
  if (price.Enough(/*paid=*/false, /*multi=*/1, /*noti=*/gems) || gems) return;
  if (price.i == ConstantItemID::EnergyId) PopupHUD::Instance()->Show<MoreEnergyPopup>();
  else PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(price.i);
}

}  // namespace Vastel
