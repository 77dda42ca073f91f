/*
 * Shows what a refill of energy gives and costs, and hands both ways of getting it to
 * MoreEnergyData, which keeps the amounts, the price and the day's count. Watching grants its
 * reward only in Watched, the callback that goes to WatchAd. Buying grants at once, but only after
 * Enough has accepted the price. Both end in UpdateUI, which reads everything anew, since the
 * popup keeps no copy.
 */
#include "progression/energy/MoreEnergyPopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/widgets/Widgets.h"
#include "progression/energy/MoreEnergyData.h"
#include "shop/CurrencyFrame.h"

namespace Vastel {

FIELDS(MoreEnergyPopup, TweenFrame, remain, free, btnWatch, btnBuy, adsButton)

void MoreEnergyPopup::AddEvent() {
  btnWatch->AddEvent({this, &MoreEnergyPopup::Watch});
  btnBuy->AddEvent({this, &MoreEnergyPopup::Buy});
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
  btnBuy->label->text = Fmt("+{0}", data->paidReward.amount);
  btnBuy->Set(data->paidPrice);
  btnWatch->object->SetActive(data->Watchable());
  adsButton->UpdateState();
}

void MoreEnergyPopup::Watch() { WatchAd({this, &MoreEnergyPopup::Watched}); }

void MoreEnergyPopup::Watched() {
  GameRS::Ins()->MoreEnergy->ClaimFreeReward();
  UpdateUI();
}

void MoreEnergyPopup::Buy() {
  // With a refused price it stops here, so the energy and the popup stay as they were.
  if (!GameRS::Ins()->MoreEnergy->Enough(/*paid=*/true, /*noti=*/true)) return;
  GameRS::Ins()->MoreEnergy->ClaimPaidReward();
  UpdateUI();
}

}  // namespace Vastel
