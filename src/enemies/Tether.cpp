/*
 * Moves an enemy along a drawn line, by hauling it to an anchor or by letting it down from one. A
 * single tween serves every phase, and a new journey cuts the old one before it sets its anchor
 * and callback.
 */
#include "enemies/Tether.h"

#include "combat/fighter/CharacterBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(Tether, Component, line, chainPoint)

SceneObject* Tether::Carried() const { return GetInParents<CharacterBase>()->object; }

// Only the line's end moves in the first phase, then the enemy follows, so arrival comes after
// twice `seconds`.
void Tether::Pull(Vec2 to, float seconds, Callback<> onArrival) {
  Cut();
  anchor_ = to;
  actionCompleted = std::move(onArrival);
  travel_ = Change(this, Carried()->Position(), to, seconds, Callback<Vec2>(this, &Tether::Draw))
                .With(Ease::Linear)
                .Then({this, [this, seconds] { Carry(anchor_, seconds); }});
}

void Tether::Lower(Vec2 from, Vec2 to, float seconds, Callback<> onArrival) {
  Cut();
  anchor_ = from;
  actionCompleted = std::move(onArrival);
  Carried()->SetPosition(from);
  Carry(to, seconds);
}

// The line is redrawn after each move so that it keeps joining the enemy to the anchor.
void Tether::Carry(Vec2 to, float seconds) {
  auto step = [this](Vec2 place) {
    Carried()->SetPosition(place);
    Draw(anchor_);
  };
  travel_ = Change(this, Carried()->Position(), to, seconds, Callback<Vec2>(this, step))
                .With(Ease::Linear)
                .Then({this, &Tether::Arrive});
}

void Tether::Draw(Vec2 end) {
  const Vec2 start = Carried()->Position();
  line->points = {start, end};
  line->object->SetActive(true);
  chainPoint->SetActive(true);
  chainPoint->SetPosition(end);
  // Two equal points give no direction, so the end piece keeps its last rotation.
  if (end != start) chainPoint->SetRotation(SignedAngle({0, -1}, end - start));
}

// Cuts before calling back: the callback may start a new journey, which a later Cut would kill.
void Tether::Arrive() {
  Cut();
  actionCompleted();
}

void Tether::Cut() {
  travel_.Kill();
  line->object->SetActive(false);
  chainPoint->SetActive(false);
}

}  // namespace Vastel
