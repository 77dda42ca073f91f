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

const Text::Laid& Text::LaidOut() const {
  Rect* rect = Rect::Of(object);
  const float unit = rect ? 1 : 1 / Screen::kWorldPx;
  Vec2 room = rect ? rect->Size() : Vec2{};
  const float px = fitHeight > 0 && rect ? fitHeight * room.y : size / unit;
  TextStyle style{font, slant, std::max(1, static_cast<int>(std::lround(px))), wrap ? room.x : 0};
  if (laid_ && laid_->text == text && laid_->style == style && laid_->room == room) return *laid_;
  bool fits = shrink && room.x > 0;
  laid_ = std::make_shared<Laid>(
      Laid{text, style, room, fits ? LayOutInside(text, style, room) : LayOut(text, style), unit});
  return *laid_;
}

Vec2 Text::Measure() const {
  const Laid& laid = LaidOut();
  return Vec2{laid.layout.Width(), laid.layout.Height()} * laid.unit;
}

Box Text::Bounds() const {
  if (Rect* rect = Rect::Of(object)) return rect->Bounds();
  Vec2 size = Measure();
  float left = align == Align::Left ? 0 : align == Align::Right ? -size.x : -size.x / 2;
  return {left, -size.y / 2, size.x, size.y};
}

void Text::Draw(Painter& painter) {
  if (text.empty() || color.a <= 0) return;
  const Laid& laid = LaidOut();
  Box box = Bounds();
  Painter::Placing placing{align, top, laid.unit, visible};
  const float away = std::min(laid.layout.px / 14, 12);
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
