#pragma once
#include "combat/fighter/CharacterStats.h"
#include "data/CardData.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

class UBase;

// A unit's numbers: from its card, the card's level and the unit's rank.
class UStats : public CharacterStats {
 public:
  UBase* uBase = nullptr;
  Ref<CardData> card;
  Countdowner regenCd;  // to the next healing

  void Preload() override;
  void InitStat() override;
  void Updating() override;
  float GetMoveSpeed() override;

  void Assign(CardData* value) { card = value; }
  void InitData();
  void InitFakeData();
  void EffectOnStat();
  int GetLevel();
};

}  // namespace Vastel
