/*
 * Runs the tower's two questions: whether to take a random buff with a random debuff, and whether
 * to start a hall's first room. An accepted challenge is written into the battle's
 * TowerGameController, and then the spawner applies it to the stage already prepared. The start
 * notice only holds a callback until it is confirmed.
 */
#include "modes/tower/TowerNotices.h"

#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "framework/text/Language.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/UiEffects.h"
#include "modes/tower/TowerMode.h"

namespace Vastel {

FIELDS(ChallengePopup, TweenFrame, buffIcon, debuffIcon, buffDes, debuffDes, btnAccept, btnSkip, icon, des, keyDes,
       buffGroup, debuffGroup, whiteBuff, whiteDebuff)
FIELDS(DailyNoticeReady, InnerPanel, btnConfirm)

// ---- ChallengePopup

void ChallengePopup::AddEvent() {
  btnAccept->AddEvent({this, &ChallengePopup::Action});
  btnSkip->AddEvent({this, &ChallengePopup::Close});
}

void ChallengePopup::OnShow(Callback<> onCompleted, bool instant) {
  TweenFrame::OnShow(onCompleted, instant);
  UpdateUI();
  Start(Reveal());
}

void ChallengePopup::UpdateUI() {
  // The enum's order matters: options 0 and 1 are the buffs, 2 and 3 the debuffs. An offset of 1
  // gives kRespawn here and kMoreElites below.
  buffIndex = kHeal + RandomHelper::Range(0, 2);
  debuffIndex = kRankUp + RandomHelper::Range(0, 2);
  buffIcon->sprite = icon[buffIndex];
  buffDes->text = Language::GetKey(keyDes[buffIndex], des[buffIndex]);
  debuffIcon->sprite = icon[debuffIndex];
  debuffDes->text = Language::GetKey(keyDes[debuffIndex], des[debuffIndex]);
}

// The buff appears after 0.1 seconds, the debuff after 0.3 and the buttons after 0.5, so no answer
// can be given before both are on screen.
Routine ChallengePopup::Reveal() {
  buffGroup->SetActive(false);
  debuffGroup->SetActive(false);
  btnAccept->object->SetActive(false);
  btnSkip->object->SetActive(false);
  co_await Wait(0.1f);
  buffGroup->SetActive(true);
  whiteBuff->Show();
  co_await Wait(0.2f);
  debuffGroup->SetActive(true);
  whiteDebuff->Show();
  co_await Wait(0.2f);
  btnAccept->object->SetActive(true);
  btnSkip->object->SetActive(true);
}

void ChallengePopup::Action() {
  // Both options must be in the rules before ApplyDebuff, since ranking reads them from there. The
  // cast needs the tower's own spawner to be running.
  ActionX(buffIndex);
  ActionX(debuffIndex);
  static_cast<TowerModeSpawner*>(GameManager::Instance()->ESM.get())->ApplyDebuff();
  Close();
  GameCounter::Instance()->SetAcceptChallenge();
}

void ChallengePopup::ActionX(int index) {
  // Null outside a tower battle, so this may be called only during one.
  TowerGameController* rules = TowerGameController::Current();
  if (index == kHeal) rules->healable = true;
  if (index == kRespawn) rules->respawnable = true;
  if (index == kRankUp) rules->EnemyRankUp = 1;
  if (index == kMoreElites) rules->EliteCountUp = 2;
}

void ChallengePopup::Close() {
  Hide();
  Toast(Language::GetKey("noti_leffHall", "Leff Hall"));
}

// ---- DailyNoticeReady

void DailyNoticeReady::WhenCreated() {
  InnerPanel::WhenCreated();
  btnConfirm->AddEvent({this, &DailyNoticeReady::PlayGame});
}

void DailyNoticeReady::Open(Callback<> onConfirm) {
  onConfirm_ = std::move(onConfirm);
  Show();
}

void DailyNoticeReady::PlayGame() {
  // The callback runs only if this press really hid the panel, so it is not run again by a
  // repeated press.
  if (Hide()) onConfirm_();
}

}  // namespace Vastel
