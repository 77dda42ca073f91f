#pragma once
#include <vector>

#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// Fades the parts of a screen in, one each `step` seconds. Nothing can be pressed until the last one comes.
void FadeInTurn(Component* screen, const std::vector<CanvasGroup*>& parts, float step);

// One of the difficulties that a battle can be started on.
class DifficultButton : public ButtonBase {
 public:
  Ref<Image> imgLock;
  Ref<Text> diffName;
  Color textColor;  // while it is not chosen
  Optional<SceneObject> noti;
  bool status = false;  // it is open

  void UpdateUI(Color color, bool openning, bool isSelecting);
  void UpdateNoti(bool& isNew);  // the mark shows once: it takes the flag away
};

// A hint that a button opens and closes.
class PowerInfoRecommend : public Component {
 public:
  Ref<ButtonBase> buttonInfo;
  Ref<SceneObject> bubble;
  bool actived = false;

  void WhenCreated() override;
  void ResetInfo(bool synergyActive);  // it opens by itself for a team without a synergy

 private:
  void Toggle();
  Tween scaling_;
};

}  // namespace Vastel
