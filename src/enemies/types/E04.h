#pragma once
#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"

namespace Vastel {

class FBFEffect;

// Lump's blow: it stamps, and all around it are hit.
class E04Attack : public EAttackAround {
 public:
  Optional<Particles> fxAnimation;

  E04Attack() { needTarget = false; }
  void PlayFxAttack();
};

// Lump's skill: the same, harder, with an aftershock to look at.
class E04Skill : public EAttackAround {
 public:
  Optional<Particles> attackEffect, fxAnimation;

  void Shot() override;

 private:
  Routine PlayFxEnemy064();
};

// Spiked Lump, the form of zone 8.
class E_8_4Skill : public EAttackAround {
 public:
  Optional<FBFEffect> effect;

  void Initialize() override;
  void Shot() override;
  void EndAttack() override;
};

// Lump's clips say when the ground cracks.
class U04Anim : public EAnim {
 public:
  Optional<E04Attack> e04Attack;
  void OnAnimEvent(Name clip, Name event) override;
};

}  // namespace Vastel
