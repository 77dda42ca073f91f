#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/content/Content.h"
#include "engine/core/Object.h"
#include "engine/draw/Palette.h"

namespace engine {

// A picture by the name of its file in content/Art, without ending: "unit_07". One group of it: "unit_07#arm".
class Sprite {
 public:
  Sprite() = default;
  Sprite(std::string_view name) : name_(name) {}
  Sprite(const char* name) : name_(name) {}
  Name name() const { return name_; }
  explicit operator bool() const { return !name_.empty(); }
  bool operator==(const Sprite&) const = default;
  void ReadFrom(const Json& json, class Reading& reading);  // logs a name without a file

 private:
  Name name_;
};

// How a picture is coloured before its tint: as drawn; as a white silhouette; as a silhouette grown by a rim; grey.
enum class Look : uint8_t { Plain, Flat, Rim, Grey };

class Painter;

// What is drawn. Everything below the nearest Canvas above it is sorted with that canvas, in the order of the tree.
class Visual : public Component {
 public:
  Color color;             // tint; its alpha counts together with the CanvasGroups above
  bool touchable = false;  // a pointer that hits it goes to the nearest PointerTarget above it
  // Its box in its own space: the Rect's, or what it draws when there is none.
  virtual Box Bounds() const = 0;
  virtual bool Covers(Vec2 local) const { return Bounds().Contains(local); }  // a pointer there hits it
  virtual void Draw(Painter& painter) = 0;
};

// A picture on the screen or in the world. It fills the Rect of its object, or `size` where there is none.
class Image : public Visual {
 public:
  enum class Fill : uint8_t { None, Right, Left, Up, Down, Around };  // where a partly filled one grows to
  Sprite sprite;                                                      // without one: a plain box
  Vec2 size{1, 1};                                                    // local units, when the object has no Rect
  Look look = Look::Plain;
  Fill fill = Fill::None;
  float fillAmount = 1;
  bool keepAspect = false;  // as large as fits, in the middle
  bool flipX = false, flipY = false;
  bool tiled = false;  // repeated at its own proportions instead of stretched
  Vec2 offset;         // of a tiled one, in tiles
  float slice = 0;     // design px per unit of the art's 128: of pieces with fixed corners (0: as the piece says)
                       // and of tiles (0: as large as fits)
  float flash = 0;     // 0 to 1: how much of `flashColor` covers it
  Color flashColor;
  float touchAlpha = 0;  // pointers pass through where its picture is fainter
  Box Bounds() const override;
  bool Covers(Vec2 local) const override;
  void Draw(Painter& painter) override;

 private:
  Box DrawnBox() const;
};

// Text with colour tags: "<color=#FFC93C>gold</color>", <b>, <i>, "\n". Its size is that of the font in design px; in
// local units without a Rect.
class Text : public Visual {
 public:
  enum class Font : uint8_t { Title, Label, Body };
  enum class Align : uint8_t { Left, Center, Right };
  std::string text;
  float size = 36;
  float fitHeight = 0;  // above 0, the size is this part of the height of its Rect
  Font font = Font::Label;
  Align align = Align::Center;
  bool top = false;  // starts at the upper edge instead of standing in the middle
  bool slant = false;
  bool shadow = false;  // a hard one, right and down
  bool rim = false;     // in the shadow's colour, for what has to be read on any ground
  Color shadowColor = Palette::Ink;
  bool wrap = false;     // into lines as wide as the Rect
  bool shrink = true;    // a line that is too wide is drawn smaller instead of running out of its Rect
  int visible = -1;      // how many characters are shown; -1: all
  Vec2 Measure() const;  // of the whole text, in local units
  Box Bounds() const override;
  void Draw(Painter& painter) override;

