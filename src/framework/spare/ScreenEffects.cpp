/*
 * Runs small visual effects, each on its own object and without knowing the others. The rings, the
 * corner mover and the flash keep themselves going: a countdown, a timer or the end of a tween
 * starts the next round. The scrolling picture and the touch sparks are worked out anew in
 * EachFrame. The greying and the text-sized ground change only when they are called.
 */
#include "framework/spare/ScreenEffects.h"

#include "engine/content/Fields.h"
#include "engine/draw/Fonts.h"
#include "engine/ui/Input.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

FIELDS(SpreadEffectUI, Component, effectPrefab, parrent, duration, deltaTime, multiSpread, maxAlpha, minAlpha, autoPlay)
FIELDS(UiEffectMoving, Component, timeMovePerEdge, originPos, pos41, pos12, pos23, pos34)
FIELDS(ScrollBG, Component, scrollSpeed, origin)
FIELDS(AutoStartShinyEffect, Component, duration, deltaCall)
FIELDS(EffectContainer, Component, effect)
FIELDS(TouchFX, Component)
FIELDS(GreyG, Component, graphics, txt)
FIELDS(HitTestMinimumThreshold, Component)
FIELDS(ImageFixText, Component, myRect, myText, offset, maxLength, posY, startValue)

void SpreadEffectUI::WhenCreated() {
  Pool::RegisterPool(effectPrefab, 5);
  // Starting with a full interval makes the first ring come deltaTime after creation, not at once.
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
  // The countdown starts over instead of carrying the overshoot on, so a long frame sends one ring
  // and not several.
  untilNext_ = deltaTime;
  SendRing();
}

void SpreadEffectUI::SendRing() {
  SceneObject* ring = Pool::Spawn(effectPrefab, parrent);
  // A recycled ring still has the size and alpha of its last round, so both are set back before
  // the tweens start from them.
  ring->local = {};
  auto* image = ring->Get<Image>();
  image->color.a = maxAlpha;
  Change(image, &image->color.a, minAlpha, duration);
  // Growth and fade last equally long, so the end of the growth is also the time to give the ring
  // back.
  Scale(ring, multiSpread, duration).Then({ring, [ring] { Pool::Recycle(ring); }});
}

void UiEffectMoving::WhenEnabled() {
  object->SetPosition(originPos->Position());
  MoveOn();
}

void UiEffectMoving::MoveOn() {
  const Ref<SceneObject> corners[] = {pos23, pos34, pos41, pos12};
  move_ = Move(object, corners[edge_]->Position(), timeMovePerEdge).With(Ease::Linear);
  move_.Then({this, &UiEffectMoving::MoveOn});
  // Stepping on here makes the next MoveOn, called when this tween ends, aim at the next corner: 3
  // is pos12, then it wraps to 0, pos23.
  edge_ = (edge_ + 1) % 4;
}

void ScrollBG::EachFrame() {
  // Only the fraction of a tile is kept: at 0.5 tiles a second and a share of 1, three seconds
  // give 1.5 and so an offset of 0.5.
  const auto slid = [this](float share) { return static_cast<float>(std::fmod(Time::now * scrollSpeed * share, 1.0)); };
  Need<Image>()->offset = {slid(origin.x), slid(origin.y)};
}

void AutoStartShinyEffect::WhenEnabled() { Shine(); }

void AutoStartShinyEffect::WhenDisabled() {
  // The timer has to go as well as the flash, because it is what calls Shine again.
  timer_.Kill();
  shine_.Kill();
}

void AutoStartShinyEffect::Shine() {
  auto* image = Get<Image>();
  image->flash = 0;
  // Half the duration up to 0.6 and, by the yoyo, half back to 0, so one flash takes the whole
  // duration.
  shine_ = Change(image, &image->flash, 0.6f, duration / 2).Repeat(2, Loop::Yoyo).Real();
  // Counts from the start of the flash: with the defaults, 1.7 seconds lie between the end of one
  // and the next.
  timer_ = After(deltaCall, this, {this, &AutoStartShinyEffect::Shine});
}

void TouchFX::EachFrame() {
  const auto& touches = Input::Touches();
  if (touches.empty() || touches[0].phase != Input::Phase::Began || !Camera::Main()) return;
  object->SetPosition(Camera::Main()->ToWorld(touches[0].screen));
  Need<Particles>()->Play();
}

void GreyG::Action(bool grey) {
  for (const auto& image : graphics) UIHelper::SetGrey(image, grey);
  // The colours are read on the first call only, before any is overwritten; a later reading could
  // take the grey for the original. They are matched to txt by index, so txt must not grow
  // afterwards.
  if (colors_.empty())
    for (const auto& text : txt) colors_.push_back(text->color);
  for (size_t i = 0; i < txt.size(); i++) txt[i]->color = grey ? Links().greyText() : colors_[i];
}

void ImageFixText::SetText(const std::string& value) {
  constexpr int kUsual = 6;  // letters
  myText->text = value;
  // With an offset of 50, eight letters add 100 to startValue and four take 100 off; the cast to
  // int lets the difference go below zero.
  myRect->SetSizeDelta(Vec2(startValue + offset * (static_cast<int>(CountLetters(value)) - kUsual), posY));
}

void ImageFixText::UpdateUI() {
  // Unlike SetText this counts from zero and stops growing at maxLength: 15 letters with the
  // defaults give 11 * 50 = 550.
  myRect->SetSizeDelta(Vec2(offset * std::min(maxLength, static_cast<int>(CountLetters(myText->text))), posY));
}

}  // namespace Vastel
