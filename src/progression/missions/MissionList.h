#pragma once

#include "data/views/ClaimRow.h"
#include "framework/widgets/ListViews.h"
#include "progression/missions/MissionItemDataBase.h"

namespace Vastel {

// The row of one mission, in whichever list.
class MissionItemView : public ItemView<Ref<MissionItemDataBase>> {
 public:
  void WhenCreated() override;
  void UpdateUI() override;
  bool Claimable() override { return Model->CanApply(); }
  bool Claimed() override { return Model->isComplete; }

 private:
  void OnClaim();
  void GoSource() { Model->GotoAction(); }
};

// Missions one below the other: those that can be taken first, those that were taken last.
class MissionList : public LayoutView<Ref<MissionItemDataBase>, MissionItemView> {
 public:
  Callback<Ref<MissionItemDataBase>> onClaimed;

  void Show(const Missions& missions);  // from the top
  void InvokeOnClaimed(Ref<MissionItemDataBase> mission) override;
};

}  // namespace Vastel
