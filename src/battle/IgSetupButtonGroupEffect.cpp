/*
 * Moves the buttons of the recruit board so that the player notices them: reroll and expand grow
 * and shake, start pulses. CallFor begins a call and raises its flag, EachFrame adds a spreading
 * ring while the flag is up, and KillRefresh and KillExpand lower it and put the button back. On
 * the UiEffectStart event the start button pulses if neither of the others can be used. Tweens
 * write the same scales and positions as the resets, so they must be killed first.
 */
#include "battle/IgSetupButtonGroupEffect.h"

#include "battle/GameController.h"
#include "battle/GameManager.h"
#include "battle/SetupBoard.h"
#include "data/ConstantRS.h"
#include "engine/Fields.h"
#include "framework/ButtonBase.h"
#include "framework/EventDispatcher.h"
#include "framework/EventKey.h"
#include "home/GameTutorialSystem.h"

namespace Vastel {

FIELDS(IgSetupButtonGroupEffect, Component, refreshGroup, expandGroup, refresh, startCombat, expand, scaleStartCurve,
       spread1, spread2, expendCircleEffect, refreshCircleEffect)

namespace {
constexpr float kNoticed = 1.06f;  // scale of a button that calls
constexpr float kAfter = 0.5f;    // real seconds until one calls

// False once maxSlot reaches the limit; ShowAll and ActiveExpand then keep the expand button
// hidden.
bool SlotsLeft() {
  return GameManager::Instance()->controller->maxSlot < ConstantRS::Instance()->GetMaxUpSlot();
}
}  // namespace

void IgSetupButtonGroupEffect::WhenCreated() {
  // Taken before a call can shake the buttons, because Rest returns them here and a shake may be
  // stopped off center.
  refreshHome_ = refresh->object->local.position;
  expandHome_ = expand->object->local.position;
  EventDispatcher::Instance()->AddListener(EventKey::UiEffectStart, {this, &IgSetupButtonGroupEffect::EffectStartable});
}

void IgSetupButtonGroupEffect::WhenDestroyed() {
  EventDispatcher::Instance()->RemoveListener(EventKey::UiEffectStart, {this, &IgSetupButtonGroupEffect::EffectStartable});
}

void IgSetupButtonGroupEffect::EachFrame() {
  if (refreshing) Pulse(rcd, spread1, refresh);
  if (expanding) Pulse(ecd, spread2, expand);
}

void IgSetupButtonGroupEffect::Pulse(Countdowner& cd, Image* ring, ButtonBase* button) {
  constexpr float kEvery = 2, kTime = 0.3f;  // seconds
  cd.Cd();
  if (cd.IsCd() || !ring) return;
  cd.StartCd(kEvery);
  // At scale 1 the button has not begun to grow, as in the first half second after CallFor, so no
  // ring spreads. The countdown has already restarted, and the next try comes 2 seconds later.
  if (button->object->local.scale.x == 1) return;
  ring->object->SetActive(true);
  // The last pulse left the ring at scale 1.3 with alpha 0, so both are reset before it spreads
  // again.
  ring->object->local.scale = {1, 1};
  ring->color.a = 1;
  Scale(ring->object, 1.3f, kTime);
  Change(ring, &ring->color.a, 0, kTime);
}

// ---- Reroll and expand

void IgSetupButtonGroupEffect::SetStateRefresh(bool status) {
  refreshGroup->alpha = status ? 1 : 0.3f;
  refresh->SetState(status, false);
  // Disabling ends a call, or the faded button would go on shaking. Enabling starts none; that is
  // left to EffectRefeshable.
  if (!status) KillRefresh();
}

void IgSetupButtonGroupEffect::SetStateExpand(bool status) {
  expandGroup->alpha = status ? 1 : 0.3f;
  expand->SetState(status, false);
  if (!status) KillExpand();
}

void IgSetupButtonGroupEffect::Rest(ButtonBase* button, Vec2 home, Image* ring) {
  // Comes first, or the endless shake would overwrite the position set below.
  KillTweens(button->object);
  button->object->local.scale = {1, 1};
  button->object->local.position = home;
  if (ring) ring->object->SetActive(false);
}

void IgSetupButtonGroupEffect::KillRefresh() {
  refreshing = false;
  Rest(refresh, refreshHome_, spread1);
}

void IgSetupButtonGroupEffect::KillExpand() {
  expanding = false;
  Rest(expand, expandHome_, spread2);
}

void IgSetupButtonGroupEffect::CallFor(ButtonBase* button, bool& calling) {
  if (calling || !button->interactable) return;
  // Raised before the delay of 0.5 seconds, so a repeated call in that time adds no second tween.
  // KillRefresh or KillExpand must lower it before the button can call again.
  calling = true;
  SceneObject* shaken = button->object;
  Scale(shaken, kNoticed, 0.2f).Delay(kAfter).Real().Then({shaken, [shaken] {
    ShakePosition(shaken, {7, 0}, 0.1f).With(Ease::InOutQuint).Repeat(-1, Loop::Yoyo);
  }});
}

void IgSetupButtonGroupEffect::EffectRefeshable() { CallFor(refresh, refreshing); }
void IgSetupButtonGroupEffect::EffectExpendable() { CallFor(expand, expanding); }

// ---- Start

void IgSetupButtonGroupEffect::EffectStartable() {
  auto helps = [](ButtonBase* button) { return button->interactable && button->object->IsActive(); };
  // One usable button is enough to quiet start: with reroll disabled but expand visible and
  // enabled, the pulse stops. With both disabled or hidden it begins after 0.5 seconds.
  if (helps(refresh) || helps(expand)) KillStartCombat();
  else ForceEffectStartable(kAfter);
}

void IgSetupButtonGroupEffect::ForceEffectStartable(float delay) {
  // A running pulse is kept and the new delay ignored, so repeated events neither stack tweens nor
  // restart it.
  if (startPulse_.Exists()) return;
  startPulse_ = Scale(startCombat->object, 1.2f, 0.5f).With(scaleStartCurve).Delay(delay).Real().Repeat(-1, Loop::Yoyo);
}

void IgSetupButtonGroupEffect::KillStartCombat() {
  startPulse_.Kill();
  startCombat->object->local.scale = {1, 1};
}

void IgSetupButtonGroupEffect::KillAllTween() {
  KillRefresh();
  KillExpand();
  KillStartCombat();
}

// ---- Which are there

void IgSetupButtonGroupEffect::DisableAllButton() {
  for (ButtonBase* button : {refresh.get(), startCombat.get(), expand.get()}) button->object->SetActive(false);
}

void IgSetupButtonGroupEffect::ShowAll() {
  ActiveRefresh();
  startCombat->object->SetActive(true);
  expand->object->SetActive(GameTutorialSystem::ExpendAvailable && SlotsLeft());
}

void IgSetupButtonGroupEffect::ActiveExpand() {
  expand->object->SetActive(GameTutorialSystem::ExpendAvailable && SlotsLeft());
  EffectExpendable();
}

void IgSetupButtonGroupEffect::ActiveRefresh() { refresh->object->SetActive(GameTutorialSystem::RefreshAvailable); }

void IgSetupButtonGroupEffect::ActiveStartCombat(bool state, bool attach) {
  startCombat->object->SetActive(state);
  // Ends the old pulse, since ForceEffectStartable below does nothing while one exists.
  KillStartCombat();
  if (!attach || GameTutorialSystem::IsDone) return;
  DisableAllButton();
  // DisableAllButton has just hidden start as well. Until the tutorial is done, attach therefore
  // shows start alone, even with state false.
  startCombat->object->SetActive(true);
  ForceEffectStartable(0.1f);
}

void IgSetupButtonGroupEffect::PlayStep5ExpandEffect() {
  // Set before ActiveExpand, which reads it to decide whether the button appears.
  GameTutorialSystem::ExpendAvailable = true;
  ActiveExpand();
  if (expendCircleEffect) expendCircleEffect->Play();
}

void IgSetupButtonGroupEffect::PlayStep7RefreshEffect() {
  // Only permits the reroll button; it appears when ActiveRefresh or ShowAll runs next.
  GameTutorialSystem::RefreshAvailable = true;
  if (refreshCircleEffect) refreshCircleEffect->Play();
}

void IgSetupButtonGroupEffect::StopStep7RefreshEffect() {
  if (refreshCircleEffect) refreshCircleEffect->Stop();
}

}  // namespace Vastel
