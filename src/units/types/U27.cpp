/*
 * Shows a turning ring of blades for a fixed time. The skill first gives the blades their hit,
 * then Spin starts the ring, waits and stops it. Stop brings the ring back to its hidden state,
 * and is also run before a new start and on unbinding.
 */
#include "units/types/U27.h"

#include "combat/shots/AreaObjects.h"
#include "engine/content/Fields.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U27Base, UBase)
FIELDS(U27BulletController, Component, bullet, container, pos2, pos3, pos4, pos5)
FIELDS(U27Skill, UAttackComponent, damageLevel, bulletCount, timeLineBulet, bullet)

void U27BulletController::Shoot(int number) {
  constexpr float kTurn = 170, kSeconds = 0.5f;
  // A cast during the last one's spin would otherwise add a second turning on top of the first.
  Stop();
  numberBullet = std::min(number, static_cast<int>(bullet.size()));
  object->SetActive(true);
  container->local.rotation = 0;
  // Repeats without end, each round going on from the angle reached: 0, 170, 340. That is 340
  // degrees a second, until Stop kills it.
  Turn(container, kTurn, kSeconds).With(Ease::Linear).Repeat(-1, Loop::Incremental);
  for (int i = 0; i < numberBullet; i++) {
    bullet[i]->object->local.position = PlaceOf(i);
    bullet[i]->object->SetActive(true);
    bullet[i]->Play();
  }
}

Vec2 U27BulletController::PlaceOf(int blade) const {
  if (numberBullet == 1) return {0, 1};
  // The chosen list needs a place for each blade shown, as at() throws beyond its end.
  return (numberBullet == 2 ? pos2 : numberBullet == 3 ? pos3 : numberBullet == 4 ? pos4 : pos5).at(blade);
}

void U27BulletController::Stop() {
  for (FlyAroundBullet* blade : bullet) {
    blade->Stop();
    blade->object->SetActive(false);
  }
  KillTweens(container);
  object->SetActive(false);
}

void U27BulletController::Remove() {
  for (FlyAroundBullet* blade : bullet) blade->Remove();
  object->Destroy();
}

void U27Skill::Shot() {
  PlaySkillSound();
  for (FlyAroundBullet* blade : bullet->bullet) blade->SetHitInfor(SkillDamage(damageLevel), uBase, HitType::Skill);
  StartLasting(Spin());
  uBase->ApplySynergy();
}

Routine U27Skill::Spin() {
  bullet->Shoot(AtLevel(bulletCount));
  co_await Wait(timeLineBulet);
  bullet->Stop();
}

void U27Skill::Unbinding() {
  UAttackComponent::Unbinding();
  // Ends the ring now instead of leaving it to the wait in Spin.
  bullet->Stop();
}

}  // namespace Vastel
