#pragma once
#include <vector>

#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ListViews.h"
#include "shop/PackViews.h"
#include "shop/offers/DWMPackData.h"

namespace Vastel {

enum class DWM { Daily, Weekly, Monthly };

// The row of one pack.
class DWMItemView : public ItemView<Ref<DWMPackItemData>> {
 public:
  void AddEvent() override;
  void UpdateUI() override;
};

// The packs of the day, the week and the month, a tab for each.
class DWMPacksPopup : public LayoutFrameView<Ref<DWMPackItemData>, DWMItemView> {
 public:
  std::vector<Ref<TabBase>> tabs;         // by DWM
  std::vector<Ref<SceneObject>> tabDots;  // the same
  Ref<PackMilestones> progress;           // of the day
  Ref<UITimeReset> time;
  Ref<Text> periodDays;

  void ShowPanel(DWM tab);
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUI();
  void ShowMilestones();

  DWM tab_ = DWM::Daily;
};

}  // namespace Vastel
