#pragma once

#include <optional>
#include <vector>

#include "data/views/InnerPanel.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"
#include "progression/UnitPortrait.h"
#include "progression/missions/MissionList.h"

namespace Vastel {

struct WelcomeProgressRewardItemData;

// One of the cards from which the event's last reward is chosen.
class WelcomeChooseRewardItem : public Component {
 public:
  Ref<ButtonBase> btnCard;
  Ref<UnitPortrait> icon;
  Ref<Text> cardName, value;
  Ref<SceneObject> noti;  // the player doesn't own it yet

  void UpdateUI(const ItemClaim& reward);
  void ShowChosen(bool chosen);
};

// Those cards side by side: to choose from, or only to look at.
class WelcomeChooseRewardView : public InnerPanel {
 public:
  std::vector<Ref<WelcomeChooseRewardItem>> items;
  Ref<ButtonBase> btnClaim;
  Ref<SceneObject> hint;  // in its place, while there is nothing to take

  void WhenCreated() override;
  void Open(Callback<size_t> onClaim);  // is told the choice; empty: only to look at

 private:
  void Select(size_t index);
  void Claim();

  Callback<size_t> onClaim_;
  std::optional<size_t> current_;
};

// A reward on the event's bar.
class WelcomeProgressRewardItemView : public Component {
 public:
  Ref<RewardItem> cell;
  Ref<Text> target;
  Ref<ButtonBase> btnClaim;
  Ref<SceneObject> claimableGroup, claimedGroup;

  void UpdateUI(const WelcomeProgressRewardItemData& data, int points);
};

// The bar of missions taken, with its rewards.
class WelcomeProgressRewardView : public Component {
 public:
  Ref<Image> progress;
  Ref<Text> txtProgress;
  std::vector<Ref<WelcomeProgressRewardItemView>> items;

  void UpdateUI();
};

// The tab of one day's page.
class WelcomeDayTab : public TabBase {
 public:
  Ref<SceneObject> noti, locked;
};

// The welcome event: its rewards, and the missions of one day at a time.
class WelcomeMissionPopup : public TweenFrame {
 public:
  Ref<WelcomeChooseRewardView> chooseReward;
  Ref<WelcomeProgressRewardView> progress;
  Ref<UITimeReset> uiTimeReset;
  Ref<MissionList> list;
  std::vector<Ref<WelcomeDayTab>> btnDay;
  std::vector<Ref<UnitPortrait>> heroes;  // the cards to choose from
  Ref<ButtonBase> btnInfoChest;
  size_t currentDay = 0;  // the page that is shown

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;

 private:
  void SetCurrentDay(size_t day);
  void UpdateUI();
  void ShowProgress();
  void ClaimReward(size_t index);
  void ForceClaim(size_t index, size_t choice);
  void OpenInfoChest() { chooseReward->Open({}); }
};

// The time that the event still runs, on its button of the home screen.
class WelcomeCountTime : public Component {
 public:
  Ref<Text> value;

  void EachFrame() override;

 private:
  Countdowner cd_;
};

}  // namespace Vastel
