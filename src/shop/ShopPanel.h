#pragma once
#include <vector>

#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CardPackView;
class ChestPackView;
class CoinPackView;
class DailyShopView;
class GemPackView;
class GoldPackView;
class StagePackView;
class UIAutoVisible;

// The shop: one long screen of sections, which can scroll to one of them.
class ShopPanel : public TweenFrame {
 public:
  Ref<SceneObject> tutorialGroup, focusEliteChest, tutorialLockFrame;
  Ref<ScrollView> scroll;
  std::vector<Ref<UIAutoVisible>> visibleItems;  // drawn only while they are in view
  Ref<ChestPackView> chest;
  Ref<StagePackView> starter;
  Ref<DailyShopView> card;
  Ref<GoldPackView> gold;
  Ref<GemPackView> gem;
  Ref<CoinPackView> coin;
  Ref<CardPackView> cardShop;  // for developers

  void SetData() override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void UpdateUI();
  void Refresh();  // the sections that are renewed, come or go

  void FocusAt(const Component* target, float time = 1);
  void FocusCardView();
  void FocusGemView();
  void FocusCoinView();

  void TutFocusChest();
  void TutHideFocusChest();

 private:
  void OnScrollValueChange();
  void PointAtChest();
  void ShowTutorial(bool shown);
  Tween focusTween_;
};

}  // namespace Vastel
