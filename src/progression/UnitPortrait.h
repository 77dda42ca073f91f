#pragma once

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A unit on a disc in its faction's colour.
class UnitPortrait : public Component {
 public:
  Ref<Figure> figure;

  void ShowCard(int cardId);
};

}  // namespace Vastel
