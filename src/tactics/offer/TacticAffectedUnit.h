#pragma once
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class ButtonBase;
class CardData;
class TacticItemData;

// A unit of the team in the offer: bright when the chosen tactic helps it.
class TacticAffectedUnitItem : public Component {
 public:
  Ref<Figure> unitIcon;
  Ref<Image> classIcon;
  Ref<Text> txtCost;
  void Init(CardData* card);
  void UpdateUI(const TacticItemData& tactic);

 private:
  static constexpr float kFaint = 0.2f;  // alpha
  bool Helps(const TacticItemData& tactic) const;
  Ref<CardData> card_;
};

// Whom the chosen tactic helps: units of the team, or some words.
class TacticAffectedUnit : public Component {
 public:
  std::vector<Ref<TacticAffectedUnitItem>> items;  // by slot of the team
  Ref<SceneObject> itemGroup, textGroup;
  Ref<Text> textValue;
  void ShowTeam();  // nobody is helped yet
  void UpdateUI(const TacticItemData& tactic);
};

// The tactics that are held, and the place that is still locked.
class TacticChosen : public Component {
 public:
  std::vector<Ref<Image>> items;
  Ref<CanvasGroup> group;
  Ref<ButtonBase> btnLock;
  Ref<SceneObject> lockInfo;  // says how to open it
  void WhenCreated() override;
  void UpdateUI();
  void ReloadUI();

 private:
  void OpenLockGroup();  // or closes it
};

}  // namespace Vastel
