/*
 * Turns a normal attack into one that hits around the target while a flag is set. The skill sets
 * the flag through BeSpecialFor on the unit's normal attack, and Special clears it when the time
 * is up. Shot asks StrikesSpecial each time, so a derived attack can decide blow by blow.
 */
#include "units/types/U33.h"

#include "battle/board/BackgroundHitBox.h"
#include "combat/shots/BulletBase.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "units/UAttack.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(U33Attack, UAttackBaseNonBullet, special, specialEffect, specialLevel)
FIELDS(U33Skill, UAttackBaseNonBullet, duration)

void U33Attack::Shot() {
  if (!StrikesSpecial()) return UAttackBaseNonBullet::Shot();
  if (!uBase->HasTarget()) return;
  for (BackgroundHitBox* cell : CellOf(uBase->Target)->Edge) {
    const LifeRef<CharacterBase> beside = cell->GetE(/*isFake=*/false);
    if (!beside) continue;
    PlayEffect();
    ShowBurst(specialEffect, beside->object->Position());
    // At the default level of 100 percent this equals the usual blow.
    hit.SetInfo(PercentOf(Part(percentDamage, uBase->GetDamage()), AtLevel(specialLevel)), uBase, hitType);
    TakeHit();
    // Asked again, because TakeHit ran in between and the neighbour may be dead by now.
    if (beside) beside->HitDam(hit);
    PlayAttackSound();
  }
}

Routine U33Attack::Special(float seconds) {
  SetSpecialAttack(true);
  co_await Wait(seconds);
  SetSpecialAttack(false);
}

void U33Attack::SetSpecialAttack(bool status) {
  isSpecialAttack = status;
  if (special) special->SetActive(status);
}

void U33Attack::Unbinding() {
  UAttackBaseNonBullet::Unbinding();
  SetSpecialAttack(false);
}

void U33Skill::Shot() {
  PlaySkillSound();
  uattack->normalAttack->Need<U33Attack>()->BeSpecialFor(duration);
}

}  // namespace Vastel
