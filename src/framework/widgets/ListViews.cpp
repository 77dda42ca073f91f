/*
 * Takes list rows from the pool, so the header needs no pool include.
 */
#include "framework/widgets/ListViews.h"

#include "framework/core/PoolManager.h"

namespace Vastel {

SceneObject* SpawnRow(SceneObject* itemPrefab, SceneObject* container) { return Pool::Spawn(itemPrefab, container); }

}  // namespace Vastel
