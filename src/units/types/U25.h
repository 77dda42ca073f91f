#pragma once
#include "engine/core/Triggers.h"
#include "units/ClassUnits.h"
#include "units/Ticks.h"
#include "units/UAttackComponent.h"

namespace Vastel {

// Spore, a mushroom.
class U25Base : public StealthUnit<UBase> {};

// A cloud in which units dodge more, and enemies aim worse and take damage.
class U25Smoke : public Component, public TouchListener {
 public:
  using Modifier = std::shared_ptr<StatModifier>;

  void Onshow(float lifetime, Modifier evasion, Modifier hit, UBase* causer, int dps, float deltaShot);
  void EachFrame() override;
  void TouchBegins(Collider& other) override;
  void TouchEnds(Collider& other) override;

 private:
  void Hide();
  void Release(CharacterBase* fighter);

  std::vector<LifeRef<CharacterBase>> units, enemies;  // those inside
  Modifier evasionModifier, hitModifier;
  HitInfor hitInfor;
  Ticks ticks;
};

// Puffs such a cloud where it stands.
class U25Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;          // percent of ability power, for each tick
  float evasion = 0.5f, hit = -0.3f;     // parts: of the units' evasion, of the enemies' hit
  int lv3Evasion = 110, lv5Hit = 50;     // percent of these parts with better abilities
  float duration = 3, deltaShot = 0.5f;  // seconds
  Optional<U25Smoke> smoke;

  void OnCreate() override;
  void Shot() override;
};

}  // namespace Vastel
