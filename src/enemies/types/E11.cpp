/*
 * Gives the enemy a barrier worth a share of its ability power, with an effect shown while it
 * holds, and lets another form play an effect with its attack.
 */
#include "enemies/types/E11.h"

#include "combat/effects/EffectPlayers.h"
#include "combat/shots/FrontBullet.h"
#include "enemies/EBase.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(E11Skill, EAttackComponent, effect, percentBuff)
FIELDS(E9_11Attack, EAttackNonBullet, efAttack)

// What is left of the last barrier counts too, as far as both together hold.
void E11Skill::Shot() {
  const int value = Part(percentBuff, eBase->GetAp());
  // Listens before the barrier changes, so that this first change already switches the effect on.
  eBase->Health->onBarriered.AddOnce({this, &E11Skill::ShieldActive});
  eBase->Stat->AddMaxBarrier(value);
  eBase->Health->ChangeBarrier(value);
  PlaySkillSound();
}

void E11Skill::ShieldActive() {
  if (effect) effect->SetActive(eBase->Health->HasBarrier());
}

void E11Skill::Unbinding() {
  // Removed while ShieldActive still listens, so that it can switch the effect off.
  eBase->Health->RemoveBarrier();
  eBase->Health->onBarriered.Remove({this, &E11Skill::ShieldActive});
  EAttackComponent::Unbinding();
}

void E9_11Attack::PlayEffect() {
  if (efAttack) efAttack->Play();
}

}  // namespace Vastel
