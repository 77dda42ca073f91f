/*
 * Shows how full the bank is by a picture, a bar with a marker and a number, and offers either the
 * purchase or the claim. PiggyBankData supplies it all: Ratio moves the picture, the bar and the
 * marker, and purchased picks the button. A finished purchase and a claim both come back to
 * UpdateUI, so the buttons change places without reopening the popup.
 */
#include "progression/funds/PiggyBankPopup.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/funds/PiggyBankData.h"

namespace Vastel {

FIELDS(PiggyBankPopup, TweenFrame, piggy, progressImage, currentTrans, currentValue, startValue, targetValue,
       purchaseButton, claimButton)

void PiggyBankPopup::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  purchaseButton->AddEvent({this, [this] { GameRS::Ins()->Piggy->Buy({this, &PiggyBankPopup::OnPurchased}); }});
  claimButton->AddEvent({this, &PiggyBankPopup::Claim});
}

void PiggyBankPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  GameRS::Ins()->Piggy->TurnOffNotiOffline();
  // Emptied before UpdateUI, so that the piggy is seen filling up each time the popup opens.
  piggy->fillAmount = 0;
  UpdateUI();
}

void PiggyBankPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnClosePiggyBankPopup);
}

void PiggyBankPopup::UpdateUI() {
  constexpr float kFillSeconds = 0.6f;
  constexpr float kEmpty = 0.22f, kFull = 0.84f;  // the belly and the back, as parts of the picture's height
  const PiggyBankData* bank = GameRS::Ins()->Piggy;
  // A half full bank gives 0.22 + 0.62 * 0.5 = 0.53 of the picture's height.
  Change(piggy, &piggy->fillAmount, kEmpty + (kFull - kEmpty) * bank->Ratio(), kFillSeconds);
  progressImage->fillAmount = bank->Ratio();
  // The offset counts from the middle of the bar: on a bar 400 wide, a ratio of 0.75 puts the
  // marker at 100 and a ratio of 0 at -200.
  currentTrans->local.position.x = (bank->Ratio() - 0.5f) * progressImage->Need<Rect>()->Size().x;
  currentValue->text = std::to_string(bank->progress);
  startValue->text = std::to_string(bank->startAt);
  targetValue->text = std::to_string(bank->target);
  purchaseButton->SetProduct(*bank->product);
  purchaseButton->object->SetActive(!bank->purchased);
  claimButton->object->SetActive(bank->purchased);
}

void PiggyBankPopup::OnPurchased() {
  UpdateUI();
  Toast(Constant::Successful());
}

void PiggyBankPopup::Claim() {
  GameRS::Ins()->Piggy->Claim();
  UpdateUI();
}

}  // namespace Vastel
