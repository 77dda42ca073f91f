#pragma once
#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The tags by which projectiles and area hits know what they touch.
enum class TargetType { Player, Unit, Enemy, Shield, EnemyShield, Bullet, EnemyBullet, Border };

Name TagOf(TargetType type);
inline bool HasTag(const SceneObject* object, TargetType type) { return object->tag == TagOf(type); }

}  // namespace Vastel
