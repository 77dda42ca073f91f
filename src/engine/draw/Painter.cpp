/*
 * Turns what the camera sees into a list of strokes and paints that list with SDL. Plan sets
 * camera, scale, pose and clip and lets the visuals draw themselves; calls such as Plain, Picture
 * or Write then record strokes in screen px instead of painting. Render paints the list, either
 * whole or just in the boxes where it differs from the list before. A window is painted by way of
 * a canvas texture that Present shows afterwards, a picture straight into a surface in memory.
 */
#include "engine/draw/Painter.h"

#include <SDL.h>
#include <SDL_image.h>

#include <cstddef>
#include <filesystem>

#include "engine/core/Callback.h"
#include "engine/core/Log.h"
#include "engine/draw/Art.h"

namespace engine {

namespace {

// Rounds to whole pixels; halves always go the same way, whatever is lost far behind the point.
float Snap(float px) { return std::floor(px + 0.51f); }

SDL_Color ToSdl(Color c) {
  // Clamped first, because a cast of 1.2 * 255 to eight bits would wrap round.
  auto byte = [](float v) { return static_cast<Uint8>(std::lround(std::clamp(v, 0.0f, 1.0f) * 255)); };
  return {byte(c.r), byte(c.g), byte(c.b), byte(c.a)};
}

SDL_Surface* NewPicture(int width, int height) {
  return SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
}

// The whole pixels that lie at least partly within these edges.
SDL_Rect PixelsWithin(float left, float top, float right, float bottom) {
  const int x = static_cast<int>(std::floor(left)), y = static_cast<int>(std::floor(top));
  return {x, y, static_cast<int>(std::ceil(right)) - x, static_cast<int>(std::ceil(bottom)) - y};
}

// Adds a box to boxes that don't overlap, and unites it with those that it would.
void AddBox(std::vector<SDL_Rect>& boxes, SDL_Rect box) {
  if (SDL_RectEmpty(&box)) return;
  for (auto it = boxes.begin(); it != boxes.end();) {
    if (SDL_HasIntersection(&*it, &box)) {
      SDL_UnionRect(&*it, &box, &box);
      boxes.erase(it);
      // The united box is larger and may meet boxes already passed, so the search starts again.
      // Each union removes one box, so it ends.
      it = boxes.begin();
    } else {
      ++it;
    }
  }
  boxes.push_back(box);
}

// The point where a ray from the middle of the box (-1 to 1) leaves it, at an angle clockwise from the top.
Vec2 OnEdge(float degrees) {
  // Dividing by the longer component moves the point out to the square: 45 degrees give (1, 1), 90
  // give (1, 0).
  Vec2 ray = Rotate({0, 1}, -degrees);
  return ray / std::max(std::abs(ray.x), std::abs(ray.y));
}

}  // namespace

void SdlDeleter::operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }
void SdlDeleter::operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
void SdlDeleter::operator()(SDL_Texture* texture) const { SDL_DestroyTexture(texture); }

Painter::Painter(SDL_Renderer* window) : renderer_(window), textures_(window, true) {}

// Members are built in the order of their declaration: the renderer needs the surface, and the
// textures need the renderer. They are destroyed in reverse, so the renderer outlives its
// textures.
Painter::Painter(int width, int height)
    : surface_(NewPicture(width, height)),
      renderer_(SDL_CreateSoftwareRenderer(surface_.get())),
      textures_(renderer_.get(), false) {}

void Painter::DrawFrame() {
  Plan();
  Render({0, 0, Screen::width, Screen::height});
}

bool Painter::DrawChanges() {
  Plan();
  const std::vector<SDL_Rect> changes = Changes();
  for (const SDL_Rect& change : changes) Render(change);
  return !changes.empty();
}

// Strokes that came or went move the later ones, so the frames are compared from both ends.
std::vector<SDL_Rect> Painter::Changes() const {
  // When A B C becomes A X B C, one stroke matches at the start and two at the end, so just the
  // box of X is repainted.
  const size_t now = planned_.strokes.size(), then = before_.strokes.size(), shorter = std::min(now, then);
  // The end may not reach into strokes already matched at the start, or one stroke would count
  // twice.
  size_t start = 0, end = 0;
  while (start < shorter && planned_.Look(start) == before_.Look(start)) start++;
  while (end < shorter - start && planned_.Look(now - 1 - end) == before_.Look(then - 1 - end)) end++;
  std::vector<SDL_Rect> changes;
  for (size_t i = start; i < std::max(now, then) - end; i++) {
    if (now == then && planned_.Look(i) == before_.Look(i)) continue;
    // Both boxes are needed: a stroke that moved also uncovers the place where it was.
    if (i < now - end) AddBox(changes, planned_.BoxOf(i));
    if (i < then - end) AddBox(changes, before_.BoxOf(i));
  }
  return changes;
}

