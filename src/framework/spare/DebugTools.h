#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Shows how many frames a second are drawn.
class UniFPSCounter : public Component {
 public:
  void WhenCreated() override { object->KeepAlive(); }
  void EachFrame() override;

 private:
  static constexpr float kInterval = 0.5f;  // seconds
  int frameCount_ = 0;
  float elapsedTime_ = 0;
};

// Hides the label of an earlier frame counter.
class Fps : public Component {
 public:
  Ref<Text> value;
  void WhenEnabled() override { value->object->SetActive(false); }
};

// Silences the messages for developers.
class DisableAllDebug : public Component {
 public:
  void WhenCreated() override;
};

// Hides its object where a layout says that it is only there to work on the layout.
class DisableOnEditor : public Component {
 public:
  bool turnOnEditor = false;
  void WhenCreated() override { object->SetActive(!turnOnEditor); }
};

// Hides what is there for tests only.
class TestModeController : public Component {
 public:
  Ref<SceneObject> testObject;
  void WhenCreated() override { testObject->SetActive(false); }
};

}  // namespace Vastel
