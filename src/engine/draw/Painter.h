#pragma once
#include <SDL_render.h>

#include <array>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/Textures.h"
#include "engine/draw/Visuals.h"

namespace engine {

class Art;

struct SdlDeleter {
  void operator()(SDL_Renderer* renderer) const;
  void operator()(SDL_Surface* surface) const;
  void operator()(SDL_Texture* texture) const;
};

// How a picture is put down.
struct Brush {
  Color tint;
  Look look = Look::Plain;
  bool flipX = false, flipY = false;
  float slice = 0;      // design px per unit of the art, for pieces with fixed corners; 0: as the piece says
  float px = 1;         // local size of a design px
  bool isTile = false;  // it meets others: its edges stay exact rather than its size
};

// Draws what the main camera sees: on the window, or on a picture kept in memory. Places are given in the space of the
// object that is being drawn. What is not turned lands on whole pixels, so that it is as sharp as its art.
class Painter {
 public:
  explicit Painter(SDL_Renderer* window);  // takes it
  Painter(int width, int height);          // a picture

  void DrawFrame();                    // all that is visible now
  bool DrawChanges();                  // the same, where it looks different from the frame before; false: nowhere
  void Present(const SDL_Rect& area);  // what was drawn, on a part of the window
  void ForgetTextures();               // the device has lost them
  void Save(const std::string& pngFile);
  std::vector<uint32_t> Pixels();  // of a picture, as ARGB, row by row from the top
  Vec2 OutputSize() const;         // px of the window or picture

  void Plain(Box box, Color color);
  void Picture(const Sprite& sprite, Box box, const Brush& brush);
  // Repeated from the upper left corner on. `edge` is the size of one tile, `offset` moves them by parts of it.
  void Tiles(const Sprite& sprite, Box box, const Brush& brush, float edge, Vec2 offset);
  // A part of the picture, or of a plain box without one, clockwise from the top.
  void Sector(const Sprite& sprite, Box box, const Brush& brush, float part);
  // A band through points, along which a sprite is repeated.
  void Band(std::span<const Vec2> points, float width, const Sprite& sprite, Color color);

  struct Placing {
    Text::Align align = Text::Align::Center;
    bool top = false;  // from the upper edge on instead of in the middle
    float unit = 1;    // local size of one px of the layout
    float room = 0;    // width that no line may leave; 0: any
    int visible = -1;  // letters; -1: all
    Vec2 shift;        // px of the layout
    bool tags = true;  // the colours of its tags count
  };
  void Write(const TextLayout& text, Box box, const Placing& placing, Color color);

  // Draws with a pose inside the current one.
  template <class F>
  void Within(const Pose& inner, F draw) {
    Pose before = pose_;
    pose_ = pose_.Then(inner);
    draw();
    pose_ = before;
  }
  // Draws only what lies inside the box.
  template <class F>
  void Inside(Box box, F draw) {
    SDL_Rect before = clip_;
    ClipTo(box);
    draw();
    clip_ = before;
  }

 private:
  struct Spot {  // px; a box on the screen before it is turned about its middle
    float x, y, w, h;
    float turn;  // degrees, clockwise
    bool flipX, flipY;
  };
  struct Cuts {  // where a sliced piece is cut along one side, px
    int count;   // of the lines, both ends included
    std::array<float, 4> on;
    std::array<int, 4> from;  // in its texture
  };
  struct Stroke {  // one order to the renderer; without padding, since frames are compared by their bytes
    enum Kind { Box, Copy, Triangles };
    SDL_Texture* texture;
    Kind kind;
    SDL_Color color;
    SDL_Rect clip;
    SDL_Rect part;  // of the texture
    SDL_FRect to;
    float turn;
    int flip;
    int firstCorner, corners;
  };
  struct Strokes {
    std::vector<Stroke> strokes;
    std::vector<SDL_Vertex> corners;  // three for each triangle

    using Bytes = std::string_view;
    std::pair<Bytes, Bytes> Look(size_t index) const;  // of one stroke; equal ones look the same
    SDL_Rect BoxOf(size_t index) const;                // px that it may touch
  };
  enum class Keep : uint8_t { Edges, Size };  // what stays exact when a box is moved onto whole pixels

  void Plan();                            // the strokes of all that is visible now
  void Put(Stroke stroke);                // inside the current clip
  std::vector<SDL_Rect> Changes() const;  // px that may look different from the frame before
  void Render(const SDL_Rect& part);      // of the frame, px
  SDL_Texture* Canvas();                  // as large as the screen
  void Render(const Stroke& stroke, const SDL_Rect& clip);
  void RenderCopy(const Stroke& stroke, const SDL_Rect& clip);
  static void Soften(std::vector<SDL_Vertex>& fan);
  void Triangles(SDL_Texture* texture, std::span<const SDL_Vertex> corners, std::span<const int> order);
  Vec2 ToScreen(Vec2 local) const;
  float PxPerUnit() const;
  bool Leaves(float room, const TextLayout& text, int px);
  Spot Place(Box box, Keep keep) const;
  Spot PlaceAt(Vec2 middle, float width, float height) const;
  bool IsSeen(const Spot& spot) const;
  void ClipTo(Box box);
  // One texture, or a part of it, on a part of the spot.
  void Copy(const Textures::Raster& raster, const SDL_Rect* from, const Spot& on, Color tint);
  void Slices(const Art& art, const Sprite& sprite, const Spot& on, const Brush& brush);
  void TurnedSlices(const Textures::Raster& raster, const Cuts& x, const Cuts& y, const Spot& on, Color tint);

  std::unique_ptr<SDL_Surface, SdlDeleter> surface_;  // of a picture
  std::unique_ptr<SDL_Renderer, SdlDeleter> renderer_;
  std::unique_ptr<SDL_Texture, SdlDeleter> canvas_;  // what a window shows
  Textures textures_;
  Strokes planned_, before_;  // of this frame and of the last one
  Pose pose_;                 // of what is being drawn, in the world
  float alpha_ = 1;           // of the groups above it
  SDL_Rect clip_{};
  Vec2 camera_;      // world
  float scale_ = 1;  // px per world unit
};

}  // namespace engine
