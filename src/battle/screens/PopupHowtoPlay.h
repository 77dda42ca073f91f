#pragma once
#include <vector>

#include "framework/frames/Transitions.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class PopupHowtoPlay;

// A tab of the rules.
class ButtonHowToPlay : public Component {
 public:
  Ref<Text> txtDes;
  Ref<Image> imgButton;
  Ref<PopupHowtoPlay> popup;
  void Select();
  void UnSelect();
};

// The rules of the game on a few pages.
class PopupHowtoPlay : public Component {
 public:
  std::vector<Ref<SceneObject>> listTab;               // the pages
  std::vector<Ref<ButtonHowToPlay>> buttonHowToPlays;  // a button for each
  Ref<FrameTweenAnimation> animShow, animHide;
  Ref<ButtonBase> btnClose;
  Color cSelected, cNormal;

  void WhenCreated() override;
  void Show();
  void Hide();
  void TurnTo(int page);  // with a sound
  void Select(int page);  // from 1
};

}  // namespace Vastel
