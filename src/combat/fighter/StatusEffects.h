#pragma once
#include <memory>
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "engine/core/Object.h"
#include "framework/core/Countdowner.h"
#include "framework/core/Stat.h"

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
  CharacterStatusEffectItem(StatusEffectType type, HitType hitType = HitType::Normal) : Type(type), hitType(hitType) {}

  Optional<SceneObject> effect;  // what is seen of it
  const StatusEffectType Type;
  const HitType hitType;  // of its damage
  LifeRef<CharacterBase> owner;
  Countdowner durationCd, deltaCd;
  float deltaShot = 0;  // seconds between two ticks
  int effectValue = 0, stack = 0;
  bool active = false;

  void Apply(CharacterBase* owner, float duration, float deltaShot, int effectValue);
  void Updating();
  void End();
  void PlayEffect(bool shown) {
    if (effect) effect->SetActive(shown);
  }

 protected:
  virtual void OnApply() {}
  virtual void DeltaShot() {}
  virtual void OnEnd() {}  // takes back all that was applied

  // What it adds to a stat of its fighter, once for each application.
  std::shared_ptr<StatModifier> stat = StatModifier::Make(0, StatModType::PercentAdd);
};

// Damage over time: a share of max HP.
class CharacterStatusBurn : public CharacterStatusEffectItem {
 public:
  using CharacterStatusEffectItem::CharacterStatusEffectItem;
  CharacterStatusBurn() : CharacterStatusEffectItem(StatusEffectType::Burn, HitType::Burn) {}

 protected:
  void DeltaShot() override;
};
class CharacterStatusBurnTime : public CharacterStatusBurn {
 public:
  CharacterStatusBurnTime() : CharacterStatusBurn(StatusEffectType::BurnTime, HitType::Skill) {}
};
// Damage over time that also lowers attack by a tenth for each stack.
class CharacterStatusPoison : public CharacterStatusBurn {
 public:
  using CharacterStatusBurn::CharacterStatusBurn;
  CharacterStatusPoison() : CharacterStatusBurn(StatusEffectType::Poison, HitType::Poison) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
class CharacterStatusFreeze : public CharacterStatusPoison {
 public:
  CharacterStatusFreeze() : CharacterStatusPoison(StatusEffectType::Freeze, HitType::Freeze) {}
};

// No normal attacks.
class CharacterStatusDisarm : public CharacterStatusEffectItem {
 public:
  CharacterStatusDisarm() : CharacterStatusEffectItem(StatusEffectType::Disarm) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
// Stands still. The stuns share one switch: the first that ends frees the fighter.
class CharacterStatusStun1 : public CharacterStatusEffectItem {
 public:
  using CharacterStatusEffectItem::CharacterStatusEffectItem;
  CharacterStatusStun1() : CharacterStatusEffectItem(StatusEffectType::Stun1) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
class CharacterStatusStunFuture : public CharacterStatusStun1 {
 public:
  CharacterStatusStunFuture() : CharacterStatusStun1(StatusEffectType::StunFuture) {}
};
class CharacterStatusStrikerStun : public CharacterStatusStun1 {
 public:
  CharacterStatusStrikerStun() : CharacterStatusStun1(StatusEffectType::StrikerStun) {}
};
// Cannot use its skill.
class CharacterStatusSilent : public CharacterStatusEffectItem {
 public:
  CharacterStatusSilent() : CharacterStatusEffectItem(StatusEffectType::Silent) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
// Nobody's target.
class CharacterStatusInvisible : public CharacterStatusEffectItem {
 public:
  CharacterStatusInvisible() : CharacterStatusEffectItem(StatusEffectType::Invisible) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};

// More attack, evasion, crits: each application adds its share once more.
class CharacterStatusBuffAtk : public CharacterStatusEffectItem {
 public:
  CharacterStatusBuffAtk() : CharacterStatusEffectItem(StatusEffectType::BuffAtk) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
class CharacterStatusBuffEvasion : public CharacterStatusEffectItem {
 public:
  CharacterStatusBuffEvasion() : CharacterStatusEffectItem(StatusEffectType::BuffEvasion) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
class CharacterStatusBuffCrit : public CharacterStatusEffectItem {
 public:
  CharacterStatusBuffCrit() : CharacterStatusEffectItem(StatusEffectType::BuffCrit) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
// The beasts' fury: faster attacks and regeneration.
class CharacterStatusBuffBeast : public CharacterStatusEffectItem {
 public:
  CharacterStatusBuffBeast() : CharacterStatusEffectItem(StatusEffectType::BuffBeast) {}

 protected:
  void OnApply() override;
  void OnEnd() override;
};
// A vanguard's barrier that grows again at every tick.
class CharacterStatusBuffBarrier : public CharacterStatusEffectItem {
 public:
  CharacterStatusBuffBarrier() : CharacterStatusEffectItem(StatusEffectType::BuffBarrier) {}

 protected:
  void OnApply() override;
  void DeltaShot() override;
  void OnEnd() override;

 private:
  void OnBarrierChanged();
};

// Carries the 15 kinds for one fighter and runs them while a wave is fought.
class CharacterStatusEffect : public Component {
 public:
  std::vector<Ref<CharacterStatusEffectItem>> effects;  // in the order of StatusEffectType
  bool active = false;                                  // some effect may be running

  void Initialize();
  void Updating();
  void AddEffect(StatusEffectType type, CharacterBase* owner, float duration, float deltaShot, int value);
  void Unbinding() { EndAllEffect(); }
  void EndAllEffect();
};

}  // namespace Vastel
