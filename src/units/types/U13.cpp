/*
 * Charges, then hurts everyone in a straight beam at fixed intervals, and gives mana back if one
 * of the ticks killed. OnStartPlayAnim fixes the direction, Shot starts the ticks and the routine,
 * and the routine asks each frame whether a Sweep is due. Sweep leaves hasEnemyDied for EndAttack
 * to pay out.
 */
#include "units/types/U13.h"

#include "combat/fighter/TargetType.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "units/UAnim.h"
#include "units/UAttack.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U13Base, UBase)
FIELDS(U13Skill, UAttackComponent, damageLevel, duration, deltaShot, level5_percentMp, condenseEffect, shotEffect)

void U13Skill::OnStartPlayAnim() {
  UAttackComponent::OnStartPlayAnim();
  Show(condenseEffect);
  // Set once for the whole attack: the beam does not follow a target that moves later. Without a
  // target it goes where the unit's own up points.
  direction = uBase->Target ? (uBase->Target->object->Position() - object->Position()).Normalized() : object->Up();
}

void U13Skill::Shot() {
  hasEnemyDied = false;
  ticks.Resume(duration, deltaShot);
  uanim->SetTimeScale(Constant::AnimTimeScale);
  // The beam is drawn upwards, so its turn is measured from (0, 1).
  if (shotEffect) shotEffect->SetRotation(SignedAngle({0, 1}, direction));
  Show(shotEffect);
  PlaySkillSound();
  Start(IEAttack());
}

Routine U13Skill::IEAttack() {
  HitInfor hit;
  hit.SetInfo(SkillDamage(damageLevel), uBase, HitType::Skill);
  // The beam also stops early, when the unit leaves its attack state.
  while (ticks.Lasts() && uBase->state == UnitState::Attack) {
    if (ticks.Advance()) Sweep(hit);
    co_await NextFrame();
  }
  Show(nullptr);
}

void U13Skill::Sweep(const HitInfor& hit) {
  constexpr float kRadius = 2.5f, kLength = 20;  // world units
  const Vec2 from = object->Position();
  // A circle of radius 2.5 moved along 20 units makes a beam 5 units wide.
  Triggers::AlongCircle(from, from + direction * kLength, kRadius, found);
  for (Collider* body : found) {
    if (!HasTag(body->object, uBase->isFake ? TargetType::Unit : TargetType::Enemy)) continue;
    auto* victim = body->Get<CharacterBase>();
    // A fake unit aims at units, but spares the other fakes among them.
    if (!victim || victim->IsDied || (uBase->isFake && victim->isFake)) continue;
    victim->HitDam(hit);
    if (victim->IsDied) hasEnemyDied = true;
  }
}

void U13Skill::EndAttack() {
  UAttackComponent::EndAttack();
  Show(nullptr);
  // A flag and not a count: three kills still give the mana once. The exchange clears it, so a
  // second call pays nothing.
  if (std::exchange(hasEnemyDied, false)) uattack->ForceAddMp(level5_percentMp);
}

void U13Skill::Unbinding() {
  UAttackComponent::Unbinding();
  Show(nullptr);
  ticks = {};
  hasEnemyDied = false;
}

void U13Skill::Show(const SceneObject* effect) {
  for (SceneObject* each : {condenseEffect.get(), shotEffect.get()})
    if (each) each->SetActive(each == effect);
}

}  // namespace Vastel
