#pragma once
#include <memory>

#include "engine/Object.h"
#include "framework/Countdowner.h"

namespace Vastel {

class CharacterHitBox;
class CharacterStats;
struct StatModifier;

// The raiders' mark on an enemy: weaker attacks, more with each one, until its time is over or the enemy leaves.
class BuffAttackEffect : public Component {
 public:
  LifeRef<CharacterHitBox> owner;
  std::shared_ptr<StatModifier> atkStat;
  bool active = false;
  int stack = 0;
  Countdowner timeCd;

  void Initialize();
  void Action(CharacterHitBox* hitbox, float duration);
  void EachFrame() override { Updating(); }
  void Updating();
  void StopBuff();
};

}  // namespace Vastel
