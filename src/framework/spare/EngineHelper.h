#pragma once
#include <concepts>
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Takes away the trail of something that jumps from one place to another.
class HideTrail : public Component {
 public:
  Ref<Particles> trail;
  void Hide() { trail->Stop(true); }
  void Show();

 private:
  Routine ShowSoon();
};

// Small steps with objects, numbers and time.
struct EngineHelper {
  static constexpr Vec2 Down{0.03f, -0.97f};  // a little off straight down

  template <std::derived_from<Visual> T>
  static T* ChangeAlpha(T* g, float newAlpha) {
    return ChangeColor(g, g->color.WithAlpha(newAlpha));
  }
  template <std::derived_from<Visual> T>
  static T* ChangeColor(T* g, Color color) {
    g->color = color;
    return g;
  }
  static Particles* ChangeColorParticle(Particles* g, Color color) {
    return ChangeColor(g, color.WithAlpha(g->color.a));
  }
  static void HideTrail(Particles* trail);
  static void ShowTrail(Particles* trail);
  static void Scale(SceneObject* transform, float scale) { transform->local.scale = {scale, scale}; }
  static void RotateLocalEuler(SceneObject* transform, float angle) { transform->local.rotation = angle; }

  template <class T>
  static std::vector<T> Clone(std::vector<T> listToClone) {
    for (T& element : listToClone) element = element->Clone();
    return listToClone;
  }
  // Whole numbers of progress: 2.5 is 3, 2.49 is 2, and what is below 0 is cut.
  static int ConvertToInt(std::floating_point auto value) {
    return static_cast<int>(value) + (static_cast<int>(value * 10) % 10 > 4 ? 1 : 0);
  }
  template <class T>
  static T PositiveOrDefault(T value, T defaultValue) {
    return value < 0 ? defaultValue : value;
  }
  static auto Positive(auto value) { return PositiveOrDefault(value, decltype(value){}); }
  static void Positive(double value, Callback<> action) { CompareAB(value, 0, action); }
  static void CompareAB(double value1, double value2, Callback<> action) {
    if (value1 > value2) action();
  }

  // Both end when the component's object is hidden.
  static void DelayWait(Component* component, float delay, Callback<> onComplete);  // seconds of play
  static void DelayFrame(Component* component, int numberFrame, Callback<> onComplete);
};

struct CameraHelper {
  static engine::Camera* Camera() { return engine::Camera::Main(); }
};

}  // namespace Vastel
