#pragma once

#include "engine/core/Object.h"
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A chain or a thread on which an enemy travels.
class Tether : public Component {
 public:
  Ref<Line> line;
  Ref<SceneObject> chainPoint;  // its far end

  // Shoots out to a place, then hauls the enemy there; each takes that long.
  void Pull(Vec2 to, float seconds, Callback<> onArrival);
  void Lower(Vec2 from, Vec2 to, float seconds, Callback<> onArrival);  // hangs the enemy on `from` and lets it down
  void Cut();

 private:
  void Carry(Vec2 to, float seconds);
  void Draw(Vec2 end);
  void Arrive();
  SceneObject* Carried() const;

  Tween travel_;
  Vec2 anchor_;
  Callback<> actionCompleted;
};

}  // namespace Vastel
