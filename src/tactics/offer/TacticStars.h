#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The level of a tactic as a row of stars.
class TacticStars : public Component {
 public:
  std::vector<Ref<Image>> stars;
  Color held = Palette::Gold, missing = Palette::Night;
  void Show(int level, int levelAfterPick);
  void Pulse();  // what a pick would add

 private:
  int level_ = 0, levelAfterPick_ = 0;
  std::vector<Tween> pulses_;
};

}  // namespace Vastel
