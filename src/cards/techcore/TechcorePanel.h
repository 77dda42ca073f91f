#pragma once
#include "engine/ui/Layout.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class TechCoreInfoView;
class TechCoreItemBase;
class TechcoreTutorial;

// One row of a node's description: lit once enough levels are bought.
class TechcoreItemView : public Component {
 public:
  Ref<SceneObject> arrow, levelGroup;  // reached; not yet
  Ref<Text> txtFrom;                   // the level from which it holds
  Ref<Text> txtDes;

  void UpdateUI(const TechCoreItemBase& node, size_t row);
};

// One node with its level, its rows, its price and the button that buys it.
class TechcoreSectionView : public Component {
 public:
  Ref<ButtonBase> btnUpgrade;
  Ref<SceneObject> maxGroup;
  Ref<SceneObject> reachGroup;  // says which level the player needs
  Ref<SceneObject> levelAvailable, levelLocked;
  Ref<SceneObject> priceGroup, lit;
  std::vector<Ref<TechcoreItemView>> items;
  Ref<Image> imgIcon;
  Ref<Text> txtTitle, txtPrice, txtLevel, txtReach;
  std::vector<Ref<Visual>> greys;  // faint while the node is out of reach

  Ref<TechCoreItemBase> model;

  void UpdateUI();
  void UpdateUIWhenCoreChange();
  void Upgrade();
};

// The tab on which tech-core points are spent on nodes, and taken back for free.
class TechcorePanel : public TweenFrame {
 public:
  std::vector<Ref<TechcoreSectionView>> sections;  // in the order of the nodes
  Ref<Text> txtPoint;
  Ref<ButtonBase> btnReset, btnMoreItem, btnInfo;
  Ref<TechCoreInfoView> infoBoard;
  Ref<TechcoreTutorial> tutorial;
  Ref<ScrollView> scroll;

  void SetData() override;
  void AddEvent() override;
  void RemoveEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override { return IsTut() ? this : TweenFrame::OnBack(); }

  bool IsTut() const;
  void UpdateUI();

 private:
  void UpdatePoint();
  void Upgraded();
  void ResetProgress();
  void GetMoreItemTechcore();
};

}  // namespace Vastel
