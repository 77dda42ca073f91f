#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

class SpreadFrontBullet;

// Marrow's skill: a bone that also hits those around its target.
class B03Skill : public ESkillAttackBase {
 public:
  Optional<SpreadFrontBullet> spreadBullet;
  void Shot() override;
};

}  // namespace Vastel
