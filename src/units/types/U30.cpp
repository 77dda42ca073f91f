/*
 * Summons drones that hunt by themselves until their time is up. A drone flies out, ChangeTarget
 * picks a random enemy and flies close to it, ForceShot attacks, and the end of that attack calls
 * ChangeTarget again. Deactive breaks this circle by clearing canAttack and sends the drone back
 * to its parent, where MergeDrone ends it and may heal the parent. Movement goes through Fly,
 * whose callback leads to the next step.
 */
#include "units/types/U30.h"

#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "combat/fighter/ShieldManager.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "units/UAnim.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(U30Drone, UBase, u30ChildAttackLink)
FIELDS(U30ChildAttackLink, UAttackLink)
FIELDS(U30ChildMove, UMove)
FIELDS(U30Skill, SummonSkill, dronePrefab, childCount, durations, midPoint1, midPoint2)

// ---- U30Skill

void U30Skill::OnCreate() { Pool::RegisterPool(dronePrefab, 4); }

void U30Skill::Shot() {
  constexpr float kBetween = 0.1f;  // seconds
  ShowCall();
  // Drones of earlier casts may still be flying, so only the dead entries go.
  std::erase_if(dronesAll, [](U30Drone* drone) { return !drone; });
  // Three drones come after 0, 0.1 and 0.2 seconds.
  for (int i = 0; i < AtLevel(childCount); i++)
    After(static_cast<float>(i) * kBetween, this, {this, &U30Skill::SpawnNew});
  PlaySkillSound();
}

void U30Skill::SpawnNew() {
  // The summoner may have left the fight during the delay.
  if (!uBase->IsActivated) return;
  auto* drone = GameSpawn::Instance()->SpawnUnit<U30Drone>(dronePrefab, uBase->object->Position());
  if (!drone) return;
  dronesAll.push_back(drone);
  After(static_cast<float>(AtLevel(durations)), drone, {drone, &U30Drone::Deactive});
  drone->SetHealHpOnDeactive(IsMaxSkill(), uBase);
  drone->Active();
  drone->SetRank(uBase->Rank);
  // Has to be last: it starts the first flight, and removes the drone at once if there is no
  // enemy.
  drone->SetData(ChildAttack(), ChildHp(), midPoint1->Position(), midPoint2->Position());
}

void U30Skill::DestroyAttack() {
  // Takes the drones away on the spot, with no flight home and no heal; Unbinding lets them return
  // instead.
  for (U30Drone* drone : dronesAll)
    if (drone) GameSpawn::Instance()->RemoveUnit(drone, /*deploy=*/false);
  dronesAll.clear();
  EndAttack();
}

void U30Skill::Unbinding() {
  SummonSkill::Unbinding();
  for (U30Drone* drone : dronesAll)
    if (drone) drone->Deactive();
  dronesAll.clear();
}

// ---- U30Drone

void U30Drone::Active() {
  UBase::Active();
  if (Shield) Shield->SetUsing(false);
  HpBar->object->SetActive(false);
}

void U30Drone::SetHealHpOnDeactive(bool status, CharacterBase* parent) {
  healHpOnDeactive = status;
  parentDrone = parent;
}

void U30Drone::SetData(int attack, int hp, Vec2 midPoint1, Vec2 midPoint2) {
  canAttack = isUsing = isDummy = true;
  Stat->maxHp.SetBaseValue(hp, /*reset=*/true);
  Stat->atk.SetBaseValue(attack, /*reset=*/true);
  StartChangerTarget(IsLeft() ? midPoint1 : midPoint2);
}

void U30Drone::Revive() {
  isUsing = true;
  object->SetActive(true);
  Health->ForceInit();
  HpBar->Initialize(Rank);
}

void U30Drone::StartChangerTarget(Vec2 midPoint) {
  constexpr float kAhead = 2.5f;  // world units
  if (!GameSpawn::Instance()->GetRandomEnemy(isFake)) return GameSpawn::Instance()->RemoveUnit(this, /*deploy=*/true);
  Fly(midPoint, object->Position() + Vec2{Aside(), kAhead}, &U30Drone::ChangeTarget);
}

void U30Drone::ChangeTarget() {
  constexpr float kShortOf = 2;  // world units
  // Stops a drone that was called back, whichever callback leads here.
  if (!canAttack) return;
  Target = GameSpawn::Instance()->GetRandomEnemy(isFake);
  if (!Target) return GameSpawn::Instance()->RemoveUnit(this, /*deploy=*/true);
  const Vec2 from = object->Position(), to = Target->object->Position();
  // Stops 2 units before the target: from (0, 0) to an enemy at (0, 10) the flight ends at (0, 8).
  Fly(from + Vec2{Aside(), Aside()}, to - (to - from).Normalized() * kShortOf, &U30Drone::AttackOnChanage);
}

void U30Drone::OnAttackCompleted() {
  canAttack = true;
  ChangeTarget();
}

void U30Drone::AttackOnChanage() { u30ChildAttackLink->ForceShot(); }

// A sting under way is given up, or its end would send the drone on.
void U30Drone::Deactive() {
  // Cleared before the attack is destroyed, since EndAttack calls ChangeTarget, which would pick a
  // new enemy.
  canAttack = false;
  Target = nullptr;
  u30ChildAttackLink->DestroyAttack();
  Anim->Restart();
  // Without a parent there is nowhere to fly, so it ends where it is.
  if (!parentDrone) return MergeDrone();
  const float side = RandomHelper::Range(1, 3) == 1 ? 1 : -1;
  Fly(object->Position() + Vec2{side, -side}, parentDrone->object->Position(), &U30Drone::MergeDrone);
}

void U30Drone::MergeDrone() {
  constexpr float kHeals = 0.05f;  // part of max HP
  Died();
  if (parentDrone && healHpOnDeactive) parentDrone->healthBase->ChangePercentHp(kHeals, HitType::Heal);
}

void U30Drone::Died() {
  // Both the timer and lost health can end a drone; the second call must not remove it again.
  if (IsDied) return;
  UBase::Died();
  GameSpawn::Instance()->RemoveUnit(this, /*deploy=*/false);
}

void U30Drone::Fly(Vec2 middle, Vec2 end, void (U30Drone::*then)()) {
  constexpr float kSeconds = 1;
  posEnd = end;
  // The flight before this one must not finish as well, or its callback would start a second chain
  // of steps beside the new one.
  KillTweens(object);
  // A flight takes one second whatever its length, so far targets are approached faster.
  MoveAlong(object, {middle, end}, kSeconds).Then({this, then});
}

void U30Drone::EachFrame() {
  const Vec2 way = (Target ? Target->object->Position() : posEnd) - object->Position();
  // A zero vector has no direction, so the drone keeps the rotation it has.
  if (way != Vec2{}) object->SetRotation(SignedAngle({0, 1}, way));
}

// ---- U30ChildAttackLink

void U30ChildAttackLink::ForceShot() {
  uBase->ChangeState(UnitState::Attack);
  PlayAttackAnim();
}

void U30ChildAttackLink::EndAttack() {
  UAttackLink::EndAttack();
  // Comes after the base has closed the attack, because this already begins the next approach.
  static_cast<U30Drone*>(uBase)->ChangeTarget();
}

}  // namespace Vastel
