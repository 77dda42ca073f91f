#pragma once
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

class TacticItemData;
class TacticStars;

// A tactic in force as the pause screen shows it; hidden without one.
class TacticDisplayItem : public Component {
 public:
  Ref<Image> Icon;
  Ref<Text> tacticName, tacticDes;
  Ref<TacticStars> stars;
  void Show(TacticItemData* tactic);
};

}  // namespace Vastel
