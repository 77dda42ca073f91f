#include "framework/frames/Frame.h"

#include "engine/content/Fields.h"
#include "framework/frames/HUD.h"

namespace Vastel {

FIELDS(Frame, Component, TriggerSpecial)

Frame* Frame::Initialize(HUDLayer* hud) {
  if (Initialized) return this;
  Hud = hud;
  FCanvas = Get<Canvas>();
  if (!FCanvas) {
    FCanvas = object->Add<Canvas>();
    if (const Canvas* layer = hud->HudCanvas()) FCanvas->order = layer->order;
  }
  Initialized = true;
  Showed = Paused = false;
  OnInitialize(hud);
  CanvasInitialize();
  SetData();
  AddEvent();
  return this;
}

void Frame::CanvasInitialize() {
  if (const Canvas* layer = Hud->HudCanvas()) FCanvas->layer = layer->layer;
}

Frame* Frame::Show(Callback<> onCompleted, bool instant) {
  FinishTransition();  // the end of a hide must not undo what this show prepares
  Showed = true;
  Paused = false;
  OnShow(onCompleted, instant);
  if (Hud && Showed) Hud->OnFrameShowed(this);  // one of the callbacks may have hidden it again
  return this;
}

Frame* Frame::Hide(Callback<> onCompleted, bool instant) {
  Showed = false;
  OnHide(onCompleted, instant);
  if (Hud && !Showed) Hud->OnFrameHidden(this);  // one of the callbacks may have shown it again
  if (const Ref<Frame> other = std::exchange(aside, {})) other->ComeBack();
  return this;
}

void Frame::StepAside(Frame* other) {
  std::erase(Hud->activeFrames, this);
  FCanvas->SetEnabled(false);
  aside = std::exchange(other->aside, this);  // what the other one already covered comes back after this one
}

void Frame::ComeBack() {
  if (!Showed) return;  // it was hiding when it stepped aside
  Hud->AddActiveFrame(this);
  FCanvas->SetEnabled(true);
}

Frame* Frame::Pause(Callback<> onCompleted, bool instant) {
  if (Paused) return this;
  Paused = true;
  OnPause(onCompleted, instant);
  return this;
}

Frame* Frame::Resume(Callback<> onCompleted, bool instant) {
  if (!Paused) return this;
  Paused = false;
  OnResume(onCompleted, instant);
  return this;
}

void Frame::Visible(bool status) {
  FCanvas->SetEnabled(status);
  OnVisible(status);
}

void Frame::WhenDestroyed() {
  if (!Initialized) return;
  RemoveEvent();
  if (Hud) Hud->Forget(this);
}

Frame* Frame::OnBack() { return Hide(); }

void Frame::OnShow(Callback<> onCompleted, bool instant) {
  Visible(true);
  onCompleted();
}

void Frame::OnHide(Callback<> onCompleted, bool instant) {
  const Callback<> oneShot = std::exchange(OnOneShotHide, {});  // the callbacks may set the next one
  Visible(false);
  onCompleted();
  oneShot();
}

}  // namespace Vastel
