#pragma once
#include "data/ItemClaim.h"
#include "data/ItemStack.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

// Lies on a reward or a counter and explains its item: in a bubble, or for a unit's card with the card itself.
class ButtonItemInfo : public ButtonBase, public IItemInfo {
 public:
  ItemStack Item;
  void SetItem(int id) override;
  void Open();
  void WhenStarted() override;

 private:
  void OpenCard();
};

// The bubble with an item's name and description.
class ItemInfoPopup : public TweenFrame {
 public:
  Ref<Text> txtTittle, txtContent;
  Ref<Image> icon;
  Ref<Rect> main;
  Ref<SceneObject> arrow;
  void AddEvent() override;
  void UpdateUI(ButtonItemInfo* button);

 private:
  void PointAt(SceneObject* target);
  void Close() { Hide(); }
};

}  // namespace Vastel
