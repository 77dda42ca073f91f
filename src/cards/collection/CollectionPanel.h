#pragma once
#include "data/CardTypes.h"
#include "engine/ui/Layout.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CollectionItemData;

// The tile of one class: in its colour once it is active, a shadow before.
class CollectionItemView : public Component {
 public:
  CClass type = CClass::Striker;
  Ref<ButtonBase> btnSelect;
  Ref<Text> txtName, txtLevel;
  Ref<Image> imgIcon, imgBackground, imgMascot;
  Ref<SceneObject> noti;
  std::vector<Ref<SceneObject>> stack;  // a mark for each tier

  void WhenCreated() override;
  void UpdateUI();
  void ReUpdate();  // only what a purchase changes

 private:
  CollectionItemData& Model() const;
  void Select();
};

// The tab with a tile for each class of the collection.
class CollectionPanel : public TweenFrame {
 public:
  std::vector<Ref<CollectionItemView>> items;
  Ref<LayoutGroup> tiles;

  void SetData() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void ReUpdate();
};

}  // namespace Vastel
