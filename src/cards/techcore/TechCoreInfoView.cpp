/*
 * Adds up the bought bonuses by type and shows the sums on a board. Opening it zeroes each row,
 * lets the data send its bonuses as events to the listening rows, and only then draws and sorts
 * them. AddEvent has to come before the first Open, or the sums stay at 0.
 */
#include "cards/techcore/TechCoreInfoView.h"

#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"

namespace Vastel {

FIELDS(TechCoreInfoItemView, Component, type, prefix, suffix, value, des)
FIELDS(TechCoreInfoView, Component, btnClose, btnHide, items)

namespace {

constexpr float kBoardFade = 0.2f;  // seconds

}  // namespace

void TechCoreInfoItemView::Apply(EventKey::OnGetInfoTechCoreItem bonus) {
  if (bonus.Item->Type == type) progress += bonus.Item->Value;
}

void TechCoreInfoItemView::UpdateUI() {
  constexpr Color kBought = Color::Hex(0x75ff55);
  value->text = Fmt("{0}{1}{2}", prefix, progress, suffix);
  value->color = progress != 0 ? kBought : Palette::Haze;
  des->color = progress != 0 ? Palette::Paper : Palette::Haze;
}

void TechCoreInfoView::AddEvent() {
  btnClose->AddEvent({this, &TechCoreInfoView::Close});
  btnHide->AddEvent({this, &TechCoreInfoView::Close});
  for (TechCoreInfoItemView* row : items)
    EventDispatcher::Instance()->AddListener<EventKey::OnGetInfoTechCoreItem>({row, &TechCoreInfoItemView::Apply});
}

void TechCoreInfoView::Open(const TechCoreData& data) {
  object->SetActive(true);
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  group->alpha = 0;
  group->interactable = true;
  // Stops a closing fade, whose last step would switch the board off again.
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 1, kBoardFade);

  for (const auto& row : items) row->progress = 0;
  data.GetInfo();
  for (const auto& row : items) row->UpdateUI();
  // Each move puts a row last, so the rows with a sum go first and the empty ones follow. Sums of
  // 5, 0 and 3 end up as 5, 3, 0.
  for (bool bought : {true, false})
    for (const auto& row : items)
      if ((row->progress != 0) == bought) row->object->SetLastSibling();
}

void TechCoreInfoView::Close() {
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  group->interactable = false;
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 0, kBoardFade).Then({this, [this] { object->SetActive(false); }});
}

}  // namespace Vastel
