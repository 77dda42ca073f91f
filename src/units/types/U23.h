#pragma once
#include "units/UAnim.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"

namespace Vastel {

// Pixel, a sniper who hardly pauses between two shots, and whose burst reaches everybody.
class U23Base : public UBase {
 public:
  static constexpr int kBurst = 4;
  int NumberBullet = 0;  // left in the burst

  void OnStatsDerived() override;
  int GetAttackRange() override;
};

// Pixel unfolds the rifle before a burst and keeps it up between the shots.
class U23Anim : public UAnim {
 public:
  Name transformState = "transformState", idle2 = "idle2";

  void AttackSkill(bool toIdle) override;
  void Idle() override;
};

// A burst of shots through all enemies in their way. Each of them is an attack of its own.
class U23Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power
  float percentDamage = 0.5f;    // part of it for each shot
  int multiDamage = 2;           // times the attack, on top of it
  float bulletSpeed = 0;         // world units a second; 0: as its other shots
  Optional<PierceFrontBullet> bulletPrefab;

  void OnCreate() override;
  void Initialize() override;
  void Updating() override;
  void OnStartPlayAnim() override;
  void Shot() override;
  void EndAttack() override;
  void Stun() override;
  void Unbinding() override;

 private:
  void SpawnBulet();
  U23Base* u23Base = nullptr;
};

}  // namespace Vastel
