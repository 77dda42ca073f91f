#pragma once
#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

enum class ButtonType : uint8_t { Normal = 0, Tab = 1, Other = 4 };

// The button that nearly every screen uses. It gives way under the finger, asks for a network connection, and after
// each click all buttons rest for a moment.
//   btnClose->AddEvent({this, &QuitPopup::Close});
class ButtonBase : public PointerTarget {
 public:
  float clickScale = 0.95f;  // while pressed; 1: it stays as it is
  ButtonType buttonType = ButtonType::Normal;
  bool interactable = true;
  CallbackList<> onClick;

  void AddEvent(Callback<> action) { onClick.Add(std::move(action)); }
  void RemoveEvent(const Callback<>& action) { onClick.Remove(action); }
  // Never twice; with `resetAll` it is the only one.
  void AddListener(Callback<> action, bool resetAll = false);

  virtual void SetState(bool enable, bool setAlpha = true, bool setMat = false);
  virtual void SetAlpha(float value);
  virtual void SetIcon(Sprite sprite);       // of its own image
  virtual void SetChildIcon(Sprite sprite);  // of its first child
  virtual void SetColor(Color color);
  void SetMat(bool status);  // grey when off
  void Rest();               // takes no tap for a moment, so that a quick second one buys nothing
  virtual void InvokeOnClick();
  virtual void StartClick();  // gives way under the finger

  void WhenStarted() override;
  void PointerDown(const Pointer&) override;
  void PointerUp(const Pointer&) override;
  void PointerClick(const Pointer&) override;

 private:
  bool pointerDown_ = false;
  Vec2 originScale_{1, 1};
  Tween press_;
};

// A tab with a ground of its own that changes when it is chosen.
class TabBase : public ButtonBase {
 public:
  Optional<Text> txtTabName;
  Optional<Image> imgBg, imgIcon;  // imgBg left out: its own image
  Color selectColor, unSelectColor, selectText, unSelectText;
  Sprite sprSelect, sprUnselect;
  void SetAlpha(float value) override;
  virtual void OnSelect(bool status, float alpha);
};

}  // namespace Vastel
