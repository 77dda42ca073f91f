#pragma once

#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EMove.h"

namespace Vastel {

class FBFEffect;
class PEffect;

// Gale Moth turns freely, and keeps facing whom it has marked until they have changed places.
class B08Move : public ETurningMove {
 public:
  bool OnChange = false;  // it has marked a unit
  Vec2 targetTemp;        // there

  void Initialize(CharacterBase* character) override;
  float RotateZ(Vec2 position) const override;

 protected:
  float AngleFrom(SceneObject* from) override;
};

// Its blow: always from close by.
class B08Attack : public EAttackNonBullet {
 public:
  void OnAttackTypeChange() override;
};

// Its skill: it marks a unit, then changes places with it, strikes it and silences all around its own new place.
class B08Skill : public EAttackComponent {
 public:
  Ref<FBFEffect> fBFEffect;        // the beam that marks
  Optional<Particles> markEffect;  // template, on the marked unit
  Optional<PEffect> pEffect;       // at the swap
  float durationSilent = 3;        // seconds
  float percentDamage = 1;         // of ability power
  HitInfor hit;

  void StartLaser();
  void Shot() override;
  void Unbinding() override;

 private:
  void ShowMark();
  void Change();

  LifeRef<CharacterBase> target;  // marked
};

// Its skill is cast twice on one mana bar: first the clip that marks, then the one that swaps.
class B08Anim : public EAnim {
 public:
  Ref<B08Skill> b08Skill;
  Name animChange = "change";
  bool OnAttackSkill = false;  // the swap comes next

  void Initialize() override;
  void AttackSkill(bool toIdle) override;
  void OnAnimEvent(Name clip, Name event) override;
};

}  // namespace Vastel
