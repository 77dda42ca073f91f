/*
 * Small components that animate UI objects, end them, or cut a hole in a picture. The flash, the
 * ring and the spark run on tweens, and each start kills the tweens still held before it sets the
 * first state, so a second call restarts the effect. Turning and self-ending count in EachFrame
 * instead.
 */
#include "framework/widgets/UiEffects.h"

#include "engine/content/Fields.h"
#include "engine/draw/Painter.h"
#include "framework/core/Extension.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

FIELDS(WhiteFrameEffect, Component, frame, delayTime, duration)
FIELDS(FadeEffect, Component, image, delayOnStart)
FIELDS(PathMoveOnUI, Component, rects, rectMove, speed, indexStart)
FIELDS(AutoRotate, Component, speedRange, igroneScaleTime, canChangeOnEnable)
FIELDS(AutoDestroy, Component, hideType, timeLife, activeOnEnable)
FIELDS(ImageCutoutMask, Image, hole)

// ---- Flashes and rings

void WhiteFrameEffect::Show(Callback<> onCompleted) {
  for (Tween* tween : {&fade_, &grow_}) tween->Kill();
  object->SetActive(true);
  frame->object->local.scale = {1, 1};
  frame->color.a = 1;
  fade_ = Change(frame, &frame->color.a, 0, duration).Delay(delayTime).Real();
  // The callback hangs on the growing tween, which shares delay and duration with the fading one,
  // so it marks the end of both.
  grow_ = Scale(frame->object, 1.2f, duration).Delay(delayTime).Then(onCompleted);
}

void FadeEffect::Play() {
  constexpr float kTime = 0.4f;  // seconds
  Pause();
  image->color.a = 0.3f;
  image->object->local.scale = {1, 1};
  fade_ = Change(image, &image->color.a, 0, kTime).Delay(delayOnStart).With(Ease::Linear);
  grow_ = Scale(image->object, 2, kTime).Delay(delayOnStart).With(Ease::Linear);
}

void FadeEffect::Pause() {
  fade_.Kill();
  grow_.Kill();
}

// ---- What runs around frames

void PathMoveOnUI::StartMove() {
  if (rects.empty()) return;
  move_.Kill();
  turn_.Kill();
  rectMove->SetActive(true);
  // The modulo folds an index past the end back into the list: 7 with five points gives 2. The
  // spark is put there, and MoveToNext advances before it moves, so the first run leads to point
  // 3.
  next_ = indexStart % rects.size();
  rectMove->SetPosition(rects[next_]->Position());
  MoveToNext();
}

void PathMoveOnUI::MoveToNext() {
  constexpr float kQuickTurn = 0.2f;  // part of the way, towards points named XSpeed
  next_ = (next_ + 1) % rects.size();
  SceneObject* point = rects[next_];
  const Vec2 from = rectMove->Position(), to = point->Position();
  const float seconds = Distance(from, to) / speed;
  // A way of 20 units at speed 10 takes 2 seconds. Towards an XSpeed point the turn is over after
  // 0.4 of them, otherwise it lasts the whole way.
  const float turning = point->name == "XSpeed" ? seconds * kQuickTurn : seconds;
  turn_ = TurnTo(rectMove, Extension::PointRotation(from, to, -90), turning);
  move_ = Move(rectMove, to, seconds).With(Ease::Linear).Then({this, &PathMoveOnUI::MoveToNext});
}

// ---- Turning and shining

void AutoRotate::ChangeSpeedRandom() { rotateSpeed_ = RandomHelper::Range(speedRange.x, speedRange.y); }
void AutoRotate::WhenEnabled() {
  if (canChangeOnEnable) ChangeSpeedRandom();
}
void AutoRotate::EachFrame() {
  const float step = rotateSpeed_ * (igroneScaleTime ? Time::kStep : Time::delta);
  // fmod keeps the angle within one turn, so it does not lose precision as it grows: -355 - 10
  // becomes -5.
  object->local.rotation = std::fmod(object->local.rotation - step, 360.0f);
}

// ---- Coming to an end

void AutoDestroy::StartAutoDestroy(float seconds, HideType type) {
  // timeLife is overwritten too, because enabling and disabling refill the countdown from it.
  timeLife = left_ = seconds;
  hideType = type;
}

void AutoDestroy::WhenEnabled() {
  if (activeOnEnable) left_ = timeLife;
}
void AutoDestroy::WhenDisabled() { left_ = timeLife; }

void AutoDestroy::EachFrame() {
  // Zero or less means that no countdown runs. Only the frame that crosses zero gets as far as the
  // switch.
  if (left_ <= 0) return;
  left_ -= Time::delta;
  if (left_ > 0) return;
  switch (hideType) {
    case HideType::Destroy: return object->Destroy();
    case HideType::Disable: return object->SetActive(false);
    case HideType::Pool: return Pool::Recycle(object);
  }
}

// ---- A hole

void ImageCutoutMask::Draw(Painter& painter) {
  if (!hole) return Image::Draw(painter);
  const Box all = Bounds(), gap = UIHelper::TransformBoundsTo(hole, object);
  const float right = gap.x + gap.w, top = gap.y + gap.h;
  // A picture of 100 by 100 at (0, 0) with a hole of 20 by 10 at (40, 30) gives 100x30 below,
  // 100x60 above, 40x10 on the left and 40x10 on the right. The strips do not overlap, so a
  // translucent picture is not dimmed twice. A hole that touches an edge leaves a strip without
  // size, which is skipped.
  for (const Box& part : {Box{all.x, all.y, all.w, gap.y - all.y}, Box{all.x, top, all.w, all.y + all.h - top},
                          Box{all.x, gap.y, gap.x - all.x, gap.h}, Box{right, gap.y, all.x + all.w - right, gap.h}})
    if (part.w > 0 && part.h > 0) painter.Inside(part, [&] { Image::Draw(painter); });
}

}  // namespace Vastel
