/*
 * Keeps the player's lives and shows how they change, down to the verdict when none is left.
 * ChangeHp moves the number first, then pauses the clock, flashes the hit frame and animates the
 * gem; a fall to zero leads to LastLifeLost two seconds later. BreakLifeView is a chain of timed
 * steps, Open, Break and Close, with input held back meanwhile. ShipHitEffect drives two separate
 * pictures, one for a short flash and one for a lasting pulse.
 */
#include "battle/board/ShipBase.h"

#include "battle/board/BoardController.h"
#include "battle/flow/CombatTimer.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/screens/GamePlayUI.h"
#include "engine/content/Clips.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(ShipBase, Component, slot, diamond, anim, anim1, circleEffect)
FIELDS(BreakLifeView, Component, life, breaks, icons, timeFade)
FIELDS(ShipHitEffect, Component, imgDamageSign, imgDamageSignConfig, fadeDuration, fadeDurationOnWeak)

namespace {

constexpr float kFade = 0.3f;  // seconds
const Name kBreak = "animation";

Tween Fade(Visual* picture, float alpha, float seconds) {
  return Change(picture, &picture->color.a, alpha, seconds).Real();
}

}  // namespace

// ---- ShipBase

void ShipBase::Initialize() {
  // With 0 lives the base is hidden yet holds full life, and Break and PlayIntro stop at the
  // inactive object. More than maxHp is cut: 5 gives 3.
  const int lives = GameManager::Instance()->controller->Lives();
  object->SetActive(lives > 0);
  life = lives > 0 ? std::min(lives, maxHp) : maxHp;
  died = false;
}

void ShipBase::ChangeHp(int value) {
  // A dead base takes no further change, so one death schedules LastLifeLost once.
  if (value == 0 || died) return;
  life = std::min(life + value, maxHp);
  if (life <= 0) {
    life = 0;
    died = true;
    HUDManager::IgnoreUserInput(true);
    After(2, this, {this, &ShipBase::LastLifeLost});
  }
  if (GamePlayUI* screen = GamePlayUI::Current()) {
    screen->timer->ForcePause();
    if (value < 0 && screen->shipHit) screen->shipHit->ShowFade();
  }
  PlayChange(value);
}

void ShipBase::LastLifeLost() {
  GameManager* battle = GameManager::Instance();
  // After one revival the next death goes straight to the loss, even in a mode that allows
  // reviving.
  if (battle->Revived || !battle->controller->Revivable()) battle->ShowLose();
  else battle->ShowRevive();
  HUDManager::IgnoreUserInput(false);
}

void ShipBase::Revive(bool isGem) {
  // ChangeHp ignores a dead base, so the flag must fall first. From 0 the life becomes 2 or 1.
  died = false;
  ChangeHp(isGem ? 2 : 1);
}

void ShipBase::ForceLife(int value) {
  life = std::clamp(value, 1, maxHp);
  ShowLost();
}

// Expects life to hold the new value already: a step from 3 to 2 breaks the gem at index 2, and a
// gain from 0 to 2 lights gems 0 and 1. The index check covers a gain that was cut at maxHp.
void ShipBase::PlayChange(int value) {
  if (value == -1) {
    SoundIG::Instance()->PlayEffect("life_lost");
    Break(life, anim);
    BoardController::Instance()->BreakLife(life);
    return;
  }
  for (int gem = life - value; gem < life; gem++)
    if (gem >= 0 && gem < static_cast<int>(diamond.size())) Fade(diamond[gem], 1, kFade);
}

void ShipBase::PlayIntro() {
  if (!object->IsActive()) return;
  for (const auto& gem : diamond) Fade(gem, 1, kFade);
  if (slot) slot->SetActive(true);
  ShowLost();
}

// Life 2 breaks gem 2; life 1 breaks gems 1 and 2 together, which takes both players because each
// can stand on one gem at a time.
void ShipBase::ShowLost() {
  if (life == 1) Break(1, anim);
  if (life <= 2) Break(2, life == 1 ? anim1 : anim);
}

