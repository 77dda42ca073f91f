#pragma once
#include <vector>

#include "framework/core/PoolManager.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

class Poolable : public Component, public IPoolable {
 public:
  void OnRecycleCallback() override {}
  void OnSpawnCallback() override {}
};

// Prepares the pools of a scene ahead of play.
class PoolRegister : public Component {
 public:
  enum class StartupPoolMode { Never, Awake, Start };
  struct Object {
    Ref<SceneObject> prefab;
    int size = 0;  // free copies to prepare
  };
  StartupPoolMode startupPoolMode = StartupPoolMode::Never;
  std::vector<Object> pools;

  void RegisterPools() { RegisterPools(pools); }
  void RegisterPools(const std::vector<Object>& pools);
  void UnRegisterPools(bool destroyOnFinished);
  void WhenCreated() override;
  void WhenStarted() override;
};

}  // namespace Vastel
