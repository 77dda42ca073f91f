#pragma once
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CardData;

// What the team has of one faction.
struct SynergyItemData {
  int currentStack = -1;  // the tier it reaches, -1: none
  bool IsActive() const { return currentStack >= 0; }
};

// The synergies of the player's team. For now no faction has any.
class SynergyData : public DataAsset {
 public:
  void InitData() {}                // counts the battle team anew
  void LoadFJson() { InitData(); }  // nothing of it is saved
  void Equip(CardData*) {}
  void UnEquip(CardData*) {}
  void AddModel() {}
  int GetActiveCount() const { return 0; }  // tiers that are reached, over all factions
  SynergyItemData Modern, Future, Raider, Imperial, Beast;
};

}  // namespace Vastel
