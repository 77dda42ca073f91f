/*
 * Plays the attack and skill sounds of a fighter, with variants that add a second skill sound on
 * another source, after a delay or at the skill's end. Starting a sound first checks the player's
 * effect switch and, but for one variant, that the fighter is active.
 */
#include "framework/sound/SoundItem.h"

#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/sound/SoundManager.h"

namespace Vastel {

bool SoundItem::Audible() const { return object->IsActive() && SoundManager::SoundEffectEnable(); }

void SoundItem::PlayOnce(const Ref<SoundSource>& source, const SoundClip& clip) {
  // Source and clip may each be left out in the data; the sound is then skipped.
  if (source && clip) source->PlayOnce(clip);
}

void SoundItem::PlayAttack() {
  if (Audible()) PlayOnce(source, attack);
}

void SoundItem::PlaySkill() {
  if (Audible()) PlayOnce(sourceSkill, skill);
}

// Does not ask Audible, so sounds also end after effects were switched off or the fighter was
// hidden.
void SoundItem::StopSound() {
  if (source) source->Stop();
  if (sourceSkill) sourceSkill->Stop();
}

void SecondSkillSound::StartSkill2() {
  if (!Audible() || !source2) return;
  source2->clip = skill2;
  source2->Play();
}

void SecondSkillSound::PlayBoth() {
  // Names the base class on purpose: a virtual call from SoundU08Item::Land would reach its
  // delayed PlaySkill and schedule Land again and again.
  SoundItem::PlaySkill();
  StartSkill2();
}

void SecondSkillSound::StopSound() {
  SoundItem::StopSound();
  if (source2) source2->Stop();
}

void SoundU24Item::PlaySoundEndSkill() {
  if (Audible()) PlayOnce(sourceSkill, skill2);
}

void SoundU08Item::PlaySkill() {
  if (Audible()) After(delayTime, this, {this, &SoundU08Item::Land});
}

void SoundU08Item::Land() {
  // The battle may have ended during the delay. PlayBoth checks Audible once more for the same
  // reason.
  if (Links().isCombating()) PlayBoth();
}

void SoundU10Item::PlaySkill() {
  // The sources are crossed here: the skill sounds on source2 and its end on the attack's source.
  if (Audible()) PlayOnce(source2, skill);
}

void SoundU10Item::PlaySoundEndSkill() {
  if (Audible()) PlayOnce(source, skill2);
}

void SoundU26Item::PlaySoundSkill2() {
  // Asks only for the switch, so the fighter need not be active.
  if (SoundManager::SoundEffectEnable()) PlayOnce(source2, skill2);
}

FIELDS(SoundItem, Component, source, sourceSkill, attack, skill)
FIELDS(SecondSkillSound, SoundItem, skill2, source2)
FIELDS(SoundU24Item, SecondSkillSound)
FIELDS(SoundU08Item, SecondSkillSound, delayTime)
FIELDS(SoundU10Item, SecondSkillSound)
FIELDS(SoundU26Item, SecondSkillSound)

}  // namespace Vastel
