/*
 * Draws a picture or a plain box, whole, tiled or partly filled, and decides whether a touch hits
 * it. Drawing and touching both start from DrawnBox, so that they agree on where the picture is.
 * Boxes have y up, while the pixels of a picture count from the top.
 */
#include <SDL.h>

#include <nlohmann/json.hpp>

#include "engine/content/Fields.h"
#include "engine/content/Package.h"
#include "engine/draw/Art.h"
#include "engine/draw/Painter.h"
#include "engine/ui/Layout.h"

namespace engine {

FIELDS(Image, Visual, sprite, size, look, fill, fillAmount, keepAspect, flipX, flipY, tiled, offset, slice, flash,
       flashColor)

void Sprite::ReadFrom(const Json& json, Reading& reading) {
  // The name is taken over even when its file is missing, and an empty name is accepted as no
  // picture.
  if (!json.is_string()) return reading.Wrong(json, "needs the name of a picture");
  const std::string& name = json.get_ref<const std::string&>();
  name_ = name;
  std::string file = Assets::Folder() + "/Art/" + name.substr(0, name.find('#')) + ".svg";
  if (!name.empty() && !IsPackaged(file)) reading.Wrong(json, "is no picture in Art");
}

namespace {

// The part of a box that is filled so far.
Box Filled(Box box, Image::Fill fill, float amount) {
  // Names tell where the filling grows to: Left at 0.25 of a box 100 wide starts at 75 and is 25
  // wide.
  amount = std::clamp(amount, 0.0f, 1.0f);
  switch (fill) {
    case Image::Fill::Left: return {box.x + box.w * (1 - amount), box.y, box.w * amount, box.h};
    case Image::Fill::Right: return {box.x, box.y, box.w * amount, box.h};
    case Image::Fill::Up: return {box.x, box.y, box.w, box.h * amount};
    case Image::Fill::Down: return {box.x, box.y + box.h * (1 - amount), box.w, box.h * amount};
    default: return box;
  }
}

// 0 to 1, at a place in parts of the picture from its upper left corner.
float AlphaAt(const Art& art, Vec2 place) {
  constexpr int kEdge = static_cast<int>(Art::kUnits);
  // Drawn anew for each question and freed on return.
  const std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> drawn(art.Draw(Look::Plain, kEdge, kEdge),
                                                                   SDL_FreeSurface);
  if (!drawn) return 0;
  // A place at the very edge gives 1 * 128, which is clamped to 127, the last pixel.
  const auto px = [](float part, int edge) { return std::clamp(static_cast<int>(part * edge), 0, edge - 1); };
  // The pitch is in bytes and the pointer counts whole pixels, hence the division; it relies on
  // Draw answering 32 bits per pixel.
  const auto* row = static_cast<const Uint32*>(drawn->pixels) + px(place.y, drawn->h) * drawn->pitch / sizeof(Uint32);
  SDL_Color pixel;
  SDL_GetRGBA(row[px(place.x, drawn->w)], drawn->format, &pixel.r, &pixel.g, &pixel.b, &pixel.a);
  return pixel.a / 255.0f;
}

}  // namespace

Box Image::Bounds() const {
  if (Rect* rect = Rect::Of(object)) return rect->Bounds();
  return {-size.x / 2, -size.y / 2, size.x, size.y};
}

Box Image::DrawnBox() const {
  const Box box = Bounds();
  const float edge = std::min(box.w, box.h);
  return keepAspect ? Box{box.Center().x - edge / 2, box.Center().y - edge / 2, edge, edge} : box;
}

bool Image::Covers(Vec2 local) const {
  // Without a threshold or a picture the test stays with the base class and nothing is rasterized.
  if (touchAlpha <= 0 || !sprite) return Visual::Covers(local);
  const Box box = DrawnBox();
  const Art* art = Art::Find(sprite.name());
  if (!art || !box.Contains(local)) return false;
  const float right = (local.x - box.x) / box.w, up = (local.y - box.y) / box.h;
  // Mirrors the place instead of the picture: with flipX, 0.2 from the left reads the pixel at
  // 0.8.
  return AlphaAt(*art, {flipX ? 1 - right : right, flipY ? up : 1 - up}) >= touchAlpha;
}

void Image::Draw(Painter& painter) {
  if (color.a <= 0) return;
  const Box box = DrawnBox();
  // Length of one design px in the units of the box.
  const float px = Rect::Of(object) ? 1 : 1 / Screen::kWorldPx;
  const Color tint = look == Look::Grey ? Greyed(color) : color;
  auto draw = [&](const Brush& brush) {
    if (fill == Fill::Around && fillAmount < 1) return painter.Sector(sprite, box, brush, fillAmount);
    if (!sprite) return painter.Plain(Filled(box, fill, fillAmount), brush.tint);
    auto whole = [&] {
      if (!tiled) return painter.Picture(sprite, box, brush);
      // The slice is in px per unit, so 0.5 makes tiles 64 px wide; without one, a tile is as
      // large as the box's shorter side.
      float edge = slice > 0 ? slice * px * 128 : std::min(box.w, box.h);
      painter.Tiles(sprite, box, brush, edge, offset);
    };
    if (fill == Fill::None || fill == Fill::Around || fillAmount >= 1) return whole();
    // Clips instead of resizing, so the picture holds still while the filled part grows.
    painter.Inside(Filled(box, fill, fillAmount), whole);
  };
  draw({tint, look, flipX, flipY, slice, px});
  // The flash lies over the picture and fades with the image's own alpha.
  if (flash > 0) draw({flashColor.WithAlpha(flashColor.a * color.a * flash), Look::Flat, flipX, flipY, slice, px});
}

}  // namespace engine
