#pragma once
#include "units/Ticks.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Rumble hides in a storm cloud, from which lightning strikes random enemies; far more often with the highest ability.
class U32Skill : public UAttackBaseNonBullet {
 public:
  std::vector<int> damageLevel;       // percent of ability power, for each strike
  Optional<SceneObject> pEffect;      // the cloud
  Optional<Particles> thunderEffect;  // template

  void OnCreate() override;
  void Shot() override { StartLasting(IStorm()); }
  void Unbinding() override;

 private:
  Routine IStorm();
  void Strike();
  void Hide(bool inCloud);

  Ticks ticks;
};

}  // namespace Vastel
