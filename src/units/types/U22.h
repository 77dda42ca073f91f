#pragma once
#include "combat/fighter/PassiveActions.h"
#include "units/ClassUnits.h"
#include "units/RaiderBase.h"
#include "units/UAttack.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// The numbers of Nick's luck.
class U22Passive : public UPassiveSkillAction {
 public:
  int critChance = 0, critdmg = 0;  // percent
  int CirtChance() const { return critChance; }
  int CirtDmg() const { return critdmg; }
};

// Nick, a cat burglar.
class U22Base : public StealthUnit<RaiderBase> {
 public:
  Optional<U22Passive> u22Passive;
};

// Chance starts its skill instead of mana, and grows with every attack that was not the skill.
class U22Attack : public UAttack {
 public:
  float critChance = 20, currentChance = 20;  // percent: the first chance and its growth; the chance now
  bool isCrited = false;                      // the last draw won
  bool ischecked = false;                     // it has drawn since the last attack ended

  void OnPreload() override;
  void CheckApplySkill() override;
  void EndAttack() override;
};

// Five quick cuts. With the highest ability they also heal Nick.
class U22Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // times `critdmg`, of all cuts together
  int critdmg = 150;             // percent of ability power
  Optional<Particles> effect;    // on the unit; goes to the target

  void OnStartPlayAnim() override {}
  void Shot() override;

 private:
  static constexpr int kCuts = 5;
  Routine IEShot(LifeRef<CharacterBase> victim);
  HitInfor hit;
};

}  // namespace Vastel
