#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Announces a new boss with a banner that slides across the screen.
class BossAppearPopup : public TweenFrame {
 public:
  Ref<SceneObject> frame1;
  int duration = 3;  // seconds

  Frame* OnBack() override { return this; }
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void HoldInput();
};

}  // namespace Vastel
