/*
 * Runs a lasting aura skill and the clips around it. The opening clip's ability event starts the
 * locked holding clip, while the skill's routine pauses the unit and pulses for three seconds.
 * Each pulse searches the circle anew, so whoever walks in or out counts from the next pulse on.
 */
#include "units/types/U31.h"

#include "battle/flow/GameManager.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"
#include "units/UHealth.h"

namespace Vastel {

FIELDS(U31Anim, UAnim, open_, close_)
FIELDS(U31Skill, UAttackBaseNonBullet, damageLevel, percentHealth, rangeSkill, fxSkill)

void U31Anim::AttackSkill(bool) {
  if (GameManager::Instance()->WaveEnding) return;
  SetAnim(open_, /*loop=*/false, /*toIdle=*/false);
  SetAttackSpeed();
}

void U31Anim::OnAnimEvent(Name clip, Name event) {
  UAnim::OnAnimEvent(clip, event);
  if (event == AnimationEventName::ABILITY) PlayLocked(skillState);
}

Routine U31Skill::AttackSkill() {
  constexpr float kDuration = 3, kPulse = 0.1f;  // seconds
  uBase->Pause();
  PlaySkillSound();
  ShowAura(true);
  ticks.Start(kDuration, kPulse);
  while (ticks.Lasts()) {
    co_await NextFrame();
    if (ticks.Advance()) Pulse();
  }
  ShowAura(false);
  // The closing clip plays only if EndPause agrees.
  if (EndPause()) uanim->PlayLocked(uBase->Need<U31Anim>()->close_);
}

void U31Skill::Pulse() {
  Triggers::InCircle(object->Position(), rangeSkill, found);
  // One search serves both loops; units at full health are passed over.
  for (Collider* body : found)
    if (auto* unit = body->Get<UBase>(); unit && unit->Health->Ratio() < 1)
      unit->Health->ChangePercentHp(percentHealth, HitType::Heal);
  hit.SetInfo(SkillDamage(damageLevel, percentDamage), uBase, hitType);
  for (Collider* body : found)
    if (auto* enemy = body->Get<EBase>()) enemy->HitDam(hit);
}

void U31Skill::Unbinding() {
  UAttackBaseNonBullet::Unbinding();
  // A routine that is cut short never reaches its own ShowAura(false).
  ShowAura(false);
}

void U31Skill::ShowAura(bool shown) {
  if (fxSkill) fxSkill->SetActive(shown);
}

}  // namespace Vastel
