/*
 * Hurts all enemies in a field around the unit at fixed intervals. Shot shows the field and starts
 * the routine, the collider lists who touches it, and DeltaShot hits those on the list. The clips
 * open before the field and close after it; hiding the field empties its list.
 */
#include "units/types/U21.h"

#include "battle/flow/GameManager.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "units/UAttack.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U21Base, RaiderBase)
FIELDS(U21Anim, UAnim, openSkillAnim, closeAnim)
FIELDS(U21SkillCollider, Component)
FIELDS(U21Skill, UAttackComponent, damageLevel, percentDamage, duration, deltaShot, skillCollider, skillColliderMaxLv)

void U21Anim::AttackSkill(bool) {
  // Without full mana the skill becomes a plain attack. The type has to change before ChooseAttack
  // is asked again.
  if (uBase->Attack->ManaRatio() < 1) {
    uBase->Attack->ResetUltimate();
    uBase->Attack->ChangeAttackType(/*skill=*/false);
    return uBase->Attack->ChooseAttack();
  }
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(openSkillAnim, /*loop=*/false, /*toIdle=*/false);
  AddAnim(skillState, /*loop=*/true, /*delay=*/0);
  SetAttackSpeed();
}

void U21SkillCollider::TouchBegins(Collider& other) {
  if (auto* enemy = other.Get<EBase>()) enemies.push_back(enemy);
}

void U21SkillCollider::TouchEnds(Collider& other) {
  // Also drops references whose enemy is already gone.
  std::erase_if(enemies, [&](CharacterBase* enemy) { return !enemy || enemy->object == other.object; });
}

void U21Skill::Shot() {
  // The list was emptied when the field was last hidden, so it fills only with those who touch it
  // from now on.
  Area()->object->SetActive(true);
  ticks.Start(duration, deltaShot);
  PlaySkillSound();
  Start(IEAttack());
}

// The closing clip ends the attack.
Routine U21Skill::IEAttack() {
  while (ticks.Lasts()) {
    if (ticks.Advance()) DeltaShot();
    co_await NextFrame();
  }
  Area()->object->SetActive(false);
  StopSound();
  uanim->PlayLocked(uBase->Need<U21Anim>()->closeAnim);
}

void U21Skill::DeltaShot() {
  hitInfor.SetInfo(SkillDamage(damageLevel, percentDamage), uBase, HitType::Skill);
  // A reference and not a copy, so that the loop sees the list shrink under it.
  const auto& inside = Area()->enemies;
  for (size_t i = 0; i < inside.size(); i++)  // the last one's death ends the wave and empties the list
    if (inside[i]) inside[i]->HitDam(hitInfor);
}

void U21Skill::EndAttack() {
  UAttackComponent::EndAttack();
  // Needed for an attack that ends before the routine has hidden the field itself.
  Area()->object->SetActive(false);
}

void U21Skill::Unbinding() {
  UAttackComponent::Unbinding();
  Area()->object->SetActive(false);
}

}  // namespace Vastel
