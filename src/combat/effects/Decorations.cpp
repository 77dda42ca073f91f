/*
 * Small helpers for a fighter's looks: an elite's particles, the falling remains and an object
 * that follows another.
 */
#include "combat/effects/Decorations.h"

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"

namespace Vastel {

FIELDS(EliteEnemyEffect, Component, effect)
FIELDS(Remains, Component, pieces)
FIELDS(ParasiticTarget, Component)

void EliteEnemyEffect::Active() {
  object->SetActive(true);
  if (effect) effect->Play();
}

void EliteEnemyEffect::Deactive() { object->SetActive(false); }

void Remains::Show(const Sprite& picture, float size) {
  constexpr float kTime = 0.3f, kDrop = 0.9f, kApart = 0.4f, kTurn = 25;
  // A single piece has side 0 and drops straight down; of two, the first goes left and the second
  // right.
  float side = pieces.size() > 1 ? -1 : 0;
  for (Image* piece : pieces) {
    piece->sprite = picture;
    piece->size = {size, size};
    piece->color.a = 1;
    SceneObject* place = piece->object;
    // An earlier show left the piece moved, turned and faded, so place and alpha start afresh.
    place->local = {};
    MoveLocalX(place, side * kApart, kTime);
    MoveLocalY(place, -kDrop, kTime).With(Ease::InBack);  // up a little first
    Turn(place, -side * kTurn, kTime);
    // Fades in the last third only: from 0.2 to 0.3 seconds.
    Change(piece, &piece->color.a, 0, kTime / 3).Delay(kTime * 2 / 3);
    side = 1;
  }
}

void ParasiticTarget::EachFrame() {
  if (target) object->SetPosition(target->Position());
}

}  // namespace Vastel
