#pragma once
#include <string>

#include "engine/core/Tween.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A board of the first battle: it fades in and out, and may have a line that is typed.
class LessonBoard : public Component {
 public:
  Optional<Text> line;
  float showBoardTime = 0.3f;  // seconds

  void Show();
  void Say(const std::string& text);  // nothing can be pressed until it is written
  void Hide();

 private:
  Tween fade_, typing_;
};

// The hand that shows what to do next. Its object stands at the fingertip.
class LessonHand : public Component {
 public:
  enum class Side { Below, Left };  // of the button, so that it covers nothing of it

  Ref<SceneObject> finger;
  Ref<SceneObject> goal;  // marks where a drag ends

  Ref<SceneObject> Target, DragEnd;  // what to tap; or, with both, what to drag where

  void PointAt(SceneObject* button, Side side);
  void ShowDrag(SceneObject* from, SceneObject* to);
  void Hide();
  void EachFrame() override;

 private:
  void Begin(SceneObject* target, SceneObject* dragEnd);
  void Nudge();
  void Drag();

  Side side_ = Side::Below;
  double shownFor_ = 0;  // real seconds; a float would stop counting after some days
};

}  // namespace Vastel
