#pragma once
#include <ranges>
#include <string>
#include <vector>

#include "framework/GameLinks.h"
#include "framework/ListViews.h"
#include "framework/UiEffects.h"

namespace Vastel {

class AdsButton;

// Any record with an item id and an amount, and any list of them.
template <class T>
concept RewardRecord = requires(const T& r) { Reward{r.id, r.amount}; } || requires(const T& r) { Reward{r.Id(), r.Amount()}; };
template <class List>
concept RewardList = std::ranges::range<List> && RewardRecord<std::ranges::range_value_t<List>>;

template <RewardRecord Record>
Reward ToReward(const Record& record) {
  if constexpr (requires { record.id; }) return {record.id, record.amount};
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
  virtual void SetItem(int id) = 0;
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

  void UpdateUI() override { UpdateUI(Model, true, true, 1); }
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

 private:
  void ShowItem();
  void ShowCard(const CardLook& card);
};

// What both reward popups do: they reveal their cells one after the other and cannot be closed before the last one.
// They only show; whoever opens them has granted the items already.
class RewardFrame : public TweenFrame {
 public:
  Ref<ButtonBase> closeButton;
  Ref<Text> title;
  Callback<> onClose;  // once

  RewardFrame* SetTitle(const std::string& content);  // after `UpdateUI`
  void AddOnClose(Callback<> action);                 // after those that are there already
  void AddEvent() override;

 protected:
  struct Pace {
    float first, next, close;  // seconds before the first cell, between two, and from the close button to the hide
  };
  virtual Pace GetPace() const = 0;
  void StartReveal(std::vector<Ref<RewardCell>> cells);
  void RunOnClose() { std::exchange(onClose, {})(); }
  static std::vector<Reward> Prepare(const std::vector<Reward>& rewards, int multi);

 private:
  Routine Reveal(std::vector<Ref<RewardCell>> cells);
  RoutineRef reveal_;
};

// A grid of items.
class RewardPopup : public RewardFrame, public ListRows<Reward, RewardItem> {
 public:
  Ref<SceneObject> badge;  // a large number over the title
  Ref<Text> badgeText;
  Callback<> onLevelSystemClosed;  // after `onClose`, each time

  template <RewardList Claims>
  RewardPopup* UpdateUI(const Claims& data, Callback<> close = {}, int multi = 1) {
    return Open(ToRewards(data), close, multi);
  }
  template <RewardRecord Claim>
  RewardPopup* UpdateUI(const Claim& data, Callback<> close = {}, int multi = 1) {
    return Open({ToReward(data)}, close, multi);
  }
  void SetBadge(const std::string& number);  // after `UpdateUI`
  void AddLevelSystemClose(Callback<> action) { onLevelSystemClosed = action; }

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  Pace GetPace() const override { return {0.1f, 0.2f, 0.3f}; }

 private:
  RewardPopup* Open(const std::vector<Reward>& rewards, Callback<> close, int multi);
};

// A grid in which units appear as their cards.
class RewardCardPopup : public RewardFrame, public ListRows<Reward, RewardCardItem> {
 public:
  Ref<ScrollView> scroll;
  Ref<Rect> menu;  // the bar at the bottom

  // `onClose` stays as it is.
  template <RewardList Claims>
  RewardCardPopup* UpdateUI(const Claims& data, int multi = 1) {
    return Open(ToRewards(data), multi);
  }
  template <RewardRecord Claim>
  RewardCardPopup* UpdateUI(const Claim& data, Callback<> close, int multi = 1) {
    onClose = close;
    return Open({ToReward(data)}, multi);
  }

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  Pace GetPace() const override { return {0.2f, 0.1f, 0.2f}; }

 private:
  RewardCardPopup* Open(const std::vector<Reward>& rewards, int multi);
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
