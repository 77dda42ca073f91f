#pragma once
#include <memory_resource>
#include <unordered_map>
#include <vector>

#include "framework/core/Singleton.h"

namespace Vastel {

// A component that wants to hear when its object is taken from the pool and when it goes back.
struct IPoolable {
  virtual ~IPoolable() = default;
  virtual void OnSpawnCallback() = 0;
  virtual void OnRecycleCallback() = 0;
};

// Keeps the copies of templates that are not needed at the moment, so that shots, effects and enemies are used again
// instead of being built anew. The game uses it through `Pool`.
class PoolManager : public SingletonFreeAlive<PoolManager> {
 public:
  // Prepares a pool that holds at least so many free copies.
  void RegisterPool(SceneObject* prefab, int initialPoolSize);
  // An active copy at a place in the world, with a scale inside its parent. Without a parent it stands at the root.
  SceneObject* Spawn(SceneObject* prefab, SceneObject* parent, Vec2 position, Vec2 scale, float rotation,
                     bool createPoolIfNeed = true);
  void Recycle(SceneObject* copy);  // a copy that is not in use is destroyed
  void RecycleAll(SceneObject* prefab);
  void RecycleAll();
  bool IsRegistered(SceneObject* object) const;  // a template with a pool, a copy in use, or something poolable
  bool HasPooled(SceneObject* prefab) const;
  bool HasSpawned(SceneObject* copy) const;
  void UnRegisterPool(SceneObject* prefab);  // ends its copies; the template keeps its empty pool
  void DestroyPooled(SceneObject* prefab);   // only the free ones
  void DestroyAll();

  void OnAwake() override;

 private:
  struct Pool {
    Ref<SceneObject> prefab;
    std::vector<Ref<SceneObject>> free;  // the one that came back first leaves first
    bool poolable = false;
  };
  struct Spawned {
    Ref<SceneObject> copy;
    Ref<SceneObject> prefab;
    uint64_t number;  // in the order of spawning
  };
  Pool* Find(SceneObject* prefab);
  SceneObject* TakeFree(Pool& pool);
  SceneObject* MakeCopy(SceneObject* prefab);
  size_t InUse(const SceneObject* prefab) const;
  void RecycleInOrder(SceneObject* prefab);

  Ref<SceneObject> nursery_;  // inactive: copies are built here, so that they first wake at their own place
  std::unordered_map<const SceneObject*, Pool> pooledObjects_;
  std::pmr::unsynchronized_pool_resource memory_;  // keeps what the map frees, for the next shots
  std::pmr::unordered_map<const SceneObject*, Spawned> spawnedObjects_{&memory_};
  uint64_t spawnCount_ = 0;
};

// How the game takes copies of a template and gives them back. A template is given as its object or as one of its
// components, and Spawn answers the same of the copy:
//   Ref<Bullet> bullet = Pool::Spawn(bulletPrefab, muzzle->Position());
//   Pool::Recycle(bullet);
class PoolExtensions {
  template <class P>
  using Pointer = std::remove_reference_t<decltype(&*std::declval<const P&>())>;
  static SceneObject* ObjectOf(SceneObject* object) { return object; }
  static SceneObject* ObjectOf(const Component* component) { return component ? component->object : nullptr; }
  template <class P>
  static SceneObject* Of(const P& thing) {
    return ObjectOf(static_cast<Pointer<P>>(thing));
  }
  static PoolManager& Manager() { return *PoolManager::Instance(); }

 public:
  template <class P>
  static Pointer<P> Spawn(const P& prefab, SceneObject* parent = nullptr, Vec2 position = {}, Vec2 scale = {1, 1},
                          float rotation = 0, bool registerPoolIfNeed = true) {
    SceneObject* original = Of(prefab);
    if constexpr (std::is_same_v<Pointer<P>, SceneObject*>) {
      return Manager().Spawn(original, parent, position, scale, rotation, registerPoolIfNeed);
    } else {
      if (!original) Logs::LogError("[PoolManager] Cannot spawn a null object. Return value=null");
      SceneObject* copy =
          original ? Manager().Spawn(original, parent, position, scale, rotation, registerPoolIfNeed) : nullptr;
      return copy ? copy->template Get<std::remove_pointer_t<Pointer<P>>>() : nullptr;
    }
  }
  template <class P>
  static Pointer<P> Spawn(const P& prefab, SceneObject* parent, Vec2 position, float rotation) {
    return Spawn(prefab, parent, position, Vec2{1, 1}, rotation);
  }
  template <class P>
  static Pointer<P> Spawn(const P& prefab, Vec2 position, Vec2 scale = {1, 1}, float rotation = 0) {
    return Spawn(prefab, nullptr, position, scale, rotation);
  }
  template <class P>
  static Pointer<P> Spawn(const P& prefab, Vec2 position, float rotation) {
    return Spawn(prefab, nullptr, position, Vec2{1, 1}, rotation);
  }
  template <class P>
  static void Recycle(const P& copy) {
    Manager().Recycle(Of(copy));
  }
  template <class P>
  static void RecycleAll(const P& prefab) {
    Manager().RecycleAll(Of(prefab));
  }
  template <class P>
  static void RegisterPool(const P& prefab, int initialPoolSize = 0) {
    Manager().RegisterPool(Of(prefab), initialPoolSize);
  }
  template <class P>
  static void UnRegisterPool(const P& prefab) {
    Manager().UnRegisterPool(Of(prefab));
  }
  static void DestroyAll() { Manager().DestroyAll(); }
  static bool IsRegistered(SceneObject* prefab) { return Manager().IsRegistered(prefab); }
  static bool HasPooled(SceneObject* prefab) { return Manager().HasPooled(prefab); }
  static bool HasSpawned(SceneObject* copy) { return Manager().HasSpawned(copy); }
};
using Pool = PoolExtensions;

}  // namespace Vastel