// Keeps the last list in before_ and fills planned_ anew. Without a main camera it stays empty,
// and just the background is painted.
void Painter::Plan() {
  std::swap(planned_, before_);
  planned_.strokes.clear();
  planned_.corners.clear();
  Camera* camera = Camera::Main();
  if (!camera) return;
  camera_ = camera->object->Position();
  scale_ = Screen::height / camera->Units();
  const SDL_Rect whole{0, 0, Screen::width, Screen::height};
  for (const Shown& shown : WhatIsShown()) {
    // The shown clip is converted without the visual's pose, which is set after it. These resets
    // also clear up after an exception, since Within and Inside don't put pose and clip back on a
    // throw.
    pose_ = {};
    clip_ = whole;
    ClipTo(shown.clip);
    if (clip_.w <= 0 || clip_.h <= 0) continue;
    pose_ = shown.pose;
    alpha_ = shown.alpha;
    try {
      shown.visual->Draw(*this);
    } catch (...) {
      // Strokes put before the failure stay, and the visuals after it are still drawn.
      ReportFailure("drawing", shown.visual);
    }
  }
  textures_.EndFrame();
}

void Painter::Render(const SDL_Rect& part) {
  SDL_Renderer* renderer = renderer_.get();
  if (!surface_) SDL_SetRenderTarget(renderer, Canvas());
  const SDL_Color ground = ToSdl(Screen::background);
  SDL_RenderSetClipRect(renderer, &part);
  SDL_SetRenderDrawColor(renderer, ground.r, ground.g, ground.b, 255);
  SDL_RenderFillRect(renderer, &part);
  SDL_SetRenderDrawBlendMode(renderer, SDL_BLENDMODE_BLEND);
  for (size_t i = 0; i < planned_.strokes.size(); i++) {
    const SDL_Rect box = planned_.BoxOf(i);
    SDL_Rect clip;
    // BoxOf is already cut to the stroke's clip, so for a stroke that gets past this test the clip
    // below isn't empty.
    if (!SDL_HasIntersection(&box, &part)) continue;
    SDL_IntersectRect(&planned_.strokes[i].clip, &part, &clip);
    SDL_RenderSetClipRect(renderer, &clip);
    Render(planned_.strokes[i], clip);
  }
}

void Painter::Render(const Stroke& s, const SDL_Rect& clip) {
  SDL_Renderer* renderer = renderer_.get();
  if (s.texture) {
    // SDL keeps the tint in the texture, which several strokes may share, so it is set before each
    // use.
    SDL_SetTextureColorMod(s.texture, s.color.r, s.color.g, s.color.b);
    SDL_SetTextureAlphaMod(s.texture, s.color.a);
  }
  switch (s.kind) {
    case Stroke::Box:
      SDL_SetRenderDrawColor(renderer, s.color.r, s.color.g, s.color.b, s.color.a);
      SDL_RenderFillRectF(renderer, &s.to);
      break;
    case Stroke::Copy: RenderCopy(s, clip); break;
    case Stroke::Triangles:
      SDL_RenderGeometry(renderer, s.texture, planned_.corners.data() + s.firstCorner, s.corners, nullptr, 0);
      break;
  }
}

// The software renderer stretches only what a clip leaves of a picture, in whole px of its texture. It would lose the
// middle of a panel, which has a single one, so that is stretched just as far as it is seen.
void Painter::RenderCopy(const Stroke& s, const SDL_Rect& clip) {
  SDL_FRect to = s.to;
  // A turned picture is left whole: cutting it would shift the middle about which it turns.
  if (s.turn == 0) {
    const SDL_FRect within{static_cast<float>(clip.x), static_cast<float>(clip.y), static_cast<float>(clip.w),
                           static_cast<float>(clip.h)};
    SDL_FRect seen;
    if (!SDL_IntersectFRect(&to, &within, &seen)) return;
    // A single column stretched from 0 to 300 under a clip from 10 to 60 is drawn from 10 to 60
    // and looks the same.
    if (s.part.w == 1) to.x = seen.x, to.w = seen.w;
    if (s.part.h == 1) to.y = seen.y, to.h = seen.h;
  }
  SDL_RenderCopyExF(renderer_.get(), s.texture, &s.part, &to, s.turn, nullptr, static_cast<SDL_RendererFlip>(s.flip));
}

