#pragma once
#include "framework/core/Singleton.h"

namespace Vastel {

enum class TechCoreType;

// What the player's tech core adds to this battle: the sums of all bought bonuses.
class TechCoreSystem : public SingletonBind<TechCoreSystem> {
 public:
  int crystalStart = 0;
  int crystalElite = 0;                        // percent more of a wave's crystals, for each wave so far
  int refreshCore = 0;                         // crystals off the price of a reroll
  int rankupRecurit = 0, rankUpMerge = 0;      // percent chances of a rank more
  int receiveRank3 = 0;                        // units that wait on the tray at the start
  int newTactic2Star = 0, oldTactic2Star = 0;  // percent chances of a level more
  int chooseATactic = 0;                       // above 0: one is picked before the first wave
  int mpGain = 0, startMp = 0;
  int maxMp = 0;                     // percent off the mana that a skill needs
  int critRate = 0, critDamage = 0;  // percentage points
  int healWhenCrit = 0;              // above 0: a critical hit heals its causer
  int bonusTacticCount = 0;          // more different tactics that may be held

  void Apply();  // once, before anything reads the sums
  void ApplyItem(TechCoreType type, int value);
  void Intro();  // gives what a battle starts with

  int GetAllCrystalPerWave(int baseCrystal, int wave) const;
  bool IsUpRankByRecruit() const { return Roll(rankupRecurit); }
  bool IsMergeRankUp() const { return Roll(rankUpMerge); }
  bool GetTechcoreStep(bool isNewTactic) const { return Roll(isNewTactic ? newTactic2Star : oldTactic2Star); }

 private:
  static bool Roll(int percent);
  static void GiveVeteran();
};

}  // namespace Vastel
