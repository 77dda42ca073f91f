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

namespace Vastel {

FIELDS(MoreEnergyPopup, TweenFrame, remain, price, btnWatch, btnBuy, btnClose, adsButton)

void MoreEnergyPopup::AddEvent() {
  btnWatch->AddEvent({this, &MoreEnergyPopup::Watch});
  btnBuy->AddEvent({this, &MoreEnergyPopup::Buy});
  btnClose->AddEvent({this, &MoreEnergyPopup::Close});
  if (tap2Hide) tap2Hide->AddEvent({this, &MoreEnergyPopup::Close});
}

void MoreEnergyPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUI();
}

void MoreEnergyPopup::UpdateUI() {
  MoreEnergyData* data = GameRS::Ins()->MoreEnergy;
  remain->text = data->GetRemainString();
  price->text = std::to_string(data->paidPrice.a);
  price->color = data->Enough(false, false) ? Color::Hex(0x1b1446) : Color::Hex(0xff5130);
  btnWatch->object->SetActive(data->Watchable());
}

void MoreEnergyPopup::Watch() {
  Links().showAd({this, &MoreEnergyPopup::Watched}, {this, [] {
                   NotificationUI::Instance()
                       ->SetContent(Language::GetKey("noti_pleasetryagainafter5s", "Please try again after 5s!"), 0.5f)
                       ->Show();
                 }});
}

void MoreEnergyPopup::Watched() {
  GameRS::Ins()->MoreEnergy->ClaimFreeReward();
  UpdateUI();
  EventDispatcher::Instance()->Dispatch(EventKey::MissionWatchVideoEnergy);
  EventDispatcher::Instance()->Dispatch(EventKey::MissionBuyEnergy);
}

void MoreEnergyPopup::Buy() {
  if (!GameRS::Ins()->MoreEnergy->Enough(true, true)) return;
  GameRS::Ins()->MoreEnergy->ClaimPaidReward();
  UpdateUI();
  EventDispatcher::Instance()->Dispatch(EventKey::MissionBuyEnergy);
}

}  // namespace Vastel
