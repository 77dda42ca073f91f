#pragma once
#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

class AdsButton;

// Sells energy for an advertisement or gems when a battle needs more than there is.
class MoreEnergyPopup : public TweenFrame {
 public:
  Ref<Text> remain;  // advertisements left today
  Ref<Text> free;    // what an advertisement gives
  Ref<ButtonBase> btnWatch;
  Ref<PriceButton> btnBuy;
  Ref<AdsButton> adsButton;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUI();
  void Watch();
  void Watched();
  void Buy();
  void Close() { Hide(); }
};

}  // namespace Vastel