void ShipBase::Break(int gem, ClipPlayer* animation) {
  if (!object->IsActive() || gem < 0 || gem >= static_cast<int>(diamond.size())) return;
  Fade(diamond[gem], 0, kFade);
  if (!animation) return;
  animation->object->SetPosition(diamond[gem]->object->Position());
  animation->object->SetActive(true);
  animation->Play(kBreak, /*loop=*/false);
}

void ShipBase::Step5PlayEffect() {
  After(0.5f, this, {this, [this] {
                       if (circleEffect) circleEffect->Play();
                     }});
}

void ShipBase::Step5StopEffect() {
  if (circleEffect) circleEffect->Stop();
}

// ---- BreakLifeView

void BreakLifeView::Open(int index) {
  current = index;
  object->SetActive(true);
  // With index 2 the icons 0 to 2 appear, and Break later hides icon 2, the one that is lost. The
  // list of breaks may be shorter than that of icons.
  for (size_t i = 0; i < icons.size(); i++) {
    if (i < breaks.size()) breaks[i]->object->SetActive(false);
    icons[i]->object->SetActive(static_cast<int>(i) <= index);
    icons[i]->color.a = 0;
    Fade(icons[i], 1, timeFade);
  }
  life->color.a = 0;
  Fade(life, 0.75f, timeFade);
  // Holds until Close has deactivated the view; an emptied reference ends it too.
  HUDManager::IgnoreUserInputWhile([self = Ref<BreakLifeView>(this)] { return self && self->object->IsActive(); });
  After(0.5f, this, {this, &BreakLifeView::Break});
}

void BreakLifeView::Break() {
  if (current < static_cast<int>(icons.size())) icons[current]->object->SetActive(false);
  if (current < static_cast<int>(breaks.size())) {
    breaks[current]->object->SetActive(true);
    breaks[current]->Play(kBreak, /*loop=*/false);
  }
  After(1.5f, this, {this, &BreakLifeView::Close});
}

void BreakLifeView::Close() {
  for (const auto& icon : icons) Fade(icon, 0, timeFade);
  Fade(life, 0, timeFade).Then({this, [this] {
                                  object->SetActive(false);
                                  HUDManager::IgnoreUserInput(false);
                                }});
}

// ---- ShipHitEffect

void ShipHitEffect::ShowFade() {
  // Two tweens must not pull at the same alpha, so a running flash ends first. With a fadeDuration
  // of 0.3 the sign comes in over 0.15 s and leaves over 0.6 s.
  currentFadeTween.Kill();
  imgDamageSign->color.a = 0;
  currentFadeTween = Fade(imgDamageSign, 1, fadeDuration * 0.5f).With(Ease::OutBack);
  currentFadeTween.Then({this, &ShipHitEffect::HideFade});
}

void ShipHitEffect::HideFade() {
  currentFadeTween.Kill();
  imgDamageSign->color.a = 1;
  currentFadeTween = Fade(imgDamageSign, 0, fadeDuration * 2).With(Ease::Linear);
}

void ShipHitEffect::ShowFade(float startValue, float endValue) {
  currentFadeTweenConfig.Kill();
  imgDamageSignConfig->color.a = startValue;
  currentFadeTweenConfig = Fade(imgDamageSignConfig, endValue, fadeDurationOnWeak).Repeat(-1, Loop::Yoyo);
}

void ShipHitEffect::StopShowFade() {
  currentFadeTween.Kill();
  imgDamageSign->color.a = 0;
}

void ShipHitEffect::StopShowFadeConfig() {
  currentFadeTweenConfig.Kill();
  Fade(imgDamageSignConfig, 0, fadeDuration);
}
// Leaves the alpha where the tween had brought it, whereas StopShowFade clears it.
void ShipHitEffect::KillTween() { currentFadeTween.Kill(); }

}  // namespace Vastel
