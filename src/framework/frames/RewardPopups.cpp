/*
 * Shows rewards as cells that pop up in turn, and offers a choice between claiming now and
 * claiming for an advertisement. Both reward popups take the same path: UpdateUI leads to Open,
 * which stores the data without empty entries, fills the rows and starts the reveal. While cells
 * still come one by one the close button is off; pressing it later starts a short delay, then the
 * hide. Hiding clears the rows and runs onClose once. A pending close or a running reveal is
 * cancelled when the popup opens anew.
 */
#include "framework/frames/RewardPopups.h"

#include "engine/content/Fields.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

FIELDS(RewardCell, Component, white)
FIELDS(RewardItem, RewardCell, amountText, rewardName, icon)
FIELDS(RewardCardItem, RewardCell, normalGroup, cardGroup, rewardName, rewardValue, rewardIcon, cardName, cardCost,
       cardLevel, cardAmount, progressValueText, cardIcon, imgClass, progress, progressFull, neww)
FIELDS(RewardFrame, TweenFrame, closeButton, title, defaultTitle)
FIELDS(RewardPopup, RewardFrame, itemPrefab, container, badge, badgeText)
FIELDS(RewardCardPopup, RewardFrame, itemPrefab, container, scroll, sheet, menu)
FIELDS(WatchAdsPopup, TweenFrame, icon, value, claimNow, x3Reward, hide, adsButton)

namespace {

// Missing widgets are skipped: not every cell has room for everything.
void Write(const Optional<Text>& label, const std::string& text) {
  if (label) label->text = text;
}
void Paint(const Optional<Image>& image, Sprite sprite) {
  if (image) image->sprite = sprite;
}

void DropEmpty(std::vector<Reward>& rewards) {
  // If nothing is left the popup still opens, without cells, and its close button comes on after
  // the first pause.
  std::erase_if(rewards, [](const Reward& reward) { return reward.amount <= 0; });
}

}  // namespace

// ---- Cells

void RewardCell::Pop() {
  // Reading the flag also clears it, so a lock skips one pop and the next plays again.
  if (std::exchange(lockEffect_, false)) return;
  scaleTween_.Kill();
  // Starts at double size and shrinks to normal within 0.2 seconds.
  object->local.scale = {2, 2};
  scaleTween_ = Scale(object, 1, 0.2f);
  if (white) white->Show();
}

void RewardCell::Conceal() {
  // A pop still running would bring the cell back into view.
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
  // An id without a card yields an empty optional, and the cell falls back to the plain item
  // group.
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
  // Levels count from zero: level 0 reads as 1.
  Write(cardLevel, std::to_string(card.level + 1));
  Write(cardCost, std::to_string(card.price));
  // Widened before the multiplication: 1,500,000,000 x 3 would not fit an int.
  Write(cardAmount, Fmt("x{0}", int64_t{Model.amount} * multi_));
  Write(progressValueText, card.progressText);
  Paint(cardIcon, card.picture);
  Paint(imgClass, card.classIcon);
  if (progress) progress->fillAmount = card.progress;
  if (progress) progress->object->SetActive(card.progress < 1);
  if (progressFull) progressFull->SetActive(card.progress >= 1);
  if (neww) neww->SetActive(card.isNew);
  ExplainItem(Model.id);
  // The look was fetched before this call, so the mark for a new card still shows this time.
  Links().cardSeen(Model.id);
}

// ---- What both popups do

// What the rewards really give, one entry for each item in the order in which they first come.
std::vector<Reward> RewardFrame::Opened(const std::vector<Reward>& rewards) {
  std::vector<Reward> merged;
  for (const Reward& reward : rewards)
    for (const Reward& opened : Links().openReward(reward)) {
      // Openings of (id 5, 10), (id 7, 1) and (id 5, 3) become (id 5, 13) and (id 7, 1).
      auto same = std::ranges::find(merged, opened.id, &Reward::id);
      if (same == merged.end()) merged.push_back(opened);
      else same->amount += opened.amount;
    }
  return merged;
}

