/*
 * Lends out copies of templates and takes them back. Spawn takes a free copy from the template's
 * pool or builds one, notes it in spawnedObjects_ and wakes it; Recycle strikes the note and puts
 * the copy to sleep in the free list. Both maps are keyed by bare addresses, which can outlive
 * their objects, so the Ref inside an entry decides whether the entry still counts. Bulk endings
 * go through Recycle as well, so poolable copies hear of them.
 */
#include "framework/core/PoolManager.h"

#include "engine/content/Fields.h"

namespace Vastel {

void PoolManager::OnAwake() {
  nursery_ = new SceneObject("New copies");
  nursery_->SetParent(object);
  nursery_->SetActive(false);
}

PoolManager::Pool* PoolManager::Find(SceneObject* prefab) {
  auto found = pooledObjects_.find(prefab);
  // A template that is gone may have left its address to another object.
  return found != pooledObjects_.end() && found->second.prefab ? &found->second : nullptr;
}

void PoolManager::RegisterPool(SceneObject* prefab, int initialPoolSize) {
  if (!prefab) return;
  Pool* pool = Find(prefab);
  if (!pool) {
    pool = &pooledObjects_[prefab];
    // An entry found here belongs to a template that is gone, and its free copies are of the wrong
    // kind for the new one at this address.
    for (SceneObject* left : pool->free)
      if (left) left->Destroy();
    *pool = {prefab, {}, prefab->Get<IPoolable>() != nullptr};
  }
  // Only free copies count: with 3 free and 5 wanted, 2 are made, however many are in use.
  while (static_cast<int>(pool->free.size()) < initialPoolSize) {
    SceneObject* copy = MakeCopy(prefab);
    // Without this, a copy that cannot be made would keep the loop running for ever.
    if (!copy) return;
    pool->free.push_back(copy);
  }
}

SceneObject* PoolManager::MakeCopy(SceneObject* prefab) {
  SceneObject* copy = Instantiate(prefab, nursery_);
  // Switched off itself too, or leaving the nursery for an active parent would wake it before
  // Spawn has placed it.
  if (copy) copy->SetActive(false);
  return copy;
}

SceneObject* PoolManager::TakeFree(Pool& pool) {
  // A free copy may have been destroyed while it waited; its empty reference is dropped and the
  // next one tried.
  while (!pool.free.empty()) {
    SceneObject* copy = pool.free.front();
    pool.free.erase(pool.free.begin());
    if (copy) return copy;
  }
  return nullptr;
}

SceneObject* PoolManager::Spawn(SceneObject* prefab, SceneObject* parent, Vec2 position, Vec2 scale, float rotation,
                                bool createPoolIfNeed) {
  if (!prefab) {
    Logs::LogError("[PoolManager] Cannot spawn a null prefab!");
    return nullptr;
  }
  Pool* pool = Find(prefab);
  // A poolable template gets a pool even if the caller asked for none, since its callbacks depend
  // on one.
  if (!pool && (createPoolIfNeed || prefab->Get<IPoolable>())) {
    RegisterPool(prefab, 0);
    pool = Find(prefab);
  }
  SceneObject* copy = pool ? TakeFree(*pool) : nullptr;
  if (!copy) {
    copy = MakeCopy(prefab);
    // The new copy is not yet in spawnedObjects_, hence the 1: with 4 in use it makes 5, and room
    // for 5 is kept.
    if (pool) pool->free.reserve(InUse(prefab) + 1);  // so that all may come back at once without asking for memory
  }
  if (!copy) return nullptr;

  // The parent comes first: set after the position, it would carry the copy away from its place in
  // the world.
  copy->SetParent(parent, /*keepWorldPlace=*/false);
  copy->SetPosition(position);
  copy->local.scale = scale;
  copy->SetRotation(rotation);
  bool poolable = pool && pool->poolable;
  // Noted before it wakes, so that code run by the waking already finds it with HasSpawned.
  // Assigning also overwrites the stale entry of a destroyed copy that had the same address.
  if (pool) spawnedObjects_.insert_or_assign(copy, Spawned{copy, prefab, spawnCount_++});
  copy->SetActive(true);
  if (poolable) copy->Get<IPoolable>()->OnSpawnCallback();
  return copy;
}

size_t PoolManager::InUse(const SceneObject* prefab) const {
  return std::ranges::count_if(spawnedObjects_,
                               [&](const auto& entry) { return entry.second.copy && entry.second.prefab == prefab; });
}

void PoolManager::Recycle(SceneObject* copy) {
  if (!copy) return;
  // A second Recycle of the same copy ends here too, because the first one removed its entry.
  if (!HasSpawned(copy)) {
    Logs::Log(Fmt("[PoolManager] Destroy '{0}' cause of it never register with pooled.", copy->name.str()));
    return copy->Destroy();
  }
  auto spawned = spawnedObjects_.find(copy);
  Pool* pool = Find(spawned->second.prefab);
  spawnedObjects_.erase(spawned);
  if (!pool) return copy->Destroy();  // its template went with a scene

  pool->free.push_back(copy);
  copy->SetParent(object, /*keepWorldPlace=*/false);
  // The callback runs while the copy is still active, but already under the manager and no longer
  // counted as spawned.
  if (pool->poolable) copy->Get<IPoolable>()->OnRecycleCallback();
  copy->SetActive(false);
  copy->EndLife();
}

// What ends may end others with it, so each is asked for again.
void PoolManager::RecycleInOrder(SceneObject* prefab) {
  // Recycle erases from the map, which would upset a loop over it, so the entries are copied
  // first.
  std::vector<Spawned> inUse;
  for (auto& [copy, spawned] : spawnedObjects_)
    if (!prefab || spawned.prefab == prefab) inUse.push_back(spawned);
  // The map's own order follows addresses; the spawn numbers give the same order in every run.
  std::sort(inUse.begin(), inUse.end(), [](auto& a, auto& b) { return a.number < b.number; });
  for (Spawned& spawned : inUse)
    if (HasSpawned(spawned.copy)) Recycle(spawned.copy);
}

void PoolManager::RecycleAll(SceneObject* prefab) {
  // Null stops here, because RecycleInOrder takes it to mean every template.
  if (prefab) RecycleInOrder(prefab);
}

void PoolManager::RecycleAll() {
  RecycleInOrder(nullptr);
  // Until this sweep such entries stay in the map, and InUse and HasSpawned pass over them.
  std::erase_if(spawnedObjects_, [](const auto& entry) { return !entry.second.copy; });  // destroyed by others
}

bool PoolManager::IsRegistered(SceneObject* object) const {
  if (!object) {
    Logs::LogError("[PoolManager] Cannot check 'IsPoolable' with null game object.");
    return false;
  }
  return HasPooled(object) || HasSpawned(object) || object->Get<IPoolable>();
}

bool PoolManager::HasPooled(SceneObject* prefab) const { return const_cast<PoolManager*>(this)->Find(prefab); }

bool PoolManager::HasSpawned(SceneObject* copy) const {
  auto found = spawnedObjects_.find(copy);
  return copy && found != spawnedObjects_.end() && found->second.copy;
}

void PoolManager::UnRegisterPool(SceneObject* prefab) {
  if (!prefab || !IsRegistered(prefab)) return;
  // Copies in use go back first, so that they get their callback and then lie among the free ones
  // that are destroyed next.
  RecycleAll(prefab);
  DestroyPooled(prefab);
}

void PoolManager::DestroyPooled(SceneObject* prefab) {
  Pool* pool = Find(prefab);
  if (!pool) return;
  std::vector<Ref<SceneObject>> free;
  // The list is emptied before the loop, so that whatever a dying copy does to the pool cannot
  // disturb it.
  free.swap(pool->free);
  for (SceneObject* copy : free)
    if (copy) copy->Destroy();
}

void PoolManager::DestroyAll() {
  RecycleAll();
  // Gathered first, so that a pool registered during the destruction cannot upset a loop over the
  // map.
  std::vector<Ref<SceneObject>> prefabs;
  for (auto& [prefab, pool] : pooledObjects_) prefabs.push_back(pool.prefab);
  for (SceneObject* prefab : prefabs) DestroyPooled(prefab);
}

}  // namespace Vastel
