#pragma once
#include "battle/board/SPA.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Goes two steps of the way that fighters walk, at any time.
class SA : public WaySearch<SA> {
 public:
  BackgroundHitBox* UCaculator(BackgroundHitBox* source, BackgroundHitBox* des);
};

}  // namespace Vastel
