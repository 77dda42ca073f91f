#pragma once
#include <vector>

#include "engine/Object.h"
#include "engine/Visuals.h"

namespace engine {

// The place of a widget inside its parent's Rect. In content it is written as
//   "at": [x, y, w, h], "anchor": "tl"
// in design px with y down: the widget's corner (or middle) of that name lies x, y away from the parent's. Anchors are
// tl t tr l c r bl b br; "fill" takes the margins [left, top, right, bottom]; "top", "bottom", "left", "right" fill
// along that edge: [margin, distance, margin, thickness]. Without an anchor it is "tl". In code y points up, as everywhere in the world.
class Rect : public Component {
 public:
  Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};  // part of the parent's box
  Vec2 pivot{0.5f, 0.5f};                             // the point of the widget that is placed and turned about
  Vec2 anchoredPosition() const { return position_; }  // of the pivot, from the anchor
  Vec2 sizeDelta() const { return size_; }             // beyond the anchors' box; the size itself when they are one point
  void SetAnchoredPosition(Vec2 position);
  void SetSizeDelta(Vec2 size);
  void SetAnchors(Vec2 min, Vec2 max);
  Vec2 Size() const { return actual_; }
  void SetSize(Vec2 size);      // as it comes out, whatever the anchors
  Box Bounds() const;           // around the pivot, in the object's own space
  void Place();                 // again, with all below it; setters do it by themselves
  void ReadPlace(const Json& at, const std::string& anchor, class Reading& reading);

 private:
  friend class Template;
  Vec2 position_, size_{100, 100}, actual_{100, 100};
};

// The root of a screen: follows the camera, covers the whole screen and gives its children design px as local units.
class ScreenRoot : public Component {
 public:
  void WhenCreated() override;
  void EachFrame() override;
  void Fit();
};

// Lines up the active children of its object, again whenever their number or sizes change.
class LayoutGroup : public Component {
 public:
  enum class Kind : uint8_t { Vertical, Horizontal, Grid };
  Kind kind = Kind::Vertical;
  Vec2 spacing{12, 12};
  Vec2 padding{0, 0};      // left and right, upper and lower
  Vec2 cell{0, 0};         // size given to each child; 0 keeps its own
  int columns = 0;         // of a grid; 0: as many as fit
  Text::Align align = Text::Align::Left;
  bool fitContent = true;  // the own Rect grows to hold them all
  void Rebuild();          // at once; else it happens before drawing
  void EachFrame() override;

 private:
  size_t seen_ = 0;  // sum over what it lined up last
};

// A pointer's press, wherever it came from.
struct Pointer {
  Vec2 screen;        // px
  Vec2 world;
  Vec2 delta;         // world units since the last event
  int id = 0;
};

// What reacts to pointers: the nearest one above the touched visual. Down, up and click come in that order; up goes to
// the one that got the down, wherever the pointer is. A drag taken over by a scroll view cancels the click.
class PointerTarget : public Component {
 public:
  virtual void PointerDown(const Pointer&) {}
  virtual void PointerUp(const Pointer&) {}
  virtual void PointerClick(const Pointer&) {}
  virtual bool TakesDrag() const { return false; }  // else drags go to the next one above
  virtual void DragBegin(const Pointer&) {}
  virtual void Drag(const Pointer&) {}
  virtual void DragEnd(const Pointer&) {}
};

// A window onto larger content, moved by drags, with a swing at its ends and a glide after a flick. It clips what
// leaves it. The first child of its object is the content unless another one is named.
class ScrollView : public PointerTarget {
 public:
  Optional<Rect> content;
  bool horizontal = false, vertical = true;
  bool scrollable = true;      // off: drags do nothing
  // 0 is the start (top, left), 1 the end.
  float Normalized() const;
  void SetNormalized(float position);
  void Show(Rect* child);      // scrolls just so far that the child is in the middle, at once
  void StopGliding() { velocity_ = {}; }
  Vec2 velocity() const { return velocity_; }
  CallbackList<> onMoved, onDragBegin, onDragEnd;
  bool TakesDrag() const override { return true; }
  void DragBegin(const Pointer&) override;
  void Drag(const Pointer&) override;
  void DragEnd(const Pointer&) override;
  void EachFrame() override;
  void WhenCreated() override;

 private:
  Vec2 Overflow() const;
  Vec2 velocity_;
  bool dragged_ = false;
};

// A line of text that the player types.
class TextInput : public PointerTarget {
 public:
  Optional<Text> label;
  Optional<Text> placeholder;
  int limit = 0;               // characters; 0: any number
  const std::string& text() const { return text_; }
  void SetText(const std::string& text);  // also tells onChanged
  void Focus();
  void Unfocus();
  CallbackList<std::string> onChanged, onSubmit;
  void PointerClick(const Pointer&) override;
  void WhenDisabled() override;
  void Type(const std::string& typed);    // what the keyboard sends
  void Erase();

 private:
  std::string text_;
};

}  // namespace engine
