/*
 * Shows how many wild cards would fill a card's gap and carries out the exchange, or leads to the
 * campaign or the shop instead. Open must follow Show, as it sets the card and the callback that
 * the buttons use.
 */
#include "cards/upgrade/CardExchangeFrameView.h"

#include "cards/upgrade/CardUpgrade.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

FIELDS(CardExchangeFrameView, TweenFrame, face, wildCardValue, cardValue, btnExchange, btnGoCampaign, btnGoChest,
       btnClose)

void CardExchangeFrameView::AddEvent() {
  btnExchange->AddEvent({this, &CardExchangeFrameView::Exchange});
  btnGoCampaign->AddEvent({this, &CardExchangeFrameView::GoCampaign});
  btnGoChest->AddEvent({this, &CardExchangeFrameView::GoChest});
  btnClose->AddEvent({this, &CardExchangeFrameView::Close});
  tap2Hide->AddEvent({this, &CardExchangeFrameView::Close});
}

void CardExchangeFrameView::Open(CardData* card, Callback<> onClosed) {
  model_ = card;
  onClosed_ = onClosed;
  // A negative need would read as "--3", so it is shown as 0.
  const int missing = std::max(card->GetPierceNeed(), 0);
  wildCardValue->text = Fmt("-{0}", missing);
  cardValue->text = Fmt("+{0}", missing);
  face->Show(card);
}

void CardExchangeFrameView::Exchange() {
  // After a failed exchange the popup stays open.
  if (CardUpgrade::Exchange(*model_)) Close();
}

void CardExchangeFrameView::Close() {
  Hide();
  onClosed_();
}

void CardExchangeFrameView::GoCampaign() { Links().showTab(ToolBarType::Home); }

void CardExchangeFrameView::GoChest() {
  PopupHUD::Instance()->HideAll();
  // Taps are ignored for the 0.3 seconds before the tab changes; the delayed step has to allow
  // them again.
  HUDManager::IgnoreUserInput(true);
  After(0.3f, this, [] {
    HUDManager::IgnoreUserInput(false);
    Links().showTab(ToolBarType::Shop);
  });
}

}  // namespace Vastel
