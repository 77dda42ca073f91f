#pragma once
#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

class CharacterBase;
class SinBullet;

// A pair of King Cinder's waving flames, which leave together.
class B10Bullet : public Component {
 public:
  Optional<SinBullet> left, right;  // templates
  void Shot(SceneObject* firePoint, int atk, CharacterBase* causer, CharacterBase* target);
};

}  // namespace Vastel
