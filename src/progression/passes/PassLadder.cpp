/*
 * Draws the rows of a pass and the buttons beside them. Each row holds a pointer to the pass and
 * its own index, so it reads the current state at every update. A claim goes to the pass first and
 * then to `onClaimed`, whose receiver does the redrawing.
 */
#include "progression/passes/PassLadder.h"

#include "engine/content/Fields.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

FIELDS(PassRowView, Component, free, paid, level, marker, line, unlockButton)
FIELDS(PassLadder, Component, itemPrefab, container)
FIELDS(PassButtons, Component, btnClaimAll, btnBuy, nothingToClaim, notOnSale, activated)

void PassRowView::WhenCreated() {
  free->btnClaim->AddEvent({this, [this] { Claim(Track::Free); }});
  paid->btnClaim->AddEvent({this, [this] { Claim(Track::Paid); }});
}

void PassRowView::UpdateUI() {
  const bool open = Model.pass->OpenedLevel(Model.index);
  level->text = std::to_string(Model.index + 1);
  level->color = open ? Palette::Ink : Palette::Haze;
  marker->color = line->color = open ? Palette::Lime : Palette::Ink;
  ShowTrack(free, Track::Free, /*showsLock=*/!open);
  ShowTrack(paid, Track::Paid, /*showsLock=*/!open || !Model.pass->purchased);
}

void PassRowView::ShowTrack(RewardSlot* slot, Track track, bool showsLock) {
  const auto [pass, row] = Model;
  slot->Show(pass->Rewards(row, track), ClaimStateOf(pass->Claimed(row, track), pass->CanApply(row, track)), showsLock);
}

void PassRowView::Claim(Track track) {
  Model.pass->Apply(Model.index, track);
  // Also called when Apply refused the claim; the row does not redraw itself here.
  onClaimed(Model);
}

void PassLadder::Show(PassData* pass) {
  data.clear();
  for (size_t row = 0; row < pass->rows.size(); row++) data.push_back({pass, row});
  Gen();
}

void PassLadder::ScrollTo(size_t row, float delay, float seconds) {
  Need<ScrollView>()->SetNormalized(0);
  const auto scroll = [this, row, seconds] {
    // The row is looked up after the delay, as the rows may have been generated anew by then. An
    // index out of range throws.
    RectTransformExtension::FocusAt(Need<ScrollView>(), items.at(row)->Need<Rect>(), seconds);
  };
  After(delay, this, {this, scroll});
}

void PassButtons::Show(const PassData* pass) {
  btnClaimAll->object->SetActive(pass->AnyClaimable());
  nothingToClaim->SetActive(!pass->AnyClaimable());
  btnBuy->object->SetActive(pass->OnSale());
  btnBuy->SetProduct(*pass->product);
  // One of three shows: the buy button while on sale, `activated` once bought, otherwise this.
  notOnSale->SetActive(!pass->purchased && !pass->OnSale());
  activated->SetActive(pass->purchased);
}

}  // namespace Vastel
