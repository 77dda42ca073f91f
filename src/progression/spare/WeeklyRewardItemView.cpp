/*
 * Shows one chest of the weekly missions as a claim row, and on a press claims it, redraws the row
 * and tells the list.
 */
#include "progression/spare/WeeklyRewardItemView.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "progression/missions/PeriodMissionData.h"

namespace Vastel {

FIELDS(WeeklyRewardItemView, Component)

void WeeklyRewardItemView::WhenCreated() { Need<ClaimRow>()->btnClaim->AddEvent({this, &WeeklyRewardItemView::Claim}); }

void WeeklyRewardItemView::UpdateUI() {
  const WeeklyMissionData* week = GameRS::Ins()->WeeklyMisson;
  const DWMChestItemData& chest = week->rewards.at(Model);
  Need<ClaimRow>()->Set("", chest.Reward, ClaimStateOf(chest.Rewarded, week->CanClaim(Model)));
  Need<ClaimRow>()->SetProgress(week->progress, week->Threshold(Model));
}

void WeeklyRewardItemView::Claim() {
  // Claiming comes first, so that UpdateUI and the listeners of onClaimed read the chest's state
  // after it.
  GameRS::Ins()->WeeklyMisson->Claim(Model);
  UpdateUI();
  onClaimed(Model);
}

}  // namespace Vastel
