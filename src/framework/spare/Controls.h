#pragma once
#include "framework/widgets/ButtonBase.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A tab that only changes the colour of its icon.
class TabButton : public ButtonBase {
 public:
  Optional<Text> tabName;
  Optional<Image> imgIcon;
  Color selectColor, unselectColor;
  void SetAlpha(float value) override;
};

// A scroll view that tells one listener each when a drag begins and ends.
class ScrollRectExtended : public ScrollView {
 public:
  void AddOnBeginDrag(Callback<> action) { onBeginDrag_ = std::move(action); }
  void AddOnEndDrag(Callback<> action) { onEndDrag_ = std::move(action); }
  void DragBegin(const Pointer&) override;
  void DragEnd(const Pointer&) override;

 private:
  Callback<> onBeginDrag_, onEndDrag_;
};

// Shows what an item is while it is pressed.
class ItemInfo : public PointerTarget {
 public:
  bool interactable = true;
  int item = 0;  // id
  Ref<SceneObject> info;
  Ref<Text> txtDes;
  void PointerDown(const Pointer&) override;
  void PointerUp(const Pointer&) override;
};

}  // namespace Vastel
