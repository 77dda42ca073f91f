/*
 * Plays the first visit as one timed routine: two points pop out and fly to the counter, then a
 * hand shows where to tap and the first node is raised above the cover. The panel starts it with
 * Open and ends it with OnCloseTut after a purchase.
 */
#include "cards/techcore/TechcoreTutorial.h"

#include "cards/techcore/TechCoreData.h"
#include "cards/techcore/TechcorePanel.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(TechcoreTutorial, Component, background, techCoreItem1, techCoreItem2, techCoreTarget, upgradeGroup, hand,
       scaleTime)

namespace {

constexpr float kPointFlight = 1;  // seconds

}  // namespace

// The cover takes every tap from the first moment on.
void TechcoreTutorial::Open(TechcorePanel& panel) {
  // Keeps a second call from starting another routine beside the running one.
  if (object->activeSelf()) return;
  object->SetActive(true);
  panel.scroll->SetNormalized(0);
  Start(Play(&panel));
}

Routine TechcoreTutorial::Play(Ref<TechcorePanel> panel) {
  co_await Wait(0.5f);
  GameRS::Ins()->TechCore->ReloadRemainCore();
  panel->UpdateUI();

  background->SetActive(true);
  PopOut(techCoreItem1, {-158, 112});
  PopOut(techCoreItem2, {120, -12});
  co_await Wait(scaleTime);
  FlyToCounter(techCoreItem1);
  FlyToCounter(techCoreItem2);
  co_await Wait(kPointFlight);

  background->SetActive(false);
  upgradeGroup->object->SetActive(true);
  Change(upgradeGroup, &upgradeGroup->alpha, 1, scaleTime);
  co_await Wait(scaleTime);
  // With scaleTime at 0.5 the hand appears 0.5 + 0.5 + 1 + 0.5 = 2.5 seconds after Open.
  PointAt(panel->sections.at(0)->object);
}

void TechcoreTutorial::PopOut(SceneObject* point, Vec2 to) {
  Scale(point, 1.5f, scaleTime).With(Ease::OutBack);
  MoveLocal(point, to, scaleTime);
}

void TechcoreTutorial::FlyToCounter(SceneObject* point) {
  Move(point, techCoreTarget->Position(), kPointFlight).With(Ease::InBack);
  Scale(point, 0.4f, kPointFlight);
}

void TechcoreTutorial::PointAt(SceneObject* section) {
  hand->SetActive(true);
  MoveLocalX(hand, 226, 1).With(Ease::OutCubic).Repeat(-1);
  lifted_ = section->Add<Canvas>();
  lifted_->layer = Canvas::Layer::TopMost;
  lifted_->order = 2;
}

void TechcoreTutorial::OnCloseTut() {
  // The hand's swing repeats without end, so it has to be stopped by hand.
  KillTweens(hand);
  // Empty if the routine has not yet reached PointAt.
  if (lifted_) lifted_->object->Remove(lifted_);
  object->SetActive(false);
}

}  // namespace Vastel
