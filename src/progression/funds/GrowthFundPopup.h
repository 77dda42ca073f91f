/*
 * Declares the popup for the growth packs and the row for a single step, tied together by
 * GrowthStep. The popup fills its list with one GrowthStep for each step of the pack on show, and
 * the row reads its texts and its state through it. Open sets pack_, which redrawing, scrolling
 * and buying all use, so it has to run before them.
 */
#pragma once
#include "data/views/ClaimRow.h"
#include "data/views/PriceButton.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class GrowthPackData;

struct GrowthStep {
  Ref<GrowthPackData> pack;
  size_t index = 0;
};

// The row of one step.
class GrowthPackItem : public ItemView<GrowthStep> {
 public:
  void WhenCreated() override;
  void UpdateUI() override;
  bool Claimable() override;
  bool Claimed() override;

 private:
  void Claim();
};

// The two growth packs, one at a time.
class GrowthFundPopup : public LayoutFrameView<GrowthStep, GrowthPackItem> {
 public:
  Ref<TabBase> tab1, tab2;
  Ref<SceneObject> notiTab1, notiTab2;
  Ref<Text> progress;  // the level reached, or the zones cleared
  Ref<ScrollView> scroll;
  Ref<PriceButton> purchaseButton;
  Ref<SceneObject> desNotPurchase, desPurchase;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  // The claimed step is ignored, since the tabs' notice marks may change along with the row.
  void InvokeOnClaimed(GrowthStep) override { UpdateUI(); }
  GrowthFundPopup* Open(bool isGrowth1);
  void ShowGrowth1() { Open(/*isGrowth1=*/true); }
  void ShowGrowth2() { Open(/*isGrowth1=*/false); }
  void ResetPosition();
  void AddOnClose(Callback<> action) { OnOneShotHide = std::move(action); }

 private:
  void UpdateUI();
  void FocusClaimable();
  void Buy();

  Ref<GrowthPackData> pack_;
};

}  // namespace Vastel