// The window's own pixels may be lost after each frame.
SDL_Texture* Painter::Canvas() {
  // Without a canvas the size stays 0, so the first call makes one, as does a new screen size. Its
  // contents are undefined at first, so DrawFrame has to fill it before DrawChanges may add to it.
  int width = 0, height = 0;
  if (canvas_) SDL_QueryTexture(canvas_.get(), nullptr, nullptr, &width, &height);
  if (width != Screen::width || height != Screen::height)
    canvas_.reset(SDL_CreateTexture(renderer_.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, Screen::width,
                                    Screen::height));
  return canvas_.get();
}

// Stretches the canvas over the area and leaves the background colour around it. It makes no
// canvas itself, so a draw has to come first.
void Painter::Present(const SDL_Rect& area) {
  SDL_Renderer* renderer = renderer_.get();
  const SDL_Color ground = ToSdl(Screen::background);
  SDL_SetRenderTarget(renderer, nullptr);
  SDL_SetRenderDrawColor(renderer, ground.r, ground.g, ground.b, 255);
  SDL_RenderClear(renderer);
  SDL_RenderCopy(renderer, canvas_.get(), nullptr, &area);
  SDL_RenderPresent(renderer);
}

void Painter::ForgetTextures() {
  textures_.Clear();
  canvas_.reset();
}

// ---- Strokes

void Painter::Put(Stroke stroke) {
  // The clip is copied now, because Inside puts clip_ back long before the stroke is rendered.
  stroke.clip = clip_;
  planned_.strokes.push_back(stroke);
}

// Leaves out firstCorner, which shifts when earlier strokes gain or lose corners. The number of
// corners still counts, as the length of the second part. Both views are valid just until the
// vectors change.
std::pair<Painter::Strokes::Bytes, Painter::Strokes::Bytes> Painter::Strokes::Look(size_t index) const {
  const Stroke& s = strokes[index];
  const auto* own = reinterpret_cast<const char*>(corners.data() + s.firstCorner);
  return {{reinterpret_cast<const char*>(&s), offsetof(Stroke, firstCorner)}, {own, s.corners * sizeof(SDL_Vertex)}};
}

// Empty when the clip leaves nothing. For triangles the first corner replaces the frame taken from
// `to`, which they don't set.
SDL_Rect Painter::Strokes::BoxOf(size_t index) const {
  const Stroke& s = strokes[index];
  const float reach = s.turn ? std::max(s.to.w, s.to.h) / 2 : 0;  // a turned box stays inside this frame around it
  Vec2 least{s.to.x - reach, s.to.y - reach}, most{s.to.x + s.to.w + reach, s.to.y + s.to.h + reach};
  for (int i = 0; i < s.corners; i++) {
    const SDL_FPoint& at = corners[s.firstCorner + i].position;
    least = i ? Vec2{std::min(least.x, at.x), std::min(least.y, at.y)} : Vec2{at.x, at.y};
    most = i ? Vec2{std::max(most.x, at.x), std::max(most.y, at.y)} : Vec2{at.x, at.y};
  }
  SDL_Rect box = PixelsWithin(least.x, least.y, most.x, most.y);
  return SDL_IntersectRect(&box, &s.clip, &box) ? box : SDL_Rect{};
}

// Without an order the corners are taken as they come.
void Painter::Triangles(SDL_Texture* texture, std::span<const SDL_Vertex> corners, std::span<const int> order) {
  // Shared corners are written out for each triangle, so a stroke owns one unbroken run of
  // vertices that Look can compare.
  const int first = static_cast<int>(planned_.corners.size());
  if (order.empty()) planned_.corners.insert(planned_.corners.end(), corners.begin(), corners.end());
  for (int corner : order) planned_.corners.push_back(corners[corner]);
  Put({.texture = texture,
       .kind = Stroke::Triangles,
       .color = {255, 255, 255, 255},
       .firstCorner = first,
       .corners = static_cast<int>(planned_.corners.size()) - first});
}

Vec2 Painter::OutputSize() const {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
  return {static_cast<float>(width), static_cast<float>(height)};
}

void Painter::Save(const std::string& pngFile) {
  // SDL may still hold back queued drawing, which would then be missing from the file.
  SDL_RenderFlush(renderer_.get());
  const auto folder = std::filesystem::path(pngFile).parent_path();
  if (!folder.empty()) std::filesystem::create_directories(folder);
  if (IMG_SavePNG(surface_.get(), pngFile.c_str())) LogError("{0} cannot be written: {1}", pngFile, IMG_GetError());
}

