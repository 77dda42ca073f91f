/*
 * Registers a list of prefabs for pooling at creation, at the start or on request, and can
 * unregister them together.
 */
#include "framework/spare/PoolRegister.h"

#include "engine/content/Fields.h"

namespace Vastel {

using PoolRegisterObject = PoolRegister::Object;

RECORD(PoolRegisterObject, prefab, size)
FIELDS(Poolable, Component)
FIELDS(PoolRegister, Component, startupPoolMode, pools)

void PoolRegister::WhenCreated() {
  if (startupPoolMode == StartupPoolMode::Awake) RegisterPools();
}

void PoolRegister::WhenStarted() {
  if (startupPoolMode == StartupPoolMode::Start) RegisterPools();
}

// The parameter hides the member of the same name. A list passed in isn't kept, and
// UnRegisterPools goes through the member only.
void PoolRegister::RegisterPools(const std::vector<Object>& pools) {
  for (const Object& entry : pools) PoolExtensions::RegisterPool(entry.prefab, entry.size);
}

void PoolRegister::UnRegisterPools(bool destroyOnFinished) {
  for (const Object& entry : pools) PoolExtensions::UnRegisterPool(entry.prefab);
  if (destroyOnFinished) object->Destroy();
  else SetEnabled(false);
}

}  // namespace Vastel
