#pragma once
#include "tactics/items/SwitchTactic.h"
#include "tactics/items/UnitTactic.h"

namespace Vastel {

class CharacterBase;

// Heals everyone, some time into each wave.
class Tactic_02 : public TimedTactic {
  void Help(UBase& unit) override;
};

// Whoever beats an enemy is healed.
class Tactic_13 : public TacticItemData {
 public:
  Optional<Particles> effect;  // template
  void Apply() override;

 private:
  void Heal(CharacterBase* killer);
};

// The enemies of each wave begin on fire.
class Tactic_14 : public TacticItemData {
 public:
  int time = 5;                // seconds
  Optional<Particles> effect;  // template
  void Apply() override;
  void BurnAtOnce();  // one second's worth, without the fire

 private:
  void BurnAll();
};

// Melee units learn to strike twice.
class Tactic_18 : public SwitchTactic<&TacticSystem::ActiveDoubleNormalAttack> {};

// Shots of ranged units learn to bounce.
class Tactic_19 : public SwitchTactic<&TacticSystem::ActiveRangedUnitBulletBounce> {};

// One enemy of each wave begins without its weapon.
class Tactic_28 : public TacticItemData {
 public:
  void Apply() override;

 private:
  void DisarmOne();
};

}  // namespace Vastel
