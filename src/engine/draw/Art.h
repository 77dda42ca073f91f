#pragma once
#include <string>

#include "engine/draw/Visuals.h"

struct SDL_Surface;

namespace engine {

// The pictures of content/Art as text, and what is known of them before they are drawn.
class Art {
 public:
  // How a piece keeps the shape of its ends: 48 of the art's 128 units at each side.
  enum class Ends : uint8_t { None, Sides, Corners };

  static constexpr float kUnits = 128;    // edge of a picture's box
  static constexpr float kEnd = 48;       // part of it that keeps its shape
  static constexpr float kRimMargin = 8;  // by which a grown silhouette's box is larger on each side

  static const Art* Find(Name sprite);  // null with one log line when there is no such file

  Ends ends = Ends::None;
  float slice = 0;             // px per unit of its corners, when the user names none
  std::vector<Sprite> groups;  // "unit_07#body" and so on, in drawing order

  // Drawn at a size in px, or null with a log line.
  SDL_Surface* Draw(Look look, int width, int height) const;

 private:
  std::string svg_;
};

Color Greyed(Color color);  // as bright as before

}  // namespace engine
