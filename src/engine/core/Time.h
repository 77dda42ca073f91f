#pragma once

namespace engine {

// The clock of the running frame. Seconds.
struct Time {
  static inline float delta = 0;      // since the last frame, scaled
  static inline float realDelta = 0;  // the same, not scaled; never more than 0.1
  static inline double now = 0;       // scaled time since the start
  static inline double real = 0;      // real time since the start
  static inline float scale = 1;      // 0 while the game is paused
  static inline long frame = 0;
  static constexpr float kStep = 0.02f;  // length of a fixed step
};

}  // namespace engine
