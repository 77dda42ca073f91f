/*
 * Holds the daily, weekly and monthly packs, their renewal and the milestones of the daily ones.
 * Buying runs through DWMPackItemData, whose Take sends OnClaimDailyPacks so that screens can
 * redraw; milestones are worked out from the bought flags and have no counter of their own.
 * PeriodPackData loads and renews the packs, and DailyPackData extends both steps with its claimed
 * milestones. DWMPackData joins the three under separate keys and skips them all while locked.
 */
#include "shop/offers/DWMPackData.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/Noti.h"
#include "progression/SavedFlags.h"

namespace Vastel {

FIELDS(DWMPackItemData, PackItemData, free)
FIELDS(PeriodPackData, Data, packs, period)
FIELDS(DailyPackData, PeriodPackData, progressReward)
FIELDS(DWMPackData, Data, locked, daily, weekly, monthly)
DOT_CONDITION(PeriodPacksOfferedCondition, !GameRS::Ins()->DWMPack->locked)
DOT_CONDITION(PeriodPacksNotiCondition,
              std::ranges::any_of(GameRS::Ins()->DWMPack->Periods(), &PeriodPackData::ShowNoti) ||
                  GameRS::Ins()->DWMPack->daily->AnyProgressClaimable())

namespace {

// Packs needed for each milestone, matched by index with claimedProgress and progressReward.
constexpr std::array<int, 3> kPacksForMilestone = {1, 2, 4};

}  // namespace

void DWMPackItemData::Purchase() {
  if (bought) return;
  // Take runs before Grant, so the event goes out before the rewards are granted. The paid branch
  // names the namespace because this method hides the function of the same name.
  if (free) Grant(Take(/*amount=*/1));
  else Vastel::Purchase(*product, [this] { return Take(/*amount=*/1); });
}

std::vector<ItemClaim> DWMPackItemData::Take(int amount) {
  const std::vector<ItemClaim> taken = PackItemData::Take(amount);
  Dispatch(EventKey::OnClaimDailyPacks);
  return taken;
}

// ---- A period

bool PeriodPackData::ShowNoti() const {
  return std::ranges::any_of(packs, [](const auto& pack) { return pack->IsFreeable(); });
}

int PeriodPackData::GetRemainDay() { return since_.DaysLeft(period); }

// Weekly and monthly share this class, so the length is appended to tell them apart: a period of 7
// adds a 7 to the base name.
std::string PeriodPackData::PeriodName() const { return Fmt("{0}{1}", Data::PeriodName(), period); }

void PeriodPackData::ResetOnOverDay() {
  since_.SetToday();
  for (const auto& pack : packs) pack->bought = false;
}

void PeriodPackData::LoadFJson(const Json& node) {
  since_.Load(node, "y", "d");
  LoadFlags(
      packs, [](const auto& pack) -> bool& { return pack->bought; }, node, "ps");
  // Checked after the flags are loaded, so that a renewal clears them instead of being overwritten
  // by them.
  CheckReset(since_, period);
}

Json PeriodPackData::Save2Json() {
  return {
      {"d", since_.day}, {"y", since_.year}, {"ps", SaveFlags(packs, [](const auto& pack) { return pack->bought; })}};
}

// ---- The day

int DailyPackData::CountBought() const {
  return static_cast<int>(std::ranges::count_if(packs, [](const auto& pack) { return pack->bought; }));
}

// The milestones stand at the thirds of the bar; the third pack leads only a little past the second one.
float DailyPackData::FillAmount() const {
  const int bought = CountBought();
  // Bought packs from 0 to 4 fill 0, 1/3, 2/3, 0.75 and 1 of the bar; four would give 4/3 without
  // the cap.
  return bought == 3 ? 0.75f : std::min(static_cast<float>(bought) / 3, 1.0f);
}

bool DailyPackData::ProgressClaimable(size_t index) const {
  // With 3 packs bought the first two milestones are open, and the last still waits for the fourth
  // pack.
  return !claimedProgress.at(index) && CountBought() >= kPacksForMilestone[index];
}

bool DailyPackData::AnyProgressClaimable() const {
  for (size_t i = 0; i < claimedProgress.size(); i++)
    if (ProgressClaimable(i)) return true;
  return false;
}

void DailyPackData::ClaimProgressReward(size_t index) {
  if (!ProgressClaimable(index)) return;
  // Set before the grant and the event, so a listener that redraws finds the milestone claimed.
  claimedProgress[index] = true;
  Grant({progressReward.at(index)});
  Dispatch(EventKey::OnClaimDailyPacks);
}

void DailyPackData::ResetOnOverDay() {
  PeriodPackData::ResetOnOverDay();
  claimedProgress = {};
}

void DailyPackData::LoadFJson(const Json& node) {
  // Must come before the base class loads, because that may call ResetOnOverDay, which clears
  // these flags. In the other order, claims from a past day would return and block the new
  // rewards.
  LoadFlags(claimedProgress, std::identity(), node, "c");
  PeriodPackData::LoadFJson(node);
}

Json DailyPackData::Save2Json() {
  Json node = PeriodPackData::Save2Json();
  node["c"] = SaveFlags(claimedProgress, std::identity());
  return node;
}

// ---- All three

void DWMPackData::LoadFJson(const Json& node) {
  // While locked, the packs keep their initial state and no period is checked for renewal.
  if (locked) return;
  daily->LoadFJson(JK::Get(node, "p1"));
  weekly->LoadFJson(JK::Get(node, "p2"));
  monthly->LoadFJson(JK::Get(node, "p3"));
}

Json DWMPackData::Save2Json() {
  if (locked) return {};
  return {{"p1", daily->Save2Json()}, {"p2", weekly->Save2Json()}, {"p3", monthly->Save2Json()}};
}

}  // namespace Vastel
