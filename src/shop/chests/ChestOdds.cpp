/*
 * Turns tables of per mille odds into draws: a rarity, owned or not, a number of pieces, and in
 * the end a card. The table draws share one roll and differ in what they return when it lands past
 * the last row. ShopRewardRare picks the table by rarity, and DrawCard turns a rarity and an owned
 * flag into a card from the inventory.
 */
#include "shop/chests/ChestOdds.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"

namespace Vastel {

RECORD(RarityInfo, Rarity, Percent, intValue)
RECORD(CardOwnedInfo, Percent, IsOwned)
RECORD(RewardInfo, Percent, Value)
RECORD(RateInfo, info)
FIELDS(OpenChestRarityRate, DataAsset, info)
FIELDS(OpenChestCardOwnedRate, DataAsset, info)
FIELDS(OpenChestRewardRate, DataAsset, info)
FIELDS(ShopRewardRare, DataAsset, datas, specialDatas, CardOwnedRates, specialCardOwnedRates)

namespace {

// The row that a number from 0 to 999 falls on, or null. The first row also takes the 0.
template <class Row>
const Row* RollPerMille(const std::vector<Row>& rows) {
  int left = RandomHelper::Range(0, 1000);
  // With rows of 700 and 300, a roll of 700 leaves 0 and takes the first; 701 leaves 1, then -299,
  // and takes the second.
  for (const Row& row : rows)
    if ((left -= row.Percent) <= 0) return &row;
  return nullptr;
}

}  // namespace

CardRarity OpenChestRarityRate::Ran() const {
  const RarityInfo* row = RollPerMille(info);
  return row ? row->Rarity : CardRarity::N;
}

bool OpenChestCardOwnedRate::RanCardOwned() const {
  const CardOwnedInfo* row = RollPerMille(info);
  return row && row->IsOwned;
}

int OpenChestRewardRate::Ran() const {
  const RewardInfo* row = RollPerMille(info);
  return row ? row->Value : 1;
}

bool ShopRewardRare::GetCardOwned(CardRarity type, bool special) const {
  if (type == CardRarity::SSR && special) return specialCardOwnedRates->RanCardOwned();
  return CardOwnedRates.at(static_cast<size_t>(type))->RanCardOwned();
}

int ShopRewardRare::GetAmount(CardRarity type, bool special) const {
  const auto index = static_cast<size_t>(type);
  // specialDatas starts at R, so its index is one lower. A rarity outside the table makes at()
  // throw.
  return special ? specialDatas.at(index - 1)->Ran() : datas.at(index)->Ran();
}

int RateInfo::Ran(bool remove) {
  const RewardInfo* row = RollPerMille(info);
  if (!row) return 0;
  // A copy, because erasing from info invalidates row.
  const RewardInfo won = *row;
  // The last value is never removed, so front() stays valid. Drawing the second of 200, 300 and
  // 500 leaves 500 and 500, still 1000 in all.
  if (remove && info.size() > 1) {
    info.erase(std::ranges::find_if(
        info, [won](const RewardInfo& other) { return other.Percent == won.Percent && other.Value == won.Value; }));
    info.front().Percent += won.Percent;
  }
  return won.Value;
}

CardData* DrawCard(CardRarity rarity, bool owned) {
  const CardInventory* all = ConstantRS::Instance()->Cards;
  CardInventory::Cards cards = owned ? all->GetCardOwnerType(rarity) : all->GetCardNotOwnerType(rarity);
  // So a caller that asks for a new card can still get an owned one, once the rarity is complete.
  if (cards.empty()) cards = all->GetCardType(rarity);
  return RandomHelper::RandomInCollection(cards);
}

}  // namespace Vastel
