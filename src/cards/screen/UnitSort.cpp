/*
 * Sorts the card collection into sections and orders both the sections and the cards in them.
 * Group makes one section per value of the sort type and hands each cell to its own; Sort then
 * ranks cards by CardFilter::Key and sections by the sum of their cards' Score. Group has to run
 * before Sort, which works on the sections that it left in data and items. The order on screen
 * comes from sibling positions, so the lists here run the other way round from what is seen.
 */
#include "cards/screen/UnitSort.h"

#include <algorithm>

#include "cards/CardNames.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(UnitSort, Component, icon, title, count, holder)
FIELDS(UnitSortView, Component, itemPrefab, container)

// ---- CardFilter

int CardFilter::NoValue(SortType type) {
  switch (type) {
    case SortType::Faction: return static_cast<int>(Faction::None);
    case SortType::Class: return static_cast<int>(CClass::None);
    case SortType::Rarity: return static_cast<int>(CardRarity::None);
    default: return 2;  // owned and missing
  }
}

int CardFilter::SectionOf(SortType type, const CardData& card) {
  switch (type) {
    case SortType::Faction: return static_cast<int>(card.Faction());
    case SortType::Class: return static_cast<int>(card.Cclass());
    case SortType::Rarity: return static_cast<int>(card.rarity);
    default: return card.isOwn ? 0 : 1;
  }
}

// By level, the factor decides the direction: owned cards of rarity 0 at levels 3 and 5 get 3500
// and 5500 for high to low, but 200 and 0 for low to high. For the other types, owned cards lead
// by 500 and rarity plus level decides the rest. The section and the bonus for the chosen value
// are the same for all cards of one section, so they do not change the order inside it.
int CardFilter::Key(const CardData& card) const {
  const int worth = static_cast<int>(card.rarity) + (card.isOwn ? 500 : 0);
  if (type == SortType::Level) return worth + card.level * (value == kHighToLow ? 1000 : -100);
  const int section = SectionOf(type, card);
  return worth + card.level + (type == SortType::Rarity ? 0 : section) + (!all && section == value ? 500 : 0);
}

// For levels, the 5000 per owned card lifts the owned section over the missing one. Otherwise each
// card of the chosen section adds 5000. With no rarity chosen, the table takes over: an owned card
// of rarity 3, class 1 and level 10 adds 10 + 3 + 500 + 1 + 10000 = 10514.
int CardFilter::Score(const CardData& card) const {
  const int rarity = static_cast<int>(card.rarity), section = SectionOf(type, card);
  if (type == SortType::Level) return card.level + rarity + (card.isOwn ? 5000 : 0);

  const int score = card.level + section + (card.isOwn ? 500 : 0) + (section == value ? 5000 : 0);
  if (type == SortType::Faction) return score + rarity;
  constexpr int kRarestFirst[] = {3000, 5000, 8000, 10000, 0};  // by rarity
  const bool noRarityChosen = type == SortType::Rarity && value == NoValue(type);
  return score + static_cast<int>(card.Cclass()) + (noRarityChosen ? kRarestFirst[rarity] : 0);
}

// ---- UnitSort

void UnitSort::UpdateUI() {
  // The count is not reset here, only when a card joins; a section that stays empty is hidden by
  // UnitSortView::Sort.
  cards.clear();
  const CardRarityData* table = ConstantRS::Instance()->Rarity;
  auto head = [this](const std::string& text, Sprite sign, Color color) {
    title->text = text;
    icon->sprite = sign;
    icon->color = color;
  };
  if (Model.type == SortType::Faction) {
    const FactionInfo& faction = table->GetFactionInfo(static_cast<Faction>(Model.value));
    head(FactionName(faction.faction), faction.Icon, faction.color);
  } else if (Model.type == SortType::Class) {
    const auto cclass = static_cast<CClass>(Model.value);
    head(ClassName(cclass), table->GetCClass(cclass), Palette::Gold);
  } else if (Model.type == SortType::Rarity) {
    const CardRarityInfo& rarity = table->GetRare(static_cast<CardRarity>(Model.value));
    head(rarity.TagName, "card", rarity.TagColor);
  } else if (Model.value == 0) {
    head(Language::GetKey("uiunit_owned", "Your cards"), "card", Palette::Gold);
  } else {
    head(Language::GetKey("uiunit_notowned", "Still to find"), "lock", Palette::Haze);
  }
}

void UnitSort::JoinToTranform(CardItemView* cell) {
  cards.push_back(cell);
  cell->object->SetParent(holder, /*keepWorldPlace=*/false);
  count->text = std::to_string(cards.size());
}

void UnitSort::Sort(const CardFilter& filter, bool reversed) {
  // Keys 3, 7, 9 end up as 9, 7, 3 on screen, because each cell is moved to the front in turn;
  // reversed, they are moved to the back and stay 3, 7, 9.
  std::ranges::stable_sort(cards, {}, [&filter](const auto& cell) { return filter.Key(*cell->Model); });
  for (const auto& cell : cards)
    if (reversed) cell->object->SetLastSibling();
    else cell->object->SetFirstSibling();
}

int UnitSort::Score(const CardFilter& filter) const {
  int score = 0;
  for (const auto& cell : cards) score += filter.Score(*cell->Model);
  return score;
}

// ---- UnitSortView

void UnitSortView::Group(SortType type, const std::vector<LifeRef<CardItemView>>& cells) {
  data.clear();
  for (int value = 0; value < CardFilter::NoValue(type); value++) data.push_back({type, value});
  Gen();
  for (const auto& cell : cells) items.at(CardFilter::SectionOf(type, *cell->Model))->JoinToTranform(cell);
}

const UnitSort& UnitSortView::Sort(const CardFilter& filter, bool reversed) {
  // Sorts a copy, because Group finds sections by their index in items. Only as many items are
  // taken as data has entries. There must be at least one, since back() is used below.
  std::vector<LifeRef<UnitSort>> sections(items.begin(), items.begin() + std::ssize(data));
  std::ranges::stable_sort(sections, {}, [&filter](const auto& section) { return section->Score(filter); });
  const bool keepAll = filter.all || filter.type == SortType::Level;
  for (const auto& section : sections) {
    section->Sort(filter, reversed);
    section->object->SetFirstSibling();
    // The last section after sorting has the highest score and becomes the top one. If it has no
    // cards, it is hidden too.
    section->object->SetActive(!section->cards.empty() && (keepAll || section.get() == sections.back().get()));
  }
  container->Need<LayoutGroup>()->Rebuild();
  return *sections.back();
}

// Earlier tweens of the object are ended first, so that two fades do not pull at the same alpha.
void UnitSortView::FadeTo(float alpha) {
  KillTweens(object);
  CanvasGroup* group = Get<CanvasGroup>();
  Change(group, &group->alpha, alpha, 0.1f).With(Ease::Linear);
}

}  // namespace Vastel
