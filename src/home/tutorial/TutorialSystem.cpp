/*
 * Lays hints over a battle, one step at a time, and lets the battle report that the player did
 * what a step asks. The index of the step is kept in Lessons().hint. ShowTut and ShowNext change
 * it and go through ShowCurrent, which clears away the old step, locks the input, does what the
 * battle has to do at this step and starts the routine that opens the view. Closing a view can
 * lead to ShowNext and so round again, until a step without a view ends the chain.
 */
#include "home/tutorial/TutorialSystem.h"

#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"

namespace Vastel {

// Target and Boxes are not listed, as they are filled in while the game runs.
RECORD(TutorialDescriptInfor, IsPause, Tap2Close, Tap2Next, Interactable, NeedTarget, TimeActiveBoard, AutoNextTime)
RECORD(TutorialInfor, Key, DescriptInfor)
FIELDS(TutorialRegister, DataAsset, Infors)
FIELDS(TutorialStep, Component, boxes, changePosY)
FIELDS(TutStep16, Component, box1, box2)
FIELDS(TutorialUI, Component, screenButton, steps, tut16)
FIELDS(TutorialSystem, Component, tutData, ui)

namespace {

constexpr float kStepFade = 0.2f, kReadingTime = 1;  // seconds

// Steps at which the battle does something by itself.
enum CodeAction {
  // Compared with Current(), so these are positions in the list of steps: a step inserted before
  // them shifts them all.
  kShowBoard = 19,
  kLookAtEnemies = 20,
  kLookAtBoard = 21,
  kRaiseFirstCard = 25,
  kReroll = 27,
  kLetPlay = 28
};

}  // namespace

// ---- TutorialStep

void TutorialStep::Open(const TutorialDescriptInfor& description) {
  open_ = true;
  showsNext_ = description.Tap2Next;
  object->SetActive(true);
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  group->alpha = 0;
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 1, kStepFade).Real();
  // Dismiss kills this timer; otherwise a step closed early would still skip the one after it.
  if (description.AutoNextTime > 0)
    autoNext_ = After(description.AutoNextTime, this, {this, [] { TutorialSystem::Instance()->ShowNext(); }});
  UpdateBoxPos(description.Boxes);
  HUDManager::IgnoreUserInputWhile([reading = After(kReadingTime, this, {})] { return reading.Exists(); });
}

void TutorialStep::UpdateBoxPos(const std::vector<Ref<SceneObject>>& objects) {
  // Surplus boxes or objects are ignored, and a box whose object is empty stays where it is.
  for (size_t i = 0; i < std::min(boxes.size(), objects.size()); i++) {
    if (!objects[i]) continue;
    const Vec2 place = objects[i]->Position();
    boxes[i]->SetPosition({changePosY ? boxes[i]->Position().x : place.x, place.y});
  }
}

void TutorialStep::Close() {
  if (!open_) return;
  // Taken out first, so that it runs once at most. It is called last, when ShowNext has already
  // made the next step current.
  const Callback<> onClosed = std::exchange(onClosed_, {});
  Time::scale = 1;
  Dismiss();
  if (showsNext_) TutorialSystem::Instance()->ShowNext();
  onClosed();
}

void TutorialStep::Dismiss() {
  // Cleared before anything else, so when Close goes on to ShowNext, the dismissal there finds
  // this step closed and leaves it alone.
  if (!std::exchange(open_, false)) return;
  autoNext_.Kill();
  TutorialUI* overlay = GetInParents<TutorialUI>();
  overlay->Interactable(false);
  overlay->RemoveCanvas();
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 0, kStepFade).Real().Then({this, [this] { object->SetActive(false); }});
}

void TutStep16::Active() {
  box1->SetActive(false);
  box2->SetActive(true);
}

// ---- TutorialUI

void TutorialUI::WhenCreated() {
  screenButton->AddEvent({this, &TutorialUI::HideUI});
  Interactable(false);
}

TutorialStep* TutorialUI::Step(int index) const {
  // Null also for the -1 that preIndex_ holds before the first view.
  return index >= 0 && index < std::ssize(steps) ? steps[index].get() : nullptr;
}

TutorialStep* TutorialUI::ShowUI(const TutorialDescriptInfor& description, int index) {
  TutorialStep* step = Step(index);
  if (!step) return nullptr;
  preIndex_ = index;
  // Two separate switches: Tap2Close lets a press close the step, while Interactable decides
  // whether the overlay catches the press at all.
  screenButton->interactable = description.Tap2Close;
  Interactable(description.Interactable);
  Pause(description.IsPause);
  step->Open(description);
  return step;
}

void TutorialUI::InvokeTutAction(int index) {
  if (TutorialStep* step = Step(index)) step->Close();
}

void TutorialUI::Dismiss() {
  if (TutorialStep* step = Step(preIndex_)) step->Dismiss();
  RemoveCanvas();  // also what a step without a view raised
  Pause(false);
}

void TutorialUI::Interactable(bool catchesTaps) { screenButton->Need<Image>()->touchable = catchesTaps; }

void TutorialUI::Pause(bool paused) {
  constexpr float kRunning = 0.5f;
  // Only a running speed is remembered. Paused twice at speed 2, the second call sees 0 and keeps
  // the 2, which comes back when the pause ends.
  if (Time::scale > kRunning) timeScaleCache_ = Time::scale;
  Time::scale = paused ? 0 : timeScaleCache_;
}

void TutorialUI::Raise(SceneObject* target) {
  constexpr int kAbove = 5;
  // One target at most is raised, and raising the same one again does not give it a second canvas.
  RemoveCanvas();
  const Ref<Canvas> own = Need<Canvas>();
  raised_ = target->Add<Canvas>();
  raised_->layer = own->layer;
  raised_->order = own->order + kAbove;
}

