/*
 * Dresses one tab for being locked or open, chosen or at rest. Setters that return the tab can be
 * chained, and each moving one keeps its tween so that a new call ends the old one first.
 */
#include "home/menu/ToolBarItem.h"

#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(ToolBarItem, Component, selectButton, icon, tabName, noticeIcon, lockTab, navLeft, navRight, border, notiNew,
       restingAlpha)

void ToolBarItem::SetState(bool status) {
  // True means open, the reverse of what SetLockTab takes.
  SetLockTab(!status);
  selectButton->interactable = status;
}

ToolBarItem* ToolBarItem::SetLockTab(bool isLock) {
  lockTab->object->SetActive(isLock);
  icon->object->SetActive(!isLock);
  return this;
}

ToolBarItem* ToolBarItem::ChangeIcon(bool isSelect) {
  SetAlpha(isSelect ? 1 : restingAlpha);
  return this;
}

ToolBarItem* ToolBarItem::SetActiveNavLeft(bool status) {
  navLeft->SetActive(status);
  return this;
}

ToolBarItem* ToolBarItem::SetActiveNavRight(bool status) {
  navRight->SetActive(status);
  return this;
}

ToolBarItem* ToolBarItem::SetActiveName(bool status) {
  tabName->color = status ? Palette::Paper : Palette::Haze;
  return this;
}

// The resting height comes from the caller, since the icon itself may be halfway through a move.
// With origin 10 and diffHigh 40 it goes to 50 and back to 10, however often it is called.
ToolBarItem* ToolBarItem::MoveUpIcon(bool isSelect, float origin, float diffHigh) {
  constexpr float kSeconds = 0.5f, kChosenScale = 1.3f;
  rise_.Kill();
  swell_.Kill();
  rise_ = MoveLocalY(icon->object, isSelect ? origin + diffHigh : origin, kSeconds).With(Ease::OutBack);
  swell_ = Scale(icon->object, isSelect ? kChosenScale : 1, kSeconds).With(Ease::OutBack);
  return this;
}

ToolBarItem* ToolBarItem::ChangeBorder(bool status) {
  // Reversed: true hides the line.
  if (border) border->SetActive(!status);
  return this;
}

void ToolBarItem::TurnNotiNew(bool status) {
  if (notiNew) notiNew->SetActive(status);
}

void ToolBarItem::Resize(float width) {
  constexpr float kSeconds = 0.2f;
  Rect* rect = Need<Rect>();
  resize_.Kill();
  // Starts at the present width, so a resize that was cut off goes on without a jump.
  resize_ = Change(this, rect->Size().x, width, kSeconds, Callback<float>(this, [rect](float now) {
                     rect->SetSize({now, rect->Size().y});
                   }));
}

}  // namespace Vastel
