/*
 * Keeps a hand swinging between two points, front_ and back_, beside a target or a fixed point.
 * SetRootPos chooses the side and shows the hand through Begin. In each frame Calculate derives
 * both ends again if there is a target, and DoMove then places the hand between them. The text and
 * the particles are optional, and the methods that touch them check for that.
 */
#include "framework/widgets/TutorialPointer.h"

#include <cmath>
#include <numbers>

#include "engine/content/Fields.h"
#include "engine/core/Tween.h"

namespace Vastel {

FIELDS(TutorialPointer, Component, target, pointDir, pointMoveType, secondsForOneLength, distance, multiDistance,
       baseAngle, efx, descriptionText)

void TutorialPointer::EachFrame() {
  if (target) Calculate(target->Position(), multiDistance);
  DoMove();
}

// ---- Where it points

void TutorialPointer::SetRootPos(PointerPos direction, SceneObject* newTarget) {
  target = newTarget;
  Begin(direction, newTarget->Position());
}

void TutorialPointer::SetRootPos(PointerPos direction, Vec2 point) {
  target = nullptr;
  Begin(direction, point);
  // Without a target EachFrame leaves the ends alone, so they are worked out here once, one unit
  // from the point.
  Calculate(point, /*away=*/1);
}

void TutorialPointer::Begin(PointerPos direction, Vec2 place) {
  pointDir = direction;
  object->SetLastSibling();
  if (efx) efx->object->SetPosition(place);
  Active(true);
  EachFrame();
}

void TutorialPointer::Calculate(Vec2 place, float away) {
  // With baseAngle 225 the angle is 315 degrees, and slant becomes about (0.71, 0.71), a unit step
  // to the upper right.
  const float angle = std::abs(baseAngle + 90) * std::numbers::pi_v<float> / 180;
  const Vec2 slant{-std::sin(angle), std::cos(angle)};
  const auto swing = [&](Vec2 root, Vec2 nearer, Vec2 farther) {
    front_ = root + nearer;
    back_ = root + farther;
  };
  // The straight sides swing one unit outwards and ignore `distance`: at the top with `away` 2,
  // the hand moves between 2 and 3 units above the place.
  const auto swingAway = [&](Vec2 side) { swing(place + side * away, {}, side); };
  switch (pointDir) {
    case PointerPos::TopRight:
      object->local.rotation = baseAngle;
      // The swing goes `distance` to both sides of its root. With `away` and `distance` both 1, it
      // runs from the place itself to 2 units out.
      return swing(place + slant * away, slant * -distance, slant * distance);
    case PointerPos::BottomLeft:
      object->local.rotation = baseAngle + 180;
      return swing(place - slant * away, slant * -distance, slant * distance);
    case PointerPos::Top: return swingAway({0, 1});
    case PointerPos::Bottom: return swingAway({0, -1});
    case PointerPos::Left: return swingAway({-1, 0});
    case PointerPos::Right: return swingAway({1, 0});
    case PointerPos::None: return;
  }
}

void TutorialPointer::DoMove() {
  if (pointMoveType == MoveType::PingPong) {
    // Runs from 0 to 2, one unit for each length, and the second half is folded back. With 20
    // seconds for a length, 25 s gives legs 1.25 and way 0.75, which the curve below eases to
    // about 0.84. secondsForOneLength must not be zero.
    const float legs = static_cast<float>(std::fmod(Time::real / secondsForOneLength, 2));
    const float way = legs > 1 ? 2 - legs : legs;
    return object->SetPosition(Lerp(front_, back_, way * way * (3 - 2 * way)));
  }
  if (target) object->SetPosition(target->Position());
  // This runs in each frame, so an effect that is already playing is not started again.
  if (efx && target && !efx->IsPlaying()) efx->Play();
  if (efx && !target) efx->Stop();
}

// ---- What it shows

void TutorialPointer::Active(bool active) {
  constexpr float kTextAbove = 150, kFade = 0.5f;  // design px, seconds
  object->SetActive(active);
  if (efx) efx->object->SetActive(active);
  if (!descriptionText) return;
  descriptionText->object->SetActive(active);
  if (!active) return;
  descriptionText->object->local.position = {0, kTextAbove};
  // The text starts out transparent each time the pointer is activated, and fades in on real time.
  descriptionText->color.a = 0;
  Change(descriptionText, &descriptionText->color.a, 1, kFade).Real();
}

void TutorialPointer::SetData(float scale, float distanceValue, const std::string& description, float sizeEffect) {
  SetScale(scale);
  SetMultiDistance(distanceValue);
  SetDescription(description);
  SetEffectSize(sizeEffect);
}

void TutorialPointer::SetDescription(const std::string& description) {
  if (descriptionText) descriptionText->text = description;
}

void TutorialPointer::SetEffectSize(float size) {
  if (efx) efx->startSize = {size, size};
}

}  // namespace Vastel