void TutorialUI::RemoveCanvas() {
  if (Canvas* canvas = std::exchange(raised_, nullptr)) canvas->object->Remove(canvas);
}

// ---- TutorialSystem

void TutorialSystem::OnAwake() {
  hasShownEnemies_ = GameRS::Ins()->Tut->IsTutGameDone;
  EventDispatcher::Instance()->AddListener(EventKey::SwipeDown, {this, &TutorialSystem::EnemiesShown});
}

void TutorialSystem::WhenDestroyed() {
  // The index is not part of this object; left as it is, Current() would go on naming the last
  // step.
  Lessons().hint = 0;
  SingletonBind::WhenDestroyed();
}

// The player scrolls no further once the step that asked for it is over.
void TutorialSystem::EnemiesShown() {
  constexpr int kPreviewAction = 13;
  // A swipe during another step changes nothing, so a later one can still count. Whoever has
  // finished the tutorial starts with the flag set.
  if (hasShownEnemies_ || !InvokeTutAction(kPreviewAction)) return;
  hasShownEnemies_ = true;
  ScrollBoard::Instance()->active = false;
}

bool TutorialSystem::InvokeTutAction(int index) {
  if (!Initialized() || index != Current()) return false;
  Instance()->ui->InvokeTutAction(index);
  // Says that it was this step's turn, not that a view was closed: the step may have none, or may
  // still be waiting to open.
  return true;
}

TutorialDescriptInfor* TutorialSystem::Description(TutorialKey key, int index) const {
  const auto tutorial = static_cast<size_t>(key);
  if (tutorial >= tutData->Infors.size()) return nullptr;
  // The result points into tutData itself, which is how AssignTarget and AssignBox change the
  // step. Null means that there is no such step.
  auto& steps = tutData->Infors[tutorial].DescriptInfor;
  return index >= 0 && index < std::ssize(steps) ? &steps[index] : nullptr;
}

void TutorialSystem::AssignTarget(TutorialKey key, int index, SceneObject* target) {
  if (TutorialDescriptInfor* step = Description(key, index)) step->Target = target;
}

void TutorialSystem::AssignBox(TutorialKey key, int index, std::vector<Ref<SceneObject>> objects) {
  if (TutorialDescriptInfor* step = Description(key, index)) step->Boxes = std::move(objects);
}

void TutorialSystem::ShowTut(TutorialKey key, int index) {
  key_ = key;
  Lessons().hint = index;
  ShowCurrent({});
}

void TutorialSystem::ShowNext(Callback<> onClosed) {
  Lessons().hint++;
  ShowCurrent(std::move(onClosed));
}

void TutorialSystem::ShowCurrent(Callback<> onClosed) {
  // The order matters. The old routine could still open its view, and the old lock could give the
  // input back too early, so both end first. Dismiss removes the raised canvas, so it must come
  // before UpdateUI, which may raise a card for the new step.
  showing_.Stop();
  lock_.Kill();
  ui->Dismiss();
  HUDManager::IgnoreUserInput(true);
  UpdateUI();
  showing_ = Start(Show(std::move(onClosed)));
}

Routine TutorialSystem::Show(Callback<> onClosed) {
  // From kLetPlay on there is no description, hence no wait and no view: the input returns and
  // `onClosed` runs at once.
  const TutorialDescriptInfor* step = Current() < kLetPlay ? Description(key_, Current()) : nullptr;
  const float wait = step ? step->TimeActiveBoard : 0;
  if (wait > 0) co_await WaitReal(wait);
  TutorialStep* view = step ? ui->ShowUI(*step, Current()) : nullptr;
  if (!view) {
    HUDManager::IgnoreUserInput(false);
    onClosed();
    co_return;
  }
  view->AddOnClose(onClosed);
  // The battle may assign the target later, so it is looked for in each frame; ShowCurrent stops
  // the wait when another step comes.
  if (!step->NeedTarget) co_return;
  while (!step->Target) co_await NextFrame();
  ui->Raise(step->Target);
}

void TutorialSystem::UpdateUI() {
  switch (Current()) {
    case kShowBoard: return LockInputUntilShown();
    case kLookAtEnemies: return ScrollBoard::Instance()->SwipeDown();
    case kLookAtBoard: return ScrollBoard::Instance()->SwipeUp();
    case kRaiseFirstCard: return ui->Raise(SetupBoard::Current()->cards.front()->object);
    case kReroll:
      GamePlayUI::Current()->UpdateUI();
      SetupBoard::Current()->RefreshCard();
      LockInputUntilShown();
      // The scroll starts a second before the view. With a TimeActiveBoard of 3 it starts at 2,
      // the view opens at 3 and lock_ runs out at 3.5.
      if (const TutorialDescriptInfor* step = Description(key_, Current()))
        After(step->TimeActiveBoard - kReadingTime, this, {this, [] { ScrollBoard::Instance()->SwipeDown(); }});
      return;
    case kLetPlay: ScrollBoard::Instance()->Active(); return InputController::Instance()->ChangeCast(true);
  }
}

// The player may act half a second after the step appeared.
void TutorialSystem::LockInputUntilShown() {
  constexpr float kLook = 0.5f;  // seconds
  // Counted from the start of the step, hence the wait for the view is added. Without a
  // description no timer is needed, because Show then finds no view and unlocks the input itself.
  if (const TutorialDescriptInfor* step = Description(key_, Current()))
    lock_ = After(step->TimeActiveBoard + kLook, this, {this, [] { HUDManager::IgnoreUserInput(false); }});
}

}  // namespace Vastel
