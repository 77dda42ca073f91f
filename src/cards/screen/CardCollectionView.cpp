/*
 * Lists the cards and drives their sorting. UpdateUI takes the cards, generates the cells and
 * hands the sort type to the FilterHub, which groups, filters and orders them. Cells report back
 * through events: one whose buttons open becomes `currentCard_`, and a change made in a team
 * redraws the matching cell here.
 */
#include "cards/screen/CardCollectionView.h"

#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/text/Language.h"

namespace Vastel {

FIELDS(CardCollectionView, Component, itemPrefab, container, sortReverseButton, sortTypeButton, reverseIcon, typeText,
       scroll)

namespace {

std::string NameOf(SortType type) {
  switch (type) {
    case SortType::Faction: return Language::GetKey("uiunit_cost", "Faction");
    case SortType::Class: return Language::GetKey("uiunit_star", "Class");
    case SortType::Rarity: return Language::GetKey("uiunit_rarity", "Rarity");
    default: return Language::GetKey("uiunit_level", "Level");
  }
}

}  // namespace

void CardCollectionView::WhenCreated() {
  filterHub_ = GetInParents<FilterHub>();
  sortReverseButton->AddEvent({this, &CardCollectionView::SortReserse});
  sortTypeButton->AddEvent({this, &CardCollectionView::ChangeType});
  scroll->onDragBegin.Add({this, &CardCollectionView::CloseCurrentCard});
  EventDispatcher::Instance()->AddListener<EventKey::OnChooseItemCard>({this, &CardCollectionView::OnChooseItemCard});
  EventDispatcher::Instance()->AddListener<EventKey::UIdSelected>({this, &CardCollectionView::UpdateItemView});
}

void CardCollectionView::Initialize() {
  ignoreSort = false;
  filterHub_->ResetConfig();
  UpdateUI();
}

void CardCollectionView::UpdateUI() {
  data = GameRS::Ins()->Cards->cards;
  Gen();
  ChooseSort();
}

void CardCollectionView::ChooseSort() {
  filterHub_->EventChangerShort(currentType_);
  typeText->text = NameOf(currentType_);
}

void CardCollectionView::ChangeType() {
  // The first press takes the flag and later ones are dropped. FilterHub clears it once the new
  // sections have faded in, so types can't change in the middle of a switch.
  if (std::exchange(ignoreSort, true)) return;
  // None serves as the count of the real types: the type just before it wraps round to value 0,
  // and None itself is never chosen.
  currentType_ = static_cast<SortType>((static_cast<int>(currentType_) + 1) % static_cast<int>(SortType::None));
  UpdateUI();
}

void CardCollectionView::SortReserse() {
  reversed = !reversed;
  reverseIcon->local.scale.y *= -1;
  filterHub_->ReSortCurrentFilter();
}

void CardCollectionView::OnChooseItemCard(EventKey::OnChooseItemCard chosen) {
  constexpr float kLowest = -5.8f;  // world y; below it the toolbar may cover the card's buttons
  // Only one card keeps its buttons open. A second event from the same card must not close what it
  // has just opened.
  if (currentCard_ != chosen.Item) CloseCurrentCard();
  currentCard_ = chosen.Item;
  // While the tutorial has locked the scroll, the list stays still, or the card would slide away
  // from under the pointer.
  if (scroll->scrollable && currentCard_->object->Position().y < kLowest) ScrollTo(currentCard_);
}

void CardCollectionView::CloseCurrentCard() {
  if (currentCard_) currentCard_->CloseInfoGroup();
}

Tween CardCollectionView::ScrollTo(CardItemView* cell) {
  const float from = scroll->Normalized();
  // Show jumps straight to the cell, which is the way to learn the target position. The old
  // position is put back at once, and the tween then covers the distance.
  scroll->Show(cell->Get<Rect>());
  const float to = scroll->Normalized();
  scroll->SetNormalized(from);
  return Change(this, from, to, 0.5f, Callback<float>(scroll.get(), &ScrollView::SetNormalized)).With(Ease::InOutCubic);
}

void CardCollectionView::UpdateItemView(EventKey::UIdSelected selected) {
  // A cell of the collection has already redrawn itself before it dispatches this event, so only
  // changes from a team cell matter here.
  if (!selected.IsOnBoard) return;
  for (const auto& cell : items)
    if (cell->Model->uId == selected.uid) cell->UpdateUI();
}

CardItemView* CardCollectionView::TutFocusCard() {
  constexpr int kWithoutSR = 2;
  for (const auto& cell : items)
    if (cell->Model->isOwn && cell->Model->rarity == CardRarity::SR) return cell;
  // Without an owned SR card the third cell is taken, so the list needs at least three cells.
  return items.at(kWithoutSR);
}

}  // namespace Vastel
