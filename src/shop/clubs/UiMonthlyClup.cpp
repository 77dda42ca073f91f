/*
 * Shows the two weekly clubs, each on a card that is either an offer or a running membership with
 * a countdown. OnShow brings the data up to date and gives each card its Club, which the card
 * keeps by pointer. Joining and claiming change that Club, and UpdateUI then redraws the whole
 * card from it. OnHide stops both countdowns.
 */
#include "shop/clubs/UiMonthlyClup.h"

#include "data/GameRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/text/Language.h"
#include "shop/CurrencyFrame.h"
#include "shop/clubs/MonthlyClubData.h"

namespace Vastel {

FIELDS(ClubCard, Component, purchaseRewards, dailyReward, offer, member, btnJoin, btnClaim, textClaim, textTimeLeft,
       claimed, buttonFrameInfo, buttonCloseFrameInfo, transformInfo)
FIELDS(UiMonthlyClup, TweenFrame, elite, champion)

void ClubCard::WhenStarted() {
  btnJoin->AddEvent({this, &ClubCard::Join});
  btnClaim->AddEvent({this, &ClubCard::Claim});
  buttonFrameInfo->AddEvent({this, &ClubCard::OpenInfo});
  buttonCloseFrameInfo->AddEvent({this, &ClubCard::CloseInfo});
}

void ClubCard::Show(Club& club) {
  // Not owned. The buttons and the countdown use it unchecked, so Show has to come before them.
  club_ = &club;
  UpdateUI();
}

void ClubCard::UpdateUI() {
  purchaseRewards->Set(club_->rewardPurchase);
  dailyReward->Set({club_->rewardDaily});
  offer->SetActive(!club_->actived);
  member->SetActive(club_->actived);
  btnJoin->SetProduct(*club_->product);
  btnClaim->object->SetActive(club_->Claimable());
  textClaim->text = Language::GetKey("uiweaklyclub_claim", "Claim");
  claimed->SetActive(club_->dailyClaimed);
  buttonCloseFrameInfo->object->SetActive(false);
  // Joining and claiming redraw the card as well, and without this each redraw would add another
  // countdown.
  StopCountTime();
  if (club_->actived) counting_ = Start(CountTime());
}

Routine ClubCard::CountTime() {
  // The value is negative while the club runs and rises to 0 at its end.
  while (club_->GetLifePack() < 0) {
    textTimeLeft->text =
        Language::GetKey("uiweaklyclub_timeleft", "Time left:") + " " + Extension::FormatTimes(club_->GetLifePack());
    co_await Wait(1);
  }
  // Running out here ends nothing by itself. EndMembership is left to this callback, and Renew
  // decides there.
  RM::Instance()->GetRealTime1({this, &ClubCard::EndMembership});
}

void ClubCard::EndMembership() {
  GameRS::Ins()->MonthlyClub->EndClubsThatAreOver();
  // If the club still counts as active, the card is left alone. A redraw would start CountTime
  // again, which would find no time left and ask once more straight away.
  if (!club_->actived) UpdateUI();
}

void ClubCard::Join() { GameRS::Ins()->MonthlyClub->Buy(*club_, {this, &ClubCard::UpdateUI}); }

void ClubCard::Claim() {
  club_->Claim();
  UpdateUI();
}

void ClubCard::OpenInfo() {
  constexpr float kSeconds = 0.25f;
  // A closing tween still under way would, at its end, switch off the button that is shown here.
  bubble_.Kill();
  buttonCloseFrameInfo->object->SetActive(true);
  transformInfo->local.scale = {0, 0};
  bubble_ = Scale(transformInfo, 1.0f, kSeconds).With(Ease::OutBack);
}

void ClubCard::CloseInfo() {
  constexpr float kSeconds = 0.15f;
  bubble_.Kill();
  bubble_ =
      Scale(transformInfo, 0.0f, kSeconds).With(Ease::Linear).Then({this, [this] {
                                                                      // Waits for the bubble to shrink away; OpenInfo can
                                                                      // cancel this by killing the tween.
                                                                      buttonCloseFrameInfo->object->SetActive(false);
                                                                    }});
}

void UiMonthlyClup::OnShow(Callback<> onCompleted, bool instant) {
  MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
  // Done before the cards are filled, so that a popup opened on a new day shows that day's claims
  // and no club that is over.
  clubs->DailyResetItem();
  elite->Show(clubs->elite);
  champion->Show(clubs->champion);
  TweenFrame::OnShow(onCompleted, instant);
  CurrencyFrame::ShowAbovePopups(true);
}

void UiMonthlyClup::OnHide(Callback<> onCompleted, bool instant) {
  // The routine would otherwise go on each second behind the hidden popup.
  elite->StopCountTime();
  champion->StopCountTime();
  // Undoes the call in OnShow, so the two have to stay paired.
  CurrencyFrame::ShowAbovePopups(false);
  TweenFrame::OnHide(onCompleted, instant);
  Dispatch(EventKey::OnCloseWeeklyClubPopup);
}

}  // namespace Vastel
