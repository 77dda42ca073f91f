#pragma once
#include <vector>

#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "framework/core/Countdowner.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"
#include "shop/offers/PackOfferData.h"

namespace Vastel {

// Shows the offers that run, one at a time.
class PackOfferPopup : public TweenFrame {
 public:
  Ref<PriceButton> btnBuy;
  Ref<ButtonBase> btnPrevious, btnNext;
  Ref<Image> imgIcon, backColor;
  Ref<Visual> rays;
  Ref<Text> txtTitle, txtPackDes, txtTag;
  Ref<UIRealTimeReset> txtRemainTime;
  Ref<RewardRow> rewards;
  std::vector<Color> startColor, endColor;  // of the ground and its rays, by type
  PackOfferType offerType = PackOfferType::OfferSR;

  static void Open(PackOfferType type);  // nothing outside of the home scene
  void SetOffer(PackOfferType type);
  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void SpecialTrigger(Callback<> onCompleted) override;

 private:
  void Buy();
  void ShowAnother();
  void Previous();
  void Next();
};

// The time that the offers have left, on their button of the home menu. It takes the button away after the last one.
class OfferCountTime : public Component {
 public:
  Ref<Text> value;

  void WhenEnabled() override { second_.EndImmediate(); }
  void EachFrame() override;

 private:
  Countdowner second_;
};

}  // namespace Vastel
