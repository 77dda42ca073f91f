#pragma once
#include <memory>

#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"

namespace Vastel {

struct StatModifier;
class UBase;

// Hush and Flitter, half as strong again as their records say.
class E05Base : public EBase {
 public:
  void OnStatsDerived() override;
};

// A cloud on the cells around it: units take damage and poison, enemies heal and attack faster.
class E05Skill : public EAttackComponent {
 public:
  float percentDamage = 1;           // of attack
  float poisonDuration = 1;          // seconds
  float aspdStat = 0.2f;             // part of its attack speed that an enemy gains in each cloud
  Optional<Particles> EffectPoison;  // template, for each cell
  HitInfor hit;

  void Initialize() override;
  void Shot() override;
  void UnitTakeDamage(UBase* unit);

 private:
  void Help(CharacterBase* friendly);
  std::shared_ptr<StatModifier> faster;
};

}  // namespace Vastel
