#pragma once
#include "combat/fighter/CharacterHitBox.h"

namespace Vastel {

class EBase;

// How an enemy takes hits: head shots, shields, evasion and crits are decided here.
class EHitBox : public CharacterHitBox {
 public:
  EBase* eBase = nullptr;

  void Preload() override;
  void TakeHit(const HitInfor& hit, Vec2 position) override;

 protected:
  void Suffer(const HitInfor& hit);  // one that has come through
  // The damage after the roll. A crit may heal who dealt it; it changes `type`, not the hit, which may
  // still be on its way to others.
  int GetCritValue(int damage, const HitInfor& hit, HitType& type);
  void InvokeOnHitDamage(int damage, const HitInfor& hit, HitType type);

 private:
  bool HeadShot(const HitInfor& hit);
  void OnLastHit(const HitInfor& hit);
};

}  // namespace Vastel
