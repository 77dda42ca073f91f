#pragma once
#include "framework/frames/Frame.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// Makes the button beside it do what the back key does.
class ButtonBack : public Component {
 public:
  Optional<Frame> frame;  // left out: the one it lies in
  void WhenCreated() override;
  virtual void Close();
};

// Makes the button beside it close its frame.
class ButtonClose : public ButtonBack {
 public:
  void Close() override;
};

// Tells a tap from a swipe to the left or right.
class SwipeButton : public PointerTarget {
 public:
  bool interactable = true;
  float clickScale = 0.95f;
  CallbackList<> onClick, onSwipeLeft, onSwipeRight;
  void AddClickEvent(Callback<> action) { onClick.Add(std::move(action)); }
  void AddSwipeLeftEvent(Callback<> action) { onSwipeLeft.Add(std::move(action)); }
  void AddSwipeRightEvent(Callback<> action) { onSwipeRight.Add(std::move(action)); }
  virtual void SetState(bool enable) { interactable = enable; }
  virtual void OnSwipeLeft() { onSwipeLeft(); }
  virtual void OnSwipeRight() { onSwipeRight(); }

  bool TakesDrag(Vec2 move) const override { return std::abs(move.x) > std::abs(move.y); }
  void PointerDown(const Pointer&) override;
  void PointerUp(const Pointer&) override;
  void PointerClick(const Pointer&) override;

 private:
  static constexpr float kFar = 0.2f, kLevel = 1;  // world units: across at least, up or down at most
  static constexpr float kPress = 0.1f;            // seconds
  Routine Click();
  Vec2 downPos_;
  bool pointerDown_ = false, swiping_ = false;
};

// Reports the press and the release. Its click counts once, until it is enabled again or reset.
class HoldButton : public PointerTarget {
 public:
  bool interactable = true;
  CallbackList<> onClick, onHold, onRelease;
  void AddListener(Callback<> action, bool resetAll = false);
  void AddHoldEvent(Callback<> action) { onHold.Add(std::move(action)); }
  void AddReleaseEvent(Callback<> action) { onRelease.Add(std::move(action)); }
  void ResetInvokeState() { invoked_ = false; }
  virtual void SetState(bool enable) { interactable = enable; }
  virtual void InvokeOnClick() { onClick(); }
  virtual void InvokeOnHold() { onHold(); }
  virtual void InvokeOnRelease() { onRelease(); }

  void WhenEnabled() override { ResetInvokeState(); }
  void PointerDown(const Pointer&) override;
  void PointerUp(const Pointer&) override;
  void PointerClick(const Pointer&) override;

 private:
  bool invoked_ = false, pointerDown_ = false;
};

// Turns something on and off, and shows which.
class SwitchButton : public ButtonBase {
 public:
  Ref<SceneObject> on, off;  // its two faces
  void Bind(bool (*isOn)(), void (*set)(bool));

 private:
  void ShowState();
  bool (*isOn_)() = nullptr;
};

// Shows an advertisement, unless the player's club removes them, and then calls `onEarned`. When none is ready it says
// so and answers false.
bool WatchAd(Callback<> onEarned, Callback<> onFailed = {});

// Offers a reward for watching an advertisement, or for nothing when the player's club removes them.
class AdsButton : public Component {
 public:
  Optional<SceneObject> objectFree, objectAds;  // what it shows without and with advertisements
  Optional<Text> textPriceValue;
  void UpdateState();
  void UpdatePriceValue(const std::string& des);
  void ShowRewardAds(Callback<> actionCompleted, Callback<> Close = {});
};

// A bar that fills step by step, with its percentage.
class FillAmountBase : public Component {
 public:
  Ref<Image> processImage;
  Optional<Text> processText;
  float speed = 1;          // whole bars in a second
  bool isComplete = false;  // it has reached where it was sent last

  void ForceFillAmountBar(float pct) { FillAmountBar(processImage, pct); }
  void FillBar(float startPct, float endPct);
  void FillBar(float endPct) { HandleBarChanged(endPct); }
  void AddOnComplete(Callback<> action) { onComplete_ = std::move(action); }  // once, instead of the last one
  void RemoveOnComplete() { onComplete_ = {}; }
  void FillAmountBar(Image* img, float fillAmount);
  virtual void HandleBarChanged(float pct);
  virtual Routine ChangingAmountBar(float pct);
  virtual void Completed();

 private:
  Callback<> onComplete_;
};

}  // namespace Vastel
