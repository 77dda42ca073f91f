/*
 * Adds second skill sounds, a looping attack and a burn sound to the basic sound item. Starting a
 * sound here depends on a check that sound is on; stopping does not, so a running sound can be
 * ended after sound was switched off.
 */
#include "framework/spare/SoundItems.h"

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

FIELDS(SoundItem2Skill, SecondSkillSound)
FIELDS(SoundE_6_12Item, SecondSkillSound)
FIELDS(SoundU13Item, SecondSkillSound)
FIELDS(SoundU21Item, SoundItem)
FIELDS(SoundU06, SoundItem, sourceSkill2)

void SoundE_6_12Item::PlaySkill() {
  SoundItem::PlaySkill();
  if (Audible()) PlayOnce(sourceSkill, skill2);
}

void SoundU21Item::PlayAttack() {
  if (!Audible() || !source) return;
  source->clip = attack;
  source->loop = true;
  source->Play();
  // The loop has no end of its own; this timer gives it one, after 3 seconds for a clip of 1.5.
  After(2 * attack.Length(), this, {this, &SoundU21Item::StopAttack});
}

void SoundU21Item::StopAttack() {
  if (source) source->Stop();
}

void SoundU06::PlayBurnSound() {
  if (sourceSkill2 && SoundManager::SoundEffectEnable()) sourceSkill2->Play();
}

void SoundU06::StopBurnSound() {
  if (sourceSkill2) sourceSkill2->Stop();
}

void SoundU06::StopSound() {
  SoundItem::StopSound();
  StopBurnSound();
}

}  // namespace Vastel
