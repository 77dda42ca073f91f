#pragma once

#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EBase.h"
#include "enemies/EStats.h"
#include "enemies/Tether.h"

namespace Vastel {

class BackgroundHitBox;

// One of High Stilt's spiders. Beaten, it flashes, and bursts a second later. It counts as no kill.
class B06Child : public EBase {
 public:
  Optional<Particles> blastEffect;  // template
  HitInfor hitInfor;

  void Died() override;
  void Revive();

 private:
  void SeftDestruct();
};

// A spider has a record of its own, and grows with the campaign's zone in every mode.
class B06ChildStat : public EStats {
 public:
  EnemyInfoData data;

  void InitStat() override;
};

// The thread that it climbs and drops on.
class SpiderSilk : public Tether {
 public:
  float speed = 35;  // world units a second
};

// A spider's skill: it climbs away, drops beside any unit, and bites it with poison.
class B06ChildSkill : public EAttackComponent {
 public:
  Ref<SpiderSilk> spiderSilk;
  float percentDamage = 1;   // of attack
  float poisonDuration = 1;  // seconds
  HitInfor hit;

  void Initialize() override;
  void Shot() override;
  void Unbinding() override;
  void JumpOut();

 private:
  void FindTarget();
  BackgroundHitBox* GetBoard(const CharacterBase* unit) const;
  void SilkUp();
  void SilkDown();
  void SpiderMoveCompleted();

  LifeRef<CharacterBase> target;  // of the jump
  Ref<BackgroundHitBox> note;     // where it lands, or landed last
  Tween windUp_;
};

// Its skill is cast twice on one mana bar: first the jump, which has no clip, then the bite.
class B06ChildAnim : public EAnim {
 public:
  Ref<B06ChildSkill> b06Skill;
  bool canAttack = false;  // it has landed and not bitten yet
  bool animIn = false;     // a jump is under way

  void Initialize() override;
  void AttackSkill(bool toIdle) override;
  void SetAnimationJumpOut(bool landed);
};

}  // namespace Vastel
