/*
 * Draws the seven-day and the monthly calendar and lets the player take what is due. The shared
 * base runs the flow: showing the popup or a successful claim calls the subclass's UpdateUI, which
 * turns the calendar's data into one CalendarDay per cell and has Say choose between the claim
 * button and a line to come back. The cells decide nothing themselves and draw the state they are
 * given. Closing either popup dispatches that calendar's close event.
 */
#include "progression/calendars/CalendarPopups.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "progression/calendars/CalendarData.h"

namespace Vastel {

FIELDS(CalendarDayView, Component, dayText, cell, tick, hero)
FIELDS(CalendarPopup, TweenFrame, des, tomorrow, claimButton)
FIELDS(Daily7dPopup, CalendarPopup, days)
FIELDS(Daily28dPopup, CalendarPopup, itemPrefab, container, packName, today, month, todaysReward)

void CalendarDayView::UpdateUI() {
  using enum CalendarDay::State;
  // Taken and missed days share the haze. What tells them apart is the tick, which takes the place
  // of the reward, against a reward left in grey.
  const bool over = Model.state == Taken || Model.state == Missed;
  Need<Image>()->color = Model.state == Due ? Palette::Gold : over ? Palette::Haze : Palette::Night;
  dayText->text = Model.name;
  dayText->color = Model.state == Coming ? Palette::Paper : Palette::Ink;
  tick->SetActive(Model.state == Taken);
  cell->object->SetActive(Model.state != Taken);
  cell->LockEffect();
  cell->Initialize(ToReward(Model.reward), {});
  cell->icon->look = Model.state == Missed ? Look::Grey : Look::Plain;
  if (hero) hero->ShowCard(Model.reward.id);
}

void CalendarPopup::AddEvent() {
  claimButton->AddEvent({this, &CalendarPopup::OnClaim});
  tap2Hide->AddEvent({this, [this] { Hide(); }});
}

void CalendarPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUI();
}

void CalendarPopup::OnClaim() {
  // The data has the last word, as the button is only as fresh as the last redraw. A refused claim
  // changes nothing, so a toast is enough.
  if (Claim()) UpdateUI();
  else Toast(Language::GetKey("noti_comebacktomorrow", "Come back tomorrow!"));
}

void CalendarPopup::Say(bool claimable, const std::string& text) {
  // The text goes to one of two places and the other is emptied, so no line from an earlier redraw
  // stays behind.
  claimButton->object->SetActive(claimable);
  des->text = claimable ? text : "";
  tomorrow->text = claimable ? "" : text;
}

void Daily7dPopup::AddEvent() {
  CalendarPopup::AddEvent();
  // The day may turn while the popup is open and the app is in the background.
  EventDispatcher::Instance()->AddListener(EventKey::OnCloseDaily7dPopup, {this, [this](int) {
                                                                             // The event also comes from this popup's own OnHide,
                                                                             // and from the data's Refresh while it is closed. A
                                                                             // hidden popup can skip it, since OnShow redraws
                                                                             // anyway.
                                                                             if (Showed) UpdateUI();
                                                                           }});
}

void Daily7dPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseDaily7dPopup);
  Links().updateHome(HomePart::RightMenu);  // the last claim ends it
}

bool Daily7dPopup::Claim() { return GameRS::Ins()->Daily7d->Claim(); }

void Daily7dPopup::UpdateUI() {
  using enum CalendarDay::State;
  const Daily7dData* calendar = GameRS::Ins()->Daily7d;
  for (size_t i = 0; i < days.size(); i++) {
    // The loop goes by the cells, so the table needs at least as many days; at() throws if it is
    // shorter.
    const Daily7dItemData& item = calendar->itemData.at(i);
    // With claimDay 2 and currentDay 4, days 1 and 2 are Taken, 3 and 4 Due and the rest Coming.
    // Nothing is Missed here, because unpaid days stay due.
    const auto state = item.day <= calendar->claimDay ? Taken : item.day <= calendar->currentDay ? Due : Coming;
    days[i]->Initialize({Fmt(Language::GetKey("ui7day_day", "Day {0}"), item.day), item.GetReward(), state}, {});
  }
  // Status holds until the seventh day is paid, so the last text appears only after that.
  Say(calendar->Claimable(), calendar->Claimable() ? Language::GetKey("ui7day_des1", "Claimed rewards for 1 day")
                             : calendar->Status()  ? Language::GetKey("ui7day_des2", "Come back for tomorrow reward")
                                                   : Language::GetKey("ui7day_over", "All seven gifts are yours!"));
}

void Daily28dPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseDaily28dPopup);
}

bool Daily28dPopup::Claim() { return GameRS::Ins()->Daily28d->Claim(); }

void Daily28dPopup::UpdateUI() {
  using enum CalendarDay::State;
  const Daily28dData* calendar = GameRS::Ins()->Daily28d;
  // The loop appends, so without this each redraw would add the sheet once more.
  data.clear();
  for (const Daily28dItemData& item : calendar->itemData) {
    // The table may be longer than the month: with a Count of 28, day 29 ends the loop. This
    // relies on the items being in order of day.
    if (item.day > calendar->Count) break;
    // The date alone decides here, and the claimed flag overrules it below, so a past day that was
    // taken doesn't show as Missed.
    const auto open = item.day < calendar->checkinDay ? Missed : item.day == calendar->checkinDay ? Due : Coming;
    data.push_back({Fmt(Language::GetKey("uimonthlreward_date", "{0} {1}"), calendar->MonthDes(), item.day),
                    item.rewards, item.claimed ? Taken : open});
  }
  ShowRows(this);

  packName->text = Fmt(Language::GetKey("uimonthlreward_title", "{0} {1} {2}"), calendar->MonthDes(),
                       calendar->checkinYear, Language::GetKey("uimonthlreward_reward", "Rewards"));
  month->text = calendar->MonthDes();
  today->text = std::to_string(calendar->checkinDay);
  todaysReward->LockEffect();
  // Today's reward stays on the leaf after it is claimed. If the sheet has no entry for today, an
  // empty one is passed.
  todaysReward->Initialize(ToReward(calendar->GetCurrentReward()), {});
  Say(calendar->Claimable(), calendar->Claimable()
                                 ? Language::GetKey("uimonthlreward_title_des", "Claimed rewards for 1 day")
                                 : Language::GetKey("uimonthlreward_title_des_1", "Come back for tomorrow reward"));
}

}  // namespace Vastel
