#pragma once
#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// The piggy, as full as the player's battles have made it.
class PiggyBankPopup : public TweenFrame {
 public:
  Ref<Image> piggy, progressImage;
  Ref<SceneObject> currentTrans;  // the marker on the bar
  Ref<Text> currentValue, startValue, targetValue;
  Ref<PriceButton> purchaseButton;
  Ref<ButtonBase> claimButton;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUI();
  void OnPurchased();
  void Claim();
};

}  // namespace Vastel
