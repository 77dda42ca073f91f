#pragma once
#include "home/tutorial/TutorialSystem.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A step that speaks of U18: its second box lies on the first one that fights.
class TutStep17 : public TutorialStep {
 public:
  Ref<SceneObject> box2, bgBox1, targetBackBox1;
  void Open(const TutorialDescriptInfor& description) override;
};

}  // namespace Vastel