std::vector<uint32_t> Painter::Pixels() {
  SDL_RenderFlush(renderer_.get());
  // Rows of four-byte pixels follow each other without gaps, so one range covers them all.
  const auto* first = static_cast<const uint32_t*>(surface_->pixels);
  return {first, first + surface_->w * surface_->h};
}

// The camera sits in the middle of the screen, and y is turned over because px count downwards. On
// 800 x 600 with 100 px per unit and the camera at the origin, the world point (1, 1) lands on
// (500, 200).
Vec2 Painter::ToScreen(Vec2 local) const {
  Vec2 world = pose_.Apply(local) - camera_;
  return {Screen::width / 2.0f + world.x * scale_, Screen::height / 2.0f - world.y * scale_};
}

float Painter::PxPerUnit() const { return std::abs(pose_.scale.y) * scale_; }

// Expects a positive size, as mirroring is held by the flips. The rotation changes its sign
// because SDL turns clockwise.
Painter::Spot Painter::PlaceAt(Vec2 middle, float width, float height) const {
  Vec2 at = ToScreen(middle);
  Spot spot{at.x - width / 2, at.y - height / 2, width, height, -pose_.rotation, pose_.scale.x < 0, pose_.scale.y < 0};
  if (spot.turn != 0) return spot;
  spot.x = Snap(spot.x);
  spot.y = Snap(spot.y);
  return spot;
}

// Keep::Size rounds width and height, so equal boxes stay equal. Keep::Edges rounds the edges, so
// neighbours meet: two boxes 10.4 px wide, starting at 0, get the edges 0, 10 and 21 and are 10
// and 11 px wide.
Painter::Spot Painter::Place(Box box, Keep keep) const {
  float width = std::abs(box.w * pose_.scale.x) * scale_, height = std::abs(box.h * pose_.scale.y) * scale_;
  if (keep == Keep::Size) return PlaceAt(box.Center(), std::round(width), std::round(height));
  if (pose_.rotation != 0) return PlaceAt(box.Center(), width, height);
  Vec2 at = ToScreen(box.Center());
  float left = Snap(at.x - width / 2), top = Snap(at.y - height / 2);
  return {
      left, top, Snap(at.x + width / 2) - left, Snap(at.y + height / 2) - top, 0, pose_.scale.x < 0, pose_.scale.y < 0};
}

bool Painter::IsSeen(const Spot& spot) const {
  if (spot.w < 0.5f || spot.h < 0.5f) return false;
  float reach = spot.turn ? std::max(spot.w, spot.h) / 2 : 0;  // a turned box stays inside this frame around it
  return spot.x - reach < clip_.x + clip_.w && spot.x + spot.w + reach > clip_.x &&
         spot.y - reach < clip_.y + clip_.h && spot.y + spot.h + reach > clip_.y;
}

// Narrows the current clip and can't widen it. A turned box counts as the upright frame around its
// corners.
void Painter::ClipTo(Box box) {
  float left = 1e6f, top = 1e6f, right = -1e6f, bottom = -1e6f;
  for (Vec2 corner : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}, Vec2{1, 1}}) {
    Vec2 at = ToScreen(Vec2{box.x, box.y} + corner * box.Size());
    left = std::min(left, at.x), right = std::max(right, at.x);
    top = std::min(top, at.y), bottom = std::max(bottom, at.y);
  }
  // With a clip from 0 to 800, a box from 900 to 1000 gets 800 for both edges, and so a width of
  // 0.
  auto within = [](float px, int from, int size) {
    return static_cast<int>(std::clamp(Snap(px), static_cast<float>(from), static_cast<float>(from + size)));
  };
  int x = within(left, clip_.x, clip_.w), y = within(top, clip_.y, clip_.h);
  clip_ = {x, y, within(right, clip_.x, clip_.w) - x, within(bottom, clip_.y, clip_.h) - y};
}

void Painter::Copy(const Textures::Raster& raster, const SDL_Rect* from, const Spot& on, Color tint) {
  if (!raster.texture || (from && from->w <= 0) || tint.a * alpha_ <= 0) return;
  const int flip = (on.flipX ? SDL_FLIP_HORIZONTAL : 0) | (on.flipY ? SDL_FLIP_VERTICAL : 0);
  Put({.texture = raster.texture,
       .kind = Stroke::Copy,
       .color = ToSdl(tint.WithAlpha(tint.a * alpha_)),
       .part = from ? *from : SDL_Rect{0, 0, raster.width, raster.height},
       .to = {on.x, on.y, on.w, on.h},
       .turn = on.turn,
       .flip = flip});
}

