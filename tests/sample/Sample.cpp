/*
 * Wires a demo screen to its widgets: AddEvent binds the gestures, switches and buttons, and
 * OnShow puts the screen in its starting state. The index zone_ is what GoToZone changes and
 * ShowZone draws. The list fills itself with 200 numbers, each row draws itself from its number,
 * and a tap on a row's button goes back to the list, which answers with a toast.
 */
#include "Sample.h"

#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

using SampleZone = SampleHome::Zone;

RECORD(SampleZone, key, name, land, night, moon)
FIELDS(SampleHome, TweenFrame, zones, zone, zoneName, night, moon, land, tabs, hold, bar, sound, music, btnList,
       btnNotice, btnCards, btnLanguage, btnLocked, btnRewards)
FIELDS(SampleRow, Component, label, note, bar, button)
FIELDS(SampleList, TweenFrame, itemPrefab, container)

namespace {

void Notify(const std::string& text) { Toast(text); }
std::string RowName(int row) { return Fmt(Language::GetKey("sample_row", "Row {0}"), row); }

}  // namespace

void SampleHome::AddEvent() {
  zone->AddSwipeLeftEvent({this, [this] { GoToZone(zone_ + 1); }});
  // Adding the size before taking one away keeps the unsigned index from dropping below zero: with
  // 3 zones, 0 + 3 - 1 = 2, the last one.
  zone->AddSwipeRightEvent({this, [this] { GoToZone(zone_ + zones.size() - 1); }});
  zone->AddClickEvent({this, [this] { PunchPosition(land->object, {0, 40}, 0.4f); }});
  // The tab is captured by value, as the loop's reference is gone by the time of the tap.
  for (const auto& tab : tabs) tab->AddEvent({this, [this, tab] { ShowTab(tab); }});
  hold->AddHoldEvent({this, [this] { bar->FillBar(1); }});
  hold->AddReleaseEvent({this, [this] { bar->FillBar(0); }});
  sound->Bind(SoundManager::SoundEffectEnable, SoundManager::SetSoundEffectEnable);
  music->Bind(SoundManager::BackgroundMusicEnable, SoundManager::SetBackgroundMusicEnable);
  btnList->AddEvent([] { HUD<PopupHUD>::Instance()->Show<SampleList>(); });
  btnLanguage->AddEvent([] { HUD<PopupHUD>::Instance()->ShowNamed("LanguagePopup"); });
  btnNotice->AddEvent([] { Notify(Language::GetKey("sample_offers", "The shop has new offers")); });
  btnCards->AddEvent({this, &SampleHome::ShowCards});
  btnRewards->AddEvent({this, &SampleHome::ShowRewards});
  btnLocked->AddEvent({this, &SampleHome::Lock});
  // The zone's name is set from code, so it has to be looked up again in the new language.
  EventDispatcher::Instance()->AddListener(EventKey::ChangeLanguage, {this, &SampleHome::ShowZone});
}

void SampleHome::OnShow(Callback<> onCompleted, bool instant) {
  ShowZone();
  ShowTab(tabs[0]);
  bar->ForceFillAmountBar(0);
  SoundManager::Instance()->PlayBackgroundHome();
  TweenFrame::OnShow(onCompleted, instant);
}

void SampleHome::GoToZone(size_t next) {
  // The remainder closes the zones to a ring, which needs at least one zone.
  zone_ = next % zones.size();
  ShowZone();
}

void SampleHome::ShowZone() {
  const Zone& shown = zones[zone_];
  zoneName->text = Language::GetKey(shown.key, shown.name);
  night->color = shown.night;
  moon->color = shown.moon;
  land->sprite = shown.land;
}

void SampleHome::ShowTab(TabBase* chosen) {
  for (const auto& tab : tabs) tab->OnSelect(tab == chosen, 1);
}

void SampleHome::ShowRewards() {
  const std::vector<Reward> rewards{{1, 1200}, {2, 20}, {3, 5}, {1, 300}, {4, 1}};
  HUD<TopMostHUD>::Instance()->Show<RewardPopup>()->UpdateUI(rewards);
}

void SampleHome::ShowCards() {
  std::vector<Reward> cards;
  // The amounts vary from 1 to 7: card 101 gets 101 % 7 + 1 = 4 pieces, card 105 gets 1.
  for (int id = 101; id <= 114; id++) cards.push_back({id, id % 7 + 1});
  HUD<TopMostHUD>::Instance()->Show<RewardCardPopup>()->UpdateUI(cards);
}

void SampleHome::Lock() {
  btnLocked->SetState(false);
  After(2, this, {this, [this] { btnLocked->SetState(true); }});
}

void SampleRow::AddEvent() {
  // Model is read at the tap, so the row reports the number it shows then.
  button->AddEvent({this, [this] { onClaimed(Model); }});
}

void SampleRow::UpdateUI() {
  label->text = RowName(Model);
  note->text = Fmt("{0} / 10", Model % 11);
  // Row 10 has a full bar, row 11 starts at 0 again, and row 200 shows 2 / 10.
  bar->ForceFillAmountBar(Model % 11 / 10.0f);
}

void SampleList::OnShow(Callback<> onCompleted, bool instant) {
  constexpr int kRows = 200;
  // Without this, showing the list again would append another 200 rows.
  data.clear();
  for (int i = 1; i <= kRows; i++) data.push_back(i);
  Gen();
  LayoutFrameView::OnShow(onCompleted, instant);
}

void SampleList::InvokeOnClaimed(int row) { Notify(RowName(row)); }

}  // namespace Vastel
