#pragma once
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// One tab of the toolbar.
class ToolBarItem : public Component {
 public:
  Ref<ButtonBase> selectButton;
  Ref<ButtonBase> lockTab;  // lies over it while the tab is locked
  Ref<Image> icon;
  Ref<Text> tabName;
  Ref<SceneObject> noticeIcon, navLeft, navRight;
  Optional<SceneObject> border;   // between it and the next tab
  Optional<SceneObject> notiNew;  // marks a feature that has just opened
  float restingAlpha = 0.5f;      // of the icon while another tab is chosen

  void SetState(bool status);
  ToolBarItem* SetLockTab(bool isLock);
  void OnSelected(Callback<> action) { selectButton->AddEvent(std::move(action)); }
  void SetAlpha(float alpha) { icon->color.a = alpha; }
  ToolBarItem* ChangeIcon(bool isSelect);
  ToolBarItem* SetActiveNavLeft(bool status);
  ToolBarItem* SetActiveNavRight(bool status);
  ToolBarItem* SetActiveName(bool status);  // bright or quiet: every tab keeps its name
  ToolBarItem* MoveUpIcon(bool isSelect, float origin, float diffHigh);
  ToolBarItem* ChangeBorder(bool status);
  float GetOriginPosY() const { return icon->object->local.position.y; }
  void SetNotification(bool status) { noticeIcon->SetActive(status); }
  void TurnNotiNew(bool status);
  void Resize(float width);

 private:
  Tween rise_, swell_, resize_;
};

}  // namespace Vastel
