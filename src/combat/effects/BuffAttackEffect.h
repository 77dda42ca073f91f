#pragma once
#include <memory>

#include "engine/core/Object.h"
#include "framework/core/Countdowner.h"
#include "framework/core/Stat.h"

namespace Vastel {

class CharacterHitBox;

// The raiders' mark on an enemy: weaker attacks, more with each one, until its time is over or the enemy leaves.
class BuffAttackEffect : public Component {
 public:
  LifeRef<CharacterHitBox> owner;
  std::shared_ptr<StatModifier> atkStat = StatModifier::Make(0, StatModType::PercentAdd);
  bool active = false;
  int stack = 0;
  Countdowner timeCd;

  void Action(CharacterHitBox* hitbox, float duration);
  void EachFrame() override { Updating(); }
  void Updating();
  void StopBuff();  // and back to its pool
};

}  // namespace Vastel
