/*
 * Shows rewards in cells and popups. A reward popup merges its rewards with Prepare, lets ShowRows
 * fill the cells, then hides them and pops them one by one before the close button works. Closing
 * goes from the button through Hide to OnHide, which puts the rows away and runs `onClose`.
 * WatchAdsPopup stands apart: it offers two claims and hides after either.
 */
#include "framework/RewardPopups.h"

#include "engine/Fields.h"
#include "framework/Extension.h"
#include "framework/Language.h"
#include "framework/Widgets.h"

namespace Vastel {

FIELDS(RewardCell, Component, white)
FIELDS(RewardItem, RewardCell, amountText, rewardName, icon)
FIELDS(RewardCardItem, RewardCell, normalGroup, cardGroup, rewardName, rewardValue, rewardIcon, cardName, cardCost,
       cardLevel, cardAmount, progressValueText, cardIcon, imgClass, progress, progressFull, neww)
FIELDS(RewardFrame, TweenFrame, closeButton, title)
FIELDS(RewardPopup, RewardFrame, itemPrefab, container, badge, badgeText)
FIELDS(RewardCardPopup, RewardFrame, itemPrefab, container, scroll, menu)
FIELDS(WatchAdsPopup, TweenFrame, icon, value, claimNow, x3Reward, hide, adsButton)

namespace {

// Missing widgets are skipped: not every cell has room for everything.
void Write(const Optional<Text>& label, const std::string& text) {
  if (label) label->text = text;
}
void Paint(const Optional<Image>& image, Sprite sprite) {
  if (image) image->sprite = sprite;
}

}  // namespace

// ---- Cells

void RewardCell::Pop() {
  // One lock is used up by one Pop, so the next call animates again.
  if (std::exchange(lockEffect_, false)) return;
  // A tween still running would go on writing the scale; the new one starts at double size and
  // shrinks to 1 in 0.2 seconds.
  scaleTween_.Kill();
  object->local.scale = {2, 2};
  scaleTween_ = Scale(object, 1, 0.2f).Real();
  if (white) white->Show();
}

void RewardCell::Conceal() {
  // UpdateUI has just started a pop on this cell, which would otherwise bring it back into view.
  scaleTween_.Kill();
  object->local.scale = {};
}

void RewardCell::ExplainItem(int id) {
  if (auto* info = GetInChildren<IItemInfo>()) info->SetItem(id);
}

void RewardItem::ShowItem(Reward reward, bool useAmount, bool useIcon) {
  Model = reward;
  ItemLook look = Links().item(reward.id);
  SetName(look.name);
  SetAmountText(reward.amount, useAmount);
  SetIcon(look.icon, useIcon);
  Pop();
  ExplainItem(reward.id);
}

void RewardItem::SetName(const std::string& value) { Write(rewardName, value); }

RewardItem* RewardItem::SetAmountText(int amount, bool status) {
  Write(amountText, std::to_string(amount));
  // The text is written even when hidden, so showing the label later needs no new value.
  if (amountText) amountText->object->SetActive(status);
  return this;
}

RewardItem* RewardItem::SetIcon(Sprite sprite, bool status) {
  Paint(icon, sprite);
  if (icon) icon->object->SetActive(status);
  return this;
}

void RewardCardItem::UpdateUI() {
  UpdateUINonEffect();
  Pop();
}

void RewardCardItem::UpdateUINonEffect() {
  // An id without a card is an ordinary item; that alone decides which of the two groups shows.
  std::optional<CardLook> card = Links().card(Model.id);
  normalGroup->SetActive(!card);
  cardGroup->SetActive(card.has_value());
  if (card) ShowCard(*card);
  else ShowItem();
}

void RewardCardItem::ShowItem() {
  ItemLook look = Links().item(Model.id);
  Write(rewardName, look.name);
  Write(rewardValue, std::to_string(Model.amount));
  Paint(rewardIcon, look.icon);
  ExplainItem(Model.id);
}

void RewardCardItem::ShowCard(const CardLook& card) {
  Write(cardName, card.name);
  // Levels count from 0 in the data and from 1 on the screen: level 0 reads "1".
  Write(cardLevel, std::to_string(card.level + 1));
  Write(cardCost, std::to_string(card.price));
  Write(cardAmount, Fmt("x{0}", Model.amount));
  Write(progressValueText, card.progressText);
  Paint(cardIcon, card.picture);
  Paint(imgClass, card.classIcon);
  if (progress) progress->fillAmount = card.progress;
  // The bar and the full mark take turns: 0.9 shows the bar, exactly 1 the mark.
  if (progress) progress->object->SetActive(card.progress < 1);
  if (progressFull) progressFull->SetActive(card.progress >= 1);
  if (neww) neww->SetActive(card.isNew);
  // The look was fetched before this call, so the new mark above still reflects the state before
  // the card was seen.
  Links().cardSeen(Model.id);
}

// ---- What both popups do

// What the rewards really give, one entry for each item in the order in which they first come.
std::vector<Reward> RewardFrame::Prepare(const std::vector<Reward>& rewards, int multi) {
  // A reward may open into several, and the factor applies to what comes out. If each opens into
  // itself, 10 of item 5, 1 of item 7 and 3 of item 5 with `multi` 2 give 26 of item 5, then 2 of
  // item 7.
  std::vector<Reward> merged;
  for (const Reward& reward : rewards)
    for (const Reward& opened : Links().openReward(reward)) {
      auto same = std::ranges::find(merged, opened.id, &Reward::id);
      if (same == merged.end()) merged.push_back({opened.id, opened.amount * multi});
      else same->amount += opened.amount * multi;
    }
  // Done after merging, so that amounts below zero first count against the others: 5 and -5 of one
  // item leave no entry.
  std::erase_if(merged, [](const Reward& reward) { return reward.amount <= 0; });
  return merged;
}

void RewardFrame::AddEvent() {
  closeButton->AddEvent({this, [this] {
                           // Switched off at once, so that a second click during the pause does
                           // not start another hide.
                           closeButton->SetState(false);
                           After(GetPace().close, this, {this, [this] { Hide(); }});
                         }});
}

void RewardFrame::AddOnClose(Callback<> action) {
  if (!onClose) return static_cast<void>(onClose = action);
  // Captures the earlier callback by copy, because `onClose` itself is being replaced. Each
  // further call wraps the chain once more, so the actions run in the order in which they were
  // added.
  onClose = {[before = onClose, action] {
    before();
    action();
  }};
}

RewardFrame* RewardFrame::SetTitle(const std::string& content) {
  title->text = content;
  return this;
}

void RewardFrame::StartReveal(std::vector<Ref<RewardCell>> cells) {
  // Each opening writes the title again, which is why SetTitle has to come after it.
  title->text = Language::GetKey("titlereward", "REWARDS");
  // When the popup is opened again during a reveal, the old routine would go on popping cells and
  // switch the close button on too early.
  reveal_.Stop();
  reveal_ = Start(Reveal(std::move(cells)));
}

Routine RewardFrame::Reveal(std::vector<Ref<RewardCell>> cells) {
  closeButton->SetState(false);
  for (const auto& cell : cells) cell->Conceal();
  co_await WaitReal(GetPace().first);
  for (const auto& cell : cells) {
    // Other code runs during the waits, so the cell is tested again here.
    if (cell) cell->Pop();
    co_await WaitReal(GetPace().next);
  }
  closeButton->SetState(true);
}

// ---- Items

RewardPopup* RewardPopup::Open(const std::vector<Reward>& rewards, Callback<> close, int multi) {
  data = Prepare(rewards, multi);
  ShowRows(this);
  // Replaces whatever was there, even with an empty callback, so AddOnClose has to come after
  // UpdateUI.
  onClose = close;
  badge->SetActive(false);
  // Takes as many cells from the front of `items` as there are merged rewards, which can be fewer
  // than were passed in.
  StartReveal({items.begin(), items.begin() + data.size()});
  return this;
}

void RewardPopup::SetBadge(const std::string& number) {
  badgeText->text = number;
  badge->SetActive(true);
}

void RewardPopup::OnHide(Callback<> onCompleted, bool instant) {
  RewardFrame::OnHide({this,
                       [this, onCompleted] {
                         onCompleted();
                         // The rows go before the callbacks run, so that a callback which opens
                         // this popup again does not lose its new rows. RunOnClose empties
                         // `onClose` before calling it for the same reason: a newly set one
                         // survives.
                         HideRows();
                         RunOnClose();
                         onLevelSystemClosed();
                       }},
                      instant);
}

// ---- Cards

RewardCardPopup* RewardCardPopup::Open(const std::vector<Reward>& rewards, int multi) {
  data = Prepare(rewards, multi);
  ShowRows(this);
  Arrange();
  StartReveal({items.begin(), items.begin() + data.size()});
  return this;
}

// More cells than fit scroll, above a bar that stands higher.
void RewardCardPopup::Arrange() {
  constexpr size_t kCellsInView = 12;
  // 12 cells still fit and put the bar at -500; the 13th turns scrolling on and moves it to -272.
  scroll->scrollable = data.size() > kCellsInView;
  menu->SetAnchoredPosition({0, scroll->scrollable ? -272.0f : -500.0f});
}

void RewardCardPopup::OnHide(Callback<> onCompleted, bool instant) {
  RewardFrame::OnHide({this,
                       [this, onCompleted] {
                         onCompleted();
                         HideRows();
                       }},
                      instant);
  // Runs as soon as the base call returns, not in the completion callback as in RewardPopup, so it
  // does not wait for a hide that is still playing.
  RunOnClose();
}

// ---- Advertisements

WatchAdsPopup* WatchAdsPopup::UpdateUIItem(Sprite sprite, const std::string& amount) {
  icon->sprite = sprite;
  value->text = amount;
  adsButton->UpdateState();
  return this;
}

// Replaces both actions, so set them for each opening before a button can be pressed.
void WatchAdsPopup::AddAction(Callback<> now, Callback<> threeTimes) {
  claimNowAction = now;
  X3RewardAction = threeTimes;
  if (showAnimation) showAnimation->Play();
}

void WatchAdsPopup::AddEvent() {
  claimNow->AddEvent({this, &WatchAdsPopup::ClaimNow});
  x3Reward->AddEvent({this, &WatchAdsPopup::ClaimThreeTimes});
  hide->AddEvent({this, &WatchAdsPopup::Close});
  if (tap2Hide) tap2Hide->AddEvent({this, &WatchAdsPopup::Close});
}

void WatchAdsPopup::ClaimNow() {
  // The claim runs first, while the popup is still open.
  claimNowAction();
  Hide();
}

// The popup does not wait for the advertisement.
void WatchAdsPopup::ClaimThreeTimes() {
  // The action is handed to the ads button, which takes over from here; this popup does not run it
  // itself.
  adsButton->ShowRewardAds(X3RewardAction);
  Hide();
}

}  // namespace Vastel
