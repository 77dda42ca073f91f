#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"
#include "progression/RewardSlot.h"
#include "progression/UnitPortrait.h"

namespace Vastel {

// A free gift with the stretch of the line that leads to it.
class GiftCenterFreeButton : public Component {
 public:
  Ref<RewardSlot> itemDisplay;
  Ref<Text> textAdsAmount;
  Ref<Image> imageLineProgess;
  Ref<SceneObject> lightTranform;

  void UpdateUi(size_t gift);
};

// The page of the gifts for advertisements.
class GiftCenterFree : public Component {
 public:
  std::vector<Ref<GiftCenterFreeButton>> freeButtons;
  Ref<Text> textCurrent;

  void UpdateUi();
};

// The page of the bundle for a purchase.
class GiftCenterPremium : public Component {
 public:
  Ref<UnitPortrait> hero;
  Ref<RewardRow> itemDisplays;
  Ref<ButtonBase> buttonMoveToShop, buttonReward;
  Ref<SceneObject> claimed;

  void UpdateUi();
};

// The gift center's two pages.
class GiftCenter : public TweenFrame {
 public:
  Ref<GiftCenterFree> free;
  Ref<GiftCenterPremium> premium;
  Ref<TabBase> buttonPremium, buttonFree;
  Ref<SceneObject> notiTab1, notiTab2;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void OpenPremiumTab() { OpenTab(/*isPremium=*/true); }
  void OpenFreeTab() { OpenTab(/*isPremium=*/false); }
  void OpenTab(bool isPremium);
  void UpdateUi();
  void ClaimFree(size_t gift);
  void ClaimPremium();
  void GoToShop();
};

}  // namespace Vastel
