#pragma once
#include <vector>

#include "framework/widgets/ListViews.h"

namespace Vastel {

class CardData;
class TeamTabs;

// A card of the team that goes into battle, with its price in crystals.
class PrepareCardItem : public ItemView<Ref<CardData>> {
 public:
  Ref<Text> cardLevel;  // the price
  Ref<Figure> unitIcon;
  Ref<Image> unitFrame, light;
  void UpdateUI() override;
};

// The choice of a team before a battle: three tabs, and the cards and the power of the one that goes.
class SquadFrame : public Component {
 public:
  std::vector<Ref<PrepareCardItem>> cards;
  Ref<TeamTabs> teams;
  Callback<> onOpened;  // a team, by its tab

  void WhenCreated() override;
  void UpdateUI();           // opens the battle team
  void OpenTeam(int index);  // it becomes the battle team, if it is full
};

}  // namespace Vastel
