#pragma once
#include <vector>

#include "data/views/InnerPanel.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

class CardData;
class PrepareCardItem;

// The kinds of enemies that wait in a stage.
class TowerModeEnemyScrollUI : public Component {
 public:
  std::vector<Ref<Image>> img;
  void UpdateUI(const std::vector<Sprite>& sprites);
};

// The two teams while they are put together, and the six slots of the one that is edited.
class TowerCardEquipment : public Component {
 public:
  std::vector<Ref<PrepareCardItem>> cards;  // one for each slot
  std::vector<Ref<ButtonBase>> btn;         // the same; a tap takes the card out
  bool isTeam1 = true;                      // the team that is edited
  std::vector<int> team1, team2;            // card ids
  Callback<> onChanged;

  void WhenCreated() override;
  void SetTeam(bool first);
  void Choose(int id);  // into the edited team, or out of it
  void Unequip(int index);
  void AutoEquip();  // the teams of the last entry
  void Sort();       // closes the gaps, which have the id 0
  bool Holds(bool first, int id) const;
  bool IsFull1() const;
  bool IsFull2() const;
  bool Playable() const { return IsFull1() && IsFull2(); }
  void Apply() const;

 private:
  std::vector<int>& Edited() { return isTeam1 ? team1 : team2; }
  void UpdateUI();
};

// A card that the player owns, and the team that it is in.
class TowerCardItemView : public ItemView<Ref<CardData>> {
 public:
  Ref<PrepareCardItem> face;
  Ref<SceneObject> team1, team2;  // it is in that team, while the other one is edited
  Ref<SceneObject> tick;
  Ref<ButtonBase> btnChoose;
  Ref<TowerCardEquipment> equipment;

  void AddEvent() override;
  void UpdateUI() override;
};

// Offers to start with the squads that have just won without losing a life.
class TowerSpecialOffer : public InnerPanel {
 public:
  Ref<ButtonBase> btnRefuse, btnAccept;

  void WhenCreated() override;
  void Open(Callback<> onAccept);
  void Accept();

 private:
  Callback<> onAccept_;
};

// Where a team is chosen for each hall and the stage is entered.
class TowerStartPopup : public LayoutView<Ref<CardData>, TowerCardItemView> {
 public:
  Ref<TowerSpecialOffer> offer;
  Ref<TowerModeEnemyScrollUI> enemyList;
  Ref<TowerCardEquipment> equipment;
  Ref<TabBase> btnTeam1, btnTeam2;
  Ref<ButtonBase> btnStartGame, btnClose;
  Ref<Text> floorName;

  void WhenCreated() override;
  void Open();
  void StartGame();

 protected:
  void PrepareRow(TowerCardItemView& cell) override { cell.equipment = equipment; }

 private:
  void UpdateUI();
  bool opened_ = false;  // since the home screen was loaded
};

}  // namespace Vastel
