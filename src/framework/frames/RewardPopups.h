#pragma once
#include <ranges>
#include <string>
#include <vector>

#include "framework/core/GameLinks.h"
#include "framework/widgets/ListViews.h"
#include "framework/widgets/UiEffects.h"

namespace Vastel {

class AdsButton;

// Any record with an item id and an amount, and any list of them.
template <class T>
concept ClaimRecord = requires(const T& claim) {
  Reward{claim.id, claim.amount};
};
template <class T>
concept RewardRecord = ClaimRecord<T> || requires(const T& stack) {
  Reward{stack.Id(), stack.Amount()};
};
template <class List>
concept RewardList = std::ranges::range<List> && RewardRecord<std::ranges::range_value_t<List>>;

template <RewardRecord Record>
Reward ToReward(const Record& record) {
  if constexpr (ClaimRecord<Record>) return {record.id, record.amount};
  else return {record.Id(), record.Amount()};
}
template <RewardList List>
std::vector<Reward> ToRewards(const List& records) {
  std::vector<Reward> rewards;
  for (const auto& record : records) rewards.push_back(ToReward(record));
  return rewards;
}

// A button that explains the item of the cell around it.
struct IItemInfo {
  virtual ~IItemInfo() = default;
  virtual void SetItem(int id) = 0;  // 0: there is nothing to explain, and it takes no taps
};

// A cell of a reward screen. It pops up with a white flash.
class RewardCell : public ItemView<Reward> {
 public:
  Optional<WhiteFrameEffect> white;
  void Pop();
  void Conceal();                            // until it pops
  void LockEffect() { lockEffect_ = true; }  // the next time it does not pop

 protected:
  void ExplainItem(int id);

 private:
  bool lockEffect_ = false;
  Tween scaleTween_;
};

// A cell with one item and its amount.
class RewardItem : public RewardCell {
 public:
  Optional<Text> amountText, rewardName;
  Optional<Image> icon;

  void UpdateUI() override { UpdateUI(Model, /*useAmount=*/true, /*useIcon=*/true, 1); }
  template <RewardRecord Claim>
  void UpdateUI(const Claim& data, bool useAmount, bool useIcon, int multi) {
    Reward reward = ToReward(data);
    ShowItem({reward.id, reward.amount * multi}, useAmount, useIcon);
  }
  void SetName(const std::string& value);
  RewardItem* SetAmountText(int amount, bool status);
  RewardItem* SetIcon(Sprite sprite, bool status);

 private:
  void ShowItem(Reward reward, bool useAmount, bool useIcon);
};

// A cell that shows a unit as its card, and everything else like the one above.
class RewardCardItem : public RewardCell {
 public:
  Ref<SceneObject> normalGroup, cardGroup;  // one of them shows
  Optional<Text> rewardName, rewardValue;
  Optional<Image> rewardIcon;
  Optional<Text> cardName, cardCost, cardLevel, cardAmount, progressValueText;
  Optional<Image> cardIcon, imgClass, progress;
  Optional<SceneObject> progressFull, neww;

  void UpdateUI() override;
  void UpdateUINonEffect();
  void SetMulti(int value) { multi_ = value; }  // of a card's pieces

 private:
  void ShowItem();
  void ShowCard(const CardLook& card);
  int multi_ = 1;
};

// What both reward popups do: they reveal their cells one after the other and cannot be closed before the last one.
// They only show; whoever opens them has granted the items already.
class RewardFrame : public TweenFrame {
 public:
  Ref<ButtonBase> closeButton;
  Ref<Text> title;
  std::string defaultTitle = "REWARDS";
  int multi = 1;       // amounts are shown so many times as large
  Callback<> onClose;  // once

  RewardFrame* SetTitle(const std::string& content);  // after `UpdateUI`
  void AddOnClose(Callback<> action);                 // after those that are there already
  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  virtual float CloseDelay() const = 0;  // seconds from the close button to the hide
  void ResetTitle();
  // Cells pop up one after the other, so many seconds of play apart.
  void StartReveal(std::vector<LifeRef<RewardCell>> cells, engine::Pause first, float between);
  void RunOnClose() { std::exchange(onClose, {})(); }
  static std::vector<Reward> Opened(const std::vector<Reward>& rewards);

 private:
  void Close();
  Routine Reveal(std::vector<LifeRef<RewardCell>> cells, engine::Pause first, float between);
  RoutineRef reveal_;
  Tween closing_;
};

// A grid of items.
class RewardPopup : public RewardFrame, public ListRows<Reward, RewardItem> {
 public:
  Ref<SceneObject> badge;  // a large number over the title
  Ref<Text> badgeText;
  Callback<> onLevelSystemClosed;  // after `onClose`, each time

  // Claims are opened, merged and revealed one by one; stacks are shown as they are, all at once.
  template <RewardList List>
  RewardPopup* UpdateUI(const List& rewards, Callback<> close = {}, int times = 1) {
    return Open(ToRewards(rewards), close, times, ClaimRecord<std::ranges::range_value_t<List>>);
  }
  template <ClaimRecord Claim>
  RewardPopup* UpdateUI(const Claim& claim, Callback<> close = {}, int times = 1) {
    return Open({ToReward(claim)}, close, times, /*claims=*/true);
  }
  void SetBadge(const std::string& number);  // after `UpdateUI`
  virtual void GenerateItem();               // shows what it holds, all at once
  void AddLevelSystemClose(Callback<> action) { onLevelSystemClosed = action; }
  void SetItemPrefab(RewardItem* item) { itemPrefab = item; }

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  float CloseDelay() const override { return 0.3f; }

 private:
  RewardPopup* Open(std::vector<Reward> rewards, Callback<> close, int times, bool claims);
  void GenerateItemClaim();
};

// A grid in which units appear as their cards.
class RewardCardPopup : public RewardFrame, public ListRows<Reward, RewardCardItem> {
 public:
  Ref<ScrollView> scroll;
  Ref<Rect> sheet;  // holds the title and the grid
  Ref<Rect> menu;   // the bar at the bottom

  // `onClose` stays as it is.
  template <RewardList Claims>
  RewardCardPopup* UpdateUI(const Claims& claims, int times = 1) {
    return Open(Opened(ToRewards(claims)), times);
  }
  template <RewardRecord Claim>
  RewardCardPopup* UpdateUI(const Claim& claim, Callback<> close, int times = 1) {
    onClose = close;
    return OpenOne(ToReward(claim), times);
  }
  virtual void GenerateItem();  // reveals what it holds, from the start
  void SetItemPrefab(RewardCardItem* item) { itemPrefab = item; }

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  float CloseDelay() const override { return 0.2f; }
  void PrepareRow(RewardCardItem& row) override { row.SetMulti(multi); }

 private:
  RewardCardPopup* Open(std::vector<Reward> rewards, int times);
  RewardCardPopup* OpenOne(Reward reward, int times);
  void Arrange();
};

// Before a free pack is taken: once now, or three times for an advertisement.
class WatchAdsPopup : public TweenFrame {
 public:
  Ref<Image> icon;
  Ref<Text> value;
  Ref<ButtonBase> claimNow, x3Reward, hide;
  Ref<AdsButton> adsButton;
  Callback<> claimNowAction, X3RewardAction;

  WatchAdsPopup* UpdateUIItem(Sprite sprite, const std::string& amount);
  void AddAction(Callback<> claimNow, Callback<> x3Reward);
  void AddEvent() override;

 private:
  void ClaimNow();
  void ClaimThreeTimes();
  void Close() { Hide(); }
};

}  // namespace Vastel
