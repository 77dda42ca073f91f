#pragma once
#include "engine/draw/Visuals.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class ButtonBase;
class TacticItemData;
class TacticStars;

// A tactic in force as the pause screen shows it; hidden without one.
class TacticDisplayItem : public ItemView<Ref<TacticItemData>> {
 public:
  Ref<Image> Icon;
  Ref<Text> tacticName, tacticDes;
  Ref<TacticStars> stars;
  Ref<ButtonBase> btnCheat;  // unseen, and there for developers only

  void AddEvent() override;
  void UpdateUI() override;
  void CheatUplevel();
};

}  // namespace Vastel