void Painter::Plain(Box box, Color color) {
  Spot spot = Place(box, Keep::Edges);
  if (!IsSeen(spot)) return;
  SDL_Color c = ToSdl(color.WithAlpha(color.a * alpha_));
  if (c.a == 0) return;
  // Under a smaller clip the box hides just a part of the screen, and the strokes behind it must
  // stay.
  const bool unclipped = clip_.w == Screen::width && clip_.h == Screen::height;
  const bool fills = spot.x <= 0 && spot.y <= 0 && spot.x + spot.w >= clip_.w && spot.y + spot.h >= clip_.h;
  if (c.a == 255 && spot.turn == 0 && unclipped && fills) {  // a page: nothing behind it is drawn
    planned_.strokes.clear();
    // firstCorner counts from the start of this list, so both lists have to be emptied together.
    planned_.corners.clear();
  }
  if (spot.turn == 0) return Put({.kind = Stroke::Box, .color = c, .to = {spot.x, spot.y, spot.w, spot.h}});
  // It fades out over a pixel all around, or its edges would be stairs.
  const SDL_Color clear{c.r, c.g, c.b, 0};
  // Half a pixel in local units: a box 2 units wide on 200 px gives 0.5 * 2 / 200 = 0.005. The cap
  // keeps the inner corners of a thin box from crossing.
  const Vec2 half = box.Size() / 2,
             fade{std::min(0.5f * box.w / spot.w, half.x), std::min(0.5f * box.h / spot.h, half.y)};
  SDL_Vertex corners[8];  // the solid ones, then the clear ones
  for (int i = 0; i < 4; i++) {
    const Vec2 side{i % 3 ? 1.0f : -1.0f, i / 2 ? 1.0f : -1.0f};
    const Vec2 in = ToScreen(box.Center() + side * (half - fade)), out = ToScreen(box.Center() + side * (half + fade));
    corners[i] = {{in.x, in.y}, c, {0, 0}};
    corners[4 + i] = {{out.x, out.y}, clear, {0, 0}};
  }
  // Two triangles fill the solid middle, then two more the rim along each side. Corner 4 + i is
  // the clear partner of i.
  constexpr int kOrder[] = {0, 1, 2, 0, 2, 3, 0, 1, 5, 0, 5, 4, 1, 2, 6, 1, 6, 5, 2, 3, 7, 2, 7, 6, 3, 0, 4, 3, 4, 7};
  Triangles(nullptr, corners, kOrder);
}

void Painter::Picture(const Sprite& sprite, Box box, const Brush& brush) {
  const Art* art = Art::Find(sprite.name());
  if (!art) return;
  bool isSquare = std::abs(box.w - box.h) < 0.001f * box.h;
  bool isSliced = art->ends != Art::Ends::None;
  // A lone square keeps its size, so it doesn't change by a pixel as it moves; tiles and slices
  // keep the box's edges.
  Spot spot = Place(box, isSquare && !isSliced && !brush.isTile ? Keep::Size : Keep::Edges);
  spot.flipX ^= brush.flipX;
  spot.flipY ^= brush.flipY;
  if (!IsSeen(spot)) return;
  if (isSliced) return Slices(*art, sprite, spot, brush);
  int width = static_cast<int>(std::lround(spot.w)), height = static_cast<int>(std::lround(spot.h));
  Copy(textures_.Picture(sprite.name(), brush.look, width, height), nullptr, spot, brush.tint);
}

