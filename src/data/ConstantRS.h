#pragma once
#include "data/CacheLoader.h"
#include "data/CardTypes.h"
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class CardInventory;
class CardRarityData;
class CstLootCampaign;
class CstUnitSkill;
class CstUnitStar;
class DifficultData;
class EliteEnemy;
class ShopRewardRare;

// How pictures look while they can be used, and while they cannot.
class MaterialRS : public DataAsset {
 public:
  static constexpr Look UI_Mat_Active = Look::Plain, UI_Mat_Deactive = Look::Grey;
  static constexpr Look UI_Mat_Mask_Active = Look::Plain, UI_Mat_Mask_Deactive = Look::Grey;
  Color ActiveColor, GreyColor;
  std::vector<Sprite> npc;
  Sprite GetNPC(int character) const;
};

// The tables that hold for every player, and the battle's fixed prices.
class ConstantRS : public SingletonBindAlive<ConstantRS> {
 public:
  CacheLoader<DifficultData> Difficult;
  CacheLoader<EliteEnemy> Elite;
  CacheLoader<CardRarityData> Rarity;
  CacheLoader<ShopRewardRare> ShopReward;
  CacheLoader<CardInventory> Cards;
  CacheLoader<MaterialRS> Mat;
  CacheLoader<CstUnitStar> Star;
  CacheLoader<CstUnitSkill> Skill;
  CacheLoader<CstLootCampaign> Loot;
  Curve MoveCurve;    // of the board's and the camera's swipes
  int maxUpSlot = 8;  // the last board slot that can be bought

  static Sprite Units(int uId);  // a unit's figure, by unit id or card id

  int GetSlotCost() const;  // crystals
  int GetMaxUpSlot() const;
  int GetSellCost(int originCost, int rank) const;  // crystals that a sold unit gives back
  int GetRow(CClass cclass) const;                  // where a class stands best: 0 behind, 3 in front
};

}  // namespace Vastel
