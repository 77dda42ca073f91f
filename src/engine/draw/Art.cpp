/*
 * Turns the SVG text of a picture into pixels. Find reads a text once, cuts out a single group
 * when the name asks for one, and keeps the result by name; Draw edits a copy of that text to suit
 * the look and rasterizes it at the wanted size. The stored text is never changed, so each look
 * starts from the same source. Pointers from Find last only until the world is cleared.
 */
#include "engine/draw/Art.h"

#include <SDL_image.h>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/draw/Palette.h"

namespace engine {

namespace {

constexpr int kRim = 5;  // units by which a rim grows a silhouette

struct Piece {
  std::string_view name;
  Art::Ends ends;
  float slice;
};
// The shared pieces that are made longer without pulling their ends out of shape.
constexpr Piece kPieces[] = {{"button", Art::Ends::Sides, 0},
                             {"pad", Art::Ends::Sides, 0},
                             {"panel", Art::Ends::Corners, 0.5f},
                             {"tile", Art::Ends::Corners, 0.5f},
                             {"danger", Art::Ends::Corners, 1}};

std::unordered_map<Name, std::unique_ptr<Art>>& Known() {
  static std::unordered_map<Name, std::unique_ptr<Art>> known;
  return known;
}

// One top-level group of a picture inside the picture's own root.
std::string GroupOf(const std::string& svg, std::string_view group) {
  // The closing quote is part of the search, so a name that merely begins another one does not
  // match.
  size_t start = svg.find(Fmt("<g id=\"{0}\"", group));
  if (start == svg.npos) return {};
  size_t end = start;
  // Counts nesting to find the matching end: in <g id="a"><g></g></g> the depth goes 1, 2, 1, 0,
  // and the cut falls behind the second </g>. Unbalanced text gives an empty string, which Find
  // then treats as no picture.
  for (int depth = 0;;) {
    size_t open = svg.find("<g", end), close = svg.find("</g>", end);
    if (close == svg.npos) return {};
    if (open < close) {
      depth++;
      end = open + 2;
    } else {
      end = close + 4;
      if (--depth == 0) break;
    }
  }
  // The first '>' must end the root's own tag, because that tag brings along the viewBox that Find
  // and Draw look for.
  return svg.substr(0, svg.find('>') + 1) + svg.substr(start, end - start) + "</svg>";
}

std::string GreyOf(const std::string& hex) {
  unsigned rgb = std::strtoul(hex.c_str(), nullptr, 16);
  // Short form doubles each digit: f80 becomes ff8800.
  if (hex.size() == 3) rgb = (rgb >> 8 & 15) * 0x110000 | (rgb >> 4 & 15) * 0x1100 | (rgb & 15) * 0x11;
  const Color grey = Greyed(Color::Hex(rgb));
  // Greyed caps its channels at 1, so a share stays within 255 and cannot spill into the
  // neighbouring channel.
  const auto part = [](float share) { return static_cast<unsigned>(std::lround(share * 255)); };
  char text[8];
  std::snprintf(text, sizeof text, "%06x", part(grey.r) << 16 | part(grey.g) << 8 | part(grey.b));
  return text;
}

// With the '#' included, values such as fill="none" are left alone.
constexpr std::string_view kFill = "fill=\"#", kStroke = "stroke=\"#";

// Every fill or stroke in another colour, which a look may go on with: stroke and width.
template <class F>
void Repaint(std::string& svg, std::string_view part, F color) {
  for (size_t at = 0; (at = svg.find(part, at)) != svg.npos;) {
    at += part.size();
    size_t length = svg.find('"', at) - at;
    std::string with = color(svg.substr(at, length));
    svg.replace(at, length, with);
    // Going on behind the new text keeps it from being matched again.
    at += with.size();
  }
}

}  // namespace

Color Greyed(Color color) {
  const auto light = [](Color of) { return 0.21f * of.r + 0.72f * of.g + 0.07f * of.b; };
  constexpr Color kHue = Palette::Haze;
  // The haze hue is scaled until its weighted brightness equals the colour's; channels that would
  // pass 1 are cut there.
  const float share = light(color) / light(kHue);
  return {std::min(kHue.r * share, 1.0f), std::min(kHue.g * share, 1.0f), std::min(kHue.b * share, 1.0f), color.a};
}

const Art* Art::Find(Name sprite) {
  [[maybe_unused]] static const bool forgets = (World::AtClear([] { Known().clear(); }), true);
  // The entry is made as null first, so a missing picture is remembered too and logged once.
  auto [entry, isNew] = Known().try_emplace(sprite);
  if (!isNew) return entry->second.get();
  std::string_view name = sprite.str();
  std::string_view file = name.substr(0, name.find('#'));
  std::string svg = Assets::Text(Fmt("Art/{0}.svg", file));
  if (file.size() < name.size()) svg = GroupOf(svg, name.substr(file.size() + 1));
  if (svg.find("viewBox") == svg.npos) {
    LogError("there is no picture {0}", name);
    return nullptr;
  }
  auto art = std::make_unique<Art>();
  for (const Piece& piece : kPieces)
    if (piece.name == name) art->ends = piece.ends, art->slice = piece.slice;
  constexpr std::string_view kGroup = "<g id=\"";
  // Only a whole picture lists its groups. Nested groups with an id are listed as well, so an id
  // belongs only on a piece to be drawn by itself.
  if (file.size() == name.size())
    for (size_t at = 0; (at = svg.find(kGroup, at)) != svg.npos;) {
      at += kGroup.size();
      art->groups.emplace_back(Fmt("{0}#{1}", name, svg.substr(at, svg.find('"', at) - at)));
    }
  art->svg_ = std::move(svg);
  return (Known()[sprite] = std::move(art)).get();
}

// The caller owns the surface and frees it.
SDL_Surface* Art::Draw(Look look, int width, int height) const {
  std::string svg = svg_;
  if (look == Look::Flat) Repaint(svg, kFill, [](const auto&) { return "fff"; });
  if (look == Look::Grey)
    for (std::string_view part : {kFill, kStroke}) Repaint(svg, part, GreyOf);
  if (look == Look::Rim) {
    // A stroke lies half outside its edge, so twice kRim grows the shape by kRim. The last quote
    // is left open, since the one that ended the old colour closes it.
    std::string grown = Fmt("fff\" stroke=\"#fff\" stroke-linejoin=\"round\" stroke-width=\"{0}", 2 * kRim);
    Repaint(svg, kFill, [&](const auto&) { return grown; });
    constexpr std::string_view kBox = "0 0 128 128";
    if (size_t at = svg.find(kBox); at != svg.npos) svg.replace(at, kBox.size(), "-8 -8 144 144");
  }
  if (width != height)  // else the picture would keep its proportions inside the box
    svg.insert(svg.find("viewBox"), Fmt("width=\"{0}\" height=\"{1}\" preserveAspectRatio=\"none\" ", width, height));
  // The bytes are not copied, so svg must outlive the loading.
  SDL_RWops* source = SDL_RWFromConstMem(svg.data(), svg.size());
  SDL_Surface* drawn = IMG_LoadSizedSVG_RW(source, width, height);
  SDL_RWclose(source);
  SDL_Surface* surface = drawn ? SDL_ConvertSurfaceFormat(drawn, SDL_PIXELFORMAT_ARGB8888, 0) : nullptr;
  if (!surface) LogError("a picture cannot be drawn: {0}", IMG_GetError());
  SDL_FreeSurface(drawn);
  return surface;
}

}  // namespace engine
