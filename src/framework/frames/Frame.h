#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class HUDLayer;

// A screen or popup on a canvas of its own. Its HUD layer makes it at first use, shows and hides it. A hidden frame has
// its canvas off while its object stays active, so that its routines and tweens go on.
class Frame : public Component {
 public:
  bool TriggerSpecial = false;  // takes part in the queue of popups that greets the player on the home screen
  bool Initialized = false, Showed = false, Paused = false;
  Ref<HUDLayer> Hud;
  Callback<> OnOneShotHide;  // runs at the next hide only
  Ref<Canvas> FCanvas;       // draws it and lets pointers reach it

  // What its layer and the frame itself call.
  Frame* Initialize(HUDLayer* hud);
  Frame* Show(Callback<> onCompleted = {}, bool instant = false);
  Frame* Hide(Callback<> onCompleted = {}, bool instant = false);
  Frame* Pause(Callback<> onCompleted = {}, bool instant = false);
  Frame* Resume(Callback<> onCompleted = {}, bool instant = false);
  // Stays open, but out of sight, until the other one hides, from whatever layer it is. Hiding itself would tell those
  // who wait for its end.
  void StepAside(Frame* other);
  void Visible(bool status);
  void CanvasInitialize();  // into the sorting layer of its HUD

  // What a screen overrides; `OnShow` and `OnHide` call their base.
  virtual Frame* OnBack();                 // the back key, while the frame is on top
  virtual void OnInitialize(HUDLayer*) {}  // once, then SetData and AddEvent
  virtual void OnShow(Callback<> onCompleted, bool instant);
  virtual void OnHide(Callback<> onCompleted, bool instant);
  virtual void OnPause(Callback<> onCompleted, bool instant) { onCompleted(); }
  virtual void OnResume(Callback<> onCompleted, bool instant) { onCompleted(); }
  // Shows itself if it has something to say when the player comes home, and calls back when it is done.
  virtual void SpecialTrigger(Callback<> onCompleted) { onCompleted(); }
  virtual void OnVisible(bool status) {}
  virtual void SetData() {}      // fills the frame from its model
  virtual void AddEvent() {}     // subscribes to events and buttons
  virtual void RemoveEvent() {}  // at its end

  void WhenDestroyed() override;

  Ref<Frame> aside;  // it stepped aside for this one

 protected:
  virtual void FinishTransition() {}  // one that still runs jumps to its end

 private:
  void ComeBack();
};

}  // namespace Vastel
