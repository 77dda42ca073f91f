#pragma once

#include <vector>

#include "enemies/EAnim.h"
#include "enemies/EAttackLink.h"
#include "enemies/EBase.h"

namespace Vastel {

class FBFEffect;

// The clips of the laser: it opens, keeps its attack pose while the beam lasts, and closes.
class E08Anim : public EAnim {
 public:
  Name openSkillAnim = "openSkillAnim", closeAnim = "closeAnim";

  void AttackSkill(bool toIdle) override;
  void OnAnimEvent(Name clip, Name event) override;
  void ForceCloseSkill();

 private:
  bool Beaming() const { return anim->IsLooping() && anim->Current() == attackState; }
};

// The last Yank's skill: a beam that gives it the health which it takes.
class EnemyLaserSkill : public EAttackLink {
 public:
  void OnStartPlayAnim() override;
  void DeltaShot() override;
  void EndLink() override;
  void EachFrame() override;

 protected:
  CharacterBase* FarEnd() const override;
};

// A direct blow that is seen as a spark from afar.
class E_8_8Attack : public EAttackNonBullet {
 public:
  Ref<FBFEffect> effect;

  void Initialize() override;
  void PlayEffect() override;
  void EndAttack() override;
};

// Spark Yank's skill, of zone 8: lightning that jumps over up to three units. They share its time and its ticks.
class E_8_8Skill : public EAttackComponent {
 public:
  static constexpr size_t kLinks = 3;

  float percentDamage = 1;                 // of ability power
  float duration = 3, deltaShot = 0.5f;    // seconds: of it all, between two ticks
  std::vector<Ref<FBFEffect>> fBFEffects;  // one for each link
  HitInfor hit;

  void Shot() override;
  void Unbinding() override;
  void EndBeams();

 private:
  Routine IEAttack(LifeRef<CharacterBase> unit);

  Countdowner durationCd, deltaShotCd;
};

// Spark Yank: its lightning is gone when it turns to another target.
class E_8_Base : public EBase {
 public:
  Ref<E_8_8Skill> skill;

  void OnChangedAttackTarget() override { skill->EndBeams(); }
};

}  // namespace Vastel
