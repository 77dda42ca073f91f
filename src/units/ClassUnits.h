#pragma once
#include "units/UBase.h"
#include "units/UnitSigns.h"

namespace Vastel {

// What a class adds to a unit while the class has its talent. `Base` is UBase or the kind that its faction needs.

// Its normal attacks stun now and then.
template <class Base>
class StrikerUnit : public Base {
 public:
  int strikerStunPercent = 0;

  void OnSpawned() override {
    strikerStunPercent = 0;
    Base::OnSpawned();
  }
  void OnNormalAttack() override {
    Base::OnNormalAttack();
    UnitSigns::CheckStrikerStun(this, strikerStunPercent);
  }
};

// Every skill comes twice.
template <class Base>
class EnergizeUnit : public Base {
 public:
  bool isDoubleAbility = false;  // the repeat is due or under way

  void Initialize() override {
    Base::Initialize();
    isDoubleAbility = false;
  }
  void OnEndAttack(bool isSkill) override {
    Base::OnEndAttack(isSkill);
    if (isSkill) UnitSigns::EnergizeDoubleAbility(this, isDoubleAbility);
  }
};

// Its first attack in a wave silences.
template <class Base>
class StealthUnit : public Base {
 public:
  int normalAttackCount = 0;

  void Initialize() override {
    Base::Initialize();
    normalAttackCount = 0;
  }
  void OnNormalAttack() override {
    Base::OnNormalAttack();
    UnitSigns::StealthSilence(this, normalAttackCount);
  }
};

// It dodges more after its first wound.
class RangerUnit : public UBase {
 public:
  void OnFirstHitDamage() override { UnitSigns::RangerEvasion(this); }
};

}  // namespace Vastel
