/*
 * Holds a fighter's sound sources and clips; the hooks with empty bodies do nothing unless a
 * derived class overrides them.
 */
#pragma once
#include "engine/Sound.h"
#include "framework/Vastel.h"

namespace Vastel {

// How a fighter sounds.
class SoundItem : public Component {
 public:
  Optional<SoundSource> source, sourceSkill;
  SoundClip attack, skill;

  virtual void PlayAttack();
  virtual void PlaySkill();
  virtual void PlaySoundEndSkill() {}
  virtual void StopSound();
  virtual void PlayBurnSound() {}
  virtual void PlaySoundSkill2() {}
};

}  // namespace Vastel
