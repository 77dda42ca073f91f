#pragma once
#include "engine/Layout.h"
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// Steps with widgets that several screens take.
struct UIHelper {
  static void SetAlpha(Visual* graphic, float alpha) { graphic->color.a = alpha; }
  // Whether two widgets meet from top to bottom, or from left to right. Touching is enough.
  static bool InVisible(const Rect* source, const Rect* target, bool isHorizon);
  // Where a list stands, from 0 to 1, when a child is in the middle of the view.
  static float GetVerticalNormalizedPositionAt(ScrollView* scroll, Rect* target);
  static float GetHorizotalNormalizedPositionAt(ScrollView* scroll, Rect* target) {
    return GetVerticalNormalizedPositionAt(scroll, target);
  }
  // Scrolls there over some time.
  static void FocusAt(ScrollView* scroll, Rect* child, float time);
  static void FocusAt(ScrollView* scroll, float endValue, float time);
};

struct EngineHelper {
  static constexpr Vec2 Down{0.03f, -0.97f};  // a little off straight down
  // Whole numbers of progress: 2.5 is 3, 2.49 is 2, and what is below 0 is cut.
  static int ConvertToInt(double value) {
    return static_cast<int>(value) + (static_cast<int>(value * 10) % 10 > 4 ? 1 : 0);
  }
  static void DelayWait(Component* component, float delay, Callback<> onComplete);  // seconds of play
  static void DelayFrame(Component* component, int numberFrame, Callback<> onComplete);
};

// Taps on the battle itself, beside all widgets.
struct InputUtils {
  static bool IsPointerOverUIObject();
  static bool MouseButtonDown() { return PointerDown(); }
  static bool PointerDown();
  static bool PointerUp();
};

struct Networks {
  static bool IsInternetAvaiable();
};

}  // namespace Vastel
