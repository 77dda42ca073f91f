/*
 * Plays a unit's clips and turns their attack event into the unit's normal attack. Attack clips
 * run at the card's attack speed, so a blow's timing follows the animation.
 */
#include "units/UAnim.h"

#include "battle/flow/GameManager.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(UAnim, BaseAnim)

void UAnim::OnSpawned() {
  BaseAnim::OnSpawned();
  uBase = static_cast<UBase*>(character);
}

void UAnim::AttackBase(bool toIdle) {
  // A late call must not start a swing once the unit has left the attack state.
  if (uBase->state != UnitState::Attack) return;
  BaseAnim::AttackBase(toIdle);
  SetAttackSpeed();
}

void UAnim::AttackSkill(bool toIdle) {
  if (GameManager::Instance()->WaveEnding) return;
  BaseAnim::AttackSkill(toIdle);
  SetAttackSpeed();
}

// An attack speed of 100 plays clips at their own pace, 150 at 1.5 times it.
void UAnim::SetAttackSpeed() { SetTimeScale(static_cast<float>(uBase->data->GetAspd()) / 100); }

void UAnim::OnAnimEvent(Name clip, Name event) {
  BaseAnim::OnAnimEvent(clip, event);
  if (event == AnimationEventName::ATTACK) uBase->OnNormalAttack();
}

void UAnim::ForceEnd() {
  BaseAnim::ForceEnd();
  if (!uBase->HasTarget()) uBase->ForceFindTarget();
}

void UAnim::Restart() {
  Unlocking();
  Idle();
}

void UAnim::Cheer(float seconds) {
  if (IsAttacking()) return;
  Unlocking();
  // The scale of the last attack would otherwise carry over to this clip.
  SetTimeScale(Constant::AnimTimeScale);
  SetAnim("cheer", /*loop=*/true, /*toIdle=*/false);
  Lock(seconds);
}

void UAnim::PlayLocked(Name clip) {
  Unlocking();
  SetAnim(clip, /*loop=*/false, /*toIdle=*/false);
  LockCurrent();
}

}  // namespace Vastel