// The ends keep their shape, what lies between them is stretched. Where they have no room, the art is made narrower.
void Painter::Slices(const Art& art, const Sprite& sprite, const Spot& on, const Brush& brush) {
  constexpr float kEnd = Art::kEnd / Art::kUnits;
  const bool sides = art.ends == Art::Ends::Sides;
  const float slice = (brush.slice > 0 ? brush.slice : art.slice) * brush.px;
  const float edge = sides ? on.h : Art::kUnits * slice * PxPerUnit();
  // The largest edge whose two ends fit into the length, but at least 1. If kEnd were a quarter,
  // 41 px would allow 20 / 0.25 = 80: art of 100 px shrinks to 80, with ends of 20 and 1 px
  // between them.
  auto edgeWithin = [edge](float length) -> int {
    return std::max(1L, std::lround(std::min(edge, std::floor(length / 2) / kEnd)));
  };
  const int width = edgeWithin(on.w), height = sides ? std::lround(edge) : edgeWithin(on.h);
  const Textures::Raster& raster = textures_.Picture(sprite.name(), brush.look, width, height);
  // Places on the screen follow the size asked for, those in the texture the size it was made in,
  // as these may differ.
  auto cuts = [](float length, int asked, int made) {
    const float end = std::round(kEnd * asked);
    const int cut = std::lround(kEnd * made);
    return Cuts{4, {0, end, length - end, length}, {0, cut, made - cut, made}};
  };
  const Cuts x = cuts(on.w, width, raster.width);
  const Cuts y = sides ? Cuts{2, {0, on.h}, {0, raster.height}} : cuts(on.h, height, raster.height);
  if (on.turn != 0) return TurnedSlices(raster, x, y, on, brush.tint);
  for (int row = 0; row + 1 < y.count; row++)
    for (int column = 0; column + 1 < x.count; column++) {
      SDL_Rect from{x.from[column], y.from[row], x.from[column + 1] - x.from[column], y.from[row + 1] - y.from[row]};
      // RenderCopy recognizes a stretched middle by this size of exactly 1.
      if (column == 1) from.w = 1;  // between the ends all px look the same
      if (row == 1) from.h = 1;
      Spot part = on;
      part.w = x.on[column + 1] - x.on[column];
      part.h = y.on[row + 1] - y.on[row];
      // Copy mirrors each slice in itself; here they also trade places, so the left end lands on
      // the right.
      part.x += on.flipX ? on.w - x.on[column + 1] : x.on[column];
      part.y += on.flipY ? on.h - y.on[row + 1] : y.on[row];
      if (part.w > 0 && part.h > 0) Copy(raster, &from, part, brush.tint);
    }
}

// In one mesh, so that no seam shows between the slices.
void Painter::TurnedSlices(const Textures::Raster& raster, const Cuts& x, const Cuts& y, const Spot& on, Color tint) {
  if (!raster.texture) return;
  SDL_Color color = ToSdl(tint.WithAlpha(tint.a * alpha_));
  std::vector<SDL_Vertex> corners;
  std::vector<int> order;
  for (int row = 0; row < y.count; row++)
    for (int column = 0; column < x.count; column++) {
      Vec2 away{x.on[column] - on.w / 2, y.on[row] - on.h / 2};
      Vec2 at = Vec2{on.x + on.w / 2, on.y + on.h / 2} +
                Rotate({on.flipX ? -away.x : away.x, on.flipY ? -away.y : away.y}, on.turn);
      corners.push_back(
          {{at.x, at.y},
           color,
           {static_cast<float>(x.from[column]) / raster.width, static_cast<float>(y.from[row]) / raster.height}});
      if (row + 1 == y.count || column + 1 == x.count) continue;
      int here = row * x.count + column, below = here + x.count;
      // Two triangles for each cell: with 4 columns, corner 5 gives 5, 6, 9 and 6, 10, 9.
      order.insert(order.end(), {here, here + 1, below, here + 1, below + 1, below});
    }
  Triangles(raster.texture, corners, order);
}

void Painter::Tiles(const Sprite& sprite, Box box, const Brush& brush, float edge, Vec2 offset) {
  // This also stops an edge of 0, with which the loops below would not end.
  if (edge * PxPerUnit() < 1) return;
  // Above -1 and at most 0, so no gap opens at the corner: an offset of 0.25 starts at -0.75, and
  // Inside cuts off the excess.
  Vec2 start{offset.x - std::ceil(offset.x), offset.y - std::ceil(offset.y)};
  Brush tile = brush;
  tile.isTile = true;
  Inside(box, [&] {
    for (float y = start.y * edge; y < box.h; y += edge)
      for (float x = start.x * edge; x < box.w; x += edge)
        Picture(sprite, {box.x + x, box.y + box.h - y - edge, edge, edge}, tile);
  });
}

// Lets both straight edges of a fan fade out over a pixel, or they would be stairs.
void Painter::Soften(std::vector<SDL_Vertex>& fan) {
  // These are copies, since the inserts below may move the fan's memory. The fan must start with
  // its middle.
  const SDL_Vertex middle = fan[0], edges[] = {fan[1], fan.back()};
  for (const SDL_Vertex& edge : edges) {
    const Vec2 along = Vec2{edge.position.x, edge.position.y} - Vec2{middle.position.x, middle.position.y};
    // One pixel long and square to the edge; the opposite signs point both away from the filled
    // part.
    const Vec2 out = Vec2{along.y, -along.x} / along.Length() * (&edge == edges ? 1 : -1);
    SDL_Vertex clear = edge;
    clear.position = {edge.position.x + out.x, edge.position.y + out.y};
    clear.color.a = 0;
    fan.insert(fan.end(), {middle, edge, clear});
  }
}

