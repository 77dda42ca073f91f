#pragma once
#include "enemies/EThrowSkill.h"

namespace Vastel {

// Yank's skill: something heavy, thrown at anyone.
class E08Skill : public EThrowSkill {
 public:
  void Shot() override;
};

}  // namespace Vastel
