#include "framework/widgets/UiEffects.h"

#include "engine/content/Fields.h"
#include "engine/draw/Fonts.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Input.h"
#include "framework/core/Extension.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

FIELDS(WhiteFrameEffect, Component, frame, delayTime, duration)
FIELDS(FadeEffect, Component, image, delayOnStart)
FIELDS(PathMoveOnUI, Component, rects, rectMove, speed, indexStart)
FIELDS(SpreadEffectUI, Component, effectPrefab, parrent, duration, deltaTime, multiSpread, maxAlpha, minAlpha, autoPlay)
FIELDS(UiEffectMoving, Component, timeMovePerEdge, originPos, pos41, pos12, pos23, pos34)
FIELDS(ScrollBG, Component, scrollSpeed, origin)
FIELDS(AutoRotate, Component, speedRange, igroneScaleTime, canChangeOnEnable)
FIELDS(AutoStartShinyEffect, Component, duration, deltaCall)
FIELDS(AutoDestroy, Component, hideType, timeLife, activeOnEnable)
FIELDS(EffectContainer, Component, effect)
FIELDS(TouchFX, Component)
FIELDS(HideTrail, Component, trail)
FIELDS(GreyG, Component, graphics, txt)
FIELDS(ImageCutoutMask, Image, hole)
FIELDS(HitTestMinimumThreshold, Component)
FIELDS(ImageFixText, Component, myRect, myText, offset, maxLength, posY, startValue)

// ---- Flashes and rings

void WhiteFrameEffect::Show(Callback<> onCompleted) {
  for (Tween* tween : {&fade_, &grow_}) tween->Kill();
  object->SetActive(true);
  frame->object->local.scale = {1, 1};
  frame->color.a = 1;
  fade_ = Change(frame, &frame->color.a, 0, duration).Delay(delayTime).Real();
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

void SpreadEffectUI::WhenCreated() {
  Pool::RegisterPool(effectPrefab, 5);
  untilNext_ = deltaTime;
}

void SpreadEffectUI::UpdateUI(bool status) {
  object->SetActive(status);
  active = status;
}

void SpreadEffectUI::EachFrame() {
  if (!autoPlay && !active) return;
  untilNext_ -= Time::delta;
  if (untilNext_ > 0) return;
  untilNext_ = deltaTime;
  SendRing();
}

void SpreadEffectUI::SendRing() {
  SceneObject* ring = Pool::Spawn(effectPrefab, parrent);
  ring->local = {};
  auto* image = ring->Get<Image>();
  image->color.a = maxAlpha;
  Change(image, &image->color.a, minAlpha, duration);
  Scale(ring, multiSpread, duration).Then({ring, [ring] { Pool::Recycle(ring); }});
}

// ---- What runs around frames

void PathMoveOnUI::StartMove() {
  if (rects.empty()) return;
  move_.Kill();
  turn_.Kill();
  rectMove->SetActive(true);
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
  const float turning = point->name == "XSpeed" ? seconds * kQuickTurn : seconds;
  turn_ = TurnTo(rectMove, Extension::PointRotation(from, to, -90), turning);
  move_ = Move(rectMove, to, seconds).With(Ease::Linear).Then({this, &PathMoveOnUI::MoveToNext});
}

void UiEffectMoving::WhenEnabled() {
  object->SetPosition(originPos->Position());
  MoveOn();
}

void UiEffectMoving::MoveOn() {
  const Ref<SceneObject> corners[] = {pos23, pos34, pos41, pos12};
  move_ = Move(object, corners[edge_]->Position(), timeMovePerEdge).With(Ease::Linear);
  move_.Then({this, &UiEffectMoving::MoveOn});
  edge_ = (edge_ + 1) % 4;
}

void ScrollBG::EachFrame() {
  const auto slid = [this](float share) { return static_cast<float>(std::fmod(Time::now * scrollSpeed * share, 1.0)); };
  Need<Image>()->offset = {slid(origin.x), slid(origin.y)};
}

// ---- Turning and shining

void AutoRotate::ChangeSpeedRandom() { rotateSpeed_ = RandomHelper::Range(speedRange.x, speedRange.y); }
void AutoRotate::WhenEnabled() {
  if (canChangeOnEnable) ChangeSpeedRandom();
}
void AutoRotate::EachFrame() { object->local.rotation -= rotateSpeed_ * (igroneScaleTime ? Time::kStep : Time::delta); }

void AutoStartShinyEffect::WhenEnabled() { Shine(); }
void AutoStartShinyEffect::WhenDisabled() {
  timer_.Kill();
  shine_.Kill();
}
void AutoStartShinyEffect::Shine() {
  auto* image = Get<Image>();
  image->flash = 0;
  shine_ = Change(image, &image->flash, 0.6f, duration / 2).Repeat(2, Loop::Yoyo).Real();
  timer_ = After(deltaCall, this, {this, &AutoStartShinyEffect::Shine});
}

// ---- Coming to an end

void AutoDestroy::StartAutoDestroy(float seconds, HideType type) {
  timeLife = left_ = seconds;
  hideType = type;
}

void AutoDestroy::WhenEnabled() {
  if (activeOnEnable) left_ = timeLife;
}
void AutoDestroy::WhenDisabled() { left_ = timeLife; }

void AutoDestroy::EachFrame() {
  if (left_ <= 0) return;
  left_ -= Time::delta;
  if (left_ > 0) return;
  switch (hideType) {
    case HideType::Destroy: return object->Destroy();
    case HideType::Disable: return object->SetActive(false);
    case HideType::Pool: return Pool::Recycle(object);
  }
}

void TouchFX::EachFrame() {
  const auto& touches = Input::Touches();
  if (touches.empty() || touches[0].phase != Input::Phase::Began || !Camera::Main()) return;
  object->SetPosition(Camera::Main()->ToWorld(touches[0].screen));
  Need<Particles>()->Play();
}

void HideTrail::Show() {
  if (object->IsActive()) Start(ShowSoon());
}

// Two frames later, when its object has arrived.
Routine HideTrail::ShowSoon() {
  co_await EndOfFrame();
  co_await EndOfFrame();
  trail->Play();
}

// ---- Grey, cut out and long

void GreyG::Action(bool grey) {
  for (const auto& image : graphics) UIHelper::SetGrey(image, grey);
  if (colors_.empty())
    for (const auto& text : txt) colors_.push_back(text->color);
  for (size_t i = 0; i < txt.size(); i++) txt[i]->color = grey ? Links().greyText() : colors_[i];
}

void ImageCutoutMask::Draw(Painter& painter) {
  if (!hole) return Image::Draw(painter);
  const Box all = Bounds(), gap = UIHelper::TransformBoundsTo(hole, object);
  const float right = gap.x + gap.w, top = gap.y + gap.h;
  for (const Box& part : {Box{all.x, all.y, all.w, gap.y - all.y}, Box{all.x, top, all.w, all.y + all.h - top},
                          Box{all.x, gap.y, gap.x - all.x, gap.h}, Box{right, gap.y, all.x + all.w - right, gap.h}})
    if (part.w > 0 && part.h > 0) painter.Inside(part, [&] { Image::Draw(painter); });
}

void ImageFixText::SetText(const std::string& value) {
  constexpr int kUsual = 6;  // letters
  myText->text = value;
  myRect->SetSizeDelta(Vec2(startValue + offset * (static_cast<int>(CountLetters(value)) - kUsual), posY));
}

void ImageFixText::UpdateUI() {
  myRect->SetSizeDelta(Vec2(offset * std::min(maxLength, static_cast<int>(CountLetters(myText->text))), posY));
}

}  // namespace Vastel
