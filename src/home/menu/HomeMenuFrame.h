#pragma once
#include "home/menu/MenuButton.h"

namespace Vastel {

// The buttons around the zone's picture, each of which leads to one feature.
class HomeMenuFrame : public Component {
 public:
  // Those that others ask for; the menu itself goes through all that its layout holds.
  Ref<MenuButton> dailyMissionButton, daily28LoginButton, daily7LoginButton, btnGiftCenter, btnGrowthExtra,
      btnCyberMarket, btnWelcome, btnFirstPurchase, piggyButton, btnExclusive;
  Ref<MenuButton> dailyMode, towerMode, battlePass, afkView, btnZoneReward, btnCheat;
  Ref<SceneObject> leftMenu;
  Ref<LayoutGroup> rightMenu;
  Ref<ButtonBase> btnRight;  // folds the right menu to one column and out to two
  Ref<SceneObject> moreArrow, notiMoreButton;
  Ref<SceneObject> hand;  // shows new players the play button
  bool isRightMore = false;

  // Where the icons of newly opened features fly to.
  SceneObject* Daily() const { return dailyMode->object; }
  SceneObject* Tower() const { return towerMode->object; }
  SceneObject* Daily7d() const { return daily7LoginButton->object; }
  SceneObject* Daily28d() const { return daily28LoginButton->object; }
  SceneObject* DailyMission() const { return dailyMissionButton->object; }
  SceneObject* WelcomeMission() const { return btnWelcome->object; }
  SceneObject* Piggy() const { return piggyButton->object; }
  SceneObject* CyperMarket() const { return btnCyberMarket->object; }
  SceneObject* BattlePass() const { return battlePass->object; }
  SceneObject* GiftCenter() const { return btnGiftCenter->object; }
  SceneObject* FirstPurchase() const { return btnFirstPurchase->object; }
  SceneObject* Exclusive() const { return btnExclusive->object; }

  void AddEvent();
  void UpdateUI();
  void UpdateLeftRight();
  void UpdateLeftMenu();
  void UpdateRightMenu();
  void UpdateNotiZoneReward();
  void UpdateNotiable();
  void ShowWelcomeStatus() { btnWelcome->Refresh(); }
  void UpdateStatePack8() { btnExclusive->Refresh(); }
  void UpdateStateFirstPurchasePack() { btnFirstPurchase->Refresh(); }
  void ForceUpdateButtonDailyMission() { dailyMissionButton->object->SetActive(true); }
  void SetCheatStatus(bool status);
  static void ShowComingSoon();

 private:
  void RefreshButtons(const SceneObject* group);
  void ShowRightButtonStatus();
  void ScrollRightMenu();
  void ArrangeRightMenu();
  void PlaceMoreButton();
  int CountRightButtons() const;
};

}  // namespace Vastel
