#pragma once
#include "data/CardTypes.h"
#include "data/Item.h"

namespace Vastel {

// The record of one kind of unit: its numbers at level 0 and their growth. As an item it is a piece of the unit's card.
class UnitInfoData : public Item {
 public:
  Sprite IconIg;  // in the battle
  std::string unitName;
  CardRarity rarity = CardRarity::N;
  Faction faction = Faction::None;
  CClass cclass = CClass::None;
  int atk = 0, hp = 0, ap = 0, aspd = 0, hit = 0, evasion = 0;
  int critChance = 0, critDamage = 0;  // percent
  int atkUp = 0, hpUp = 0, apUp = 0, aspdUp = 0, hitUp = 0, evasionUp = 0, critChanceUp = 0, critDamageUp = 0;
  float maxMp = 0, startMp = 0, mpGain = 0;
  float moveSpeed = 0, bulletSpeed = 0;  // on the scale of the tables
  int atkRange = 1;                      // cells

  using Item::Claim;
  void Claim(int amount, int rank, int grade);  // pieces; the card gets at least this star and level
};

}  // namespace Vastel
