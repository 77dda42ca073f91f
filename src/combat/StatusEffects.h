#pragma once
#include <memory>
#include <vector>

#include "combat/HitInfor.h"
#include "engine/Object.h"
#include "framework/Countdowner.h"

namespace engine {
class Particles;
}

namespace Vastel {

class CharacterBase;

// The number of a kind is the place of its item in the holder.
enum class StatusEffectType {
  Burn,
  Disarm,
  Poison,
  BuffAtk,
  Stun1,
  StunFuture,
  Freeze,
  BuffBeast,
  BurnTime,
  BuffBarrier,
  Silent,
  Invisible,
  BuffCrit,
  BuffEvasion,
  StrikerStun
};

// One kind of timed state on a fighter. Applying a running one makes it longer and adds a stack.
class CharacterStatusEffectItem : public Component {
 public:
  std::vector<Ref<Particles>> effect;  // the first one is what is seen
  StatusEffectType Type{};
  HitType hitType = HitType::Normal;  // of its damage or healing
  LifeRef<CharacterBase> owner;
  Countdowner durationCd, deltaCd;
  float durationShot = 0, deltaShot = 0;  // seconds: as last applied; between two ticks
  int effectValue = 0, stack = 0;
  bool active = false;

  virtual void Init();
  virtual void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue);
  virtual void Updating();
  virtual void DeltaShot();
  virtual void End();
  virtual void PlayEffect(bool active);

 protected:
  void DamageShare(HitType type);  // effectValue percent of max HP for each stack
};

// Damage over time.
class CharacterStatusBurn : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void DeltaShot() override;
};
class CharacterStatusBurnTime : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void DeltaShot() override;
};
// Damage over time that also lowers attack by a tenth for each stack.
class CharacterStatusPoison : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override;
  void End() override;

 protected:
  std::shared_ptr<StatModifier> atk;
};
class CharacterStatusFreeze : public CharacterStatusPoison {
 public:
  void Init() override;
};
// No normal attacks.
class CharacterStatusDisarm : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;
};
// Stands still. The stuns share one switch: the first that ends frees the fighter.
class CharacterStatusStun1 : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;
};
class CharacterStatusStunFuture : public CharacterStatusStun1 {
 public:
  void Init() override;
};
class CharacterStatusStrikerStun : public CharacterStatusStun1 {
 public:
  void Init() override;
};
// Cannot use its skill.
class CharacterStatusSilent : public CharacterStatusEffectItem {
 public:
  Optional<SceneObject> silentEffect;
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;
};
// Nobody's target.
class CharacterStatusInvisible : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;
};
// More attack; each application adds its share, the end takes all of them back.
class CharacterStatusBuffAtk : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;

 private:
  std::shared_ptr<StatModifier> stat;
};
class CharacterStatusBuffEvasion : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;

 private:
  std::shared_ptr<StatModifier> stat;
};
class CharacterStatusBuffCrit : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;

 private:
  int added = 0;  // percent points since the last end
};
// The beasts' fury: faster attacks and regeneration.
class CharacterStatusBuffBeast : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override {}
  void End() override;

 private:
  std::shared_ptr<StatModifier> aspdStat;
};
// A vanguard's barrier that grows again at every tick.
class CharacterStatusBuffBarrier : public CharacterStatusEffectItem {
 public:
  void Init() override;
  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue) override;
  void DeltaShot() override;
  void End() override;

 private:
  void Watch();
  void OnBarrierChanged(float);
};

// Carries the 15 kinds for one fighter and runs them while a wave is fought.
class CharacterStatusEffect : public Component {
 public:
  std::vector<Ref<CharacterStatusEffectItem>> effects;  // in the order of StatusEffectType
  bool active = false;                                  // some effect was added in this life

  void Initialize();
  void Updating();
  void AddEffect(StatusEffectType type, CharacterBase* owner, float duration, float deltaShot, int value);
  void Unbinding() { EndAllEffect(); }
  void EndAllEffect();
};

}  // namespace Vastel
