/*
 * Runs two beam attacks, a spark effect for a direct blow, and the clips of the laser. E08Anim
 * opens, loops a pose while the laser of EnemyLaserSkill is on, and closes when EndLink calls
 * ForceCloseSkill. E_8_8Skill instead chains effects from unit to unit and starts one damage
 * routine for each, all sharing two timers.
 */
#include "enemies/types/E08Beams.h"

#include <array>

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "enemies/EHealth.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(E08Anim, EAnim, openSkillAnim, closeAnim)
FIELDS(EnemyLaserSkill, EAttackLink)
FIELDS(E_8_8Attack, EAttackNonBullet, effect)
FIELDS(E_8_8Skill, EAttackComponent, percentDamage, duration, deltaShot, fBFEffects)
FIELDS(E_8_Base, EBase, skill)

// ---- The laser

void E08Anim::AttackSkill(bool) {
  if (!GameManager::Instance()->WaveEnding) SetAnim(openSkillAnim, /*loop=*/false, /*toIdle=*/false);
}

void E08Anim::OnAnimEvent(Name clip, Name event) {
  if (Beaming()) return;  // only a pose: it neither strikes nor ends
  // Read before the base handler runs, since that may change the target.
  const bool aimed = eBase->HasTarget();
  EAnim::OnAnimEvent(clip, event);
  if (event != AnimationEventName::ABILITY || eBase->IsDied) return;
  Unlocking();
  SetAnim(attackState, /*loop=*/true, /*toIdle=*/false);
  // The pose is set even without a target, because ForceCloseSkill does nothing unless it is
  // looping.
  if (!aimed) ForceCloseSkill();
}

void E08Anim::ForceCloseSkill() {
  if (!Beaming()) return;
  Unlocking();
  SetAnim(closeAnim, /*loop=*/false, /*toIdle=*/false);
  LockCurrent();
}

void EnemyLaserSkill::OnStartPlayAnim() {
  EAttackLink::OnStartPlayAnim();
  PlaySkillSound();
}

void EnemyLaserSkill::DeltaShot() {
  if (!eBase->HasTarget()) return;
  EAttackLink::DeltaShot();
  eBase->Health->ChangeHp(hit.Damage(), HitType::Heal);
}

void EnemyLaserSkill::EndLink() {
  EAttackLink::EndLink();
  eBase->Need<E08Anim>()->ForceCloseSkill();
}

void EnemyLaserSkill::EachFrame() {
  // Takes away a beam that is still drawn after its target has gone.
  if (line && line->width > 0 && !FarEnd()) Hide();
}

CharacterBase* EnemyLaserSkill::FarEnd() const { return eBase && eBase->HasTarget() ? eBase->Target.get() : nullptr; }

// ---- The sparks

void E_8_8Attack::Initialize() {
  EAttackNonBullet::Initialize();
  effect->Init();
}

void E_8_8Attack::PlayEffect() { effect->SetTarget(firePoint->Position(), eBase->Target->object->Position()); }

void E_8_8Attack::EndAttack() {
  effect->EndEffect();
  effect->Init();
  EAttackNonBullet::EndAttack();
}

void E_8_8Skill::Shot() {
  std::array<UBase*, kLinks> units{};
  size_t count = 0;
  auto away = [this](const UBase* unit) { return Distance(unit->object->Position(), object->Position()); };
  for (UBase* unit : GameSpawn::Instance()->units) {
    // Units are taken in list order up to three, or fewer if there are fewer beams; distance only
    // sorts those taken.
    if (!unit || unit->IsDied || !unit->isUsing || count == std::min(kLinks, fBFEffects.size())) continue;
    size_t place = count++;
    // Insertion sort, nearest first: distances 5, 2, 4 become 5, then 2 5, then 2 4 5, and the
    // chain runs through the units in that order.
    for (; place > 0 && away(units[place - 1]) > away(unit); place--) units[place] = units[place - 1];
    units[place] = unit;
  }
  if (count > 0) PlaySkillSound();
  SceneObject* start = eBase->object;
  for (size_t i = 0; i < count; i++) {
    SceneObject* end = units[i]->object;
    fBFEffects[i]->SetTarget(start, end);
    // The links split the total time evenly: 3 seconds over three units give 1 second each.
    fBFEffects[i]->SetTarget(start->Position(), end->Position(), duration / static_cast<float>(count));
    durationCd.StartCd(duration);
    deltaShotCd.StartCd(deltaShot);
    Start(IEAttack(units[i]));
    start = end;
  }
}

Routine E_8_8Skill::IEAttack(LifeRef<CharacterBase> unit) {
  while (durationCd.IsCd() && unit && !unit->IsDied) {
    // Each running routine advances the shared timers once a frame, so three routines advance them
    // three times. The one that finds the tick due restarts it and strikes its own unit.
    durationCd.Cd();
    deltaShotCd.Cd();
    if (deltaShotCd.IsOut()) {
      deltaShotCd.StartCd(deltaShot);
      hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
      unit->HitDam(hit);
    }
    co_await NextFrame();
  }
}

void E_8_8Skill::EndBeams() {
  // Only the effects are stopped here; the damage routines go by the timers, which this leaves as
  // they are.
  for (FBFEffect* beam : fBFEffects) {
    beam->EndEffect();
    beam->Init();
  }
}

void E_8_8Skill::Unbinding() {
  EndBeams();
  EAttackComponent::Unbinding();
}

}  // namespace Vastel
