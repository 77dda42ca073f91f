#pragma once
#include <vector>

#include "data/views/InnerPanel.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class RewardRow;
class TowerModeEnemyScrollUI;
class TowerStartPopup;
class UITimeReset;
struct TowerStageData;
struct TowerStageRewardInfo;

// What one life of a stage pays.
class TowerStageRewardItem : public Component {
 public:
  Ref<Text> amountText;
  Ref<Image> icon;
  Ref<SceneObject> tick, noti, life;
  Ref<ButtonBase> btnClaim;

  void WhenCreated() override;
  void UpdateUI(TowerStageRewardInfo* reward, bool earned);

 private:
  void Claim();
  TowerStageRewardInfo* data_ = nullptr;
};

// A stage in the tower's list.
class TowerStageItemView : public ItemView<TowerStageData*> {
 public:
  Ref<SceneObject> lockFrame;
  Ref<ButtonBase> btnStart;
  Ref<TowerModeEnemyScrollUI> enemyList;
  std::vector<Ref<TowerStageRewardItem>> rewards;
  Ref<Image> window;  // in the colour of its ground
  Ref<Text> number, floorName;

  void AddEvent() override;
  void UpdateUI() override;

 private:
  void StartGame();
};

// A milestone of the season, by its place among them.
class TowerMilestoneView : public ItemView<int> {
 public:
  Ref<Text> lives;
  Ref<RewardRow> rewards;
  Ref<SceneObject> taken, noti;
  void UpdateUI() override;
};

// The season's milestones; one button claims all that are reached.
class TowerTotalRewardView : public InnerPanel, public ListRows<int, TowerMilestoneView> {
 public:
  Ref<UITimeReset> timeReset;
  Ref<ButtonBase> btnClaim;
  Ref<Text> lifeValue;

  void WhenCreated() override;
  void Open();

 private:
  void UpdateUI();
  void ClaimAll();
};

// The tower's screen: its stages, the tickets and the season's score.
class TowerModePopup : public LayoutFrameView<TowerStageData*, TowerStageItemView> {
 public:
  Ref<TowerStartPopup> startPopup;
  Ref<TowerTotalRewardView> rewardView;
  Ref<Image> progress;
  Ref<UITimeReset> resetSeassonTime, remainTime;
  Ref<Text> seasonTitle, ticketValue, lifeValue;
  Ref<ButtonBase> btnBack, btnReward;
  Ref<SceneObject> main;
  std::vector<Ref<Image>> levelIcon;  // one for each stage
  Sprite levelNormalSprite, levelDoneSprite;

  void SetData() override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  void InvokeOnClaimed(TowerStageData* stage) override;

 private:
  void UpdateUI();
};

}  // namespace Vastel
