#pragma once
#include <array>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"

namespace Vastel {

// A gift for watching advertisements.
struct GiftCenterFreeData {
  ItemClaim itemClaim;
  int AdsAmount = 0;  // watched in all

  bool Claimed = false;
  int AdsProgess = 0;  // only kept for the save
};

// A gift of the bundle for a purchase.
struct GiftCenterPremiumData {
  ItemClaim itemClaim;

  bool Claimed = false;
};

// An event that each player has once: gifts for advertisements and a bundle for any purchase. Four of them are cards
// that are drawn at its start.
class GiftCenterData : public Data {
 public:
  std::vector<GiftCenterFreeData> FreeData;
  std::vector<GiftCenterPremiumData> PremiumData;

  bool iapPurchased = false, iapClaimed = false;
  int adsWatched = 0;

  bool Unlocked() const;
  bool GiftCompleted() const;
  bool ClaimAble() const { return CanClaimPremium() || CanClaimFree(); }
  bool CanClaimFree(size_t gift) const;
  bool CanClaimFree() const;
  bool CanClaimPremium() const { return iapPurchased && !iapClaimed; }
  float ProgressTo(size_t gift) const;  // from the gift before it, 0 to 1
  void ClaimFree(size_t gift);
  void ClaimPremium();

  void ResetOnOverDay() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  struct DrawnCard;
  std::array<DrawnCard, 4> DrawnCards();
  void RandomCard();
  void OnAdWatched();
  void OnPurchased() { iapPurchased = true; }
};

}  // namespace Vastel
