#pragma once
#include "framework/sound/SoundItem.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// The second sound comes with the skill, and again whenever the skill strikes.
class SoundItem2Skill : public SecondSkillSound {
 public:
  void PlaySkill() override { PlayBoth(); }
  void PlaySoundSkill2() override { StartSkill2(); }
};

// Both skill sounds at once.
class SoundE_6_12Item : public SecondSkillSound {
 public:
  void PlaySkill() override;
};

class SoundU13Item : public SoundE_6_12Item {};

// Its attack goes on for two rounds of the clip.
class SoundU21Item : public SoundItem {
 public:
  void PlayAttack() override;

 private:
  void StopAttack();
};

// Burns as long as it is told to.
class SoundU06 : public SoundItem {
 public:
  Optional<SoundSource> sourceSkill2;
  void PlayBurnSound() override;
  void StopBurnSound();
  void StopSound() override;
};

}  // namespace Vastel
