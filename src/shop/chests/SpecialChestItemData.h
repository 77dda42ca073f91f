#pragma once
#include "shop/chests/ChestItem.h"

namespace Vastel {

class PromotedRemote;

// The chest of the promoted unit: every tenth opening gives an SSR card, and the one that reaches the target gives that
// unit, with twice the pieces. Its `price` is that of one opening in gems.
class SpecialChestItemData : public ChestItem {
 public:
  static constexpr int kGuarantee = 10;  // openings
  static constexpr int kPaidForTen = 9;  // times the price in gems

  int guarantee = 0;   // openings since the last guaranteed SSR card
  int currentUid = 0;  // the promoted unit that `progress` belongs to

  static PromotedRemote& Promotion();
  static CardData* PromotedCard();
  void FollowPromotion();  // another unit starts `progress` anew
  void GemBuy1() { Buy(price, /*times=*/1, /*count=*/1); }
  void GemBuy10() { Buy(price, kPaidForTen, /*count=*/10); }

  ItemClaim GetReward() override;
  std::vector<ItemClaim> GetReward(int count) override;
  CardRarity GetCardType() override;
  void ResetData() override { guarantee = progress = 0; }
  void LoadFJson(const Json& node);
  Json Save2Json() const;

 private:
  ItemClaim GiveSSR();
  ItemClaim GiveLesser(CardRarity type);
  const CardData* CaculatorItem(bool promotedUnit) const;
};

}  // namespace Vastel
