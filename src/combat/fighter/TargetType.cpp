/*
 * Turns a target type into its scene tag by table, so the rows must keep the order of the enum.
 */
#include "combat/fighter/TargetType.h"

#include "framework/core/Constant.h"

namespace Vastel {

Name TagOf(TargetType type) {
  static const Name tags[] = {GameTag::Player,      GameTag::Unit,   GameTag::Enemy,       GameTag::Shield,
                              GameTag::EnemyShield, GameTag::Bullet, GameTag::EnemyBullet, GameTag::Border};
  return tags[static_cast<size_t>(type)];
}

}  // namespace Vastel
