#pragma once
#include "framework/ButtonBase.h"
#include "framework/TweenFrame.h"

namespace Vastel {

class AdsButton;

// Sells energy for an advertisement or gems when a battle needs more than there is.
class MoreEnergyPopup : public TweenFrame {
 public:
  Ref<Text> remain;             // advertisements left today
  Ref<Text> free, paid, price;  // what each way gives, and what the second one costs
  Ref<ButtonBase> btnWatch, btnBuy, btnClose;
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
