#pragma once
#include <vector>

#include "cards/screen/CardItemView.h"

namespace Vastel {

enum class SortType { Faction, Class, Rarity, Level, None };

// What a button of the filter bar asks for.
struct CardFilter {
  static constexpr int kLowToHigh = 0, kHighToLow = 1;  // the values of SortType::Level

  SortType type = SortType::None;
  int value = 0;    // a Faction, CClass or CardRarity; or the order of levels
  bool all = true;  // off: only the section with the highest score stays

  static int NoValue(SortType type);  // the None of its enumeration, which is also the number of its sections
  static int SectionOf(SortType type, const CardData& card);
  int Key(const CardData& card) const;    // within a section the highest is shown first
  int Score(const CardData& card) const;  // what the card adds to the score of its section
};

// One section of the collection: a heading and the cards of one faction, class or rarity; or the owned or missing ones.
class UnitSort : public ItemView<CardFilter> {
 public:
  Ref<Image> icon;
  Ref<Text> title, count;
  Ref<SceneObject> holder;
  std::vector<Ref<CardItemView>> cards;  // by rising key once they are sorted

  void UpdateUI() override;  // begins empty
  void JoinToTranform(CardItemView* cell);
  void Sort(const CardFilter& filter, bool reversed);
  int Score(const CardFilter& filter) const;
};

// The sections of one sort type, from top to bottom.
class UnitSortView : public LayoutView<CardFilter, UnitSort> {
 public:
  void Group(SortType type, const std::vector<LifeRef<CardItemView>>& cells);
  const UnitSort& Sort(const CardFilter& filter, bool reversed);  // answers the section on top
  void FadeTo(float alpha);
};

}  // namespace Vastel
