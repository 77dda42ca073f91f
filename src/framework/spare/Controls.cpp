/*
 * Small widgets that answer pointer input or an alpha value by changing what they show or by
 * calling a listener.
 */
#include "framework/spare/Controls.h"

#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"

namespace Vastel {

FIELDS(TabButton, ButtonBase, tabName, imgIcon, selectColor, unselectColor)
FIELDS(ScrollRectExtended, ScrollView)
FIELDS(ItemInfo, PointerTarget, interactable, item, info, txtDes)

void TabButton::SetAlpha(float value) {
  if (tabName) tabName->color.a = value;
  // The icon doesn't fade but switches: at 0.99 it still has unselectColor, from 1 on selectColor.
  if (imgIcon) imgIcon->color = value >= 1 ? selectColor : unselectColor;
}

void ScrollRectExtended::DragBegin(const Pointer& pointer) {
  // The base class goes first, so the listener runs after the scroll view has dealt with the
  // drag's beginning.
  ScrollView::DragBegin(pointer);
  onBeginDrag_();
}

void ScrollRectExtended::DragEnd(const Pointer& pointer) {
  ScrollView::DragEnd(pointer);
  onEndDrag_();
}

void ItemInfo::PointerDown(const Pointer&) {
  if (!interactable) return;
  txtDes->text = Links().item(item).description;
  info->SetActive(true);
}

void ItemInfo::PointerUp(const Pointer&) {
  if (interactable) info->SetActive(false);
}

}  // namespace Vastel
