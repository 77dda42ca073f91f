/*
 * Holds small extras for the scene that do not depend on each other: scattered stars, a tap hint,
 * a mark that steers to a point and a banner. The mark moves in fixed steps until it is near, then
 * hides and calls back. The hint and the banner run as routines that wait between their changes.
 */
#include "combat/spare/Decorations.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/ui/Layout.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(StarEffect, Component, stars)
FIELDS(NPC, Component, tap, delayTime)
FIELDS(FocusTarget, Component, speed, acceler, radius, targett)
FIELDS(FightNotify, Component, _rect1, _rect2)

void StarEffect::WhenStarted() {
  for (SceneObject* star : stars) {
    star->local.scale = Vec2{1, 1} * RandomHelper::Range(0.2f, 1.0f);
    star->local.rotation = static_cast<float>(RandomHelper::Range(0, 360));
  }
}

// Read before Blink switches the hint, so one that was set up hidden is never shown by it.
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
  // The cross product is positive when the target lies to the left. With up (0, 1), way (-2, 0)
  // and radius 200 it is 2, which turns the mark 400 degrees a second; dead ahead or right behind
  // gives no turn.
  object->local.rotation += (up.x * way.y - up.y * way.x) * radius * Time::kStep;
  speed += acceler * Time::kStep;
}

void FightNotify::WhenCreated() {
  // The places from the layout must be stored before the halves are moved, as Pass slides towards
  // them.
  _anchor1 = _rect1->anchoredPosition();
  _anchor2 = _rect2->anchoredPosition();
  _rect1->SetAnchoredPosition({0, _anchor1.y});
  _rect2->SetAnchoredPosition({-15, _anchor2.y});
}

void FightNotify::RunAnimation() {
  object->SetActive(true);
  // A pass still under way would otherwise hide the banner in the middle of the new one.
  StopRoutines();
  Start(Pass());
}

Routine FightNotify::Pass() {
  constexpr float kIn = 0.3f, kDrift = 1, kOut = 0.15f, kDrifts = 3, kAway = 800;
  Slide(0, 0, 0, Ease::Linear);
  // The halves stop 3 units short and then drift 3 past their places, in opposite directions: with
  // anchors at 100 and -100 they go from 97 to 103 and from -97 to -103.
  Slide(_anchor1.x - kDrifts, _anchor2.x + kDrifts, kIn, Ease::OutQuad);
  co_await Wait(kIn);
  Slide(_anchor1.x + kDrifts, _anchor2.x - kDrifts, kDrift, Ease::Linear);
  co_await Wait(kDrift);
  Slide(kAway, -kAway, kOut, Ease::OutQuad);
  co_await Wait(kOut);
  object->SetActive(false);
}

void FightNotify::Slide(float x1, float x2, float seconds, Ease ease) {
  auto slide = [=](Rect* half, float x) {
    KillTweens(half->object);
    Vec2 from = half->anchoredPosition();
    if (seconds == 0) return half->SetAnchoredPosition({x, from.y});
    Change(half, from, {x, from.y}, seconds, Callback<Vec2>(half, &Rect::SetAnchoredPosition)).With(ease);
  };
  slide(_rect1, x1);
  slide(_rect2, x2);
}

}  // namespace Vastel
