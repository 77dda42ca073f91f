/*
 * Fades and types the boards of the first battle and moves the hand that points at things. A board
 * has one fade handle for both showing and hiding, so the later call wins. The hand gets its
 * target through Begin; from then on EachFrame places it, dragging if there is a DragEnd and
 * nudging otherwise.
 */
#include "home/tutorial/LessonViews.h"

#include <cmath>

#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/Transitions.h"

namespace Vastel {

FIELDS(LessonBoard, Component, line, showBoardTime)
FIELDS(LessonHand, Component, finger, goal)

// ---- LessonBoard

void LessonBoard::Show() {
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  // A board caught while fading out brightens from the alpha it has. That fade must be killed
  // below, or its end would switch the board off again.
  if (!object->activeSelf()) group->alpha = 0;
  object->SetActive(true);
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 1, showBoardTime).Real();
}

void LessonBoard::Say(const std::string& text) {
  // A board that is fading out is still active with its old text, so the fade is tested too; else
  // it would not come back.
  const bool said = object->activeSelf() && !fade_.Exists() && line->text == text;
  if (said) return;
  Show();
  line->text = text;
  typing_.Kill();
  typing_ = RichTextReveal::DoText(line, showBoardTime).Real().Then({this, [this] { line->visible = -1; }});
  HUDManager::IgnoreUserInputWhile([typing = typing_] { return typing.Exists(); });
}

void LessonBoard::Hide() {
  if (!object->activeSelf()) return;
  Ref<CanvasGroup> group = Need<CanvasGroup>();
  fade_.Kill();
  fade_ = Change(group, &group->alpha, 0, showBoardTime).Real().Then({this, [this] { object->SetActive(false); }});
}

// ---- LessonHand

void LessonHand::PointAt(SceneObject* button, Side side) {
  side_ = side;
  Begin(button, nullptr);
}

void LessonHand::ShowDrag(SceneObject* from, SceneObject* to) { Begin(from, to); }

void LessonHand::Begin(SceneObject* target, SceneObject* dragEnd) {
  Target = target;
  DragEnd = dragEnd;
  shownFor_ = 0;
  goal->SetActive(dragEnd != nullptr);
  finger->local.rotation = !dragEnd && side_ == Side::Left ? -90 : 0;
  // A drag may have left the finger half faded.
  finger->Need<CanvasGroup>()->alpha = 1;
  object->SetActive(true);
  EachFrame();
}

void LessonHand::Hide() {
  Target = DragEnd = nullptr;
  object->SetActive(false);
}

// The camera and the recruit board move, so the place is found anew in each frame.
void LessonHand::EachFrame() {
  if (!Target) return;
  shownFor_ += Time::realDelta;
  DragEnd ? Drag() : Nudge();
}

void LessonHand::Nudge() {
  constexpr float kTouch = 16, kSwing = 26, kSpeed = 4;  // design px into the button and back; radians a second
  const Box box = Target->Need<Rect>()->Bounds();
  // From 16 inside the edge at sine 0 to 10 outside it at sine 1 (16 - 26).
  const float reach = kTouch - kSwing * std::abs(std::sin(shownFor_ * kSpeed));
  const Vec2 tip = side_ == Side::Below ? Vec2{box.Center().x, box.y + reach} : Vec2{box.x + reach, box.Center().y};
  finger->SetPosition(Target->ToWorld(tip));
}

void LessonHand::Drag() {
  constexpr float kRest = 0.8f, kWay = 1, kRound = 2.6f;  // seconds
  constexpr Vec2 kBesideFace{0.45f, -0.45f};              // world units
  // Runs from -0.8 to 1.8: the finger rests until 0, travels until 1, and then fades as the alpha
  // falls from 0.8 / 0.8 to 0.
  const float time = std::fmod(shownFor_, kRound) - kRest;
  const float way = Eased(Ease::InOutQuad, std::clamp(time / kWay, 0.0f, 1.0f));
  goal->SetPosition(DragEnd->Position());
  finger->SetPosition(Lerp(Target->Position(), DragEnd->Position(), way) + kBesideFace);
  finger->Need<CanvasGroup>()->alpha = std::min((kRound - kRest - time) / (kRound - kRest - kWay), 1.0f);
}

}  // namespace Vastel
