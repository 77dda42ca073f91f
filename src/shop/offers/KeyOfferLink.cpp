// Whoever uses up the legend keys is offered more.
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "shop/offers/PackOfferData.h"

namespace Vastel {

namespace {

void CountLegendKeys(int spent) {
  constexpr int kKey = ConstantItemID::LegendKey;
  PackOfferData* offers = GameRS::Ins()->Offer;
  offers->Of(PackOfferType::OfferKey).AddUpgradeCount(spent);
  if (GameRS::Ins()->Inv->GetAmount(kKey) == 0) offers->ActiveOffer(PackOfferType::OfferKey, kKey);
}

[[maybe_unused]] const bool keyOfferLinked = (Above().legendKeysSpent = CountLegendKeys, true);

}  // namespace

}  // namespace Vastel
