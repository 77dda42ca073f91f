#pragma once
#include <vector>

#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"
#include "progression/RewardSlot.h"

namespace Vastel {

struct GrowthFundExtraItemData;

// The head of a fund's column: its name, all its gems and its price.
class GrowthFundExtraColumeView : public Component {
 public:
  Ref<Text> packName, total, sale;
  Ref<PriceButton> btnBuy;
  Ref<SceneObject> activeGroup, deactiveGroup;  // it is owned; it is not

  void UpdateUI(const GrowthFundExtraItemData& fund);
};

// A level on the funds' ladder, with what each of the three pays there.
class GrowthFundStep : public Component {
 public:
  Ref<Image> milestone;
  Ref<Text> level;
  std::vector<Ref<RewardSlot>> cells;
};

// The funds of one tab side by side, along a ladder of profile levels.
class GrowthFundExtraPopup : public TweenFrame {
 public:
  std::vector<Ref<TabBase>> tabs;
  std::vector<Ref<GrowthFundExtraColumeView>> columns;
  std::vector<Ref<GrowthFundStep>> steps;
  Ref<ScrollView> scroll;
  Ref<Image> progressLine;
  Ref<Rect> blackFrame;  // darkens the steps that are not reached
  Ref<Text> totalGems;
  size_t currentTab = 0;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  void AddOnClose(Callback<> action) { OnOneShotHide = std::move(action); }

 private:
  void ChooseTab(size_t tab);
  void OpenTab(size_t tab);
  void ShowLadder();
  void ShowFunds();
  void Buy(size_t column);
  void Claim(size_t column, size_t step);
  GrowthFundExtraItemData& FundAt(size_t column) const;
};

}  // namespace Vastel
