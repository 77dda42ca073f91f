#pragma once
#include "framework/ButtonBase.h"
#include "framework/TweenFrame.h"

namespace Vastel {

class AdsButton;

// Sells energy for an advertisement or gems when a battle needs more than there is.
class MoreEnergyPopup : public TweenFrame {
 public:
  Ref<Text> remain, price;
  Ref<ButtonBase> btnWatch, btnBuy, btnClose;
  Optional<AdsButton> adsButton;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUI();
  void Watch();
  void Watched();
  void Buy();
  void Close() { Hide(); }
};

}  // namespace Vastel
