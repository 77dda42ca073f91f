#pragma once
#include "engine/platform/Sound.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The sounds of one fighter. Its kinds below differ in what they play with a skill.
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

 protected:
  bool Audible() const;  // effects are on and the fighter is there
  static void PlayOnce(const Ref<SoundSource>& source, const SoundClip& clip);
};

// A fighter with a second skill sound, which may have a voice of its own.
class SecondSkillSound : public SoundItem {
 public:
  SoundClip skill2;
  Optional<SoundSource> source2;
  void StopSound() override;

 protected:
  void PlayBoth();
  void StartSkill2();
};

// The second one ends the skill.
class SoundU24Item : public SecondSkillSound {
 public:
  void PlaySoundEndSkill() override;
};

// Both a moment later, when the blow lands.
class SoundU08Item : public SecondSkillSound {
 public:
  float delayTime = 0.3f;  // real seconds
  void PlaySkill() override;

 private:
  void Land();
};

class SoundU10Item : public SecondSkillSound {
 public:
  void PlaySkill() override;
  void PlaySoundEndSkill() override;
};

class SoundU26Item : public SecondSkillSound {
 public:
  void PlaySoundSkill2() override;
};

}  // namespace Vastel