void RewardFrame::AddEvent() { closeButton->AddEvent({this, &RewardFrame::Close}); }

void RewardFrame::Close() {
  // A second press during the delay would start a second timer, and closing_ could cancel only the
  // later one.
  closeButton->SetState(false);
  closing_ = After(CloseDelay(), this, {this, [this] { Hide(); }});
}

void RewardFrame::OnHide(Callback<> onCompleted, bool instant) {
  closing_.Kill();  // the back key was quicker, and the next reward may be on its way
  TweenFrame::OnHide(onCompleted, instant);
}

void RewardFrame::AddOnClose(Callback<> action) {
  if (!onClose) return static_cast<void>(onClose = action);
  // The earlier action is copied into the new one. Captured by reference, onClose would end up
  // calling itself.
  onClose = {[before = onClose, action] {
    before();
    action();
  }};
}

RewardFrame* RewardFrame::SetTitle(const std::string& content) {
  title->text = content;
  return this;
}

void RewardFrame::ResetTitle() { SetTitle(LanguageSystem::GetValue("titlereward", defaultTitle)); }

void RewardFrame::StartReveal(std::vector<LifeRef<RewardCell>> cells, engine::Pause first, float between) {
  // A delayed hide left from the last opening would close the new one.
  closing_.Kill();
  // Two reveals at once would conceal and pop the same cells against each other.
  reveal_.Stop();
  reveal_ = Start(Reveal(std::move(cells), first, between));
}

// The cells have their places from the start, so that none moves when the next one comes.
Routine RewardFrame::Reveal(std::vector<LifeRef<RewardCell>> cells, engine::Pause first, float between) {
  // With no time between the cells the popup can be closed from the start.
  closeButton->SetState(between <= 0);
  // Filling a cell with UpdateUI pops it already; this stops that pop and shrinks the cell to
  // nothing until its turn.
  for (const auto& cell : cells) cell->Conceal();
  co_await first;
  for (const auto& cell : cells) {
    // Cells are checked again here because they may have gone during the pauses.
    if (cell) cell->Pop();
    // The last cell is waited for too: five cells at 0.2 seconds after a first pause of 0.1 hold
    // the close button for about 1.1 seconds.
    if (between > 0) co_await Wait(between);
  }
  closeButton->SetState(true);
}

// ---- Items

RewardPopup* RewardPopup::Open(std::vector<Reward> rewards, Callback<> close, int times, bool claims) {
  data = claims ? Opened(rewards) : rewards;
  DropEmpty(data);
  // The factor goes into the amounts themselves, after merging: claims of 10 and 3 of one item,
  // three times, show 39.
  for (Reward& reward : data) reward.amount *= times;
  onClose = close;
  multi = times;
  badge->SetActive(false);
  if (claims) GenerateItemClaim();
  else GenerateItem();
  ResetTitle();
  return this;
}

void RewardPopup::SetBadge(const std::string& number) {
  badgeText->text = number;
  badge->SetActive(true);
}

void RewardPopup::GenerateItemClaim() {
  ShowRows(this);
  // ShowRows must come first: this range needs at least data.size() cells in items.
  StartReveal({items.begin(), items.begin() + data.size()}, WaitReal(0.1f), 0.2f);
}

void RewardPopup::GenerateItem() {
  ShowRows(this);
  StartReveal({items.begin(), items.begin() + data.size()}, WaitReal(0.1f), 0);
}

void RewardPopup::OnHide(Callback<> onCompleted, bool instant) {
  RewardFrame::OnHide({this,
                       [this, onCompleted] {
                         onCompleted();
                         // The rows go before onClose runs. If that action opens this popup again,
                         // hiding them afterwards would take away the new cells.
                         HideRows();
                         RunOnClose();
                         onLevelSystemClosed();
                       }},
                      instant);
}

