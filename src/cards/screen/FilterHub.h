#pragma once
#include <optional>

#include "cards/screen/UnitSort.h"

namespace Vastel {

class CardCollectionView;
class CardEquipmentView;

// A button of the filter bar: a sign or a word.
class FilterButton : public ItemView<CardFilter> {
 public:
  Ref<Image> icon;
  Ref<Text> label;
  Ref<SceneObject> outline;

  void WhenCreated() override;
  void UpdateUI() override;
  void Select(bool status) { outline->SetActive(status); }
};

// Slides a row of filter buttons that is too long for the screen to its start or end.
class FilterScroll : public Component {
 public:
  Ref<ButtonBase> buttonLeft, buttonRight;
  Ref<ScrollView> rectScroll;

  void WhenCreated() override;
  void Reset();  // for another row

 private:
  void SlideTo(float position);
};

// The filter bar. It shows the buttons of one sort type, and sorts the sections and dims the team row as they ask.
class FilterHub : public LayoutView<CardFilter, FilterButton> {
 public:
  Ref<CardCollectionView> colectionView;
  Ref<CardEquipmentView> teamRow;
  Ref<UnitSortView> view;
  Ref<FilterScroll> filterBar;
  SortType shortType = SortType::None;
  std::optional<CardFilter> currentFilter;

  void WhenCreated() override;
  void ResetConfig() { shortType = SortType::None; }
  void EventChangerShort(SortType type);  // nothing happens for the one that it shows
  void ReSortCurrentFilter();
  void InvokeOnClaimed(CardFilter filter) override;  // a button was pressed

 private:
  void LoadFilterShort();
  void MaskCardEquiped(const UnitSort& kept);
  Tween switching_;
};

}  // namespace Vastel
