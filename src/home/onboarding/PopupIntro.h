#pragma once
#include <string>
#include <vector>

#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// One picture of the story, with what is told under it.
struct IntroScene {
  std::string picture;  // the name of its object
  std::string keyTitle, title, keyText, text;
};

// The story in five pictures, for a new player. It ends in the first battle.
class PopupIntro : public Component {
 public:
  std::vector<IntroScene> scenes;
  Ref<SceneObject> rectScene;  // holds the pictures, and zooms
  Ref<Text> txtTitle, txtDes;
  Ref<Image> imgMask;
  Ref<ButtonBase> btnChangeScene, btnSkip;
  Ref<CanvasGroup> txtSkip;
  std::vector<Ref<Image>> pages;  // one dot for each picture
  int currentScene = 0;

  void Active();
  void EventChangeScene() { tweenTextAnimation_.Complete(); }  // a tap only hurries the text
  void DeActive();

 private:
  Routine Tell();
  void ChangerScene();
  void BlinkSkip();
  void Zoom(float scale, float maskAlpha, float seconds);

  RoutineRef telling_;
  Tween tweenTextAnimation_;
};

}  // namespace Vastel
