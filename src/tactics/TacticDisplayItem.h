#pragma once
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

class TacticItemData;

// A tactic in force as the pause screen shows it; empty without one.
class TacticDisplayItem : public Component {
 public:
  Ref<Image> icon;
  Ref<Text> level, des;
  void Show(TacticItemData* tactic);
};

}  // namespace Vastel
