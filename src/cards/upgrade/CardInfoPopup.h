#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CardData;
class CardInfoUnitTabView;

// Shows one card in full, wherever the player asks about it.
class CardInfoPopup : public TweenFrame {
 public:
  Ref<ButtonBase> closeButton;
  Ref<CardInfoUnitTabView> unitTab;

  // `onClosed` runs once, however the popup is hidden.
  static void Open(CardData* card, Callback<> onClosed = {});
  void UpdateUI(CardData* card, Callback<> onClosed);
  static void ShowComingSoon();

  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void Close();
  Callback<> onClosed_;
};

}  // namespace Vastel
