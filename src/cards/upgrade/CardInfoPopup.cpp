/*
 * Puts the card tab into a popup and tidies up behind it. Open shows the popup and fills it; the
 * refresh of the card screen sits in OnHide rather than in Close, so it also happens when
 * something else hides the popup.
 */
#include "cards/upgrade/CardInfoPopup.h"

#include "cards/screen/CardPanel.h"
#include "cards/upgrade/CardInfoUnitTabView.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(CardInfoPopup, TweenFrame, closeButton, unitTab)

void CardInfoPopup::Open(CardData* card, Callback<> onClosed) {
  PopupHUD::Instance()->Show<CardInfoPopup>()->UpdateUI(card, onClosed);
}

void CardInfoPopup::ShowComingSoon() { Toast(Constant::ComingSoon()); }

void CardInfoPopup::AddEvent() { closeButton->AddEvent({this, &CardInfoPopup::Close}); }

void CardInfoPopup::UpdateUI(CardData* card, Callback<> onClosed) {
  onClosed_ = onClosed;
  unitTab->object->SetActive(true);
  unitTab->Open(card);
  // The popup can be opened where no card panel exists, hence the test here and in OnHide.
  if (Ref<CardPanel> panel = CardPanel::Current()) panel->TutHideFocusCard();
}

void CardInfoPopup::Close() {
  unitTab->FadeAnim();
  Hide();
}

void CardInfoPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  if (Ref<CardPanel> panel = CardPanel::Current()) panel->Visible(true);
  CardPanel::CheckTabDot();
  Dispatch(EventKey::OnRefreshCardPanel);
  TutorialRS* tutorial = GameRS::Ins()->Tut;
  tutorial->RaiseStep(GameProgressStep::ShowRate);
  // The callback is taken out before it runs, so a second OnHide finds an empty one, and a
  // callback that opens the popup again keeps its new one.
  std::exchange(onClosed_, {})();
}

}  // namespace Vastel
