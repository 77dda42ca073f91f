#pragma once
#include "combat/CharacterHitBox.h"

namespace Vastel {

class EBase;

// How an enemy takes hits: head shots, shields, evasion and crits are decided here.
class EHitBox : public CharacterHitBox {
 public:
  EBase* eBase = nullptr;

  void Preload() override;
  void TakeHit(const HitInfor& hit, Vec2 position) override;

 private:
  bool HeadShot(const HitInfor& hit);
  int Crit(int damage, const HitInfor& hit, HitType& type);
  void InvokeOnHitDamage(int damage, const HitInfor& hit, HitType type);
  void OnLastHit(const HitInfor& hit);
};

}  // namespace Vastel
