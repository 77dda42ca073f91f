#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

// Zoom sends a jet down its target's lane; with a better ability another one crosses the target's row.
class U26Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;                 // percent of ability power
  float bulletSpeed = 10;                       // world units a second, once it is past the board
  float timeFadeIn = 0.1f, timeFadeOut = 0.9f;  // seconds; then a jet is gone
  Optional<PierceFrontBullet> bulletPrefab;
  Optional<Particles> ring;  // on the unit

  void OnCreate() override;
  void Shot() override;
  void PlayEffect() { PlaySkillSound(); }

 private:
  void CrossRow(int damage);
  void SetBulletInfo(Vec2 from, Vec2 to, float seconds, int damage);
};

}  // namespace Vastel
