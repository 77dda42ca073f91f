#pragma once
#include "combat/HpbarBase.h"

namespace Vastel {

// An enemy's bar; a boss carries it higher.
class HpbarEBase : public HpbarBase {
 public:
  Optional<SceneObject> skillBg;
  bool anchor = false;  // of a boss
  Vec2 bossOffset{-0.6f, 1};

  void Initialize(int rank) override;
  void SkillActive() override;
};

}  // namespace Vastel
