/*
 * Picks random points in and around a play field centred on (0, 0), and tests whether a position
 * has left it. An AreaType becomes a fraction of the field's height, which sets how far down the
 * side edges or the area reach. Border points come from picking an edge and then a point along it.
 * Screen areas, measured from 0 to 1, reach the world through the main camera instead.
 */
#include "framework/spare/BorderHelper.h"

#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"
#include "framework/core/RandomHelper.h"
#include "framework/spare/EngineHelper.h"

namespace Vastel {

namespace {

constexpr float kHalfWidth = Constant::BorderWidth / 2, kHalfHeight = Constant::BorderHeight / 2;

// The part of the field's height that a type covers.
float Fraction(AreaType type) {
  // The order must follow AreaType from All to ThreeQuarter. CenterTop and RandomTop lie past the
  // end of the table and get 0.
  constexpr float kFractions[] = {1, 0.5f, 0.33f, 0.66f, 0.25f, 0.75f};
  auto i = static_cast<size_t>(type);
  return i < std::size(kFractions) ? kFractions[i] : 0;
}

}  // namespace

Vec2 EdgeBorder::GetRandomMidPoint() const { return Lerp(begin, end, RandomHelper::Range(0.0f, 1.0f)); }

std::vector<EdgeBorder> BorderHelper::GetListEdgeBorderSpawn(AreaType type, float offset) {
  // The sides start at h and run down by their part of the full height, 2 * h. With h = 10,
  // OneQuarter ends at 5, OneHalf at 0 and All at -10.
  float w = kHalfWidth + offset, h = kHalfHeight + offset, sideEnd = h - 2 * h * Fraction(type);
  std::vector<EdgeBorder> edges{{{-w, h}, {w, h}}};
  if (type == AreaType::RandomTop) return edges;
  if (type == AreaType::All) edges.push_back({{-w, -h}, {w, -h}});
  edges.push_back({{-w, h}, {-w, sideEnd}});
  edges.push_back({{w, h}, {w, sideEnd}});
  return edges;
}

EdgeBorder BorderHelper::GetRandomEdge(AreaType type, float offset) {
  return RandomHelper::RandomInCollection(GetListEdgeBorderSpawn(type, offset));
}

Vec2 BorderHelper::GetRandomPositionBorder(AreaType type, float offset) {
  // Answered before any edge is picked: the fraction of 0 would give side edges without length, at
  // the top corners.
  if (type == AreaType::CenterTop) return {0, kHalfHeight + offset};
  return GetRandomEdge(type, offset).GetRandomMidPoint();
}

Vec2 BorderHelper::GetPointMinArea(AreaType type) {
  return {-kHalfWidth, kHalfHeight - Constant::BorderHeight * Fraction(type)};
}

Vec2 BorderHelper::GetPointMaxArea() { return {kHalfWidth, kHalfHeight - 1}; }

Vec2 BorderHelper::GetPoinRandomInArea(AreaType type) {
  return GetRandomViewPointInsideArea({GetPointMaxArea(), GetPointMinArea(type)});
}

Vec2 BorderHelper::GetRandomViewPointInsideArea(const Area& area) {
  float x = RandomHelper::Range(area.pointBotLeft.x, area.pointTopRight.x);
  return {x, RandomHelper::Range(area.pointBotLeft.y, area.pointTopRight.y)};
}

Vec2 BorderHelper::GetWorldPointInsideArea(Vec2 pointInArea) {
  const Camera* camera = Camera::Main();
  // The camera is given pixels with y counted from the top, hence the flip: 0.05 above the bottom
  // becomes 0.95 of the height. Without a main camera the result is (0, 0).
  return camera ? camera->ToWorld({pointInArea.x * Screen::width, (1 - pointInArea.y) * Screen::height}) : Vec2{};
}

bool BorderHelper::IsOutBound(Vec2 position) { return IsOutBound(position, Constant::OffsetBorder); }

bool BorderHelper::IsOutBound(Vec2 position, float offset) {
  // A point exactly on the widened edge still counts as inside.
  return std::abs(position.x) > kHalfWidth + offset || std::abs(position.y) > kHalfHeight + offset;
}

Vec2 IGHelper::RotateDirection(Vec2 orgin, float angle) {
  // The length of EngineHelper::Down is about 0.97, so the result is normalized after the turn,
  // whichever direction was used.
  if (std::abs(SignedAngle(orgin, {0, -1})) < 2) orgin = EngineHelper::Down;
  return Rotate(orgin, -angle).Normalized();
}

RECORD(Area, pointTopRight, pointBotLeft)

}  // namespace Vastel
