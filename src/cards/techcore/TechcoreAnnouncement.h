#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Tells players of an older version, on two pages, that the tech core was rebuilt, and gives their points back.
class TechcoreAnnouncement : public TweenFrame {
 public:
  Ref<ButtonBase> btnNext, btnGoto;
  Ref<CanvasGroup> newFeature, newTechcore;  // the pages

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override { return this; }

 private:
  void Next();
  void GotoTechcore();
};

}  // namespace Vastel
