#pragma once
#include "units/UAttackComponent.h"

namespace Vastel {

class DropBullet;
class PEffect;

// Whisk orders a bomb onto an enemy's cell; with a better ability a second one follows, at last a far wider one.
class U24Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;                                    // percent of ability power, of the first bomb
  int dameRocket2 = 150;                                           // the same of the second one
  float timedDelay1 = 2, timedDelay2 = 4;                          // real seconds from each order to its blast
  float rocketDropTime = 0.3f;                                     // seconds
  Optional<DropBullet> bullet, bullet1;                            // the bomb; the flare that orders it
  Optional<PEffect> effectNuke, effectNuke2, eWarning, eWarning2;  // templates: of a blast, and of the wide one

  void OnCreate() override;
  void OnStartPlayAnim() override;
  void Shot() override;

 private:
  // One bomb on its way. Each carries its own cell, since the next cast may come before it lands.
  struct Order {
    int posX, posY;
    int countBome;  // this one and those that may follow it
  };
  static constexpr int kBombs = 2;

  void Warn(Order order, float dropsIn);
  void Nuke(Order order);
  void PlayAttack(Order order, int damage);
  void PlayIsMaxSkillAttack(Order order, int damage);
  void Blast(BackgroundHitBox* cell, int damage);
  bool IsWide(Order order) const { return order.countBome < kBombs && IsMaxSkill(); }
  static BackgroundHitBox* Aim(Order order);

  int posX = 0, posY = 0;  // the cell it aims at
};

}  // namespace Vastel
