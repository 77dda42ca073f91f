#pragma once
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A hand that swings towards its target and back, from one of six sides, with a line of text above it.
class TutorialPointer : public Component {
 public:
  enum class PointerPos { TopRight, BottomLeft, Top, Bottom, Left, Right, None };
  enum class MoveType { PingPong, None };

  Optional<SceneObject> target;
  PointerPos pointDir = PointerPos::None;  // the side of the target where the hand is
  MoveType pointMoveType = MoveType::PingPong;
  float secondsForOneLength = 20;  // of real time, from one end of the swing to the other
  float distance = 1;              // world units of the swing to either side, on the slanted sides
  float multiDistance = 1;         // world units from the target
  float baseAngle = 225;           // degrees by which the hand turns at the top right
  Optional<Particles> efx;
  Optional<Text> descriptionText;

  void SetRootPos(PointerPos direction, SceneObject* target);
  void SetRootPos(PointerPos direction, Vec2 point);
  void SetData(float scale, float distanceValue, const std::string& description, float sizeEffect);
  void SetScale(float scale) { object->local.scale = {scale, scale}; }
  void SetMultiDistance(float distanceValue) { multiDistance = distanceValue; }
  void SetDescription(const std::string& description);
  void SetEffectSize(float size);
  void Active(bool active);
  void Deactive() { Active(false); }
  void EachFrame() override;

 private:
  void Begin(PointerPos direction, Vec2 place);
  void Calculate(Vec2 place, float away);
  void DoMove();
  Vec2 front_, back_;  // the ends of the swing
};

}  // namespace Vastel
