#pragma once
#include "units/ClassUnits.h"
#include "units/DroneCarrier.h"
#include "units/UAttackComponent.h"

namespace Vastel {

class FBFEffect;

// Crackle, a lady with lightning in her hair. With the energize talent every skill comes twice.
class U12Base : public EnergizeUnit<DroneCarrier> {};

// A thin beam that strikes at once.
class U12AttackBase : public UAttackBaseNonBullet {
 public:
  Optional<FBFEffect> effect;

  void Initialize() override;
  void PlayEffect() override;
  void EndAttack() override;
};

// Three lightning strikes on one enemy. With the highest ability it also dodges less for a while.
class U12Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;       // percent of ability power, for each strike
  float evasion = -0.3f;              // part of the victim's evasion
  Optional<Particles> thunderEffect;  // template

  void OnCreate() override;
  void Shot() override;

 private:
  Routine Lightning();
  void Dazzle(CharacterBase* victim);
  std::shared_ptr<StatModifier> less;  // on each victim once for each time
};

}  // namespace Vastel
