/*
 * Sorts the collection into sections, offers a row of filter buttons for them and dims the team
 * cards that a filter leaves out. A new sort type starts a timed chain: fade out, regroup the
 * cells, build the buttons, claim the first one, fade in, and at last let the sort button work
 * again. Each claim is kept in `currentFilter`, which later sorts reuse when the order is reversed
 * or the team changes.
 */
#include "cards/screen/FilterHub.h"

#include <algorithm>

#include "cards/screen/CardCollectionView.h"
#include "cards/screen/TeamViews.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(FilterButton, Component, icon, label, outline)
FIELDS(FilterScroll, Component, buttonLeft, buttonRight, rectScroll)
FIELDS(FilterHub, Component, itemPrefab, container, colectionView, teamRow, view, filterBar)

namespace {

// The first one is chosen when the row appears. A value without cards gets no button.
std::vector<CardFilter> ButtonsOf(SortType type, const std::vector<Ref<CardData>>& cards) {
  if (type == SortType::Level) return {{type, CardFilter::kHighToLow}, {type, CardFilter::kLowToHigh}};
  // The button for all cards carries NoValue, a number that no section button can have because the
  // loop stops below it. If NoValue is 5 and cards exist only in sections 0 and 2, the row's
  // values are 5, 0, 2.
  std::vector<CardFilter> row = {{type, CardFilter::NoValue(type)}};
  for (int value = 0; value < CardFilter::NoValue(type); value++)
    if (std::ranges::any_of(cards, [=](const auto& card) { return CardFilter::SectionOf(type, *card) == value; }))
      row.push_back({type, value, /*all=*/false});
  return row;
}

std::string WordOf(const CardFilter& filter) {
  if (filter.type == SortType::Level)
    return filter.value == CardFilter::kHighToLow ? Language::GetKey("uiunit_highfirst", "Highest first")
                                                  : Language::GetKey("uiunit_lowfirst", "Lowest first");
  if (filter.all) return Language::GetKey("uiunit_all", "All");
  // Factions and classes have no word. The empty text is what makes FilterButton::UpdateUI show an
  // icon instead.
  if (filter.type != SortType::Rarity) return "";
  return ConstantRS::Instance()->Rarity->GetRare(static_cast<CardRarity>(filter.value)).TagName;
}

}  // namespace

// ---- FilterButton

void FilterButton::WhenCreated() {
  // The filter is read at the press, so a button that has been given another Model reports the new
  // one.
  Need<ButtonBase>()->AddEvent({this, [this] { onClaimed(Model); }});
}

void FilterButton::UpdateUI() {
  // The type is the index, so a new SortType needs its width here at the matching place.
  constexpr float kWidths[] = {124, 124, 198, 514};  // by SortType
  Rect* rect = Get<Rect>();
  rect->SetSize({kWidths[static_cast<int>(Model.type)], rect->Size().y});
  label->text = WordOf(Model);
  icon->object->SetActive(label->text.empty());
  if (!label->text.empty()) return;

  const CardRarityData* table = ConstantRS::Instance()->Rarity;
  if (Model.type == SortType::Faction) {
    const FactionInfo& faction = table->GetFactionInfo(static_cast<Faction>(Model.value));
    icon->sprite = faction.Icon;
    icon->color = faction.color;
  } else {
    icon->sprite = table->GetCClass(static_cast<CClass>(Model.value));
    icon->color = Palette::Paper;
  }
}

// ---- FilterScroll

void FilterScroll::WhenCreated() {
  buttonLeft->AddEvent({this, [this] { SlideTo(0); }});
  buttonRight->AddEvent({this, [this] { SlideTo(1); }});
}

// The arrows take their room from the row.
void FilterScroll::Reset() {
  // A slide still under way would otherwise drag the new row from its start.
  KillTweens(object);
  rectScroll->content->Need<LayoutGroup>()->Rebuild();
  // Measured against the whole bar, not the scroll area, since that may still be narrowed by the
  // arrows of the previous row.
  const bool tooLong = rectScroll->content->Size().x > Need<Rect>()->Size().x;
  buttonLeft->object->SetActive(tooLong);
  buttonRight->object->SetActive(tooLong);
  // Both arrows are counted with the width of the left one: at 60 each, the row loses 120.
  rectScroll->Need<Rect>()->SetSizeDelta({tooLong ? -2 * buttonLeft->Need<Rect>()->Size().x : 0, 0});
  rectScroll->SetNormalized(0);
}

void FilterScroll::SlideTo(float position) {
  Change(this, rectScroll->Normalized(), position, 0.2f, Callback<float>(rectScroll.get(), &ScrollView::SetNormalized))
      .With(Ease::Linear);
}

// ---- FilterHub

void FilterHub::WhenCreated() {
  for (int key : {EventKey::ReSortCurrentFilter, EventKey::OnChangerTeam})
    EventDispatcher::Instance()->AddListener(key, {this, &FilterHub::ReSortCurrentFilter});
}

void FilterHub::EventChangerShort(SortType type) {
  // The collection calls this at each of its redraws, and an unchanged type must not start the
  // fade and the filter choice over.
  if (type == shortType) return;
  shortType = type;
  view->FadeTo(0);
  // `switching_` holds whichever step is pending. Stopping it keeps an older chain from regrouping
  // the cells in the middle of the new one.
  switching_.Kill();
  switching_ = After(0.1f, this, {this, &FilterHub::LoadFilterShort});
}

void FilterHub::LoadFilterShort() {
  // The cells must be grouped before the claim below, because the claim sorts and filters those
  // groups.
  view->Group(shortType, colectionView->items);
  data = ButtonsOf(shortType, colectionView->data);
  Gen();
  filterBar->Reset();
  InvokeOnClaimed(data.front());
  view->FadeTo(1);
  // Waits out the fade-in of 0.2 s before the sort button takes presses again.
  switching_ = After(0.2f, this, {this, [this] { colectionView->ignoreSort = false; }});
}

void FilterHub::InvokeOnClaimed(CardFilter filter) {
  currentFilter = filter;
  ReSortCurrentFilter();
  // Only a newly claimed filter returns to the top; a sort caused by a team change or a reversal
  // leaves the scroll where it is.
  colectionView->scroll->SetNormalized(0);
}

// The first team is opened before the first row of buttons is there.
void FilterHub::ReSortCurrentFilter() {
  if (!currentFilter) return;
  // Comparing values is enough: the buttons of a row share one type, and the one for all cards has
  // a value of its own.
  for (const auto& button : items) button->Select(button->Model.value == currentFilter->value);
  MaskCardEquiped(view->Sort(*currentFilter, colectionView->reversed));
}

void FilterHub::MaskCardEquiped(const UnitSort& kept) {
  for (const auto& cell : teamRow->cards) {
    auto showsSameCard = [&cell](const auto& other) { return other->Model == cell->Model; };
    // Under a filter for all cards nothing is dimmed. Otherwise a team card stays bright only if a
    // kept cell shows the very same card.
    if (currentFilter->all || std::ranges::any_of(kept.cards, showsSameCard)) cell->cardMask->DeactiveMask();
    else cell->cardMask->ActiveMask();
  }
}

}  // namespace Vastel
