#pragma once

#include <vector>

#include "data/views/InnerPanel.h"
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "framework/core/Countdowner.h"
#include "framework/frames/TweenFrame.h"
#include "progression/afk/AfkHomeView.h"

namespace Vastel {

// Sells four hours of earnings for an advertisement or energy. The first time they are free, and the only way out.
class AfkQuickView : public InnerPanel {
 public:
  Ref<RewardRow> items;
  Ref<ButtonBase> btnFree;
  Ref<PriceButton> btnAds, btnEnergy;
  Ref<Text> remainValue;

  void WhenCreated() override;
  void Open();

 private:
  void UpdateUI();
  void Buy();
  void Watch();
  void TutorialFree();
};

// What has piled up while the player was away.
class AfkEarningPopup : public TweenFrame {
 public:
  Ref<AfkChest> chest;
  Ref<Text> coinPerHour, expPerHour, afkTime, claimRemainTime, textMaxAfkTime;
  Ref<Image> filled;  // a bar up to the longest time
  Ref<RewardRow> items;
  std::vector<Ref<SceneObject>> nextReward;  // hints at what higher levels add
  Ref<ButtonBase> btnQuick, btnClaim, btnClose;
  Ref<SceneObject> HandTutorial;
  Ref<AfkQuickView> quickView;

  void GotoQuickClaim();

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;
  void EachFrame() override;

 private:
  void UpdateUI();
  void ShowNextReward(int level);
  void Claim();
  void Close();

  Countdowner cd_;
};

}  // namespace Vastel
