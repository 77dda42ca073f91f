#include "combat/effects/Decorations.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(EliteEnemyEffect, Component, effect)
FIELDS(Remains, Component, pieces)
FIELDS(StarEffect, Component, stars)
FIELDS(NPC, Component, tap, delayTime)
FIELDS(FocusTarget, Component, speed, acceler, radius, targett)
FIELDS(ParasiticTarget, Component)

void EliteEnemyEffect::Active() {
  object->SetActive(true);
  if (effect) effect->Play();
}

void EliteEnemyEffect::Deactive() { object->SetActive(false); }

void Remains::Show(const Sprite& picture, float size) {
  constexpr float kTime = 0.3f, kDrop = 0.9f, kApart = 0.4f, kTurn = 25;
  float side = pieces.size() > 1 ? -1 : 0;
  for (Image* piece : pieces) {
    piece->sprite = picture;
    piece->size = {size, size};
    piece->color.a = 1;
    SceneObject* place = piece->object;
    place->local = {};
    MoveLocalX(place, side * kApart, kTime);
    MoveLocalY(place, -kDrop, kTime).With(Ease::InBack);  // up a little first
    Turn(place, -side * kTurn, kTime);
    Change(piece, &piece->color.a, 0, kTime / 3).Delay(kTime * 2 / 3);
    side = 1;
  }
}

void StarEffect::WhenStarted() {
  for (SceneObject* star : stars) {
    star->local.scale = Vec2{1, 1} * RandomHelper::Range(0.2f, 1.0f);
    star->local.rotation = static_cast<float>(RandomHelper::Range(0, 360));
  }
}

void NPC::WhenCreated() { active = tap->IsActive(); }

void NPC::WhenEnabled() {
  if (active) Start(Blink());
}

Routine NPC::Blink() {
  tap->SetActive(false);
  co_await Wait(delayTime);
  tap->SetActive(true);
}

void FocusTarget::Action() {
  object->SetActive(true);
  MoveToTarget(targett->Position(), {});
}

void FocusTarget::MoveToTarget(Vec2 desPos, Callback<> callback) {
  target = desPos;
  onCompleted = std::move(callback);
  moving = true;
}

void FocusTarget::EachStep() {
  constexpr float kThere = 0.5f;
  if (!moving) return;
  Vec2 position = object->Position(), way = target - position, up = object->Up();
  if (way.Length() < kThere) {
    moving = false;
    object->SetActive(false);
    return onCompleted();
  }
  object->SetPosition(position + up * (speed * Time::kStep));
  object->local.rotation += (up.x * way.y - up.y * way.x) * radius * Time::kStep;
  speed += acceler * Time::kStep;
}

void ParasiticTarget::EachFrame() {
  if (target) object->SetPosition(target->Position());
}

}  // namespace Vastel
