#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class TechcorePanel;

// Covers the tech core at the first visit: two points fly to the counter, then only the first node can be tapped.
class TechcoreTutorial : public Component {
 public:
  Ref<SceneObject> background;  // while the points fly
  Ref<SceneObject> techCoreItem1, techCoreItem2, techCoreTarget;
  Ref<CanvasGroup> upgradeGroup;
  Ref<SceneObject> hand;
  float scaleTime = 0.5f;  // seconds

  void Open(TechcorePanel& panel);
  void OnCloseTut();

 private:
  Routine Play(Ref<TechcorePanel> panel);
  void PopOut(SceneObject* point, Vec2 to);
  void FlyToCounter(SceneObject* point);
  void PointAt(SceneObject* section);

  Ref<Canvas> lifted_;  // holds the first node above the cover
};

}  // namespace Vastel
