#pragma once
#include "cards/screen/FilterHub.h"
#include "framework/core/EventKey.h"

namespace Vastel {

// All cards of the game, owned or not. Cell i always shows card i; the sections decide where it stands.
class CardCollectionView : public LayoutView<Ref<CardData>, CardItemView> {
 public:
  Ref<ButtonBase> sortReverseButton, sortTypeButton;
  Ref<SceneObject> reverseIcon;
  Ref<Text> typeText;
  Ref<ScrollView> scroll;
  bool ignoreSort = false;  // from a press of `sortTypeButton` until the new sections stand
  bool reversed = false;    // the cards of each section

  void WhenCreated() override;
  void Initialize();
  void UpdateUI();
  Tween ScrollTo(CardItemView* cell);
  CardItemView* TutFocusCard();

 private:
  void ChooseSort();
  void ChangeType();
  void SortReserse();
  void OnChooseItemCard(EventKey::OnChooseItemCard chosen);
  void CloseCurrentCard();
  void UpdateItemView(EventKey::UIdSelected selected);

  Ref<FilterHub> filterHub_;
  SortType currentType_ = SortType::Level;
  Ref<CardItemView> currentCard_;  // whose buttons opened last
};

}  // namespace Vastel
