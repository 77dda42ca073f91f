#pragma once
#include <array>

#include "cards/collection/CollectionItemData.h"
#include "data/Data.h"

namespace Vastel {

// What the player's cards, and the levels bought for their classes, give to the units of each class.
class CollectionData : public Data {
 public:
  CollectionStrikerData striker;
  CollectionVanguardData vanguard;
  CollectionRangerData ranger;
  CollectionStealthData stealth;
  CollectionMedicData medic;
  CollectionEnergizeData energize;
  CollectionSniperData sniper;
  CollectionCommanderData commander;
  CollectionScoutData scout;

  static bool IsOpen();  // together with the daily mode; before that no talent acts

  std::array<CollectionItemData*, 9> Entries();  // in the order of the save
  CollectionItemData* GetEntry(CClass type);     // null for a class without one

  void InitData();             // counts the owned cards anew
  void Equip(CardData* card);  // the player owns another one
  void ActiveTalent(CardData* card);
  bool Notiable();

  // A unit's stat with the bonus of its class.
  int GetAttack(CClass type, int baseValue, int maxHp) const;
  int GetAp(CClass type, int baseValue) const;
  int GetHp(CClass type, int baseValue) const { return baseValue + Bonus(vanguard, type); }
  int GetAspd(CClass type, int baseValue) const { return baseValue + Bonus(ranger, type); }
  int GetEvasion(CClass type, int baseValue) const { return baseValue + Bonus(stealth, type); }
  int GetHpRegen(CClass type, int baseValue) const { return baseValue + Bonus(medic, type); }
  int GetHit(CClass type, int baseValue) const { return baseValue + Bonus(sniper, type); }
  int GetMpGain(CClass type, int baseValue) const { return baseValue + Bonus(commander, type); }
  float GetMoveSpeed(CClass type, float baseValue) const { return baseValue + static_cast<float>(Bonus(scout, type)); }

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  static int Bonus(const CollectionItemData& entry, CClass type) {
    return entry.Type == type ? entry.GetCurrentValue() : 0;
  }
};

// Counts the collection anew for each battle, and lets the rangers grow by their kills.
class CollectionSystem : public Component {
 public:
  void InitData();
  void StartWave();
};

}  // namespace Vastel
