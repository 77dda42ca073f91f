#pragma once
#include <memory>

#include "enemies/EPulseSkill.h"

namespace Vastel {

struct StatModifier;

// Volt Eel's skill: hard to hit for a while, it shocks the units around it again and again. A stun ends the shocks, but
// it stays hard to hit.
class B05Skill : public EPulseSkill {
 public:
  float evasion = 0.5f;  // part of its evasion that it gains

  void Shot() override;
  void EndAttack() override;
  void Stun() override { EPulseSkill::EndAttack(); }  // it stays hard to hit until its next skill ends
  void Unbinding() override;
  void DeltaShot() override;
  void OnTimeOut() override;

 private:
  void DropEvasion();
  std::shared_ptr<StatModifier> evasionGained;  // while it is on the stat
};

}  // namespace Vastel