void Painter::Sector(const Sprite& sprite, Box box, const Brush& brush, float part) {
  Spot spot = Place(box, Keep::Edges);
  if (!IsSeen(spot) || part <= 0) return;
  SDL_Texture* texture = nullptr;
  if (sprite) texture = textures_.Picture(sprite.name(), brush.look, std::lround(spot.w), std::lround(spot.h)).texture;
  SDL_Color color = ToSdl(brush.tint.WithAlpha(brush.tint.a * alpha_));
  auto vertex = [&](Vec2 unit) {  // -1 to 1 in the box
    Vec2 at = ToScreen(box.Center() + unit * box.Size() / 2);
    return SDL_Vertex{{at.x, at.y}, color, {(brush.flipX ? 1 - unit.x : 1 + unit.x) / 2, (1 - unit.y) / 2}};
  };
  std::vector<SDL_Vertex> fan;
  const float end = std::min(part, 1.0f) * 360;
  Vec2 last = OnEdge(0);
  // The fan bends at the corners of the box. A part of 0.25 ends at 90 degrees: one triangle spans
  // 0 to 45, the next 45 to 90, and the loop stops.
  for (float corner : {45.0f, 135.0f, 225.0f, 315.0f, 360.0f}) {
    Vec2 next = OnEdge(std::min(corner, end));
    for (Vec2 point : {Vec2{0, 0}, last, next}) fan.push_back(vertex(point));
    last = next;
    if (corner >= end) break;
  }
  if (!texture && end < 360) Soften(fan);
  Triangles(texture, fan, {});
}

void Painter::Band(std::span<const Vec2> points, float width, const Sprite& sprite, Color color) {
  int px = static_cast<int>(std::lround(width * PxPerUnit()));
  if (px < 1 || points.size() < 2) return;
  SDL_Texture* texture = sprite ? textures_.Picture(sprite.name(), Look::Plain, px, px).texture : nullptr;
  SDL_Color tint = ToSdl(color.WithAlpha(color.a * alpha_));
  auto across = [&](size_t from, size_t to) {
    Vec2 along = (points[to] - points[from]).Normalized();
    return Vec2{-along.y, along.x};
  };
  std::vector<SDL_Vertex> band;
  auto pair = [&](Vec2 middle, Vec2 side, float u) {
    for (float s : {0.5f, -0.5f}) {
      Vec2 at = ToScreen(middle + side * (s * width));
      band.push_back({{at.x, at.y}, tint, {u, 0.5f - s}});
    }
  };
  float u = 0;  // how much of the running tile is used up
  for (size_t i = 0; i + 1 < points.size(); i++) {
    // The sides of neighbouring pieces meet on the line that halves the angle between them.
    Vec2 side = across(i, i + 1), first = side, last = side;
    if (i > 0) first = (across(i - 1, i) + side).Normalized();
    if (i + 2 < points.size()) last = (side + across(i + 1, i + 2)).Normalized();
    // On a bend the side grows so that the band keeps its width: a right angle gives 1 / 0.707 =
    // 1.41. The bound of 0.5 allows twice the length at most, or sharp turns would grow long
    // spikes.
    first *= 1 / std::max(Dot(first, side), 0.5f);
    last *= 1 / std::max(Dot(last, side), 0.5f);
    const float length = Distance(points[i], points[i + 1]);
    for (float done = 0; done < length - 1e-4f;) {
      // A tile runs on past a bend, since u carries over: at a width of 1, a piece of 1.5 takes
      // steps of 1 and 0.5, and the next piece starts at u = 0.5.
      float step = texture ? std::min((1 - u) * width, length - done) : length;
      float from = done / length, to = (done + step) / length;
      pair(Lerp(points[i], points[i + 1], from), Lerp(first, last, from), u);
      u += step / width;
      pair(Lerp(points[i], points[i + 1], to), Lerp(first, last, to), u);
      if (u > 0.999f) u = 0;
      done += step;
    }
  }
  std::vector<int> order;
  for (int i = 0; i < static_cast<int>(band.size()); i += 4)
    for (int corner : {0, 1, 2, 1, 3, 2}) order.push_back(i + corner);
  Triangles(texture, band, order);
}

