#pragma once
#include "engine/ui/Layout.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CollectionItemData;
class HoldButton;
class PriceButton;
struct CollectionTalentItemData;

// One talent of a class, and whether it is reached.
class ClassTalentItemView : public Component {
 public:
  Ref<SceneObject> goActive;
  Ref<Text> txtCurrent, txtDes;

  void UpdateUI(const CollectionTalentItemData& model);
};

// One class of the collection: its owned units, its talents, and the next level for coins and chips.
class CollectionInfoPopup : public TweenFrame {
 public:
  Ref<Image> panel, imgClass, imgClassCurrency;
  Ref<Text> txtTitle, txtCurrentUnitCount;
  Ref<ScrollView> scroll;
  Ref<HoldButton> preUnit, nextUnit;
  std::vector<Ref<Image>> unitsGo;  // slots; the first child of each shows the unit
  std::vector<Ref<ClassTalentItemView>> talents;
  Ref<Text> txtUpgradeDes, txtUpgradeCurrentValue, txtUpgradeValueUp, txtTokenPrice;
  Ref<SceneObject> nextGroup;  // what the next level gives and costs in chips
  Ref<SceneObject> maxGroup;
  Ref<PriceButton> btnUpgrade;
  Ref<ButtonBase> btnMore;
  float bareHeight = 0, talentHeight = 0;  // px: of the panel without talents, and for each one

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void SetCollection(CollectionItemData& data);

 private:
  void UpdateUI();
  void UpdateCollectedUnits();
  void UpdateTalents();
  void UpdateScrollButton();
  void ScrollTo(float position);
  void MoreCurrency();
  void UpgradeClassLevel();

  CollectionItemData* model_ = nullptr;  // a part of the collection, which outlives every screen
  Tween scrolling_;
};

}  // namespace Vastel