// ---- Cards

// A random reward is granted only by being opened.
RewardCardPopup* RewardCardPopup::OpenOne(Reward reward, int times) {
  return Open(Links().item(reward.id).random ? Opened({reward}) : std::vector{reward}, times);
}

RewardCardPopup* RewardCardPopup::Open(std::vector<Reward> rewards, int times) {
  data = std::move(rewards);
  DropEmpty(data);
  // Unlike in RewardPopup, data keeps the single amounts. PrepareRow hands the factor to each row,
  // so it must be set before GenerateItem.
  multi = times;
  GenerateItem();
  ResetTitle();
  return this;
}

void RewardCardPopup::GenerateItem() {
  ShowRows(this);
  // Measures the filled container, so the rows must be there already.
  Arrange();
  StartReveal({items.begin(), items.begin() + data.size()}, Wait(0.2f), 0.1f);
}

// More cells than fit scroll, above a bar that stands higher; else the button would hide all but its ends. Few stand
// with their title in the middle of the sun.
void RewardCardPopup::Arrange() {
  constexpr size_t kCellsInView = 12;
  constexpr float kTitle = 150, kCells = 410, kSunAbove = 60;  // design px: from the top, and from the screen's middle
  // Twelve cells still stand still; the thirteenth makes the grid scroll.
  scroll->scrollable = data.size() > kCellsInView;
  scroll->SetNormalized(0);  // the last opening may have left it anywhere
  menu->SetAnchoredPosition({0, scroll->scrollable ? -272.0f : -500.0f});
  menu->object->SetActive(scroll->scrollable);
  // The size read below would otherwise still be that of the previous layout.
  container->Need<LayoutGroup>()->Rebuild();
  // Halfway between the title's place and the grid's lower end, measured from the top: a grid 300
  // high gives (150 + 410 + 300) / 2 = 430.
  const float middle = (kTitle + kCells + Rect::Of(container)->Size().y) / 2;
  // With that 430 and a sheet 2000 high, 1000 - 60 - 430 = 510, so the sheet moves down by 510.
  // Content too tall for this gives a negative value, and the sheet then stays where it is.
  const float room = std::max(sheet->Size().y / 2 - kSunAbove - middle, 0.0f);
  sheet->SetAnchoredPosition({0, scroll->scrollable ? 0 : -room});
}

void RewardCardPopup::OnHide(Callback<> onCompleted, bool instant) {
  RewardFrame::OnHide({this,
                       [this, onCompleted] {
                         onCompleted();
                         HideRows();
                       }},
                      instant);
  // Runs as soon as the hide has been started, not from its completion as in RewardPopup.
  RunOnClose();
}

// ---- Advertisements

WatchAdsPopup* WatchAdsPopup::UpdateUIItem(Sprite sprite, const std::string& amount) {
  icon->sprite = sprite;
  value->text = amount;
  adsButton->UpdateState();
  return this;
}

void WatchAdsPopup::AddAction(Callback<> now, Callback<> threeTimes) {
  claimNowAction = now;
  X3RewardAction = threeTimes;
  Show();
}

void WatchAdsPopup::AddEvent() {
  claimNow->AddEvent({this, &WatchAdsPopup::ClaimNow});
  x3Reward->AddEvent({this, &WatchAdsPopup::ClaimThreeTimes});
  // Closing this way runs neither of the two actions.
  hide->AddEvent({this, &WatchAdsPopup::Close});
  if (tap2Hide) tap2Hide->AddEvent({this, &WatchAdsPopup::Close});
}

void WatchAdsPopup::ClaimNow() {
  claimNowAction();
  Hide();
}

// The popup does not wait for the advertisement.
void WatchAdsPopup::ClaimThreeTimes() {
  // The action is handed on, not called here; the popup hides whatever comes of it.
  WatchAd(X3RewardAction);
  Hide();
}

}  // namespace Vastel
