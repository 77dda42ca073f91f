/*
 * Makes list rows by spawning their prefab from Pool into the container.
 */
#include "framework/ListViews.h"

#include "framework/PoolManager.h"

namespace Vastel {

SceneObject* SpawnRow(SceneObject* itemPrefab, SceneObject* container) { return Pool::Spawn(itemPrefab, container); }

}  // namespace Vastel
