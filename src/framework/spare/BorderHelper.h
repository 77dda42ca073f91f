#pragma once
#include <vector>

#include "engine/core/Math.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// How much of the play field enemies may come from, counted from the top.
enum class AreaType { All, OneHalf, OneThirds, TwoThirds, OneQuarter, ThreeQuarter, CenterTop, RandomTop };

// A straight edge of the play field.
struct EdgeBorder {
  Vec2 begin, end;
  Vec2 GetRandomMidPoint() const;
  bool IsVertical(float e) const { return std::abs(begin.x - end.x) <= e; }
  bool IsHorizontal(float e) const { return std::abs(begin.y - end.y) <= e; }
};

// A part of the screen: 0, 0 is its lower left corner, 1, 1 the upper right one.
struct Area {
  Vec2 pointTopRight, pointBotLeft;
};

// Where things may stand in the battle's world. The play field lies around (0, 0).
struct BorderHelper {
  // The edges that enemies enter over, so far outside of the field.
  static std::vector<EdgeBorder> GetListEdgeBorderSpawn(AreaType type, float offset);
  static EdgeBorder GetRandomEdge(AreaType type, float offset);
  static Vec2 GetRandomPositionBorder(AreaType type, float offset);

  static Vec2 GetPointMinArea(AreaType type);
  static Vec2 GetPointMaxArea();
  static Vec2 GetPoinRandomInArea(AreaType type);

  static Vec2 GetWorldPointInsideArea(Vec2 pointInArea);  // from a place on the screen
  static Vec2 GetWorldPointInsideArea(const Area& area) {
    return GetWorldPointInsideArea(GetRandomViewPointInsideArea(area));
  }
  static Vec2 GetRandomViewPointInsideArea(const Area& area);
  static Vec2 GetRandomPointBottomBorder(float offset) { return GetWorldPointInsideArea(Vec2{offset, 0.05f}); }

  static bool IsOutBound(Vec2 position);
  static bool IsOutBound(Vec2 position, float offset);
};

struct IGHelper {
  // A direction turned clockwise. Straight down is tilted a little first, so that shots don't pile up.
  static Vec2 RotateDirection(Vec2 orgin, float angle);
};

}  // namespace Vastel
