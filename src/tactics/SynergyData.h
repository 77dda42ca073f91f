#pragma once
#include "engine/Content.h"
#include "framework/Vastel.h"

namespace Vastel {

// What the team has of one faction.
struct SynergyItemData {
  int currentStack = -1;  // the tier it reaches, -1: none
  bool IsActive() const { return currentStack >= 0; }
};

// The synergies of the player's team. For now no faction has any.
class SynergyData : public DataAsset {
 public:
  SynergyItemData Modern, Future, Raider, Imperial, Beast;
};

}  // namespace Vastel
