#pragma once
#include <vector>

#include "framework/core/GameLinks.h"
#include "framework/core/Singleton.h"
#include "framework/widgets/TutorialPointer.h"
#include "home/menu/ToolBarItem.h"

namespace Vastel {

// The bar at the foot of the home scene, which switches between its five panels.
class ToolbarScaler : public SingletonBind<ToolbarScaler> {
 public:
  float diffHigh = 40;    // design px that the chosen tab's icon rises
  float diffScale = 100;  // and that the tab grows in width
  std::vector<Ref<ToolBarItem>> tabs;
  Ref<SceneObject> frameSelect;  // slides behind the chosen tab
  Ref<SceneObject> tutorialGroup;
  std::vector<Ref<SceneObject>> tutObject;  // the hints at the shop, the cards and the tech core
  std::vector<Ref<ButtonBase>> btnTut;
  Ref<TutorialPointer> homeHand;  // leads new players back from the other tabs

  // Each of them closes every popup, whatever led there.
  ToolBarType CType() const { return cType_; }
  void ShowPanel(ToolBarType type);
  void ShowShopPanel() { ShowPanel(ToolBarType::Shop); }
  void ShowCardPanel() { ShowPanel(ToolBarType::Card); }
  void ShowHomePanel() { ShowPanel(ToolBarType::Home); }
  void ShowTechcorePanel() { ShowPanel(ToolBarType::TechCore); }
  void ShowCollectionPanel() { ShowPanel(ToolBarType::Collection); }

  void UpdateStateTab();
  void TurnNotiNew(ToolBarType type, bool status) { Tab(type)->TurnNotiNew(status); }
  void CheckNoti(ToolBarType type);
  void SetActive(bool active) { object->SetActive(active); }
  SceneObject* GetTabObject(ToolBarType type) const { return Tab(type)->object; }

  void ShowTutUnlockShop() { ShowHint(0); }
  void ShowTutUnlockUnit() { ShowHint(1); }
  void ShowTutUnlockTechcore() { ShowHint(2); }

  void WhenStarted() override;
  void EachFrame() override;

 private:
  ToolBarItem* Tab(ToolBarType type) const { return tabs.at(static_cast<size_t>(type)); }
  void AssignUI();
  void AssignEvent();
  void HideCurrentPanel(ToolBarType type);
  void MoveFrameSelect(int index);
  void Scaler(int index);
  void SetActiveNav(int index);
  float RestingWidth() const { return origiSize_.x - diffScale / (tabs.size() - 1); }
  void ShowHint(size_t index);
  void TutShowShop();
  void TutShowCard();
  void TutShowTechcore();

  ToolBarType cType_ = ToolBarType::Home;
  float originY_ = 0;  // of the icons at rest
  Vec2 origiSize_;     // of a tab, were all alike
  Tween slide_;
};

}  // namespace Vastel
