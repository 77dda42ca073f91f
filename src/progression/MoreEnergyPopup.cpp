/*
 * Offers more energy for an advertisement or for a price, with GameRS's MoreEnergy holding the
 * counts and rewards. Both ways claim the reward there first, then redraw the popup from that
 * data, and only then tell the missions through events.
 */
#include "progression/MoreEnergyPopup.h"

#include "data/GameRS.h"
#include "engine/Fields.h"
#include "framework/EventDispatcher.h"
#include "framework/EventKey.h"
#include "framework/GameLinks.h"
#include "framework/Language.h"
#include "framework/NotificationUI.h"
#include "framework/Widgets.h"
#include "progression/MoreEnergyData.h"
#include "shop/CurrencyFrame.h"

namespace Vastel {

FIELDS(MoreEnergyPopup, TweenFrame, remain, free, paid, price, btnWatch, btnBuy, btnClose, adsButton)

void MoreEnergyPopup::AddEvent() {
  btnWatch->AddEvent({this, &MoreEnergyPopup::Watch});
  btnBuy->AddEvent({this, &MoreEnergyPopup::Buy});
  btnClose->AddEvent({this, &MoreEnergyPopup::Close});
  // This one is optional, unlike the three buttons above.
  if (tap2Hide) tap2Hide->AddEvent({this, &MoreEnergyPopup::Close});
}

void MoreEnergyPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(true);
  UpdateUI();
}

void MoreEnergyPopup::OnHide(Callback<> onCompleted, bool instant) {
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
}

void MoreEnergyPopup::UpdateUI() {
  MoreEnergyData* data = GameRS::Ins()->MoreEnergy;
  remain->text = data->GetRemainString();
  free->text = Fmt("+{0}", data->freeReward.amount);
  paid->text = Fmt("+{0}", data->paidReward.amount);
  price->text = std::to_string(data->paidPrice.a);
  // This is the check that Buy makes, with both flags off because it runs at each redraw; it only
  // picks the colour.
  price->color = data->Enough(false, false) ? Color::Hex(0x1b1446) : Color::Hex(0xbf1740);
  btnWatch->object->SetActive(data->Watchable());
  adsButton->UpdateState();
}

void MoreEnergyPopup::Watch() {
  // Links().adReady() is also true for a player who is free of advertisements. If it is false,
  // nothing is claimed and the player sees a short notice.
  if (Links().adReady()) return adsButton->ShowRewardAds({this, &MoreEnergyPopup::Watched});
  const std::string later = Language::GetKey("noti_pleasetryagainafter5s", "Please try again after 5s!");
  NotificationUI::Instance()->SetContent(later, 0.5f)->Show();
}

void MoreEnergyPopup::Watched() {
  GameRS::Ins()->MoreEnergy->ClaimFreeReward();
  UpdateUI();
  // A watched advertisement counts for two missions, a purchase only for the second.
  EventDispatcher::Instance()->Dispatch(EventKey::MissionWatchVideoEnergy);
  EventDispatcher::Instance()->Dispatch(EventKey::MissionBuyEnergy);
}

void MoreEnergyPopup::Buy() {
  // Enough must agree before the reward is claimed; otherwise nothing changes.
  if (!GameRS::Ins()->MoreEnergy->Enough(true, true)) return;
  GameRS::Ins()->MoreEnergy->ClaimPaidReward();
  UpdateUI();
  EventDispatcher::Instance()->Dispatch(EventKey::MissionBuyEnergy);
}

}  // namespace Vastel
