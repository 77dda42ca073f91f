/*
 * Draws a band through a row of points and works out the box it fills in the object's own space;
 * points kept in world space are converted first in both methods.
 */
#include "engine/content/Fields.h"
#include "engine/draw/Painter.h"

namespace engine {

FIELDS(Line, Visual, points, inWorld, width, sprite)

Box Line::Bounds() const {
  if (points.empty()) return {};
  Vec2 low = inWorld ? object->ToLocal(points[0]) : points[0], high = low;
  for (Vec2 point : points) {
    if (inWorld) point = object->ToLocal(point);
    low = {std::min(low.x, point.x), std::min(low.y, point.y)};
    high = {std::max(high.x, point.x), std::max(high.y, point.y)};
  }
  // Half the width is added all around, since the points mark the band's middle.
  return {low.x - width / 2, low.y - width / 2, high.x - low.x + width, high.y - low.y + width};
}

void Line::Draw(Painter& painter) {
  if (!inWorld) return painter.Band(points, width, sprite, color);
  std::vector<Vec2> inside;
  for (Vec2 point : points) inside.push_back(object->ToLocal(point));
  painter.Band(inside, width, sprite, color);
}

}  // namespace engine
