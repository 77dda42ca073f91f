#pragma once
#include "engine/core/Triggers.h"
#include "units/Ticks.h"
#include "units/UAnim.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Gloria raises her banner, holds it as long as her aura shines and lowers it.
class U31Anim : public UAnim {
 public:
  Name open_ = "open_", close_ = "close_";

  void AttackSkill(bool toIdle) override;
  void OnAnimEvent(Name clip, Name event) override;
};

// She stands still in an aura that heals the units and hurts the enemies in it.
class U31Skill : public UAttackBaseNonBullet {
 public:
  std::vector<int> damageLevel;  // percent of ability power, for each pulse
  float percentHealth = 0.01f;   // part of each unit's max HP, for each pulse
  float rangeSkill = 2.5f;       // world units
  Optional<SceneObject> fxSkill;

  void Shot() override { StartLasting(AttackSkill()); }
  void Unbinding() override;

 private:
  Routine AttackSkill();
  void Pulse();
  void ShowAura(bool shown);

  Ticks ticks;
  std::vector<Collider*> found;
};

}  // namespace Vastel
