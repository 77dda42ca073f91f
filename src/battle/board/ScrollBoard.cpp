/*
 * Moves the camera between the recruit board and the fight, by swipe or with the course of the
 * battle. EachFrame notes the height of a press and compares it on release; each change goes
 * through SwipeUp or SwipeDown, which set isUp before MoveTo reads it.
 */
#include "battle/board/ScrollBoard.h"

#include "battle/board/CameraIngameFitSize.h"
#include "battle/board/InputController.h"
#include "battle/flow/GameManager.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "engine/ui/Input.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/UIHelper.h"

namespace Vastel {

FIELDS(ScrollBoard, Component, moveTime, offset, sellBoard)

void ScrollBoard::WhenStarted() {
  active = GameRS::Ins()->Tut->IsTutGameDone;
  // The press that lifts a unit may have set originY before Moving was true; letting go forgets
  // it, so the release is no swipe.
  InputController::Instance()->PointerUpAction.AddOnce({this, &ScrollBoard::ResetOriginYStatus});
}

bool ScrollBoard::Swipeable() const {
  return active && !moving && GameManager::Instance()->Scrollable() && !InputController::Instance()->Moving &&
         RM::Instance()->mode != GameMode::Trial;
}

void ScrollBoard::EachFrame() {
  const auto& touches = Input::Touches();
  if (touches.empty()) isSetOriY = false;
  if (touches.empty() || !Swipeable()) return;
  const float height = Camera::Main()->ToWorld(touches[0].screen).y;
  if (InputUtils::PointerDown()) {
    originY = height;
    isSetOriY = true;
  }
  if (!isSetOriY || touches[0].phase != Input::Phase::Ended) return;
  isSetOriY = false;
  // A finger going up leads to SwipeUpValue, the lower height: -4 against 5.3 by default. A
  // shorter move keeps isUp, and the camera is sent to the same side again.
  if (std::abs(height - originY) > offset) isUp = height > originY;
  SwipeChange();
}

void ScrollBoard::SwipeChange() {
  if (isUp) SwipeUp();
  else SwipeDown();
}

void ScrollBoard::ForceSwipeChange() {
  isUp = !isUp;
  SwipeChange();
}

void ScrollBoard::SwipeUp() {
  isUp = true;
  MoveTo(CameraIngameFitSize::Instance()->SwipeUpValue);
  Dispatch(EventKey::SwipeUp);
}

void ScrollBoard::SwipeDown() {
  isUp = false;
  MoveTo(CameraIngameFitSize::Instance()->SwipeDownValue);
  Dispatch(EventKey::SwipeDown);
}

void ScrollBoard::MoveTo(float height) {
  moving = true;
  sellBoard->SetEnabled(isUp);
  SceneObject* camera = Camera::Main()->object;
  // Only finger swipes wait for moving, so a new move can come while the last one still runs.
  KillTweens(camera);
  MoveY(camera, height, moveTime).With(ConstantRS::Instance()->MoveCurve);
  After(0.4f, this, {this, [this] { moving = false; }});
}

void ScrollBoard::Lock() {
  active = false;
  ResetOriginYStatus();
}

void ScrollBoard::StartWave() {
  active = false;
  if (RM::Instance()->mode != GameMode::Trial) SwipeDown();
}

void ScrollBoard::EndWave() {
  // Until the tutorial is done the camera still goes up, but swiping stays off.
  active = GameRS::Ins()->Tut->IsTutGameDone;
  SwipeUp();
}

}  // namespace Vastel
