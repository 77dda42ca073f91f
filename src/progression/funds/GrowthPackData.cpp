/*
 * Runs two ladders of rewards, one climbed by profile level and one by cleared zones. The base
 * class buys, claims and saves, while the two subclasses say how far the player is and how a step
 * is worded. Only the ownership and the claimed flags are saved. Progress is worked out from the
 * profile or the campaign at each call, so it can't drift from them.
 */
#include "progression/funds/GrowthPackData.h"

#include "data/GameConfig.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/SavedFlags.h"
#include "progression/funds/BuyAccess.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

RECORD(GrowthPackItemData, pointTarget, rewards)
FIELDS(GrowthPackData, Data, datas, product, gotoSource)
FIELDS(GrowthPack01Data, GrowthPackData)
FIELDS(GrowthPack02Data, GrowthPackData)

DOT_CONDITION(Growth01NotiCondition, GameRS::Ins()->Growth1->Notiable() || GameRS::Ins()->Growth2->Notiable())
DOT_CONDITION(Growth02NotiCondition, GameRS::Ins()->Growth2->Notiable())
DOT_CONDITION(BPCondition, GameRS::Ins()->Growth2->Notiable())
DOT_CONDITION(GrowthPackOwnedCondition,
              GameRS::Ins()->Growth1->purchased || GameRS::Ins()->Growth2->purchased || DeveloperMode())

bool GrowthPackData::Notiable() const {
  // Ownership is part of the loop's condition, so a pack that is not owned leaves at once with
  // false.
  for (size_t step = 0; purchased && step < datas.size(); step++)
    if (CanApply(step)) return true;
  return false;
}

void GrowthPackData::Apply(size_t step) {
  // Ownership is asked first, so without the pack the player is told to buy it even when the step
  // is not reached either.
  if (!purchased) return Toast(Language::GetKey("uigrowth_buy_first", "Buy this pack to take its rewards"));
  if (!CanApply(step)) return Toast(Constant::NotReachable());
  datas[step].claimed = true;
  Grant(datas[step].rewards);
}

void GrowthPackData::Buy(Callback<> bought) {
  if (!purchased) BuyAccess(*product, purchased, bought);
}

void GrowthPackData::LoadFJson(const Json& node) {
  purchased = JK::Get(node, "ipc", 0) == 1;
  LoadFlags(datas, &GrowthPackItemData::claimed, node, "cls");
  notiOffine = true;
}

Json GrowthPackData::Save2Json() {
  return {{"ipc", int{purchased}}, {"cls", SaveFlags(datas, &GrowthPackItemData::claimed)}};
}

int GrowthPack01Data::Progress() const { return GameRS::Ins()->Profile->currentLv + 1; }

std::string GrowthPack01Data::MissionName(size_t step) const {
  return Fmt(Language::GetKey("reachlv", "Reach level {0}"), datas[step].pointTarget);
}

// Clearing a zone opens the next one; the last zone opens its next difficulty instead.
int GrowthPack02Data::Progress() const {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // With 10 zones and UZ at 4 the result is 4. With UZ at 9 it is 9, and 10 once uDiffMode of the
  // last zone is above 0.
  const bool atLastZone = campaign->UZ + 1 >= static_cast<int>(campaign->Zones.size());
  return campaign->UZ + (atLastZone && campaign->Zones.back().uDiffMode > 0 ? 1 : 0);
}

std::string GrowthPack02Data::MissionName(size_t step) const {
  return Fmt(Language::GetKey("clearzone", "Clear zone {0}"), datas[step].pointTarget);
}

}  // namespace Vastel
