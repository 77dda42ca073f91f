#pragma once
#include "combat/fighter/CharacterHitBox.h"

namespace Vastel {

class UBase;

// How a unit takes hits. One that is linked to an ally hands over a part of its damage.
class UHitBox : public CharacterHitBox {
 public:
  UBase* uBase = nullptr;

  void Preload() override;
  void TakeHit(const HitInfor& hit, Vec2 position) override;
  void Connect(bool isOwner, CharacterBase* ally, int hpRegen, const std::shared_ptr<StatModifier>& attackSpeed,
               const std::shared_ptr<StatModifier>& atk) override;
  void Disconnect(bool isOwner, int source) override;
  virtual void ShowTextHitDamage(int damage, Vec2 position);

  const HitInfor& GetHitInfo();  // a blow in its own name, with its numbers at the first asking
  int CalculateInfluenceOfFactors(int damage, const HitInfor& hit);
  void ShareDamageReceived(int reduceDamage, const HitInfor& hit);
  void InvokeOnHitDamage(int damage, HitType type);

 protected:
  bool AlwaysArrives(HitType type) const override;

 private:
  HitInfor SupportHitInfor;     // the part that its ally takes
  LifeRef<CharacterBase> fed_;  // the one on its own thread; `Ally` holds the thread that it hangs on
  HitInfor ownHit;
};

}  // namespace Vastel
