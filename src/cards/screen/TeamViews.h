#pragma once
#include <vector>

#include "cards/screen/CardItemView.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/TutorialPointer.h"

namespace Vastel {

class SynergyButton;
// The tabs of the three teams, and the power of the chosen one.
class TeamTabs : public Component {
 public:
  std::vector<Ref<TabBase>> tabs;
  Ref<Text> powerValue;
  Callback<int> onChosen;

  void WhenCreated() override;
  void Show(int team);
};

// The card screen's team row. The team that it shows is the one that is edited and the one that fights.
class CardEquipmentView : public Component {
 public:
  std::vector<Ref<CardItemView>> cards;
  Ref<TeamTabs> teams;
  Ref<SynergyButton> synergyButton;
  Ref<TutorialPointer> hand;  // shows new players who of the team can grow

  void WhenCreated() override;
  void Initialize();
  void OpenTeam(int index);
  void UpdateUI();
  void UpdatePower();

 private:
  void UpdateItemView(EventKey::UIdSelected selected);
  void MergeSynergyEffect();
  void PointAtWhoCanGrow();
};

// Asks for the team and the slot that a card goes into. It never changes which team fights.
class EquipCardView : public Component {
 public:
  Ref<TeamTabs> teams;
  std::vector<Ref<CardItemView>> items;
  Ref<CardFace> itemSelected;
  Ref<SceneObject> equipped, hint;  // the card is in this team already; or what to do
  Ref<ButtonBase> closeButton;

  void WhenCreated() override;
  void Open(CardData* card, Callback<> onEquipped, Callback<> onClosed);
  void Hide() { object->SetActive(false); }

 private:
  void OpenTeam(int index);
  void ShowGain(const CardItemView& slot);
  void OnEquip(int slot);
  void Close();

  Ref<CardData> card_;
  int cteam_ = 0;
  Callback<> onEquipped_, onClosed_;
};

}  // namespace Vastel
