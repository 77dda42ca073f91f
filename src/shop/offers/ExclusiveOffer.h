#pragma once
#include <vector>

#include "cards/screen/CardFace.h"
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// The stage of one exclusive pack, with its unit on it.
class ExclusiveOfferItem : public Component {
 public:
  Ref<UnitFigure> unit;
  Ref<Image> frame;
  Ref<Text> value, unitName;
  Ref<RewardRow> rewards;
  Ref<PriceButton> BuyGroup;
  Ref<ButtonBase> btnDetail;
  Ref<SceneObject> imgLock, purchased;

  void WhenStarted() override;
  void Show(size_t index);

 private:
  void UpdateUI();
  void Purchase();
  void OpenCardInfo();

  size_t index_ = 0;
};

// The chain of exclusive packs, with a tab for each.
class ExclusiveOffer : public TweenFrame {
 public:
  std::vector<Ref<TabBase>> offers;
  Ref<ExclusiveOfferItem> item;

  void ChooseOffer(size_t index);
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void AutoOpenOffer();
};

}  // namespace Vastel
