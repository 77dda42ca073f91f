/*
 * Offers a lost battle a second chance for an advertisement or gems, against a countdown. The
 * state goes from Opening to Offering, perhaps through AdRunning and back, and ends in Done. Time
 * runs and answers count only in Offering. Grant and Lose both set Done first and restore the time
 * scale before they hand the battle back to the GameManager.
 */
#include "battle/screens/RevivePopup.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/TimeManager.h"
#include "data/Item.h"
#include "data/ItemStack.h"
#include "data/SaveLoad.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

FIELDS(RevivePopup, TweenFrame, reviveAds, reviveGem, nextButton, adsButton, countdownImage, countdownText,
       tab2Continue)

void RevivePopup::AddEvent() {
  reviveAds->AddEvent({this, &RevivePopup::ReviveByAd});
  reviveGem->AddEvent({this, &RevivePopup::ReviveByGem});
  nextButton->AddEvent({this, &RevivePopup::Lose});
}

void RevivePopup::OnShow(Callback<> onCompleted, bool instant) {
  constexpr float kThinkFirst = 2;  // seconds before the offer can be refused
  state = State::Opening;
  elapsed = 0;
  ShowTime();
  adsButton->UpdateState();
  reviveGem->Set({ConstantItemID::GemId, kGemPrice});
  tab2Continue->SetActive(false);
  // The way to refuse starts disabled and unseen, and is switched on by the delayed callback
  // below.
  nextButton->SetState(false, /*setAlpha=*/false);
  nextButton->SetAlpha(0);
  After(kThinkFirst, this, {this, [this] {
                              tab2Continue->SetActive(true);
                              nextButton->SetState(true);
                            }});
  TweenFrame::OnShow({this,
                      [this, onCompleted] {
                        onCompleted();
                        // The battle is frozen and the countdown begins only once the popup has
                        // fully appeared, and only if nothing has changed the state meanwhile.
                        if (state != State::Opening) return;
                        TimeManager::Instance()->SetTimeScale(0, /*saveOri=*/false);
                        state = State::Offering;
                      }},
                     instant);
}

void RevivePopup::EachFrame() {
  if (state != State::Offering) return;
  // Real time, because the time scale is 0 while the offer stands.
  elapsed += Time::realDelta;
  ShowTime();
  if (elapsed >= kTime) Lose();
}

void RevivePopup::ShowTime() {
  countdownImage->fillAmount = std::max(1 - elapsed / kTime, 0.0f);
  // Rounds the rest up to whole seconds. If kTime were 5, an elapsed 1.2 would give 4.8 and show
  // 4; at the start 6 is clamped to 5, and 1 is the least shown.
  int left = static_cast<int>(kTime - elapsed + 1);
  countdownText->text = std::to_string(std::clamp(left, 1, static_cast<int>(kTime)));
}

// ---- The three ways out

void RevivePopup::ReviveByAd() {
  if (state != State::Offering) return;
  if (!Links().adReady()) return Toast(Language::GetKey("noti_adsnotready", "Ads not ready!"));
  // Leaving Offering stops the countdown and blocks the other buttons and the back key while the
  // advertisement plays.
  state = State::AdRunning;
  auto offerAgain = [this] {
    // Without a reward the countdown goes on where it stopped; after Grant the state is Done and
    // stays so.
    if (state == State::AdRunning) state = State::Offering;
  };
  adsButton->ShowRewardAds({this, [this] { Grant(/*isGem=*/false); }}, {this, offerAgain});
}

void RevivePopup::ReviveByGem() {
  if (state != State::Offering) return;
  if (ItemStack(ConstantItemID::GemId, kGemPrice).Enough(/*paid=*/true)) Grant(/*isGem=*/true);
  else Toast(Language::GetKey("noti_notEnoughGem", "Not Enough Gem!"));
}

void RevivePopup::Grant(bool isGem) {
  // Tests for Done and not for Offering, since the reward arrives in AdRunning. A second reward
  // call does nothing.
  if (state == State::Done) return;
  state = State::Done;
  GameManager* battle = GameManager::Instance();
  // A revival by gems gives 24 crystals, one by advertisement 16.
  battle->controller->SetCrytalEndWave(isGem ? 24 : 16);
  TimeManager::Instance()->SetTimeScale(1, /*saveOri=*/true);
  Hide();
  battle->OnRevive(isGem);
  PlaySound("level_up");
  SaveNow();
}

Frame* RevivePopup::OnBack() {
  // The back key counts as a refusal only while the offer stands; in the other states it is
  // swallowed.
  if (state == State::Offering) Lose();
  return this;
}

void RevivePopup::Lose() {
  // The countdown, the button and the back key all lead here, and the state lets only the first of
  // them through.
  if (state != State::Offering) return;
  state = State::Done;
  TimeManager::Instance()->SetTimeScale(1, /*saveOri=*/true);
  Hide();
  GameManager::Instance()->ShowLose();
}

}  // namespace Vastel
