/*
 * Draws the collection tab and its class tiles. When the panel shows, it fits the grid to its
 * height and redraws each tile in full; its own ReUpdate passes on the smaller redraw of dot and
 * level text. A tile keeps only its `type` and looks the model up at each draw, so it shows the
 * current state without being handed data. A tap passes that same model to the info popup.
 */
#include "cards/collection/CollectionPanel.h"

#include "cards/collection/CollectionData.h"
#include "cards/collection/CollectionInfoPopup.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

FIELDS(CollectionItemView, Component, type, btnSelect, txtName, txtLevel, imgIcon, imgBackground, imgMascot, noti,
       stack)
FIELDS(CollectionPanel, TweenFrame, items, tiles)

// ---- A tile

void CollectionItemView::WhenCreated() { btnSelect->AddEvent({this, &CollectionItemView::Select}); }

CollectionItemData& CollectionItemView::Model() const { return *GameRS::Ins()->Collection->GetEntry(type); }

void CollectionItemView::UpdateUI() {
  const CollectionItemData& model = Model();
  const bool active = model.IsActive();
  const float alpha = active ? 1 : 0.3f;
  btnSelect->SetColor(active ? model.color : Palette::Violet);
  txtName->text = model.GetCollectionName();
  txtName->color = active ? Palette::Paper : Palette::Haze;
  txtLevel->color = active ? Palette::Gold : Palette::Haze;
  imgIcon->sprite = model.Icon;
  imgIcon->color.a = alpha;
  imgBackground->sprite = model.GetBackground();
  imgBackground->color = Lerp(model.color, Palette::Paper, 0.5f).WithAlpha(alpha);
  imgMascot->sprite = model.mascot;
  imgMascot->look = active ? Look::Plain : Look::Flat;
  imgMascot->color = active ? Color{} : Palette::Night;
  // Mark i lights once currentStack reaches i: 0 lights the first mark, 2 lights three, -1 none.
  // The cast keeps the comparison signed; unsigned, a -1 would count as huge and light them all.
  for (size_t i = 0; i < stack.size(); i++) stack[i]->SetActive(model.currentStack >= static_cast<int>(i));
  ReUpdate();
}

void CollectionItemView::ReUpdate() {
  const CollectionItemData& model = Model();
  noti->SetActive(model.Notiable());
  // Levels are stored from 0, so a stored 0 reads "Level 1".
  txtLevel->text = model.IsActive() ? Fmt(Language::GetKey("collection_level", "Level {0}"), model.level + 1)
                                    : Language::GetKey("collection_inactive", "Inactive");
}

void CollectionItemView::Select() {
  if (Ref<CollectionInfoPopup> popup = PopupHUD::Instance()->Show<CollectionInfoPopup>()) popup->SetCollection(Model());
}

// ---- The tab

// Battles read what is counted here.
void CollectionPanel::SetData() { GameRS::Ins()->Collection->InitData(); }

void CollectionPanel::OnShow(Callback<> onCompleted, bool instant) {
  constexpr int kRows = 3;
  TweenFrame::OnShow(onCompleted, instant);
  object->SetLastSibling();
  // Three rows and the two gaps between them fill the height: 1000 high with a spacing of 20 gives
  // (1000 - 40) / 3 = 320. The cell size has to be set before Rebuild lays the tiles out.
  tiles->cell.y = (tiles->Need<Rect>()->Size().y - (kRows - 1) * tiles->spacing.y) / kRows;
  tiles->Rebuild();
  for (const auto& tile : items) tile->UpdateUI();
}

void CollectionPanel::ReUpdate() {
  for (const auto& tile : items) tile->ReUpdate();
}

}  // namespace Vastel
