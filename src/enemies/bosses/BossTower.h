#pragma once
#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"
#include "enemies/bosses/BBase.h"

namespace Vastel {

class PEffect;

// The boss in the last room of each stage of the tower, whose record stands in the tower's own table.
class BossTower : public BBase {
 public:
  BossInfoData Record() const override;
};

// Its numbers, whose growth counts once more than that of other bosses.
class BTowerStat : public EStats {
 public:
  void InitStat() override;
};

// Its shot. In the special mode it splashes, and heals the boss the more, the more stand around it.
class BTowerAttackBase : public ESkillAttackBase {
 public:
  Optional<FrontBullet> spreadBullet;  // a SpreadFrontBullet
  bool specialMode = false;

  void Shot() override;
  void Unbinding() override;
  void ChangeSpecialMode(bool status);

 private:
  void AttackSpecialMode();
  int CountNeighbours() const;
};

// Its skill: the special mode for a while.
class BTowerSkill : public EAttackComponent {
 public:
  float duration = 5;  // real seconds from the last cast
  Optional<PEffect> attackEffect;

  void Shot() override;
  void End();
  void Unbinding() override;

 private:
  void SetSpecialMode(bool status);
  Tween tween_;
};

// Its clips, of which the special mode has its own.
class BTowerAnim : public EAnim {
 public:
  Name idle1State = "idle", attack1State = "fire", idle2State = "idle2", attack2State = "attack2";
  Ref<BTowerAttackBase> attack;

  void Idle() override;
  void AttackBase(bool toIdle) override;
};

}  // namespace Vastel
