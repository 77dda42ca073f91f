#pragma once
#include <array>

#include "framework/widgets/ListViews.h"
#include "modes/milestones/ZoneRewardData.h"

namespace Vastel {

class ClaimRow;

// A milestone beside its stretch of the road.
class ZoneRewardItemView : public ItemView<ZoneRewardItemData*> {
 public:
  Ref<ClaimRow> row;
  Ref<Text> txtMiles;
  Ref<Image> imgPerogess, disc;  // the road and the stop on it
  Ref<Image> land;               // the zone's landmark
  Color reachedColor;

  void AddEvent() override;
  void UpdateUI() override;
  bool Claimable() override { return Model->Claimable(); }
  bool Focusable() override { return Model->claimed; }

 private:
  void Claim();
};

// The milestones of one difficulty as a road that leads upwards.
class ZoneRewardPopup : public LayoutFrameView<ZoneRewardItemData*, ZoneRewardItemView> {
 public:
  // By difficulty:
  std::vector<Ref<TabBase>> tabs;
  std::vector<Ref<SceneObject>> notis;
  std::array<Color, 3> colors;
  std::vector<Ref<Image>> header;  // takes the difficulty's colour
  Ref<ScrollView> scroll;
  ZoneRewardMode mode = ZoneRewardMode::Easy;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void InvokeOnClaimed(ZoneRewardItemData*) override { CheckNoti(); }
  void SetMode(ZoneRewardMode value);

 protected:
  void PrepareRow(ZoneRewardItemView& row) override { row.reachedColor = colors[static_cast<int>(mode)]; }

 private:
  void CheckNoti();
  ZoneRewardItemView* Target() const;
  void Focus();
  Tween focusTween_;
};

}  // namespace Vastel
