/*
 * Runs delayed callbacks as routines on the component passed in, and stops or restarts trails
 * through a HideTrail component on the trail's own object.
 */
#include "framework/spare/EngineHelper.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(HideTrail, Component, trail)

namespace {

Routine AfterSeconds(float delay, Callback<> onComplete) {
  co_await Wait(delay);
  onComplete();
}

Routine AfterFrames(int numberFrame, Callback<> onComplete) {
  // With a count of 0 or less the loop is skipped and onComplete runs without waiting for a frame.
  for (int i = 0; i < numberFrame; i++) co_await NextFrame();
  onComplete();
}

HideTrail* SwitchOf(Particles* trail) {
  auto* found = trail->Get<HideTrail>();
  // Added on first use and found again afterwards, so repeated calls don't pile up components.
  if (!found) found = trail->object->Add<HideTrail>();
  found->trail = trail;
  return found;
}

}  // namespace

void HideTrail::Show() {
  // A request made while the object is inactive is dropped, not kept for later.
  if (object->IsActive()) Start(ShowSoon());
}

// Two frames later, when its object has arrived.
Routine HideTrail::ShowSoon() {
  co_await EndOfFrame();
  co_await EndOfFrame();
  trail->Play();
}

void EngineHelper::HideTrail(Particles* trail) { SwitchOf(trail)->Hide(); }
void EngineHelper::ShowTrail(Particles* trail) { SwitchOf(trail)->Show(); }

void EngineHelper::DelayWait(Component* component, float delay, Callback<> onComplete) {
  component->Start(AfterSeconds(delay, std::move(onComplete)));
}

void EngineHelper::DelayFrame(Component* component, int numberFrame, Callback<> onComplete) {
  component->Start(AfterFrames(numberFrame, std::move(onComplete)));
}

}  // namespace Vastel
