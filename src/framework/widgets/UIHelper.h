#pragma once
#include <array>

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "engine/ui/Layout.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Steps with widgets that several screens take.
struct UIHelper {
  static void SetAlpha(Visual* graphic, float alpha) { graphic->color.a = alpha; }
  static void SetGrey(Image* graphic, bool isOn, bool isMask = false) {
    graphic->look = isOn ? Look::Grey : Look::Plain;
  }
  // Whether two widgets meet from top to bottom, or from left to right. Touching is enough.
  static bool InVisible(const Rect* source, const Rect* target, bool isHorizon);
  // The box around a widget, in the space of another object. Empty without a widget.
  static Box TransformBoundsTo(const Rect* source, const SceneObject* target);

  // Where a list stands. Here positions rise as coordinates do: 0 is its left or its lower end, 1 its right end or its
  // top. ScrollView::Normalized counts from the top instead.
  static float NormalizedPosition(const ScrollView* scroll);
  static void SetNormalizedPosition(ScrollView* scroll, float position);
  // As a part of the way that the list can be scrolled; axis 0 is across, 1 up and down.
  static float NormalizeScrollDistance(const ScrollView* scroll, int axis, float distance);
  // Where it stands when a child is in the middle of the view, as far as its ends allow.
  static float GetVerticalNormalizedPositionAt(const ScrollView* scroll, const Rect* target);
  static float GetHorizotalNormalizedPositionAt(const ScrollView* scroll, const Rect* target);
};

// Changes of one coordinate that leave the other alone. The world is flat: depth is a matter of sorting layers.
struct RectTransformExtension {
  static Rect* rectTransform(const Component* comp) { return Rect::Of(comp->object); }
  static void SetColor(Visual* graphic, Color color) { graphic->color = color; }
  static void SetAlpha(Visual* sprite, float alpha) { UIHelper::SetAlpha(sprite, alpha); }
  static void SetScaleX(SceneObject* trans, float value) { trans->local.scale.x = value; }
  static void SetScaleY(SceneObject* trans, float value) { trans->local.scale.y = value; }
  static void SetAnchorXPosition(Rect* rect, float x) { rect->SetAnchoredPosition({x, rect->anchoredPosition().y}); }
  static void SetAnchorYPosition(Rect* rect, float y) { rect->SetAnchoredPosition({rect->anchoredPosition().x, y}); }
  static void SetSizeDeltaX(Rect* rect, float x) { rect->SetSizeDelta({x, rect->sizeDelta().y}); }
  static void SetPositionX(SceneObject* trans, float value) { trans->SetPosition({value, trans->Position().y}); }
  static void SetPositionY(SceneObject* trans, float value) { trans->SetPosition({trans->Position().x, value}); }
  static void SetLocalPositionX(SceneObject* trans, float value) { trans->local.position.x = value; }
  static void SetLocalPositionY(SceneObject* trans, float value) { trans->local.position.y = value; }
  static void SetLocalRotateZ(SceneObject* trans, float degrees) { trans->local.rotation = degrees; }
  static void SetRotationZ(SceneObject* trans, float degrees) { SetLocalRotateZ(trans, degrees); }

  // In the world: lower left, upper left, upper right, lower right.
  static std::array<Vec2, 4> GetCorners(const Rect* rect);
  static float MinY(const Rect* rect) { return GetCorners(rect)[0].y; }
  static float MaxY(const Rect* rect) { return GetCorners(rect)[1].y; }

  // Scrolls a list over some time: until a child is in the middle, or to a position as UIHelper counts it.
  static Tween FocusAt(ScrollView* scroll, const Rect* rt, float time);
  static Tween FocusAt(ScrollView* scroll, float endValue, float time);
};

// Taps on the battle itself, beside all widgets.
struct InputUtils {
  static bool IsPointerOverUIObject();
  static bool MouseButtonDown();  // the first finger, also beside others
  static bool PointerDown();
  static bool PointerUp();
};

struct Networks {
  static bool IsInternetAvaiable();
};

}  // namespace Vastel
