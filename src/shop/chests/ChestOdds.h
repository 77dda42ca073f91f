#pragma once
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

class CardData;

// The rows of the tables of odds. Each `Percent` is per mille.
struct RarityInfo {
  CardRarity Rarity = CardRarity::N;
  int Percent = 0;
  RangeIntValue intValue;  // pieces
};
struct CardOwnedInfo {
  int Percent = 0;
  bool IsOwned = false;
};
struct RewardInfo {
  int Percent = 0;
  int Value = 0;
};

// How likely each rarity is in a chest. The last row is the rarity that the chest guarantees.
class OpenChestRarityRate : public DataAsset {
 public:
  std::vector<RarityInfo> info;
  CardRarity Ran() const;
  CardRarity Best() const { return info.empty() ? CardRarity::N : info.back().Rarity; }
};

// How likely a draw is to take a card that the player owns already.
class OpenChestCardOwnedRate : public DataAsset {
 public:
  std::vector<CardOwnedInfo> info;
  bool RanCardOwned() const;
};

// How likely each number of pieces is.
class OpenChestRewardRate : public DataAsset {
 public:
  std::vector<RewardInfo> info;
  int Ran() const;
  void Clone(OpenChestRewardRate& clone) const { clone.info = info; }
};

// The odds that all chests share.
class ShopRewardRare : public DataAsset {
 public:
  std::vector<Ref<OpenChestRewardRate>> datas;              // by rarity
  std::vector<Ref<OpenChestRewardRate>> specialDatas;       // by rarity, from R
  std::vector<Ref<OpenChestCardOwnedRate>> CardOwnedRates;  // by rarity
  Ref<OpenChestCardOwnedRate> specialCardOwnedRates;        // of a guaranteed SSR

  bool GetCardOwned(CardRarity type, bool special) const;
  int GetAmount(CardRarity type, bool special) const;
  bool GetCardPromotedCardOwned(CardRarity type) const { return GetCardOwned(type, /*special=*/false); }
};

// Values to draw from, with or without putting them back.
struct RateInfo {
  std::vector<RewardInfo> info;
  int Ran(bool remove);  // the share of a removed value goes to the first one left
  RateInfo Clone() const { return *this; }
};

// One of the owned, or of the other cards of a rarity; any of that rarity when there is no such card. Null when the
// rarity has none at all.
CardData* DrawCard(CardRarity rarity, bool owned);

}  // namespace Vastel
