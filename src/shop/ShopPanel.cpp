/*
 * Runs the shop screen: fills its sections, scrolls to one on request and holds the scroll still
 * for the chest tutorial. UpdateUI is the full redraw on showing, while Refresh redraws the
 * sections that can change and also answers the refresh event. One tween, focusTween_, does the
 * scrolling, so whatever else moves the list has to kill it first.
 */
#include "shop/ShopPanel.h"

#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/ScreenFit.h"
#include "framework/widgets/UIHelper.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackView.h"
#include "shop/packs/CardPackView.h"
#include "shop/packs/CurrencyPackViews.h"
#include "shop/packs/DailyShopView.h"
#include "shop/packs/StagePackView.h"

namespace Vastel {

FIELDS(ShopPanel, TweenFrame, tutorialGroup, focusEliteChest, tutorialLockFrame, scroll, visibleItems, chest, starter,
       card, gold, gem, coin, cardShop)

void ShopPanel::SetData() { chest->SetData(GameRS::Ins()->Shop->Chest); }

void ShopPanel::AddEvent() {
  scroll->onMoved.Add({this, &ShopPanel::OnScrollValueChange});
  // The player's finger wins over a running focus scroll.
  scroll->onDragBegin.Add({this, [this] { focusTween_.Kill(); }});
  EventDispatcher::Instance()->AddListener(EventKey::OnRefreshShopPanel, {this, &ShopPanel::Refresh});
}

void ShopPanel::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUI();
}

void ShopPanel::UpdateUI() {
  starter->UpdateUI();
  gem->UpdateUI();
  coin->UpdateUI();
  Refresh();
  focusTween_.Kill();
  // The pointer object doubles as the tutorial's flag: while it is active, a redraw must not
  // unlock the scroll.
  scroll->scrollable = !focusEliteChest->activeSelf();
  scroll->StopGliding();
  scroll->SetNormalized(0);
  // Refresh has already checked visibility, but at the old scroll position.
  OnScrollValueChange();
}

void ShopPanel::Refresh() {
  constexpr int kBattlesForDailyShop = 3;
  const bool daily = GameRS::Ins()->Tut->NumberPlayTime >= kBattlesForDailyShop;
  chest->UpdateUI();
  card->object->SetActive(daily);
  if (daily) card->UpdateUI();
  gold->UpdateUI();
  cardShop->object->SetActive(DeveloperMode());
  if (DeveloperMode()) cardShop->UpdateUI();
  scroll->content->Need<LayoutGroup>()->Rebuild();
  // The rebuild can move sections without a scroll event, so visibility is checked again by hand.
  OnScrollValueChange();
}

void ShopPanel::OnScrollValueChange() {
  for (const auto& item : visibleItems)
    if (item->IsLive()) item->CheckVisible(scroll->Get<Rect>());
}

void ShopPanel::FocusAt(const Component* target, float time) {
  // A section may be switched off, as the daily shop is before the third battle; then the scroll
  // stays where it is.
  if (!target->IsLive()) return;
  focusTween_.Kill();
  // Leftover glide would pull against the tween.
  scroll->StopGliding();
  focusTween_ = RectTransformExtension::FocusAt(scroll, target->Get<Rect>(), time).With(Ease::InOutCubic);
}

void ShopPanel::FocusCardView() { FocusAt(card); }
void ShopPanel::FocusGemView() { FocusAt(gem); }
void ShopPanel::FocusCoinView() { FocusAt(coin); }

// ---- The chest tutorial

void ShopPanel::TutFocusChest() {
  constexpr float kScroll = 0.2f, kWait = 0.5f;  // seconds
  FocusAt(chest->epicChest, kScroll);
  // The wait of 0.5 s outlasts the 0.2 s scroll, because PointAtChest copies the chest's position
  // once and a list still moving would leave the pointer beside it.
  const Tween waiting = After(kWait, this, {this, &ShopPanel::PointAtChest});
  HUDManager::IgnoreUserInputWhile([waiting] { return waiting.Exists(); });
}

void ShopPanel::PointAtChest() {
  ShowTutorial(true);
  focusEliteChest->SetPosition(chest->epicChest->object->Position());
  chest->epicChest->AddCanvas();
}

void ShopPanel::TutHideFocusChest() { ShowTutorial(false); }

// The lock frame also lies over the toolbar and the currency bar.
void ShopPanel::ShowTutorial(bool shown) {
  for (SceneObject* part : {tutorialGroup.get(), tutorialLockFrame.get(), focusEliteChest.get()})
    part->SetActive(shown);
  scroll->scrollable = !shown;
}

}  // namespace Vastel
