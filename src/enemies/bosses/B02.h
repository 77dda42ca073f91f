#pragma once
#include "enemies/EAttackComponent.h"

namespace Vastel {

// Glass Sting's skill: a needle that finds its way.
class B02Skill : public ESkillAttackBase {
 public:
  void Shot() override;
};

}  // namespace Vastel
