#pragma once
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "shop/packs/StagePackData.h"

namespace Vastel {

// One page of the carousel: a pack, all that it holds, and its two prices.
class StagePackItem : public ItemView<Ref<PackItemData>> {
 public:
  Ref<Image> ground, character;
  Ref<Text> title, packPrice;  // the regular price, struck out
  Ref<SceneObject> promise;    // of the SSR card that the chests will owe
  Ref<RewardRow> rewards;
  Ref<PriceButton> buyButton;

  void AddEvent() override { buyButton->AddEvent({this, &StagePackItem::Buy}); }
  void UpdateUI() override;
  void Buy();
};

// The shop's carousel of the stage packs that can be bought now.
class StagePackView : public LayoutView<Ref<PackItemData>, StagePackItem> {
 public:
  Ref<ButtonBase> nextButton, preButton;
  Ref<ScrollView> scroll;
  int currentIndex = 0;

  void WhenStarted() override;
  void UpdateUI();
  void InvokeOnClaimed(Ref<PackItemData>) override;
  void Next() { FocusAt(currentIndex + 1); }
  void Pre() { FocusAt(currentIndex - 1); }

 private:
  int LastIndex() const { return std::max(static_cast<int>(data.size()) - 1, 0); }
  void FocusAt(int index);
  void UpdateButtonStatus();
  void UpdateIndex();
  void OnBeginDrag();
  void OnEndDrag();

  float pointX_ = 0;  // where the carousel stood when the drag began
  Tween focusTween_;
};

}  // namespace Vastel
