#pragma once
#include "units/UAttackLink.h"
#include "units/UBase.h"

namespace Vastel {

// Ties a thread to a friend, who regains health as long as it holds. With better abilities the friend also gets more
// mana, and at last more attack and speed.
class U10Skill : public UAttackLink {
 public:
  std::vector<int> hpRegenLevel;                // percent of ability power, each second
  int mpGainLevel3 = 5;                         // more mana for each attack
  float percentAspd = 0.2f, percentAtk = 0.2f;  // parts
  LifeRef<CharacterBase> ally;
  bool connected = false;

  void Initialize() override;
  void OnAttackTypeChange() override { ReachEverywhere(); }
  void OnStartPlayAnim() override { Hide(); }
  void Shot() override;
  void EachFrame() override;
  void EndLink() override {}  // it outlasts the attack
  void Unbinding() override;
  void ConnectAlly();
  void Disconnect();

 protected:
  CharacterBase* FarEnd() const override { return ally; }
};

}  // namespace Vastel
