#pragma once
#include <utility>
#include <vector>

#include "engine/core/Object.h"
#include "engine/draw/Visuals.h"

namespace engine {

// The place of a widget inside its parent's Rect. In content it is written as
//   "at": [x, y, w, h], "anchor": "tr"
// in design px, x to the right and y down: the widget's corner (or middle) of that name lies x, y away from the
// parent's, so [-20, 20, 96, 96] with "tr" stands 20 px inside the upper right corner. Anchors are tl t tr l c r bl b
// br; "fill" takes the margins [left, top, right, bottom]; "top", "bottom", "left", "right" fill along that edge:
// [margin, distance, margin, thickness]. Without an anchor it is "tl".
// In code y points up, as everywhere in the world. The object's own position always holds: it may be tweened and set
// freely, and the widget keeps its distance to its anchor from there.
class Rect : public Component {
 public:
  Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};  // part of the parent's box; change them with SetAnchors
  Vec2 pivot{0.5f, 0.5f};  // the point that is placed and turned about; fixed once it has children
  Vec2 anchoredPosition() const { return object->local.position - anchor_; }  // of the pivot, from the anchor
  Vec2 sizeDelta() const { return size_; }  // beyond the anchors' box; the size itself when they are one point
  void SetAnchoredPosition(Vec2 position);
  void SetSizeDelta(Vec2 size);
  void SetAnchors(Vec2 min, Vec2 max);  // keeps anchored position and size delta
  void SetSize(Vec2 size);              // as it comes out, whatever the anchors
  void Place();                         // again, with all below it; the setters do it by themselves
  Vec2 Size() const { return actual_; }
  Box Bounds() const;  // around the pivot, in the object's own space
  void ReadPlace(const Json& at, const std::string& anchor, class Reading& reading);
  void TakePlace(const Rect& other);  // all of it, also as it came out; nothing is placed again
  void WhenReparented(bool keptWorldPlace) override;
  static Rect* Of(const SceneObject* object);  // quicker than Get; null also for no object

 private:
  void FindAnchor();
  Vec2 size_{100, 100}, actual_{100, 100};
  Vec2 anchor_;  // in the parent's own space; the object's position counts from it
};

// What places widgets by itself, just before a frame is drawn.
class Arranger : public Component {
 public:
  virtual bool Arrange() = 0;  // answers whether a size changed, so that others have to look again
  void WhenEnabled() override;
  void WhenDisabled() override;
  static void ArrangeAll();  // once a frame, after everything that moves and before drawing
};

// The root of a screen: follows the camera, covers the whole screen and gives its children design px as local units.
class ScreenRoot : public Arranger {
 public:
  void WhenCreated() override { Arrange(); }
  void WhenStarted() override { Arrange(); }  // a camera that came with it counts from here on
  bool Arrange() override;
};

// Lines up the active children of its object, again whenever their number, order or sizes change.
class LayoutGroup : public Arranger {
 public:
  enum class Kind : uint8_t { Vertical, Horizontal, Grid };
  Kind kind = Kind::Vertical;
  Vec2 spacing{12, 12};
  Vec2 padding{0, 0};  // left and right, upper and lower
  Vec2 cell{0, 0};     // size given to each child; 0 keeps its own
  int columns = 0;     // of a grid; 0: as many as fit
  Text::Align align = Text::Align::Left;
  bool fitContent = true;  // the own Rect gets as high (a horizontal one: as wide) as they need, away from its anchor
  void Rebuild();          // at once, with all groups below it
  bool Arrange() override;

 private:
  void Place();
  uint64_t Seen() const;
  uint64_t seen_ = 0;  // what it lined up last, as one number
};

// A pointer's press, wherever it came from.
struct Pointer {
  Vec2 screen;  // px
  Vec2 world;
  Vec2 delta;  // world units since the last event
  int id = 0;
};

// What reacts to pointers: the nearest one above the touched visual. Down, up and click come in that order; up goes to
// the one that got the down, wherever the pointer is. A drag goes to the nearest one that takes it; if that is not the
// pressed one, this gets its up at once and no click.
class PointerTarget : public Component {
 public:
  virtual void PointerDown(const Pointer&) {}
  virtual void PointerUp(const Pointer&) {}
  virtual void PointerClick(const Pointer&) {}
  virtual bool TakesDrag(Vec2 move) const { return false; }  // by the direction in which it begins
  virtual void Touched() {}  // a press on it or anything below it that may become its drag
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
  bool scrollable = true;  // off: drags do nothing
  // 0 is the start (top, left), 1 the end.
  float Normalized() const;
  void SetNormalized(float position);
  void Show(Rect* child);  // puts the child in the middle, as far as the ends allow, at once
  void Flick(Vec2 speed);  // lets the content glide, as a finger would
  void StopGliding() { velocity_ = {}; }
  Vec2 velocity() const { return velocity_; }  // of the content, design px a second
  CallbackList<> onMoved, onDragBegin, onDragEnd;
  bool TakesDrag(Vec2 move) const override;
  void Touched() override { StopGliding(); }
  void DragBegin(const Pointer&) override;
  void Drag(const Pointer&) override;
  void DragEnd(const Pointer&) override;
  void EachFrame() override;
  void WhenCreated() override;

 private:
  std::pair<Vec2, Vec2> Ends() const;
  Vec2 Inside(Vec2 place) const;  // the nearest place of the content that leaves no gap
  void MoveTo(Vec2 place);
  Vec2 velocity_;
  Vec2 moved_;  // by the finger since the last frame
  bool dragged_ = false;
  bool swings_ = false;  // let go and not at rest yet; else it never leaves its ends
};

// A line of text that the player types.
class TextInput : public PointerTarget {
 public:
  Optional<Text> label;
  Optional<Text> placeholder;
  int limit = 0;  // characters; 0: any number
  const std::string& text() const { return text_; }
  void SetText(const std::string& text);  // also tells onChanged
  void Focus();                           // takes it from the one that has it
  void Unfocus();
  static TextInput* Focused();  // gets what the keyboard sends, or null
  CallbackList<std::string> onChanged, onSubmit;
  void PointerClick(const Pointer&) override;
  void WhenCreated() override;
  void WhenDisabled() override;
  void Type(std::string_view typed);  // what the keyboard sends; "\n" submits
  void Erase();                       // the last character

 private:
  void Show();
  std::string text_;
};

}  // namespace engine
