/*
 * Draws a character from the groups of one picture, each moved about its own joint, with a pose
 * for the whole around them. The layers go from back to front: base, rim, picture, flash. Rim and
 * flash reuse the same groups and poses, so they follow each movement.
 */
#include "engine/content/Fields.h"
#include "engine/draw/Art.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(Figure, Visual, sprite, base, baseColor, rim, size, flash, flashColor, grey)

namespace {

// Where the groups of a figure turn, in units of the art with y up from its middle.
constexpr Vec2 kJoints[Figure::kParts] = {{0, 0}, {0, -44}, {0, -6}, {26, -26}};

Figure::Part PartOf(const Sprite& group) {
  std::string_view name = group.name().str();
  if (name.ends_with("#body")) return Figure::Body;
  if (name.ends_with("#head")) return Figure::Head;
  if (name.ends_with("#arm")) return Figure::Arm;
  return Figure::Whole;
}

}  // namespace

// A square around the middle, with the shorter side of the Rect as its edge when there is one.
Box Figure::Bounds() const {
  float edge = size;
  Vec2 middle;
  if (Rect* rect = Rect::Of(object)) {
    edge = std::min(rect->Size().x, rect->Size().y);
    middle = rect->Bounds().Center();
  }
  return {middle.x - edge / 2, middle.y - edge / 2, edge, edge};
}

void Figure::Draw(Painter& painter) {
  const Art* art = Art::Find(sprite.name());
  if (!art) return;
  const Box box = Bounds();
  const float unit = box.w / Art::kUnits;
  const Color ground = grey ? Greyed(baseColor) : baseColor;
  auto part = [&](Part which, const Sprite& picture, const Brush& brush) {
    const Pose& moved = parts[which];
    Vec2 joint = box.Center() + kJoints[which] * unit;
    // Subtracting the turned and scaled joint keeps the joint in place while the part turns around
    // it; unturned and unscaled, only the moved position remains.
    Pose pose{joint + moved.position * unit - Rotate(joint * moved.scale, moved.rotation), moved.rotation, moved.scale};
    // The rim's picture has a box of 144 units instead of 128, so its target grows by 8 on each
    // side to keep the same scale.
    float margin = brush.look == Look::Rim ? Art::kRimMargin * unit : 0;
    Box grown{box.x - margin, box.y - margin, box.w + 2 * margin, box.h + 2 * margin};
    painter.Within(pose, [&] { painter.Picture(picture, grown, brush); });
  };
  auto figure = [&](const Brush& brush) {
    // A picture without groups moves as the body.
    if (art->groups.empty()) return part(Body, sprite, brush);
    for (const Sprite& group : art->groups) part(PartOf(group), group, brush);
  };
  const Pose& whole = parts[Whole];
  Vec2 middle = box.Center();
  Pose pose{middle + whole.position * unit - Rotate(middle * whole.scale, whole.rotation), whole.rotation, whole.scale};
  // Drawn outside the pose, so the base stays put while the figure moves.
  if (base) painter.Picture(base, box, {ground.WithAlpha(ground.a * color.a)});
  painter.Within(pose, [&] {
    // All rims come before the first picture, or the rim of one part would cover its neighbour.
    if (rim) figure({ground.WithAlpha(ground.a * color.a), Look::Rim});
    figure({color, grey ? Look::Grey : Look::Plain});
    if (flash > 0) figure({flashColor.WithAlpha(flashColor.a * color.a * flash), Look::Flat});
  });
}

}  // namespace engine
