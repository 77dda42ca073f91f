/*
 * Shows the milestones of one difficulty at a time, the farthest first, and scrolls to the one
 * that matters. SetMode drives it: it marks the tab, gathers the milestones, calls Gen for the
 * views and then Focus. A claim goes from the view's button to the milestone, which pays, and the
 * view redraws from it. Tabs, dots and colors are indexed by ZoneRewardMode, so their order must
 * match the enum.
 */
#include "modes/milestones/ZoneRewardPopup.h"

#include "data/GameRS.h"
#include "data/views/ClaimRow.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

namespace Vastel {

FIELDS(ZoneRewardItemView, Component, row, txtMiles, imgPerogess, disc, land)
FIELDS(ZoneRewardPopup, TweenFrame, itemPrefab, container, tabs, notis, colors, header, scroll)

// ---- ZoneRewardItemView

void ZoneRewardItemView::AddEvent() { row->btnClaim->AddEvent({this, &ZoneRewardItemView::Claim}); }

void ZoneRewardItemView::UpdateUI() {
  const ClaimState state = Model->claimed ? ClaimState::Taken : Claimable() ? ClaimState::Ready : ClaimState::Locked;
  const bool reached = state != ClaimState::Locked;
  row->Set(Model->GetDescription(), Model->rewards, state);
  if (!Model->rewards.empty())
    row->rewards->items[0]->Need<Image>()->color = Model->IsTechcore() ? Palette::Ink : Palette::Violet;
  txtMiles->text = Model->GetMiles();
  imgPerogess->color = disc->color = reached ? reachedColor : Palette::Ink;
  const std::vector<ZoneData>& zones = GameRS::Ins()->Conqueror->Zones;
  // The clamp keeps the lookup inside the list: with ten zones, 12 shows the tenth icon and 0 the
  // first.
  land->sprite = zones.at(std::clamp<size_t>(Model->zoneUnlock, 1, zones.size()) - 1).zoneIcon;
  land->look = reached ? Look::Plain : Look::Grey;
}

void ZoneRewardItemView::Claim() {
  if (Model->Claim()) onClaimed(Model);
  UpdateUI();
}

// ---- ZoneRewardPopup

void ZoneRewardPopup::AddEvent() {
  for (size_t i = 0; i < tabs.size(); i++)
    tabs[i]->AddEvent({this, [this, i] { SetMode(static_cast<ZoneRewardMode>(i)); }});
}

// On the first difficulty that has something to claim.
void ZoneRewardPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // Comes before the search, which reads the dots that this call switches.
  CheckNoti();
  const auto dot = std::ranges::find_if(notis, [](SceneObject* noti) { return noti->activeSelf(); });
  SetMode(dot == notis.end() ? ZoneRewardMode::Easy : static_cast<ZoneRewardMode>(dot - notis.begin()));
}

void ZoneRewardPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseZoneReward);
}

void ZoneRewardPopup::CheckNoti() {
  for (size_t i = 0; i < notis.size(); i++)
    notis[i]->SetActive(GameRS::Ins()->ZoneReward->HasNoti(static_cast<ZoneRewardMode>(i)));
}

void ZoneRewardPopup::SetMode(ZoneRewardMode value) {
  mode = value;
  const size_t chosen = static_cast<size_t>(mode);
  for (size_t i = 0; i < tabs.size(); i++) tabs[i]->OnSelect(i == chosen, /*alpha=*/1);
  for (Image* part : header) part->color = colors[chosen];
  data.clear();
  // These point into the list itself, so a claim marks the milestone that is saved and not a copy.
  // The list must not be resized while they are in use.
  for (ZoneRewardItemData& milestone : GameRS::Ins()->ZoneReward->Of(mode)) data.push_back(&milestone);
  std::ranges::reverse(data);
  Gen();
  // Target falls back to the last view, which an empty list doesn't have.
  if (!data.empty()) Focus();
}

// The farthest milestone that can be claimed, else the farthest claimed one, else the first of all.
ZoneRewardItemView* ZoneRewardPopup::Target() const {
  // One pass for each wish, so a claimable milestone beats any claimed one. As the data is
  // reversed, the first hit is the farthest: of ten milestones with 4 and 5 claimable, the fifth
  // is met at index 5, before the fourth at 6.
  for (auto wanted : {&ZoneRewardItemView::Claimable, &ZoneRewardItemView::Focusable})
    for (size_t i = 0; i < data.size(); i++)
      if ((items[i].get()->*wanted)()) return items[i];
  return items[data.size() - 1];
}

void ZoneRewardPopup::Focus() {
  // Jumps to the target only to learn its scroll position, then returns at once, so that the tween
  // can start from the old place.
  const float from = scroll->Normalized();
  scroll->Show(Target()->Need<Rect>());
  const float to = scroll->Normalized();
  scroll->SetNormalized(from);
  // An older tween would otherwise go on moving the same scroll view against the new one.
  focusTween_.Kill();
  focusTween_ = Change(this, from, to, 0.5f, {scroll.get(), &ScrollView::SetNormalized}).With(Ease::InOutCubic);
}

}  // namespace Vastel
