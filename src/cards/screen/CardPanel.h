#pragma once
#include "cards/screen/CardCollectionView.h"
#include "cards/screen/TeamViews.h"

namespace Vastel {

// The team row over the collection.
class UnitTabView : public Component {
 public:
  Ref<CardEquipmentView> unitEquipment;
  Ref<CardCollectionView> unitCollection;

  void WhenCreated() override;
  void Initialize();
  void UpdateUI();
};

// The home tab where the player looks at the cards and builds three teams of them.
class CardPanel : public TweenFrame {
 public:
  Ref<UnitTabView> unitTab;
  Ref<EquipCardView> equipView;
  Ref<ButtonBase> gearButton;
  Ref<SceneObject> tutorialGroup, focusCard, tutHand1, focusCard2;

  static Ref<CardPanel> Current();  // empty unless it is the chosen tab
  static void CheckTabDot();        // the toolbar's, after the team or its cards have changed

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnVisible(bool status) override;
  void ShowEquipView(CardData* card);
  void HideEquipView();

  // The tutorial points at a card, then at its information button. It ends when the information opens.
  void TutFocusCard();
  bool TutHideFocusCard();  // false when it was not running
  bool TutPointsAtTeam() const { return unitTab->unitEquipment->hand->object->activeSelf(); }

 private:
  void TutScroll();
  void TutPointAtCard();
  void TutorialOnChooseCard(EventKey::OnChooseItemCard chosen);
};

}  // namespace Vastel
