#pragma once
#include "framework/core/Singleton.h"

namespace Vastel {

// What the player's tech core adds to a battle. For now nothing.
class TechCoreSystem : public SingletonBind<TechCoreSystem> {
 public:
  int crystalStart = 0;
  int refreshCore = 0;  // crystals off the price of a reroll
  int critRate = 0, critDamage = 0;
  int maxMp = 0;  // percent off the mana that a skill needs
  int startMp = 0, mpGain = 0;
  int healWhenCrit = 0;
  int bonusTacticCount = 0;

  void Apply() {}
  void Intro() {}
  void StartWave() {}
  int GetAllCrystalPerWave(int baseCrystal, int wave) { return 0; }
  bool IsUpRankByRecruit() { return false; }
  bool IsMergeRankUp() { return false; }
  bool GetTechcoreStep(bool isNewTactic) { return false; }
};

}  // namespace Vastel
