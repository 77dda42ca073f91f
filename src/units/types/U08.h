#pragma once
#include "units/ClassUnits.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"

namespace Vastel {

// Watt, an astronaut who throws sparks. With the energize talent every skill comes twice.
class U08Base : public EnergizeUnit<UBase> {};

// A crackling field that hurts every enemy on its cells until it fades or the wave is over.
class U08SkillAdapter : public Component {
 public:
  Optional<SceneObject> effect, effectlv3, effectlv5;  // by ability level: the short one, the long one, the wide one
  Optional<SoundItem> soundSource;

  void Initialize();
  void Apply(int level, float duration, float deltaShot, int posX, int posY, const HitInfor& hit);
  void EachFrame() override;

 private:
  void Tick();

  HitInfor hitInfo;
  Countdowner durationCd;
  Countdowner deltaCd;  // goes on where the last field of this copy left it
  float deltaShot = 0;
  int posX = 0, posY = 0;
  int level = 0;
};

// Puts such a field on its target, wherever that is.
class U08Skill : public UAttackComponent {
 public:
  std::vector<int> damageLevel;                              // percent of ability power
  float duration = 2, level3Duration = 3, deltaShot = 0.3f;  // seconds
  Optional<U08SkillAdapter> adapter;

  void OnCreate() override;
  void OnAttackTypeChange() override { ReachEverywhere(); }
  void OnStartPlayAnim() override;
  void Shot() override;

 private:
  void MakeField();
  int posX = 0, posY = 0;  // the cell it aims at
};

}  // namespace Vastel
