#pragma once
#include <string>
#include <utility>
#include <vector>

#include "data/CardTypes.h"
#include "engine/Content.h"
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// How cards of a rarity look.
struct CardRarityInfo {
  CardRarity rarity = CardRarity::N;
  std::string TagName;
  Sprite Tag;
  Color TagColor;
  Sprite icon;  // frame
};

// The sign of a class, and what many units of it are worth.
struct CClassInfo {
  CClass Cclass = CClass::None;
  Sprite Icon;
  int Power = 0;
  std::vector<int> Amount;  // thresholds
  int GetPower(int amount) const;
};

// The same of a faction.
struct FactionInfo {
  Faction faction = Faction::None;
  Sprite Icon;
  Color color, deep;  // of its units' discs and of the signs on them
  int Power = 15;
  std::vector<int> Amount;
  int GetPower(int amount) const;
};

// How rarities, classes and factions are shown.
class CardRarityData : public DataAsset {
 public:
  std::vector<CardRarityInfo> data;  // by rarity
  std::vector<CClassInfo> cclass;
  std::vector<FactionInfo> faction;

  const CardRarityInfo& GetRare(CardRarity rarity) const;
  Sprite GetFrame(CardRarity rarity) const { return GetRare(rarity).icon; }
  Sprite GetTag(CardRarity rarity) const { return GetRare(rarity).Tag; }
  Color GetColor(CardRarity rarity) const { return GetRare(rarity).TagColor; }
  Sprite GetCClass(CClass type) const;
  const FactionInfo& GetFactionInfo(Faction type) const;
  Sprite GetFaction(Faction type) const { return GetFactionInfo(type).Icon; }
};

// The price of a step up, by the step it starts from. Beyond the table the last one holds.
struct UpgradeSteps {
  std::vector<int> coinNeed, itemNeed;
};
struct UpgradePrice {
  int items = 0, coins = 0;
};
class UpgradeTable : public DataAsset {
 public:
  std::vector<UpgradeSteps> data;  // by rarity
  UpgradePrice GetPrice(CardRarity rarity, int step) const;
  int GetCoin(CardRarity rarity, int step) const { return GetPrice(rarity, step).coins; }
  int GetStarNeed(CardRarity rarity, int step) const { return GetPrice(rarity, step).items; }
};

// What a card's stars cost and allow.
class CstUnitStar : public UpgradeTable {
 public:
  std::vector<int> levelNeedUpgradeStat;  // player level from 0, by the card's star
  std::vector<int> MaxLevelViaStar;       // of the card
  bool EnoughLevel(int star) const;
  std::string RequireLevel(int star) const;  // what to tell the player; empty when it is enough
};

// What ability levels cost.
class CstUnitSkill : public UpgradeTable {};

}  // namespace Vastel
