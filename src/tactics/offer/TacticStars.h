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
  void Show(int level, int levelAfterPick);  // what a pick would add pulses

 private:
  std::vector<Tween> pulses_;
};

}  // namespace Vastel
