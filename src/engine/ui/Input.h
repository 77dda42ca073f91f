#pragma once
#include <string_view>
#include <vector>

#include "engine/ui/Layout.h"

namespace engine {

// Fingers and keys. On a desktop the left mouse button is the first finger. One switch turns everything off, pointers
// on widgets included; the last call wins. Fingers that are down when it is switched off are let go without a click.
// A finger goes down or up at most once a frame, and moves in no such frame, so that whoever looks at the touches sees
// both and where: what came quicker waits for the next frame, in its order.
class Input {
 public:
  enum class Phase { Began, Moved, Held, Ended };
  struct Touch {
    int id;
    Phase phase;
    Vec2 screen;  // px, y down from the upper left corner
  };
  static void SetOn(bool on);
  static bool IsOn();
  static const std::vector<Touch>& Touches();  // of this frame; empty while input is off
  static bool BackPressed();                   // in this frame: escape, or the phone's back key
  static bool OverWidget(Vec2 screen);         // a touchable visual of a screen lies there
  static PointerTarget* TargetAt(Vec2 screen);
  // A player's finger means what lay under it a moment ago. So what has appeared or moved there within the last 0.3 s
  // takes no tap, unless QuickTaps say otherwise. A test looks before it taps and leaves this off.
  static inline bool ofPlayer = false;

  // What the window, or a test in its place, reports.
  static void PressAt(Vec2 screen, int id = 0);
  static void MoveTo(Vec2 screen, int id = 0);
  static void ReleaseAt(Vec2 screen, int id = 0);
  static void PressBack();
  static void TypeText(std::string_view text);
  static void EraseText();
  static void Deliver();  // once a frame, before everything else that moves
};

// What lies below it takes a player's taps from the moment it appears, as a battle's cards do.
class QuickTaps : public Component {};

}  // namespace engine
