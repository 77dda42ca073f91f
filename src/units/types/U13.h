#pragma once
#include "engine/core/Triggers.h"
#include "units/ClassUnits.h"
#include "units/Ticks.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Bulb, a robot with a lamp for a head.
class U13Base : public EnergizeUnit<UBase> {};

// Gathers light, then shines a wide beam towards its target. A beam that kills gives mana back.
class U13Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;                      // percent of ability power, for each tick
  float duration = 1.5f, deltaShot = 0.3f;           // seconds
  int level5_percentMp = 30;                         // mana, at every ability level
  Optional<SceneObject> condenseEffect, shotEffect;  // the charge; the beam, drawn upwards

  void OnAttackTypeChange() override { ReachEverywhere(); }
  void OnStartPlayAnim() override;
  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;

 private:
  Routine IEAttack();
  void Sweep(const HitInfor& hit);
  void Show(const SceneObject* effect);  // and hides the other one

  Vec2 direction;
  Ticks ticks;
  bool hasEnemyDied = false;
  std::vector<Collider*> found;
};

}  // namespace Vastel
