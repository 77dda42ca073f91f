#pragma once
#include "units/ClassUnits.h"
#include "units/UAttackComponent.h"

namespace Vastel {

class FlyAroundBullet;

// Shade, a hooded thrower of knives.
class U27Base : public StealthUnit<UBase> {};

// A ring of blades that turns around its unit.
class U27BulletController : public Component {
 public:
  std::vector<Ref<FlyAroundBullet>> bullet;
  Ref<SceneObject> container;                // holds them, and turns
  std::vector<Vec2> pos2, pos3, pos4, pos5;  // their places in it, by their number
  int numberBullet = 0;

  void Shoot(int number);
  void Stop();
  void Remove();  // for good

 private:
  Vec2 PlaceOf(int blade) const;
};

// Sets that ring going for a while, whatever the unit does meanwhile.
class U27Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;  // percent of ability power, for each touch
  std::vector<int> bulletCount;
  float timeLineBulet = 3;  // seconds
  Ref<U27BulletController> bullet;

  void Shot() override;
  void Unbinding() override;

 private:
  Routine Spin();
};

}  // namespace Vastel
