#pragma once

#include "enemies/EAnim.h"
#include "enemies/EPulseSkill.h"
#include "enemies/bosses/BBase.h"

namespace Vastel {

class BackgroundHitBox;

// Old Wick: a stun makes it spit out what it has swallowed.
class B07Base : public BBase {
 public:
  void AddStatusEffect(StatusEffectType type, float duration, float deltaShot, int value) override;
};

// Its skill: it swallows its target, digests it for a while and spits it at another unit.
class B07Skill : public EPulseSkill {
 public:
  Optional<Particles> hitEffect;  // template, where the unit lands

  void WhenCreated() override;
  void Shot() override;
  void DeltaShot() override;
  void OnTimeOut() override;
  void EndAttack() override { EndButGoOn(); }
  void Unbinding() override;
  void OnExtrusion();

 private:
  void OnDevour();
  BackgroundHitBox* GetHitBox(const CharacterBase* unit) const;
  void Land();
  void GiveUp();  // there is nowhere to spit it: the unit is lost
  void LetGo();

  LifeRef<CharacterBase> target;        // swallowed
  LifeRef<CharacterBase> targetOnShot;  // spat at
  Ref<BackgroundHitBox> hitBoxOnShot;   // where the swallowed one lands
  Vec2 targetScale_;
  Tween shrink_, flight_;
};

// Its clip "shot" says when the unit leaves its mouth.
class B07Anim : public EAnim {
 public:
  Ref<B07Skill> b07Skill;
  Name shot = "shot";

  void PlayAnimationShot();
  void OnAnimEvent(Name clip, Name event) override;
  void Stun() override;
};

}  // namespace Vastel
