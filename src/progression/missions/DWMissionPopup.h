#pragma once

#include <vector>

#include "data/views/ClaimRow.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"
#include "progression/missions/MissionList.h"

namespace Vastel {

class DWMissionPopup;
class PeriodMissionData;

// A bubble under a chest that tells what is in it, until the next tap.
class MissionInfoReward : public Component {
 public:
  Ref<CanvasGroup> canvasGroup;
  Ref<ButtonBase> buttonClose;
  Ref<SceneObject> bubble, arrow;
  Ref<RewardRow> rewards;

  void WhenCreated() override;
  void ActiveInfo(const std::vector<ItemClaim>& claims);
  void DeActiveInfo();
  void SetPostion(const SceneObject* chest);

 private:
  void FadeTo(float alpha);

  Tween fade_;
};

// A chest on the bar of points.
class DWMChestProgess : public Component {
 public:
  Ref<ButtonBase> buttonReward;
  Ref<SceneObject> BoxTop, light, noti, taken;
  Ref<Text> points;

  void UppdateState(int threshold, ClaimState state);
};

// One page of the mission screen: points, chests and missions of a period.
class PeriodMissionPage : public Component {
 public:
  Ref<MissionList> list;
  Ref<UITimeReset> uiTimeReset;
  Ref<Image> liderPorogess;  // the bar of points
  Ref<Text> textQuantity;
  Ref<SceneObject> badge;
  std::vector<Ref<DWMChestProgess>> chests;
  Ref<MissionInfoReward> infoReward;

  void AddEvent(DWMissionPopup* popup);
  void Open();
  void Close();

 protected:
  virtual PeriodMissionData* RootData() const = 0;
  virtual int DaysLeft() const = 0;
  virtual int ShownPoints() const;

 private:
  void UpdateLocalUI();
  void MissionClaimed(Ref<MissionItemDataBase> mission);
  void ChestTapped(size_t chest);

  Ref<DWMissionPopup> popup_;
};

// The page of the day.
class DailyMissionPopup : public PeriodMissionPage {
 protected:
  PeriodMissionData* RootData() const override;
  int DaysLeft() const override { return 1; }
};

// The page of the week.
class WeeklyMissionPopup : public PeriodMissionPage {
 public:
  int itemID = 0;  // the badge, whose amount is shown once the bar is full

 protected:
  PeriodMissionData* RootData() const override;
  int DaysLeft() const override;
  int ShownPoints() const override;
};

// The two tabs under the pages, each with a dot.
class FooterTab : public Component {
 public:
  Ref<TabBase> tab1, tab2;  // the day and the week
  Ref<SceneObject> notiTab1, notiTab2;

  void UpdateUI(bool isTab1);
  void ActiveNotiTab1(bool active) { notiTab1->SetActive(active); }
  void ActiveNotiTab2(bool active) { notiTab2->SetActive(active); }
};

// The missions of the day and of the week.
class DWMissionPopup : public TweenFrame {
 public:
  Ref<FooterTab> footerTab;
  Ref<DailyMissionPopup> dailyMission;
  Ref<WeeklyMissionPopup> weeklyMission;
  Ref<SceneObject> tfIconHonor;  // where honor tokens fly to
  Ref<Text> honorValue;
  Ref<ButtonBase> honorShopButton;
  Ref<SceneObject> notiButtonHonorShop;

  void Open(bool daily);
  void OpenDailyMission() { Open(/*daily=*/true); }
  void OpenWeeklyMission() { Open(/*daily=*/false); }
  void CheckShowNoti();

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void ShowHonor();
  void OpenHonorShop();
  void ShowAnew();
};

}  // namespace Vastel
