#pragma once
#include <string>
#include <utility>
#include <vector>

#include "data/CardTypes.h"
#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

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

// What a step up costs.
struct UpgradePrice {
  int items = 0, coins = 0;
};

// The prices of one rarity, by the step that they start from. Beyond the table the last one holds.
struct CstUnitStarInfo {
  std::vector<int> coinNeed, starNeed;
};
struct CstUnitSkillInfo {
  std::vector<int> coinNeed, skillNeed;
};

// What a card's stars cost and allow.
class CstUnitStar : public DataAsset {
 public:
  std::vector<CstUnitStarInfo> data;      // by rarity
  std::vector<int> levelNeedUpgradeStat;  // player level from 0, by the card's star
  std::vector<int> MaxLevelViaStar;       // of the card

  UpgradePrice GetPrice(CardRarity rarity, int starUp) const;
  int GetCoin(CardRarity rarity, int starUp) const { return GetPrice(rarity, starUp).coins; }
  int GetStarNeed(CardRarity rarity, int starUp) const { return GetPrice(rarity, starUp).items; }
  bool EnoughLevel(int star) const;
  std::string RequireLevel(int star) const;  // what to tell the player; empty when it is enough
};

// What ability levels cost.
class CstUnitSkill : public DataAsset {
 public:
  std::vector<CstUnitSkillInfo> data;  // by rarity

  UpgradePrice GetPrice(CardRarity rarity, int skillUp) const;
  int GetCoin(CardRarity rarity, int skillUp) const { return GetPrice(rarity, skillUp).coins; }
  int GetStarNeed(CardRarity rarity, int skillUp) const { return GetPrice(rarity, skillUp).items; }
};

}  // namespace Vastel
