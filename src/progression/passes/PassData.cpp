/*
 * Decides which rewards of a pass can be taken, marks them as taken and hands them to Grant. Apply
 * does so for one row and track, ClaimAll for all that CanApply allows. The subclass supplies the
 * open rows, the featured card and whether the pass runs; the purchase and the claimed flags are
 * kept and saved here.
 */
#include "progression/passes/PassData.h"

#include <algorithm>
#include <span>

#include "data/Grant.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/SavedFlags.h"

namespace Vastel {

RECORD(PassItemData, freeItemClaim, paidItemClaim, expToUpLevel)
FIELDS(PassData, Data, rows, product)

std::vector<ItemClaim> PassData::Rewards(size_t row, Track track) const {
  std::vector<ItemClaim> rewards =
      track == Track::Free ? std::vector{rows[row].freeItemClaim} : rows[row].paidItemClaim;
  // The list is a copy, so the row keeps its 0 and can stand for another card next season.
  for (ItemClaim& reward : rewards)
    if (reward.id == 0) reward.ForceCloneP(CardId());
  return rewards;
}

bool PassData::Claimed(size_t row, Track track) const {
  return track == Track::Free ? rows[row].freeClaimed : rows[row].paidClaimed;
}

bool PassData::CanApply(size_t row, Track track) const {
  return OpenedLevel(row) && !Claimed(row, track) && (track == Track::Free || purchased);
}

void PassData::Apply(size_t row, Track track) {
  if (CanApply(row, track)) Grant(Take(row, track));
  else Toast(Constant::NotReachable());
}

void PassData::ClaimAll() {
  std::vector<ItemClaim> all;
  for (size_t row = 0; row < rows.size(); row++)
    for (Track track : {Track::Free, Track::Paid})
      if (CanApply(row, track)) std::ranges::copy(Take(row, track), std::back_inserter(all));
  if (!all.empty()) Grant(all);
}

std::vector<ItemClaim> PassData::Take(size_t row, Track track) {
  (track == Track::Free ? rows[row].freeClaimed : rows[row].paidClaimed) = true;
  return Rewards(row, track);
}

size_t PassData::FirstClaimable() const {
  size_t row = 0;
  while (row < rows.size() && !CanApply(row, Track::Free) && !CanApply(row, Track::Paid)) row++;
  // Equals the number of rows when nothing waits, which AnyClaimable relies on.
  return row;
}

size_t PassData::GetIndexClaimable() const {
  // With 40 rows, nothing to claim and `level` 7, this is min(40, 7, 39) = 7. Without rows it is
  // 0.
  return std::min({FirstClaimable(), static_cast<size_t>(level), rows.size() - 1});
}

void PassData::Buy(Callback<> bought) {
  if (!OnSale()) return;
  const auto grant = [this] {
    Purchase();
    // Empty, because the purchase sets flags and its rewards are claimed row by row.
    return std::vector<ItemClaim>();
  };
  Vastel::Purchase(*product, grant, bought);
}

void PassData::Purchase() {
  purchased = forNextToo = true;
  SettlePurchase();
}

void PassData::SettlePurchase() {
  if (RM::Instance()->Confirmed && RunsToday()) forNextToo = false;
}

void PassData::LoadTracks(const Json& node) {
  // A purchase carried over counts even where the node is empty, as at a season's start.
  purchased = forNextToo || JK::Get(node, "ipc", false);
  LoadFlags(rows, &PassItemData::freeClaimed, node, "ic");
  LoadFlags(rows, &PassItemData::paidClaimed, node, "cls");
}

void PassData::SaveTracks(Json& node, size_t rowCount) const {
  node["ipc"] = purchased;
  node["nxt"] = forNextToo;
  const std::span saved(rows.data(), std::min(rowCount, rows.size()));
  node["ic"] = SaveFlags(saved, &PassItemData::freeClaimed);
  node["cls"] = SaveFlags(saved, &PassItemData::paidClaimed);
}

}  // namespace Vastel
