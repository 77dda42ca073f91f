/*
 * Announces the promoted unit on a poster and limits how often that happens. SpecialTrigger asks
 * AnnouncementData, which compares the day of the month with the one kept in the preferences, and
 * either calls onCompleted at once or shows the poster and leaves the callback to OnOneShotHide.
 * OnShow checks the promotion again before UpdateUI fills in the card, the texts and the
 * countdown.
 */
#include "shop/chests/PromotedChestAvailable.h"

#include "cards/upgrade/CardInfoPopup.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "online/RemoteSystem.h"
#include "shop/CardPoster.h"
#include "shop/chests/SpecialChestItemData.h"

namespace Vastel {

FIELDS(AnnouncementData, DataAsset)
FIELDS(PromotedChestAvailable, TweenFrame, day, TextNameOnTitle, txtDes, hurryUp, timeRemain, unit, btnDetail,
       btnGoToPromoted)

namespace {

bool IsPromotionRunning() {
  const PromotedRemote& promotion = SpecialChestItemData::Promotion();
  return promotion.Enable && !promotion.IsTimeOut();
}

}  // namespace

void AnnouncementData::ResetAnnouncementData() {
  const int today = RM::Instance()->RealTime.Day;
  promotedChestActived = Use().preferences->GetInt(promoted) == today;
  // An outdated day is replaced at once, while the flag stays false for this call. With 14 stored
  // on the 15th, the first question still finds the day free and the second finds it used up, even
  // if the first showed nothing. Without a stored day, none is written here.
  if (Use().preferences->Has(promoted) && !promotedChestActived) Use().preferences->SetInt(promoted, today);
}

bool AnnouncementData::OnShowPromoted() {
  constexpr int kNoon = 12;
  const DateTime& now = RM::Instance()->RealTime;
  // Has to run before the flag is read below, since the flag may date from another day.
  ResetAnnouncementData();
  if (now.Hour >= kNoon || promotedChestActived || !IsPromotionRunning()) return false;
  // Needed on a device without a stored day, for which the reset wrote none.
  Use().preferences->SetInt(promoted, now.Day);
  return promotedChestActived = true;
}

void PromotedChestAvailable::SpecialTrigger(Callback<> onCompleted) {
  if (!GameRS::Ins()->AnnouncementData->OnShowPromoted()) return onCompleted();
  Hud->Show(this);
  OnOneShotHide = onCompleted;
}

void PromotedChestAvailable::AddEvent() {
  tap2Hide->AddEvent({this, [this] { Hide(); }});
  btnDetail->AddEvent({this, &PromotedChestAvailable::ShowDetail});
  btnGoToPromoted->AddEvent({this, &PromotedChestAvailable::GoToPromoted});
}

void PromotedChestAvailable::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  // Does not rely on the check in SpecialTrigger: without a running promotion the poster hides at
  // once and UpdateUI is not reached.
  if (IsPromotionRunning()) UpdateUI();
  else Hide({}, /*instant=*/true);
}

void PromotedChestAvailable::OnHide(Callback<> onCompleted, bool instant) {
  timeRemain->Active(false);
  TweenFrame::OnHide(onCompleted, instant);
}

int PromotedChestAvailable::GetRemainTime() {
  const DateTime end = SpecialChestItemData::Promotion().GetEndTime();
  // Counts calendar days, so the hour plays no part. If the end is day 120, day 118 gives 3, the
  // last day gives 1, and later days give 0 or less.
  return static_cast<int>(end.DayNumber() - RM::Instance()->RealTime.DayNumber()) + 1;
}

void PromotedChestAvailable::UpdateUI() {
  constexpr int kLastDays = 4;
  const CardData& card = *SpecialChestItemData::PromotedCard();
  const std::string name = UnitName(card);
  unit->Show(card);
  day->text = SpecialChestItemData::Promotion().GetDayOpenChest();
  TextNameOnTitle->text = Fmt(Language::GetKey("uipromoted_title", "GET<color=#F9A52C> {0} </color>NOW!"), name);
  txtDes->text = Fmt(Language::GetKey("uipromoted_endsin", "<color=#F9A52C>{0}</color> Promotion ends in:"), name);
  // With an end on day 120 the hint appears from day 117 on.
  hurryUp->SetActive(GetRemainTime() <= kLastDays);
  timeRemain->SetDay(GetRemainTime());
  timeRemain->Active(true);
}

void PromotedChestAvailable::ShowDetail() { CardInfoPopup::Open(SpecialChestItemData::PromotedCard()); }

void PromotedChestAvailable::GoToPromoted() {
  Hide();
  Links().showTab(ToolBarType::Shop);
}

}  // namespace Vastel