// On a small screen letters are up to a twentieth wider than laid out.
bool Painter::Leaves(float room, const TextLayout& text, int px) {
  if (room <= 0 || px == text.px) return false;
  float width = 0;
  for (int line = 0; const TextRun& run : text.runs) {
    // exchange returns the line of the run before, so the sum restarts on a new line. The runs of
    // a line must therefore stand together.
    if (std::exchange(line, run.line) != run.line) width = 0;
    width += textures_.Letters(run.text, {run.lettering.face, run.lettering.slant, px}).width;
    if (width > room + 1) return true;
  }
  return false;
}

// Places each run by the measures of the layout, then corrects for letters whose px size on the
// screen differs from it. Runs are cut or skipped once the visible letters are used up.
void Painter::Write(const TextLayout& text, Box box, const Placing& placing, Color color) {
  const float exact = text.px * placing.unit * PxPerUnit();  // font size on the screen
  if (exact < 1) return;
  const int settled = textures_.SettledPx(text, static_cast<int>(std::lround(exact)));
  // Less than a pixel off, letters stay unstretched and sharp, such as 20.6 drawn at 21. An exact
  // 30 with a settled 24 is stretched by 1.25.
  const float stretch = std::abs(exact - settled) < 1 ? 1 : exact / settled;
  const int px = Leaves(placing.room * PxPerUnit() / stretch, text, settled) ? settled - 1 : settled;
  const float localPerPx = stretch / PxPerUnit();                          // of the letters' own px
  const float across = stretch * std::abs(pose_.scale.x / pose_.scale.y);  // narrow while something turns over
  const float unit = placing.unit;
  const float firstLine = placing.top ? box.y + box.h - text.capitals / 2 * unit
                                      : box.Center().y + (text.widths.size() - 1) / 2.0f * text.spacing * unit;
  const float alignment = placing.align == Text::Align::Left ? 0 : placing.align == Text::Align::Right ? 1 : 0.5f;
  auto atScreenSize = [px](const TextRun& run) { return Lettering{run.lettering.face, run.lettering.slant, px}; };
  // Letters of another size are a little wider or narrower than laid out, and push their neighbours on the line.
  auto pushOf = [&](const TextRun& run) {
    float push = 0;
    for (const TextRun& other : text.runs) {
      if (other.line != run.line) continue;
      const float wider = textures_.Letters(other.text, atScreenSize(other)).width * localPerPx - other.width * unit;
      // Earlier runs push with their whole extra width, the run itself with half, as its middle is
      // placed. Two centred runs, each 4 wider, move by -2 and 2 and still meet.
      push += wider * ((&other < &run ? 1 : &other == &run ? 0.5f : 0) - alignment);
    }
    return push;
  };
  int left = placing.visible;
  for (const TextRun& run : text.runs) {
    if (left == 0) return;
    const float start = box.x + (box.w - text.widths[run.line] * unit) * alignment;
    Vec2 middle{start + (run.x + run.width / 2) * unit, firstLine - run.line * text.spacing * unit};
    middle += Vec2{placing.shift.x, -placing.shift.y} * unit;
    if (!IsSeen(PlaceAt(middle, run.width * unit * PxPerUnit(), 2 * exact))) {
      // Unseen runs use up letters too, or later ones would appear too early.
      if (left > 0) left = std::max(0, left - static_cast<int>(CountLetters(run.text)));
      continue;
    }
    const Lettering lettering = atScreenSize(run);
    const Textures::Raster& letters = textures_.Letters(run.text, lettering);
    SDL_Rect part{0, 0, letters.width, letters.height};
    if (left > 0) {
      size_t bytes = BytesOfLetters(run.text, left);
      if (bytes < run.text.size()) part.w = std::min(part.w, lettering.Width(run.text.substr(0, bytes)));
      left = std::max(0, left - static_cast<int>(CountLetters(run.text)));
    }
    // Hiding letters must not move the left edge: with 40 of 100 px shown, the middle goes 30 px
    // to the left.
    middle.x += pushOf(run) + (part.w - letters.width) / 2.0f * localPerPx;
    // Puts the middle of the capitals on the line, not that of the picture: in one 40 px high,
    // capitals of 24 px starting at 10 raise it by 2.
    middle.y += (letters.capitalTop + letters.capitalHeight / 2.0f - letters.height / 2.0f) * localPerPx;
    Color tint = run.colored && placing.tags ? run.color.WithAlpha(run.color.a * color.a) : color;
    Copy(letters, &part, PlaceAt(middle, part.w * across, part.h * stretch), tint);
  }
}

}  // namespace engine
