/*
 * Flies a bullet straight at its target, and separately turns its two pictures along the way each
 * has really gone since the last frame, so a motion of their own shows in their angle too.
 */
#include "combat/shots/SinBullet.h"

#include "combat/fighter/CharacterBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

FIELDS(SinBullet, BulletBase, sprite2, MoveSpeed)

void SinBullet::Initalize() {
  BulletBase::Initalize();
  if (sprite) oldPosition = sprite->object->Position();
  if (sprite2) oldPosition2 = sprite2->object->Position();
}

void SinBullet::EachFrame() {
  if (!target || !target->object->IsActive()) return Destroy();
  Vec2 position = object->Position();
  direction = (target->object->Position() - position).Normalized();
  object->SetRotation(SignedAngle({0, 1}, direction));
  object->SetPosition(position + direction * (MoveSpeed * Time::delta));
  TurnAlongWay(sprite, oldPosition);
  TurnAlongWay(sprite2, oldPosition2);
}

void SinBullet::TurnAlongWay(Image* picture, Vec2& old) {
  if (!picture) return;
  Vec2 now = picture->object->Position();
  // A picture that stood still keeps its angle, because a step of zero has no direction.
  if (now != old) picture->object->SetRotation(SignedAngle({0, 1}, now - old));
  old = now;
}

}  // namespace Vastel
