/*
 * Lets the player pick a zone by dragging a row of cards. A drag sets moving_, and while it is set
 * EachFrame derives zoneIndex from the scroll position. Once the finger is off and the glide is
 * slow enough, Settle eases the nearest card to the middle and shows the zone's texts again. The
 * choice is stored only when the popup hides.
 */
#include "modes/prepare/ChooseZonePopup.h"

#include <numeric>

#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "modes/prepare/PreparePopup.h"
#include "modes/prepare/ZonePicture.h"

namespace Vastel {

FIELDS(ChooseZoneItem, Component, zoneBg, bossIcon, lockFrame)
FIELDS(ChooseZonePopup, TweenFrame, itemPrefab, container, zoneNameText, zoneDes, clearWave, closeButton, select,
       unlockGroup, howToOpen, commonGroup, scroll, v)

void ChooseZoneItem::UpdateUI() {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const ZoneData& zone = campaign->Zones.at(Model);
  zoneBg->Show(zone);
  bossIcon->sprite = zone.GetBossIcon();
  // UZ is the highest open index, so the zone equal to it is still open.
  lockFrame->SetActive(Model > campaign->UZ);
}

void ChooseZonePopup::SetData() {
  conquerorData = GameRS::Ins()->Conqueror.GetRef();
  data.resize(conquerorData->Zones.size());
  std::iota(data.begin(), data.end(), 0);
}

void ChooseZonePopup::AddEvent() {
  closeButton->AddEvent({this, &ChooseZonePopup::Close});
  select->AddEvent({this, &ChooseZonePopup::Selected});
  scroll->onMoved.Add({this, &ChooseZonePopup::ScaleCards});
  scroll->onDragBegin.Add({this, &ChooseZonePopup::OnBeginDrag});
  scroll->onDragEnd.Add({this, &ChooseZonePopup::OnEndDrag});
}

void ChooseZonePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  Gen();
  // Needs SetData to have run: conquerorData comes from it, and so does the card count that Settle
  // measures with.
  zoneIndex = conquerorData->CZ;
  Settle();
}

// A locked zone leaves the current one as it is.
void ChooseZonePopup::OnHide(Callback<> onCompleted, bool instant) {
  conquerorData->SetCurrentZoneIndex(zoneIndex);
  Links().updateHome(HomePart::Zone);
  TweenFrame::OnHide(onCompleted, instant);
}

void ChooseZonePopup::Selected() {
  // PreparePopup opens on the current zone, which OnHide stores, so closing comes first.
  Close();
  PopupHUD::Instance()->Show<PreparePopup>();
}

// ---- The carousel

int ChooseZonePopup::ZoneAt(float position, int zoneCount) {
  // At position 0.5 pointX is 47, and 47 / 12 + 1 gives card 4. The step of 12 hundredths is
  // fixed, close to the 0.125 between nine cards; zoneCount only caps the result.
  const int pointX = static_cast<int>(position * 100 - 3);
  return pointX < 1 ? 0 : std::min(pointX / 12 + 1, zoneCount - 1);
}

// Nine cards lie 1 / 8 = 0.125 apart. The lower bound of 1 avoids a division by zero for a single
// card.
float ChooseZonePopup::Distance() const { return 1 / std::max(static_cast<float>(data.size()) - 1, 1.0f); }

void ChooseZonePopup::OnBeginDrag() {
  focusTween_.Kill();
  active = moving_ = true;
  commonGroup->SetActive(false);
}

void ChooseZonePopup::EachFrame() {
  if (!moving_) return;
  zoneIndex = ZoneAt(scroll->Normalized(), static_cast<int>(data.size()));
  // While the finger is down, active holds this back, so a drag that pauses does not snap.
  if (!active && std::abs(scroll->velocity().x) < v) Settle();
}

void ChooseZonePopup::ScaleCards() {
  const float middle = scroll->Normalized() / Distance();
  for (size_t i = 0; i < items.size(); i++) {
    // The middle card has full size and its neighbours half. Midway between two cards both stand
    // at 0.75.
    const float scale = std::max(1 - std::abs(middle - static_cast<float>(i)) / 2, 0.5f);
    items[i]->object->local.scale = {scale, scale};
  }
}

void ChooseZonePopup::Settle() {
  // Stops EachFrame from reading zoneIndex off the scroll while the tween below moves it.
  moving_ = false;
  scroll->StopGliding();
  focusTween_.Kill();
  const Callback<float> move(this, [this](float position) {
    scroll->SetNormalized(position);
    ScaleCards();
  });
  focusTween_ =
      Change(this, scroll->Normalized(), static_cast<float>(zoneIndex) * Distance(), 0.2f, move).With(Ease::InOutCubic);
  UpdateZoneUI();
}

void ChooseZonePopup::UpdateZoneUI() {
  const ZoneData& zone = conquerorData->Zones.at(zoneIndex);
  zoneNameText->text = zone.GetZoneName();
  zoneDes->text = zone.GetZoneDes();
  clearWave->text = zone.GetHighestWaveText();
  unlockGroup->SetActive(zoneIndex <= conquerorData->UZ);
  if (howToOpen) {
    howToOpen->object->parent()->SetActive(zoneIndex > conquerorData->UZ);
    // The index counts from zero, so it equals the number of the zone before: index 3 asks for
    // zone 3.
    howToOpen->text = Fmt(Language::GetKey("clearzone", "Clear zone {0}"), zoneIndex);
  }
  commonGroup->SetActive(true);
}

}  // namespace Vastel
