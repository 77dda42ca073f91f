#pragma once
#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ButtonBase.h"
#include "framework/widgets/Widgets.h"
#include "home/menu/HomeMenuFrame.h"
#include "home/menu/ZoneStage.h"

namespace Vastel {

class ConquerorData;

// The main screen: the newest zone of the campaign, and the way into its battle.
class HomePanel : public TweenFrame {
 public:
  Ref<PriceButton> playButton;
  Ref<SceneObject> playNoti;
  Ref<SwipeButton> btnSwipeZone;
  Ref<Text> zoneNumberText, zoneNameText, zoneNameText2;
  Ref<SceneObject> zoneName;       // both of its lines
  Ref<SceneObject> difficultyTag;  // only above easy
  Ref<Text> difficultyText;
  Ref<ZoneStage> zoneIcon;
  Ref<ConquerorData> conquerorData;
  Ref<HomeMenuFrame> menu;
  Ref<SceneObject> Tutorial, TutorialBox;  // the hint at the quick AFK reward

  static Ref<HomePanel> Current();  // empty outside of the home scene

  void WhenCreated() override;
  void WhenStarted() override;
  void SetData() override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

  void OnChooseZone();
  void ShowStartPopup();
  void OnSelectZone(int index);
  void ChoosePreviousZone();
  void ChooseNextZone();
  void UpdateUI();
  void ForceUpdateUI() { UpdateUI(); }
  void UpdateZoneUI();
  void UpdateProgressRewardNoti();
  static void ShowComingSoon();
  void OpenTutQuickClaim();
  void CloseTutQuickClaim();

 private:
  void CheckShowTut();
  void ArrangeZoneName();
  void ShowDifficulty(int difficulty);
  void SpecialTriggerAction();
  void DispatchEvent();
};

}  // namespace Vastel
