#pragma once
#include <ranges>
#include <string>
#include <vector>

#include "framework/GameLinks.h"
#include "framework/TweenFrame.h"
#include "framework/UiEffects.h"

namespace Vastel {

// Any record with an item id and an amount.
template <class T>
concept RewardRecord = requires(const T& record) { Reward{record.id, record.amount}; };
template <class List>
concept RewardList = std::ranges::range<List> && RewardRecord<std::ranges::range_value_t<List>>;

// A cell with one item and its amount.
class RewardItem : public Component {
 public:
  Optional<Text> amountText, rewardName;
  Optional<Image> icon;
  Optional<WhiteFrameEffect> white;
  Optional<ButtonBase> info;  // a tap explains the item
  Reward dataClaim;

  void UpdateUI(Reward data, bool useAmount, bool useIcon, int multi);
  template <RewardRecord Claim>
  void UpdateUI(const Claim& data, bool useAmount, bool useIcon, int multi) {
    UpdateUI(Reward{data.id, data.amount}, useAmount, useIcon, multi);
  }
  void SetName(const std::string& value);
  RewardItem* SetAmountText(int amount, bool status);
  RewardItem* SetIcon(Sprite sprite, bool status);
};

// A cell that shows a unit's card, or an item like the one above.
class RewardCardItem : public Component {
 public:
  Optional<SceneObject> normalGroup, cardGroup, progressFull, neww;
  Optional<Text> cardName, cardCost, cardLevel, progressValueText, cardAmount, rewardName, rewardValue;
  Optional<Image> cardIcon, imgClass, progress, rewardIcon;
  Optional<WhiteFrameEffect> white;
  Optional<ButtonBase> info;
  Reward Model;
  int multi = 1;

  void Initialize(Reward claim);
  void UpdateUI();
  void UpdateUINonEffect();
  void LockEffect() { lockEffect_ = true; }  // the next time it does not pop
  void SetMulti(int value) { multi = value; }

 private:
  void ShowItem();
  void ShowCard(const CardLook& card);
  bool lockEffect_ = false;
};

// What both reward popups do: they reveal their cells one after the other and cannot be closed before the last. They
// only show; whoever opens them has granted the items already.
class RewardFrame : public TweenFrame {
 public:
  Ref<SceneObject> container;
  Ref<ButtonBase> closeButton;
  Ref<Text> title;
  std::string defaultTitle = "REWARDS";
  Callback<> onClose;  // once
  int multi = 1;

  void SetData() override;
  void AddEvent() override;

 protected:
  virtual void HideCells() = 0;
  virtual float CloseDelay() const = 0;  // seconds between the press of the button and the hide
  void RunOnClose();
  std::vector<Reward> dataClaim_;
  RoutineRef reveal_;
  Tween start_;

 private:
  void CloseSoon();
};

// A grid of items.
class RewardPopup : public RewardFrame {
 public:
  Ref<RewardItem> itemPrefab;
  std::vector<Ref<RewardItem>> Items;
  Callback<> onLevelSystemClosed;  // after `onClose`, each time

  template <RewardList Claims>
  RewardPopup* UpdateUI(const Claims& data, Callback<> close = {}, int times = 1) {
    std::vector<Reward> rewards;
    for (const auto& claim : data) rewards.push_back({claim.id, claim.amount});
    return UpdateUI(rewards, close, times);
  }
  template <RewardRecord Claim>
  RewardPopup* UpdateUI(const Claim& data, Callback<> close = {}, int times = 1) {
    return UpdateUI(std::vector{Reward{data.id, data.amount}}, close, times);
  }
  RewardPopup* UpdateUI(const std::vector<Reward>& data, Callback<> close = {}, int times = 1);
  RewardPopup* SetTitle(const std::string& content);
  void AddOnClose(Callback<> action);
  void AddLevelSystemClose(Callback<> action) { onLevelSystemClosed = action; }
  void SetItemPrefab(RewardItem* item) { itemPrefab = item; }

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  void HideCells() override;
  float CloseDelay() const override { return 0.3f; }

 private:
  Routine Reveal();
};

// A grid in which units appear as their cards.
class RewardCardPopup : public RewardFrame {
 public:
  Ref<RewardCardItem> itemPrefab;
  Ref<ScrollView> scroll;
  Ref<Rect> menu;  // the bar at the bottom
  std::vector<Ref<RewardCardItem>> Items;

  // `onClose` stays as it is.
  template <RewardList Claims>
  RewardCardPopup* UpdateUI(const Claims& data, int times = 1) {
    std::vector<Reward> rewards;
    for (const auto& claim : data) rewards.push_back({claim.id, claim.amount});
    return UpdateUI(rewards, times);
  }
  template <RewardRecord Claim>
  RewardCardPopup* UpdateUI(const Claim& data, Callback<> close, int times = 1) {
    onClose = close;
    return UpdateUI(std::vector{Reward{data.id, data.amount}}, times);
  }
  RewardCardPopup* UpdateUI(const std::vector<Reward>& data, int times = 1);
  RewardCardPopup* SetTitle(const std::string& content);
  void AddOnClose(Callback<> action);
  void SetItemPrefab(RewardCardItem* item) { itemPrefab = item; }
  void GenerateItem();

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  void HideCells() override;
  float CloseDelay() const override { return 0.2f; }

 private:
  static constexpr size_t kCellsInView = 12;
  void Arrange();
  Routine Reveal();
};

// Before a free pack is taken: once now, or three times for an advertisement.
class WatchAdsPopup : public TweenFrame {
 public:
  Ref<Image> icon;
  Ref<Text> value;
  Ref<ButtonBase> claimNow, x3Reward, hide;
  Ref<class AdsButton> adsButton;
  Callback<> claimNowAction, X3RewardAction;

  WatchAdsPopup* UpdateUIItem(Sprite sprite, const std::string& amount);
  void AddAction(Callback<> claimNow, Callback<> x3Reward);
  void AddEvent() override;

 private:
  void ClaimNow();
  void ClaimThreeTimes();
  void Close();
};

}  // namespace Vastel
