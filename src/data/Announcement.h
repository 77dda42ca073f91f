#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Tells players who come back what an update has brought, once.
class Announcement : public TweenFrame {
 public:
  Ref<ButtonBase> buttonHide;
  void AddEvent() override;
  void SpecialTrigger(Callback<> onCompleted) override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void Close() { Hide(); }
};

}  // namespace Vastel
