#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Math.h"

namespace engine {

class SceneObject;

// The running program: a window with a player in front of it, or the same engine without one, on a clock that a test
// moves as fast as the machine can.
class Game {
 public:
  struct Options {
    std::string content = "content";
    std::string data;  // folder of saves and preferences; empty: the system's usual place
    bool window = true;
    int width = 1080, height = 2400;
    int firstScene = 0;  // -1: none
  };
  explicit Game(const Options& options);
  ~Game();
  Game(const Game&) = delete;

  // With a window: until the player quits. Answers the exit code.
  int Run();

  // Without one:
  void Step(float seconds = 1 / 60.0f);  // one frame
  void Play(float seconds);              // many frames of 1/60 s
  // Frames until the condition holds. Answers false after `limit` seconds of play.
  template <class F>
  bool PlayUntil(F condition, float limit = 30) {
    for (float t = 0; t < limit; t += 1 / 60.0f) {
      if (condition()) return true;
      Step();
    }
    return condition();
  }
  // Presses and lets go, with frames in between, as a finger would.
  void TapAt(Vec2 screen);
  void TapWorld(Vec2 world);
  // The first visible object of that name, or "parent/name"; false when there is none or something covers it.
  bool Tap(std::string_view name);
  void Drag(Vec2 fromScreen, Vec2 toScreen, float seconds = 0.3f);
  void DragWorld(Vec2 from, Vec2 to, float seconds = 0.3f);
  void PressBack();
  void SavePicture(const std::string& pngFile);  // what a player would see now

 private:
  class Window;
  std::unique_ptr<Window> window_;
  std::unique_ptr<class Painter> picture_;  // made when the first picture is asked for
};

}  // namespace engine
