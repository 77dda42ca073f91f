/*
 * Makes the recruit board's buttons ask for a tap and decides which of them are visible. Reroll
 * and expand each have a `Caller`: `Call` starts the shaking, `EachFrame` sends the rings, and
 * `Rest` ends both and puts the button back. The start button has a single pulse instead, which
 * `EffectStartable` begins when neither of the other two can be pressed. What the lessons have
 * opened so far limits which buttons appear.
 */
#include "battle/recruit/IgSetupButtonGroupEffect.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/Lessons.h"
#include "battle/recruit/SetupBoard.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

FIELDS(IgSetupButtonGroupEffect, Component, refresh, startCombat, expand, scaleStartCurve, spread1, spread2,
       expendCircleEffect, refreshCircleEffect)

namespace {
constexpr float kAfter = 0.5f;  // real seconds until a button calls

// Adding and removing both walk this table, so a new answer belongs here and is then taken off
// again with the object.
constexpr std::pair<int, void (IgSetupButtonGroupEffect::*)()> kAnswers[] = {
    {EventKey::UiEffectStart, &IgSetupButtonGroupEffect::EffectStartable},
    {EventKey::UiIgPointerDown, &IgSetupButtonGroupEffect::HideAll},
    {EventKey::UiIgPointerUp, &IgSetupButtonGroupEffect::ShowAll}};

bool SlotsLeft() { return GameManager::Instance()->controller->maxSlot < ConstantRS::Instance()->GetMaxUpSlot(); }
}  // namespace

void IgSetupButtonGroupEffect::WhenCreated() {
  // The resting place is noted before any shaking, since `Rest` needs it to undo the offset.
  reroll_ = {refresh, spread1, refresh->object->local.position};
  slot_ = {expand, spread2, expand->object->local.position};
  for (auto [key, answer] : kAnswers) EventDispatcher::Instance()->AddListener(key, {this, answer});
}

void IgSetupButtonGroupEffect::WhenDestroyed() {
  for (auto [key, answer] : kAnswers) EventDispatcher::Instance()->RemoveListener(key, {this, answer});
}

void IgSetupButtonGroupEffect::EachFrame() {
  for (Caller* caller : {&reroll_, &slot_})
    if (caller->calls) SendRing(*caller);
}

// ---- Reroll and expand

void IgSetupButtonGroupEffect::SetState(Caller& caller, bool status) {
  caller.button->Need<Image>()->color = status ? Palette::Violet : Palette::Night;
  caller.button->SetState(status, /*setAlpha=*/false);
  // A button that cannot be pressed must not go on calling.
  if (!status) Rest(caller);
}

void IgSetupButtonGroupEffect::Call(Caller& caller) {
  constexpr float kNoticed = 1.06f;  // scale
  // A second call while one runs would stack more tweens on the same button.
  if (caller.calls || !caller.button->interactable) return;
  caller.calls = true;
  // The first ring waits as long as the shaking does; later ones follow every two seconds.
  caller.nextRing.StartCd(kAfter);
  SceneObject* shaken = caller.button->object;
  Scale(shaken, kNoticed, 0.2f)
      .Delay(kAfter)
      .Real()
      .Then({shaken, [shaken] {
               ShakePosition(shaken, {7, 0}, 0.1f).With(Ease::InOutQuint).Repeat(-1, Loop::Yoyo);
             }});
}

void IgSetupButtonGroupEffect::SendRing(Caller& caller) {
  constexpr float kEvery = 2, kTime = 0.3f;  // seconds
  caller.nextRing.Cd();
  Image* ring = caller.ring;
  if (caller.nextRing.IsCd() || !ring || !caller.button->object->IsActive()) return;
  // One image serves for all rings: each is gone after 0.3 s, long before the next. It ends at
  // scale 1.3 and alpha 0, hence the reset below.
  caller.nextRing.StartCd(kEvery);
  ring->object->SetActive(true);
  ring->object->local.scale = {1, 1};
  ring->color.a = 1;
  Scale(ring->object, 1.3f, kTime);
  Change(ring, &ring->color.a, 0, kTime);
}

void IgSetupButtonGroupEffect::Rest(Caller& caller) {
  caller.calls = false;
  SceneObject* button = caller.button->object;
  // The tweens go first, or they would move the button away from the values set below.
  KillTweens(button);
  button->local.scale = {1, 1};
  button->local.position = caller.home;
  if (caller.ring) caller.ring->object->SetActive(false);
}

// ---- Start

void IgSetupButtonGroupEffect::EffectStartable() {
  auto helps = [](ButtonBase* button) { return button->interactable && button->object->IsActive(); };
  if (helps(refresh) || helps(expand)) KillStartCombat();
  else ForceEffectStartable(kAfter);
}

void IgSetupButtonGroupEffect::ForceEffectStartable(float delay) {
  // One pulse at a time; `KillStartCombat` has to end it before another can begin.
  if (startPulse_.Exists()) return;
  startPulse_ = Scale(startCombat->object, 1.2f, 0.5f).With(scaleStartCurve).Delay(delay).Real().Repeat(-1, Loop::Yoyo);
}

void IgSetupButtonGroupEffect::KillStartCombat() {
  // The pulse may stop at any size, so the scale is reset as well.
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
  // This only hides them: `calls` stays set, and a calling button sends rings again once it is
  // back.
  for (ButtonBase* button : {refresh.get(), startCombat.get(), expand.get()}) button->object->SetActive(false);
}

void IgSetupButtonGroupEffect::HideAll() {
  if (Lessons().IsDone) DisableAllButton();
}

void IgSetupButtonGroupEffect::ShowAll() {
  ActiveRefresh();
  startCombat->object->SetActive(true);
  // At the highest slot count there is nothing left to buy, so the button stays away even when the
  // lessons allow it.
  expand->object->SetActive(Lessons().ExpendAvailable && SlotsLeft());
}

void IgSetupButtonGroupEffect::ActiveExpand() {
  expand->object->SetActive(Lessons().ExpendAvailable && SlotsLeft());
  EffectExpendable();
}

void IgSetupButtonGroupEffect::ActiveRefresh() { refresh->object->SetActive(Lessons().RefreshAvailable); }

void IgSetupButtonGroupEffect::ActiveStartCombat(bool state, bool attach) {
  startCombat->object->SetActive(state);
  // The old pulse must end first, or `ForceEffectStartable` below would return early.
  KillStartCombat();
  // During the lessons `attach` leaves the start button as the only one of the three, and shows it
  // even if `state` is false.
  if (!attach || Lessons().IsDone) return;
  DisableAllButton();
  startCombat->object->SetActive(true);
  ForceEffectStartable(0.1f);
}

void IgSetupButtonGroupEffect::PlayStep5ExpandEffect() {
  // The flag comes first because `ActiveExpand` reads it.
  Lessons().ExpendAvailable = true;
  ActiveExpand();
  if (expendCircleEffect) expendCircleEffect->Play();
}

void IgSetupButtonGroupEffect::PlayStep7RefreshEffect() {
  // The flag alone does not show the button; `ActiveRefresh` or `ShowAll` does that.
  Lessons().RefreshAvailable = true;
  if (refreshCircleEffect) refreshCircleEffect->Play();
}

void IgSetupButtonGroupEffect::StopStep7RefreshEffect() {
  if (refreshCircleEffect) refreshCircleEffect->Stop();
}

}  // namespace Vastel
