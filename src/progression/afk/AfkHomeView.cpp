/*
 * Shows on the home screen how long AFK earnings have piled up, with a chest whose heap and lid
 * follow that time. The data keeps the time; ShowTime fetches it, hands it to the chest and starts
 * the countdown to the next look. UpdateUI switches this on together with the chest's idle
 * routine, and Close switches both off.
 */
#include "progression/afk/AfkHomeView.h"

#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/Extension.h"
#include "framework/core/RandomHelper.h"
#include "progression/afk/AfkEarningData.h"

namespace Vastel {

FIELDS(AfkChest, Component, lid, heap, stars)
FIELDS(AfkHomeView, Component, anim, afkTime, noti)

void AfkChest::SetTime(int seconds) {
  constexpr float kHeapHeights[] = {0, 0.65f, 1}, kLidAngles[] = {0, 18, 34};
  currentState_ = seconds < AfkEarningData::kNotiableAfter ? 0 : seconds < Constant::DayToSecond / 2 ? 1 : 2;
  heap->local.scale.y = kHeapHeights[currentState_];
  // The lid's parent takes the resting angle, because Idle turns the lid itself and Stop sets it
  // back to 0. Neither overwrites the other.
  lid->parent()->local.rotation = kLidAngles[currentState_];
}

void AfkChest::Play() {
  // Without this a second call would leave two idle routines running.
  Stop();
  if (object->IsActive()) Start(Idle());
}

void AfkChest::Stop() {
  StopRoutines();
  KillTweens(lid);
  lid->local.rotation = 0;
}

Routine AfkChest::Idle() {
  constexpr float kLift = 14;  // degrees
  while (true) {
    co_await Wait(1);
    PlayStar();
    co_await Wait(1.7f);
    PlayStar();
    Turn(lid, kLift, 0.35f).Repeat(2, Loop::Yoyo);
    co_await Wait(1.4f);
  }
}

void AfkChest::PlayStar() {
  if (currentState_ == 0 || stars.empty()) return;
  SceneObject* star = RandomHelper::RandomInCollection(stars);
  // A star may be picked again in mid-tween, so the old one ends before the scale starts from
  // nothing.
  KillTweens(star);
  star->SetActive(true);
  star->local.scale = {};
  Scale(star, 1, 0.3f).Repeat(2, Loop::Yoyo);
  // Each of the three turns adds to the last, 510 degrees in all.
  Turn(star, 170, 0.1f).Relative().Repeat(3, Loop::Incremental);
}

void AfkHomeView::WhenCreated() {
  EventDispatcher::Instance()->AddListener(EventKey::OnChooseAfk, {this, &AfkHomeView::UpdateUI});
}

void AfkHomeView::UpdateUI() {
  GameRS::Ins()->Afk->ResetTime();
  active_ = true;
  ShowTime();
  anim->Play();
}

void AfkHomeView::Close() {
  active_ = false;
  anim->Stop();
}

void AfkHomeView::EachFrame() {
  cd_.Cd();
  if (active_ && cd_.IsOut()) ShowTime();
}

void AfkHomeView::ShowTime() {
  AfkEarningData* afk = GameRS::Ins()->Afk;
  afk->CaculaterTime();
  anim->SetTime(afk->currentTime);
  afkTime->text = Extension::TimeFormat3(afk->currentTime);
  noti->SetActive(GameRS::Ins()->Tut->CurrentStep >= GameProgressStep::UnlockAfk && afk->Notiable());
  cd_.StartCd(1);
}

}  // namespace Vastel
