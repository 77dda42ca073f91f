/*
 * Draws the popup with the AFK rewards and its inner panel for quick rewards, and passes the
 * player's taps on to the AFK data, which does the counting and paying. Both redraw as a whole in
 * their UpdateUI, from that data and the tutorial, so an action changes the data first and redraws
 * after. The popup also redraws when its countdown runs out. Until the first quick reward is taken
 * the tutorial can hold the player: the active hand blocks claiming and closing in the popup, and
 * the quick panel locks its own close button and outside tap.
 */
#include "progression/afk/AfkEarningPopup.h"

#include <algorithm>

#include "data/GameRS.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/frames/HudRoots.h"
#include "framework/text/Language.h"
#include "framework/widgets/Widgets.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(AfkQuickView, InnerPanel, items, btnFree, btnAds, btnEnergy, remainValue)
FIELDS(AfkEarningPopup, TweenFrame, chest, coinPerHour, expPerHour, afkTime, claimRemainTime, textMaxAfkTime, filled,
       items, nextReward, btnQuick, btnClaim, btnClose, HandTutorial, quickView)

namespace {

AfkEarningData* Afk() { return GameRS::Ins()->Afk; }
GameProgressStep UnlockStep() { return GameRS::Ins()->Tut->CurrentStep; }
bool KnowsQuickReward() { return GameRS::Ins()->Tut->QuickClaimAfk; }

// Works on a copy, so the data's own list keeps its empty entries and just the row on screen
// leaves them out.
std::vector<ItemClaim> WithoutEmpty(std::vector<ItemClaim> claims) {
  std::erase_if(claims, [](const ItemClaim& claim) { return claim.IsEmpty(); });
  return claims;
}

}  // namespace

void AfkQuickView::WhenCreated() {
  InnerPanel::WhenCreated();
  btnAds->AddEvent({this, &AfkQuickView::Watch});
  btnEnergy->AddEvent({this, &AfkQuickView::Buy});
  btnFree->AddEvent({this, &AfkQuickView::TutorialFree});
}

void AfkQuickView::Open() {
  Show();
  UpdateUI();
}

void AfkQuickView::UpdateUI() {
  const bool known = KnowsQuickReward();
  btnClose->object->SetActive(known);
  tap2Hide->interactable = known;
  btnFree->object->SetActive(!known);
  items->Set(WithoutEmpty(Afk()->GetQuickReward()));
  remainValue->text =
      Fmt("{0} {1}", Language::GetKey("uiquickreward_remainning", "Remaining:"), Afk()->currentClaimEnergy);
  btnAds->object->SetActive(known && Afk()->AdsClaimable());
  btnAds->SetAd();
  btnEnergy->object->SetActive(known);
  btnEnergy->Set({ConstantItemID::EnergyId, AfkEarningData::kQuickEnergy});
  // The claims left decide the state, not the energy held: Buy checks that itself and makes the
  // offer when it refuses.
  btnEnergy->SetState(Afk()->currentClaimEnergy > 0, /*setAlpha=*/false,
                      /*setMat=*/true);  // too little energy leads to more
}

void AfkQuickView::Buy() {
  if (!Afk()->EnergyClaimable(/*pay=*/true, /*noti=*/true))
    return OfferWhatIsShort({ConstantItemID::EnergyId, AfkEarningData::kQuickEnergy}, GetInParents<Frame>());
  Afk()->QuickClaimEnergy();
  UpdateUI();
}

void AfkQuickView::Watch() {
  if (!Afk()->AdsClaimable()) return;
  // The advertisement can outlast the panel, so the callback tests its Ref before the redraw. The
  // reward is claimed either way.
  const auto watched = [view = Ref<AfkQuickView>(this)] {
    Afk()->QuickClaimAds();
    if (view) view->UpdateUI();
  };
  WatchAd(watched, {this, &InnerPanel::Hide});
}

void AfkQuickView::TutorialFree() {
  // The free reward is for players without QuickClaimAfk; once that is set, a late tap ends here.
  if (KnowsQuickReward()) return;
  Afk()->FreeClaimEnergy();
  UpdateUI();
}

void AfkEarningPopup::AddEvent() {
  btnQuick->AddEvent({this, &AfkEarningPopup::GotoQuickClaim});
  btnClaim->AddEvent({this, &AfkEarningPopup::Claim});
  btnClose->AddEvent({this, &AfkEarningPopup::Close});
  tap2Hide->AddEvent({this, &AfkEarningPopup::Close});
}

void AfkEarningPopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  const bool quickIsNew = UnlockStep() == GameProgressStep::UnlockQuickRewardAfk;
  // Has to come before UpdateUI, which reads the hand's active flag to lock or open the buttons.
  HandTutorial->SetActive(quickIsNew && !KnowsQuickReward());
  if (quickIsNew && KnowsQuickReward()) GameRS::Ins()->Tut->RaiseStep(GameProgressStep::UnlockWelcomeMission);
  UpdateUI();
  chest->Play();
}

void AfkEarningPopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  quickView->Hide();
  chest->Stop();
  // AfkHomeView listens for this key: it resets its time, redraws and starts its own chest again.
  Dispatch(EventKey::OnChooseAfk);
  const Ref<PopupHUD> popups = PopupHUD::Instance();
  if (UnlockStep() < GameProgressStep::UnlockRookieReward && popups->Progress) popups->Show(popups->Progress);
}

// Back closes the quick panel first, and the popup stays; the base class gets the call when Hide
// on that panel returns false. Past UnlockBattlePass, with the quick reward still unknown, back
// does nothing.
Frame* AfkEarningPopup::OnBack() {
  if (!KnowsQuickReward() && UnlockStep() > GameProgressStep::UnlockBattlePass) return this;
  return quickView->Hide() ? this : TweenFrame::OnBack();
}

void AfkEarningPopup::EachFrame() {
  cd_.Cd();
  if (Showed && cd_.IsOut()) UpdateUI();
}

void AfkEarningPopup::UpdateUI() {
  AfkEarningData* afk = Afk();
  const int level = GameRS::Ins()->Profile->currentLv;
  // Stays first, since the chest, the reward row and the bar below draw what it refreshes.
  afk->RefreshReward();
  chest->SetTime(afk->currentTime);
  items->Set(WithoutEmpty(afk->currentReward));
  coinPerHour->text = Fmt("{0}/h", AfkEarningData::GetCoinPerHour(level));
  expPerHour->text = Fmt("{0}/h", AfkEarningData::GetExpPerHour(level));
  ShowNextReward(level);

  afkTime->text = Language::GetKey("uiafkearning_afk_time", "AFK Time: ") + Extension::TimeFormat2(afk->currentTime);
  const int most = GameRS::Ins()->ConfigData->MaxTimeAfk();
  // Without the casts two ints would give 0 until the limit is reached. With a limit of 57600,
  // 14400 seconds fill a quarter of the bar.
  filled->fillAmount = static_cast<float>(afk->currentTime) / static_cast<float>(most);
  textMaxAfkTime->text =
      Fmt(Language::GetKey("uiafkearning_afk_max_time", "Max {0}h AFK"), most / Constant::HourToSecond);

  // The hand doubles as the lock: while it is active there is no close button and no claim, which
  // leaves the quick button as the way on.
  const bool guided = HandTutorial->activeSelf();
  btnClose->object->SetActive(!guided);
  btnQuick->object->SetActive(UnlockStep() >= GameProgressStep::UnlockQuickRewardAfk);
  btnClaim->interactable = afk->Claimable() && !afk->IsClaiming() && !guided;
  btnClaim->SetColor(btnClaim->interactable ? Palette::Gold : Palette::Haze);
  claimRemainTime->text = afk->Claimable() ? Language::GetKey("uiafkearning_btn_claim", "Claim")
                                           : Extension::TimeFormat5(afk->SecondsUntilClaimable());
  // Each redraw restarts the countdown, so one that follows a tap also puts off the next timed
  // one.
  cd_.StartCd(1);
}

void AfkEarningPopup::ShowNextReward(int level) {
  constexpr int kRichFrom[] = {10, 15, 20, 40};  // levels at which a new kind of reward begins
  // The index of the first threshold above the level picks the one hint to show. Level 9 gives 0
  // and level 10 already gives 1; from 40 on it is 4, which shows a fifth hint if the list has one
  // and otherwise none.
  const auto next = std::ranges::upper_bound(kRichFrom, level) - std::begin(kRichFrom);
  for (int i = 0; i < std::ssize(nextReward); i++) nextReward[i]->SetActive(i == next);
}

void AfkEarningPopup::Claim() {
  // UpdateUI goes along as the callback and also runs right below, so that the button is locked
  // while IsClaiming holds.
  Afk()->Claim({this, &AfkEarningPopup::UpdateUI});
  UpdateUI();
}

void AfkEarningPopup::GotoQuickClaim() {
  // The hand goes before the redraw, which would otherwise keep the popup locked.
  HandTutorial->SetActive(false);
  UpdateUI();
  quickView->Open();
}

void AfkEarningPopup::Close() {
  // The tap outside the popup ends here too, and UpdateUI doesn't switch it off under the hand, so
  // hiding the close button isn't enough.
  if (!HandTutorial->activeSelf()) Hide();
}

}  // namespace Vastel
