/*
 * Lays text out and paints it. Style, room and unit are derived anew from the component at each
 * use, and the costly layout is kept until one of its inputs differs. Measuring and drawing share
 * that layout; the bounds need it just where the object has no Rect.
 */
#include "engine/content/Fields.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(Text, Visual, text, size, fitHeight, font, align, top, slant, shadow, rim, shadowColor, wrap, shrink, visible)

struct Text::Laid {
  std::string text;
  TextStyle style;
  Vec2 room;
  TextLayout layout;
  float unit;  // local size of one px
};

namespace {

float UnitOf(const Text& text) { return Rect::Of(text.object) ? 1 : 1 / Screen::kWorldPx; }

Vec2 RoomOf(const Text& text) {
  const Rect* rect = Rect::Of(text.object);
  return rect ? rect->Size() : Vec2{};
}

TextStyle StyleOf(const Text& text) {
  const Vec2 room = RoomOf(text);
  // Without a Rect the size is in world units, and a unit has 100 px: 0.36 becomes 36 px.
  // fitHeight needs a Rect to be a part of.
  const float px = text.fitHeight > 0 && Rect::Of(text.object) ? text.fitHeight * room.y : text.size / UnitOf(text);
  // The cast below relies on Font and Face giving the same faces the same numbers.
  const bool accented = text.font == Text::Font::Title && accentedTitles;
  return {accented ? Face::AccentedTitle : static_cast<Face>(text.font), text.slant,
          std::max(1, static_cast<int>(std::lround(px))), text.wrap ? room.x : 0};
}

}  // namespace

TextLayout LayOut(const Text& text) {
  const Vec2 room = RoomOf(text);
  const TextStyle style = StyleOf(text);
  const bool shrinks = text.shrink && room.x > 0;
  return Evened(shrinks ? LayOutInside(text.text, style, room) : LayOut(text.text, style), text.text, style);
}

const Text::Laid& Text::LaidOut() const {
  const Vec2 room = RoomOf(*this);
  const TextStyle style = StyleOf(*this);
  // Colour, alignment and the count of visible characters are no part of this: they are applied at
  // drawing, so letters can appear one by one on the same layout.
  if (laid_ && laid_->text == text && laid_->style == style && laid_->room == room) return *laid_;
  laid_ = std::make_shared<Laid>(Laid{text, style, room, LayOut(*this), UnitOf(*this)});
  return *laid_;
}

Vec2 Text::Measure() const {
  const Laid& laid = LaidOut();
  return Vec2{laid.layout.Width(), laid.layout.Height()} * laid.unit;
}

Box Text::Bounds() const {
  if (Rect* rect = Rect::Of(object)) return rect->Bounds();
  Vec2 size = Measure();
  // From the object's origin: a text 200 wide starts at 0, -200 or -100.
  float left = align == Align::Left ? 0 : align == Align::Right ? -size.x : -size.x / 2;
  return {left, -size.y / 2, size.x, size.y};
}

void Text::Draw(Painter& painter) {
  if (text.empty() || color.a <= 0) return;
  const Laid& laid = LaidOut();
  Box box = Bounds();
  Painter::Placing placing{align, top, laid.unit, laid.room.x, visible};
  const float away = std::min(laid.layout.px / 14, 12);
  // Shadow and rim go first, since the text has to cover them. Their alpha is multiplied by the
  // text's, so that they fade together.
  auto writeBelow = [&](Vec2 shift) {
    Painter::Placing below = placing;
    below.shift = shift * away;
    below.tags = false;
    painter.Write(laid.layout, box, below, shadowColor.WithAlpha(shadowColor.a * color.a));
  };
  if (shadow) writeBelow({1, 1});
  if (rim)
    for (Vec2 corner : {Vec2{-1, -1}, Vec2{1, -1}, Vec2{-1, 1}, Vec2{1, 1}}) writeBelow(corner);
  painter.Write(laid.layout, box, placing, color);
}

}  // namespace engine