 private:
  struct Laid;
  const Laid& LaidOut() const;
  mutable std::shared_ptr<Laid> laid_;  // kept until something about it changes
};

// A drawn line through points.
class Line : public Visual {
 public:
  std::vector<Vec2> points;
  bool inWorld = false;  // the points are places in the world instead of inside the object
  float width = 0.1f;    // local units
  Sprite sprite;         // repeated along it; without one: plain
  Box Bounds() const override;
  void Draw(Painter& painter) override;
};

// Small pictures that fly off and fade: one burst, or a stream while it plays.
class Particles : public Visual {
 public:
  Sprite sprite;
  int burst = 8;          // at once when it starts
  float rate = 0;         // more in each second
  float duration = 0.3f;  // of the stream; a looping one starts again
  bool loop = false, playOnEnable = true;
  Vec2 lifetime{0.3f, 0.5f};  // seconds, from and to
  Vec2 speed{2, 4};           // local units in a second
  Vec2 startSize{0.2f, 0.3f};
  Vec2 startTurn{0, 360};
  float endSize = 0.2f;                // part of the start size
  float direction = 90, spread = 180;  // degrees to either side
  float gravity = 0, spin = 0;
  float radius = 0;     // of the area they start in
  bool inWorld = true;  // they stay behind when the object moves on
  void Play();          // with the Particles of all children
  void Stop(bool clear = false);
  bool IsPlaying() const;  // also while the last ones still fly
  void WhenEnabled() override;
  void WhenDisabled() override;
  void EachFrame() override;
  Box Bounds() const override;
  void Draw(Painter& painter) override;

 private:
  struct Particle {
    Vec2 position, velocity;
    float age, lifetime, size, turn;
  };
  void Emit(int count);
  std::vector<Particle> alive_;
  float time_ = 0, due_ = 0;
  bool playing_ = false;
};

// A figure of the battle and the cards: a picture whose groups (body, head, arm) move on their own, on a disc, with a
// rim in the disc's colour around all that leaves it. Clips move its parts.
class Figure : public Visual {
 public:
  enum Part : uint8_t { Whole, Body, Head, Arm, kParts };
  Sprite sprite;
  Sprite base;  // drawn under it: "disc", "foe_base"
  Color baseColor;
  bool rim = false;
  float size = 1;   // edge of the picture's box, local units
  float flash = 0;  // 0 to 1: how much of `flashColor` covers it
  Color flashColor;
  bool grey = false;
  Pose parts[kParts];  // offsets in units of the art's 128, y up; each part turns about its own joint
  Box Bounds() const override;
  void Draw(Painter& painter) override;
};

// Sorts everything below it, up to the next canvas: first by layer, then by order, then as the tree stands. Switched
// off (SetEnabled) it hides all that and takes no pointers, while the objects stay active.
class Canvas : public Component {
 public:
  // Layers from back to front.
  enum class Layer : uint8_t { BG, Default, Enemy, Effect, UI, Tutorial, TopMost };
  Layer layer = Layer::Default;
  int order = 0;
  bool inherits = false;  // sorted as part of the canvas above it after all
  bool touchable = true;  // pointers reach what is below it
};

// Fades everything below it and can keep pointers away from it.
class CanvasGroup : public Component {
 public:
  float alpha = 1;
  bool interactable = true;  // buttons below it react
  bool blocksTouch = true;   // pointers stop at it
};

// Draws its children only inside its Rect.
class Mask : public Component {};

// A visual as it is seen at this moment.
struct Shown {
  Visual* visual;
  Pose pose;       // of its object, in the world
  float alpha;     // of the CanvasGroups above it
  Box clip;        // world: what the Masks above it leave to be seen
  bool touchable;  // a pointer that hits it stops here
};
// All that is visible, from back to front; a pointer meets the last one that it hits. Valid until the next call.
const std::vector<Shown>& WhatIsShown();

// What is seen: `size` world units up and down from its object. The screen's width follows from its shape.
class Camera : public Component {
 public:
  float size = 12;
  static Camera* Main();                    // the newest live one, or null
  float Units() const { return 2 * size; }  // world units from the lower to the upper edge
  Vec2 ToWorld(Vec2 screen) const;          // screen px, y down from the upper left corner
  Vec2 ToScreen(Vec2 world) const;
  void WhenEnabled() override;
  void WhenDisabled() override;
};

// The window or, headless, the picture that a test asks for.
struct Screen {
  static inline int width = 1080, height = 2400;  // px
  static constexpr float kDesignWidth = 1080;     // px in which screens are laid out; the height follows
  static constexpr float kWorldPx = 100;          // design px in a world unit, for what has no Rect
  static inline int refreshRate = 60;             // Hz, of the screen that shows the window
  static inline int targetFrameRate = 60;         // no more frames are made in a second
  static float DesignHeight() { return kDesignWidth * height / width; }
  static inline Color background = Palette::Night;
};

}  // namespace engine
