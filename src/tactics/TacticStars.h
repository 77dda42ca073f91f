#pragma once
#include <vector>

#include "engine/Tween.h"
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// The level of a tactic as a row of stars.
class TacticStars : public Component {
 public:
  std::vector<Ref<Image>> stars;
  Color held = Color::Hex(0xffc93c), missing = Color::Hex(0x2e2469);
  void Show(int level, int levelAfterPick);  // what a pick would add pulses

 private:
  std::vector<Tween> pulses_;
};

}  // namespace Vastel
