#pragma once
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "combat/fighter/TargetType.h"
#include "engine/core/Callback.h"
#include "engine/core/Triggers.h"

namespace engine {
class Image;
class Particles;
}  // namespace engine

namespace Vastel {

enum class BulletType : uint8_t { Directional, Undirected };  // steers at its target, or keeps its direction

// A shot on its way. It strikes its target or, when it can be blocked, the first body of its kind in its way, once;
// then it returns to its pool.
class BulletBase : public Component, public TouchListener {
 public:
  std::vector<TargetType> targetTypes;  // what it strikes; a blocked one needs at least one
  BulletType bulletType = BulletType::Directional;
  Optional<Image> sprite;
  Optional<Particles> myTrail;
  bool isBlocked = false;  // false: passes through everything but its target
  LifeRef<CharacterBase> target;
  CallbackList<Vec2> onDestroy;  // where it ended; cleared at every start
  HitInfor hitInfor;
  Ref<Collider> HitCollider;
  bool isHitted = false, isDestroyed = false;

  void WhenCreated() override;
  void TouchBegins(Collider& other) override;
  virtual void Initalize();
  virtual bool Strikes(const Collider& other) const;  // never its own side's shots nor the border
  virtual bool IsBlockHit() const { return isHitted; }
  virtual void Hit(Collider& other);
  virtual void DestroyWithEffect() { Destroy(); }
  virtual void Destroy();
  virtual void SelfDestruction() { BulletBase::Destroy(); }
  virtual void RemoveMe();

  void SetHitInfor(int atk, CharacterBase* causer, HitType type) { hitInfor.SetInfo(atk, causer, type); }
  static IStats GetStat(int dam, int crit, int critDamage);
  void SetTarget(CharacterBase* victim);
  void SetBulletType(BulletType type) { bulletType = type; }
  void SetAlpha(float alpha);
  void AddOnDestroy(Callback<Vec2> callback) { onDestroy.Add(std::move(callback)); }
  void RemoveOnDestroy(const Callback<Vec2>& callback) { onDestroy.Remove(callback); }
  void RemoveAllOnDestroy() { onDestroy.Clear(); }

 protected:
  // The rule of the kinds that strike everything of their target types, except one: never a fake unit's own side.
  bool StrikesAll(const Collider& other, TargetType except) const;
};

// A burst of the battle at a place, when there is such a template.
void ShowBurst(Particles* effect, Vec2 position);

}  // namespace Vastel
