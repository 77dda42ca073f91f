#pragma once
#include "engine/Visuals.h"
#include "framework/Vastel.h"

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

// Hides what is there for tests only.
class TestModeController : public Component {
 public:
  Ref<SceneObject> testObject;
  void WhenCreated() override { testObject->SetActive(false); }
};

}  // namespace Vastel
