#pragma once
#include <memory>

#include "combat/fighter/HitInfor.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace engine {
class Collider;
}

namespace Vastel {

class BuffAttackEffect;
class CharacterBase;
struct StatModifier;
class UEffect;

// Where a fighter can be hit, the board cell it stands on, and its link to an ally.
class CharacterHitBox : public Component, public IHitbox {
 public:
  CharacterBase* character = nullptr;
  Ref<engine::Collider> Collider;  // off until the fight
  Optional<UEffect> eefect;
  LifeRef<BuffAttackEffect> BuffAttack;  // the raiders' mark that weakens it
  int PositionX = 0, PositionY = 0;      // row and lane
  int originX = 0, originY = 0;          // the cell it returns to after the wave
  bool connecting = false;               // linked to `Ally`
  bool IsOwner = false;                  // of the link
  LifeRef<CharacterBase> Ally;
  CallbackList<> onDied;          // once, then cleared
  CallbackList<int> onHitDamage;  // the damage taken, negative

  void TakeHit(const HitInfor& hit, Vec2 position) override {}
  virtual void Connect(bool isOwner, CharacterBase* ally, int hpRegen, const std::shared_ptr<StatModifier>& attackSpeed,
                       const std::shared_ptr<StatModifier>& atk) {}
  virtual void Disconnect(bool isOwner, int source) {}
  virtual void Preload();
  virtual void Initialize();
  virtual void Active(int posX, int posY);
  virtual void AddOnDied(Callback<> callback) { onDied.Add(std::move(callback)); }
  virtual void RemoveActionOnDied(const Callback<>& callback) { onDied.Remove(callback); }
  virtual void AddActionOnHitDamage(Callback<int> callback) { onHitDamage.Add(std::move(callback)); }
  virtual void RemoveActionOnHitDamage(const Callback<int>& callback) { onHitDamage.Remove(callback); }
  // It died or left: tells `onDied`, lets go of the link and frees its cell, if the cell is still its own.
  virtual void Destroy();
  virtual void DestroyEffect();  // what hits have left on it

  void SetCurrentPosition(int x, int y) {
    PositionX = x;
    PositionY = y;
  }
  void SetOriginPos() {
    originX = PositionX;
    originY = PositionY;
  }
  void ApplyOriginPosition();
  void ForceEffectHit();

 protected:
  virtual bool AlwaysArrives(HitType type) const { return type == HitType::Crit || type == HitType::Skill; }
  bool Shield(const HitInfor& hit);   // true when one that counts hits swallows it; shows that
  bool Evasion(const HitInfor& hit);  // rolls; true when it misses, and shows that
};

}  // namespace Vastel
