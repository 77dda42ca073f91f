#pragma once

#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"
#include "enemies/EMove.h"

namespace Vastel {

class BackgroundHitBox;
class E_8_8Attack;
class FBFEffect;
class ParabolBullet;

// What both forms of Heap do when they let something out.
class ESummonSkill : public EAttackComponent {
 public:
  Ref<EBase> child;  // template
  Optional<Particles> spawnEffect;

  void OnCreate() override { child->Create(); }
  void Shot() override;
};

// Heap's skill: throws out a little one with half its attack and health.
class E10Skill : public ESummonSkill {
 public:
  Ref<ParabolBullet> effect;  // template of the little one in flight

  void OnCreate() override;
  void Shot() override;

 private:
  void SpawnNew(BackgroundHitBox* des);
};

// A cloud that flies to a unit and strikes it, three times, and dissolves. It has no cell and is nobody's target.
class E10Clowd : public EBase {
 public:
  int attackCount = 0;  // flights begun

  void Initialize() override;
  void EachFrame() override;
  void Destroy(bool deploy) override;
  void SetData(int attack, int hp);
  void ChangeTarget();

 private:
  void OnAttack(Vec2 from, Vec2 to);
  void AttackOnChanage();
};

// The cloud's bolt.
class E_8_10Attack : public EAttackComponent {
 public:
  Ref<FBFEffect> effect;
  float percentDamage = 1;  // of the cloud's own ability power
  HitInfor hit;

  void Shot() override;
  void EndAttack() override;
  void Unbinding() override;
};

// The cloud never walks.
class E_8_10Move : public EMove {
 public:
  void SetTarget(CharacterBase*) override {}
  void MoveLoop() override {}
};

// Cloud Heap's skill, of zone 8: lets out such a cloud.
class E_8_10Skill : public ESummonSkill {
 public:
  void Shot() override;
  void ForceDestroy();

 private:
  LifeRef<E10Clowd> clone_;  // the last one
};

// Cloud Heap: its last cloud ends with it.
class E10Base : public EBase {
 public:
  Optional<E_8_10Skill> e_8_10Skill;
  Optional<E_8_8Attack> e_8_8Attack;

  void Died() override;
  void OnChangedAttackTarget() override;
};

}  // namespace Vastel
