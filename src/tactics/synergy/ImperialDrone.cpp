/*
 * Lets a drone strike its owner's target and draws the beam between them. AttackTarget only starts
 * the attack clip; the clip's ATTACK event comes back through OnAnimEvent to Strike, which fires
 * the beam and deals the damage through the owner. SetOwner has to be called before AttackTarget,
 * which reads the owner unchecked.
 */
#include "tactics/synergy/ImperialDrone.h"

#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterAttack.h"
#include "engine/content/Clips.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundIG.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(ImperialDroneLink, Component, duration, maxWidth, line, effect, muzzle)
FIELDS(ImperialDrone, Component, gun, anim, sound)

// ---- ImperialDroneLink

void ImperialDroneLink::Shot() {
  // Has to start before ShowBeam, which lasts only as long as this cooldown.
  durationCd.StartCd(duration);
  if (muzzle) muzzle->Play();
  UpdateLine();
  Start(ShowBeam());
}

void ImperialDroneLink::UpdateLine() {
  if (!target) return;
  if (line) {
    line->inWorld = true;
    line->width = maxWidth;
    line->points = {object->Position(), target->Position()};
  }
  if (!effect) return;
  effect->object->SetPosition(target->Position());
  effect->Play();
}

Routine ImperialDroneLink::ShowBeam() {
  // Ends early if the target disappears; either way EndLink below takes the beam away.
  while (durationCd.IsCd() && target) {
    durationCd.Cd();
    co_await NextFrame();
  }
  EndLink();
}

void ImperialDroneLink::EndLink() {
  if (effect) effect->Stop();
  if (muzzle) muzzle->Stop();
  // Zero width hides the line; UpdateLine restores maxWidth at the next shot.
  if (line) line->width = 0;
}

// ---- ImperialDrone

void ImperialDrone::WhenStarted() {
  if (anim) anim->onEvent.AddOnce({this, &ImperialDrone::OnAnimEvent});
}

void ImperialDrone::SetOwner(UBase* unit) {
  owner = unit;
  object->SetParent(unit->object);
}

void ImperialDrone::Active() {
  object->SetActive(true);
  if (anim) anim->Play("idle", /*loop=*/true);
}

void ImperialDrone::AttackTarget() {
  if (anim && owner->Target && !owner->Target->IsDied) anim->Play("attack");
}

void ImperialDrone::OnAnimEvent(Name, Name event) {
  if (event == AnimationEventName::ATTACK) Strike();
  if (event == AnimationEventName::End) anim->Play("idle", /*loop=*/true);
}

void ImperialDrone::Strike() {
  // Checked again because the owner or its target may have fallen between the start of the clip
  // and this event.
  if (!GameManager::Instance()->IsCombating || !owner || owner->IsDied || !owner->HasTarget()) return;
  if (gun) {
    gun->target = owner->Target->object;
    gun->Shot();
  }
  SoundIG::Instance()->PlayEffect(sound);
  const TacticSystem& tactics = *TacticSystem::Instance();
  hit.SetInfo(PercentOf(owner->GetAp(), tactics.imperialDroneAtk), owner, HitType::Skill);
  // Held before the damage, which may kill the target or change the owner's choice; if the victim
  // is gone, no MP is burnt.
  LifeRef<CharacterBase> victim = owner->Target;
  owner->Damage(hit);
  if (tactics.isImperialDroneBurnMp && victim) victim->attackBase->ForceAddMp(-tactics.imperialDroneBurnMpTargetValue);
}

void ImperialDrone::Died() {
  // A second call does nothing, so the drone goes back to the pool only once.
  if (IsDied) return;
  IsDied = true;
  if (gun) {
    gun->StopRoutines();
    // The stopped routine can no longer reach its own EndLink, so the beam has to be ended by hand
    // before the drone is recycled.
    gun->EndLink();
  }
  Pool::Recycle(this);
}

}  // namespace Vastel
