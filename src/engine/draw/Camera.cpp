/*
 * Converts between screen px and world units, and keeps the enabled cameras in a list whose last
 * one is the main camera.
 */
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"

namespace engine {

FIELDS(Visual, Component, color, touchable)
FIELDS(Canvas, Component, layer, order, inherits, touchable)
FIELDS(CanvasGroup, Component, alpha, interactable, blocksTouch)
FIELDS(Mask, Component)
FIELDS(Camera, Component, size)

namespace {

std::vector<Camera*>& LiveCameras() {
  static std::vector<Camera*> cameras;
  return cameras;
}

}  // namespace

Camera* Camera::Main() { return LiveCameras().empty() ? nullptr : LiveCameras().back(); }

// The latest camera enabled becomes the main one; when it is disabled, the one before it takes
// over again.
void Camera::WhenEnabled() { LiveCameras().push_back(this); }

void Camera::WhenDisabled() { std::erase(LiveCameras(), this); }

// Screen y runs down and world y up: with 10 units over 1000 px, the top edge lies 5 units above
// the camera.
Vec2 Camera::ToWorld(Vec2 screen) const {
  float perPx = Units() / Screen::height;
  return object->Position() + Vec2{screen.x - Screen::width / 2.0f, Screen::height / 2.0f - screen.y} * perPx;
}

Vec2 Camera::ToScreen(Vec2 world) const {
  Vec2 away = (world - object->Position()) * (Screen::height / Units());
  return {Screen::width / 2.0f + away.x, Screen::height / 2.0f - away.y};
}

}  // namespace engine
