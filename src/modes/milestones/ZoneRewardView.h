#pragma once
#include <vector>

#include "framework/widgets/ListViews.h"

namespace Vastel {

class RewardRow;
struct LevelProcessReward;

// One gift of a zone, if there is one. A tap takes it, or tells what it holds and needs.
class ZoneRewardItem : public MonoView<LevelProcessReward*> {
 public:
  Ref<ButtonBase> selectButton;
  Ref<Text> zoneName;  // its wave
  Ref<SceneObject> notification;
  Ref<SceneObject> unlockedGroup, lockedGroup;  // before and after it is claimed
  Ref<SceneObject> infoGroup;
  Ref<Text> condition;
  Ref<RewardRow> rewards;
  Callback<> onShowInfo;

  void AddEvent() override;
  void Initialize(LevelProcessReward* gift, Callback<> onSelected);
  void UpdateUI();
  void OnSelect();
  void ActiveInfo(bool status) { infoGroup->SetActive(status); }
};

// A zone's six gifts along a bar.
class ZoneRewardView : public Component {
 public:
  Ref<Image> process, process_Virtual;  // the second runs one gift ahead
  std::vector<Ref<ZoneRewardItem>> cells;

  void UpdateUI(int zone);
  void OnShowInfo();  // closes what the cells tell
};

}  // namespace Vastel
