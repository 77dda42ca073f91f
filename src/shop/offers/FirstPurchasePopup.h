#pragma once
#include <vector>

#include "cards/screen/CardFace.h"
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// One of the three days of the first purchase.
class FirstPurchaseItem : public Component {
 public:
  int indexItem = 0;
  Ref<Text> dayText, textTime;
  Ref<RewardRow> rewards;
  Ref<SceneObject> claim;  // stands for the button until the pack is bought
  Ref<SceneObject> tick;
  Ref<ButtonBase> btnClaim;
  Ref<Image> imageFrameBackground;

  void WhenStarted() override;
  void UpdateUI();
  void StopCountTime() { counting_.Stop(); }

 private:
  void Claim();
  Routine CountTime(int days);

  RoutineRef counting_;
};

// Sells the first purchase and hands out its days.
class FirstPurchasePopup : public TweenFrame {
 public:
  std::vector<Ref<FirstPurchaseItem>> items;
  Ref<PriceButton> btnBuy;
  Ref<SceneObject> boughtGroup;
  Ref<ButtonBase> btnDetail, btnDetail1;
  Ref<UnitFigure> unit;
  Ref<Text> unitName;

  void AddOnClose(Callback<> action) { onClose_ = std::move(action); }  // for the next time only
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUI();
  void Purchase();
  void OpenCardInfo();

  Callback<> onClose_;
};

}  // namespace Vastel
