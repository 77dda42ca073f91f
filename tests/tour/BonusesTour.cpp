/*
 * Buys upgrades on the home tabs and checks that the next battle applies them. The tests write
 * items and levels straight into the player's data, tap through the purchases, and in two of the
 * three go on to a battle with GoFight, where units are compared with the plain values of their
 * cards. The remaining test stays at home and follows an announcement and a tutorial. Amounts
 * granted at the start of a test decide the numbers expected at its end, so they have to be
 * changed together.
 */
#include "Tour.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "cards/collection/CollectionData.h"
#include "cards/collection/CollectionInfoPopup.h"
#include "cards/techcore/TechCoreData.h"
#include "cards/techcore/TechCoreInfoView.h"
#include "cards/techcore/TechcoreAnnouncement.h"
#include "cards/techcore/TechcorePanel.h"
#include "cards/techcore/TechcoreTutorial.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "data/UnitInfoData.h"
#include "framework/frames/HudRoots.h"
#include "framework/widgets/Widgets.h"
#include "progression/profile/ProfileData.h"
#include "shop/GetMorePopup.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UStats.h"

using namespace Vastel;

namespace {

// The tech core and the class collection: what is bought on their tabs is there in the next battle.
class BonusesTour : public Tour {
 protected:
  void Buy(int node, int levels) {
    const Ref<TechcorePanel> panel = HomeHUD::Instance()->GetFrame<TechcorePanel>();
    // Scrolls to the section first so that its button can be reached. The node number serves both
    // as index into sections and as part of the button's name.
    panel->scroll->Show(panel->sections[node]->Get<Rect>());
    for (; levels > 0; levels--) Tap(Fmt("node{0}/btnUpgrade", node), 0.3f);
  }
  // Spawns straight from the prefab, so neither the offer nor the crystals have a say in which
  // unit appears.
  UBase* Recruit(int cardId) { return GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(cardId), {}); }
  void GoFight() {
    Tap("tabHome");
    ASSERT_TRUE(Player(*game).EnterBattle());
    game->Play(2);
  }
};

TEST_P(BonusesTour, TechCore) {
  ReachHome();
  GameRS::Ins()->Inv->Add(ConstantItemID::Techcore, 43);
  GameRS::Ins()->Profile->currentLv = 39;
  Tap("tabCore");
  Buy(0, 2);
  Tap("btnReset");
  // The reset must give back what the two levels of node 0 cost. The 45 is two more than the 43
  // added above, so two cores come from outside this test.
  EXPECT_EQ(GameRS::Ins()->TechCore->remainCore, 45);
  // These 21 levels stand behind the totals and the battle values checked below; a changed level
  // changes those numbers too.
  for (auto [node, levels] : {std::pair{5, 5}, {4, 1}, {3, 3}, {2, 5}, {1, 3}, {0, 4}}) Buy(node, levels);
  game->Play(0.5f);
  Look("techcore");

  Tap("btnInfo");
  const Ref<TechCoreInfoView> totals = HomeHUD::Instance()->GetFrame<TechcorePanel>()->infoBoard;
  // The enum value doubles as the row index in items. The 12 shown here has to match the
  // critChance bonus found in battle.
  EXPECT_EQ(totals->items[static_cast<int>(TechCoreType::CritRate)]->value->text, "+12%");
  Look("techcore_totals");
  Tap("board/btnClose");

  // Set directly, without a purchase, and before GoFight, because the checks that follow read the
  // battle started there.
  GameRS::Ins()->TechCore->items[7]->SetData(4);
  GoFight();
  const GameController* rules = GameManager::Instance()->controller;
  EXPECT_EQ(rules->crystal, 5 + 6);
  EXPECT_EQ(rules->refreshCount, 0);
  ASSERT_EQ(GameSpawn::Instance()->units.size(), 1u);
  UBase* veteran = GameSpawn::Instance()->units[0];
  // The card's own data serves as the yardstick, so the checks hold when a card is rebalanced.
  // Maximum MP is scaled where the others are raised by a sum: a card with 80 must come out at 60.
  const UnitInfoData& plain = *veteran->data->unitData;
  EXPECT_EQ(veteran->Rank, 2);
  EXPECT_EQ(veteran->Stat->critChance.Value(), plain.critChance + 12);
  EXPECT_EQ(veteran->Stat->critDamage.Value(), plain.critDamage + 25);
  EXPECT_EQ(veteran->data->GetStartMp(), plain.startMp + 75);
  EXPECT_FLOAT_EQ(veteran->data->GetMaxMp(), plain.maxMp * 0.75f);
  EXPECT_EQ(veteran->data->GetMpGain(), plain.mpGain + 5);

  Tap("card0/select");
  Look("techcore_pick");
  Tap("btnChoose", 3);
  const Ref<TacticSystem> tactics = TacticSystem::Instance();
  ASSERT_EQ(tactics->tacticUsing.size(), 1u);
  // One pick has to arrive with five stacks, not one.
  EXPECT_EQ(tactics->tacticUsing[0]->curStack, 5);
  EXPECT_EQ(tactics->Data->maxTacticUsable, 6);
}

TEST_P(BonusesTour, NewsAndFirstVisit) {
  ReachHome();
  // Gives the item a value that the announcement has to clear: after btnGoto its level must be -1.
  GameRS::Ins()->TechCore->items[0]->SetData(3);
  PopupHUD::Instance()->Show<TechcoreAnnouncement>();
  game->Play(0.5f);
  // Going back must not close the announcement, as btnNext is tapped right after it.
  game->PressBack();
  Tap("btnNext");
  Look("techcore_news");
  Tap("btnGoto");
  EXPECT_TRUE(GameRS::Ins()->Tut->Announcement1500);
  EXPECT_EQ(GameRS::Ins()->TechCore->items[0]->level, -1);

  const Ref<TechcorePanel> panel = HomeHUD::Instance()->GetFrameOnTop<TechcorePanel>();
  ASSERT_TRUE(panel);
  panel->tutorial->Open(*panel);
  game->Play(1);
  Glimpse("techcore_gift");
  game->PressBack();
  game->Play(2.4f);
  Look("techcore_hint");
  // Uses the result of game->Tap, since both taps have to be refused while the tutorial waits for
  // node 0. After that purchase tabHome must work again.
  EXPECT_FALSE(game->Tap("tabHome") || game->Tap("btnReset"));
  Tap("node0/btnUpgrade");
  EXPECT_FALSE(panel->IsTut());
  Tap("tabHome");
}

TEST_P(BonusesTour, Collection) {
  ReachHome();
  GameRS::Ins()->Conqueror->UZ = 3;
  ASSERT_TRUE(Player(*game).EnterBattle() && Player(*game).GoHome());
  game->Play(1);
  for (int card : {100, 101, 102, 103, 104, 106, 108, 109, 110, 118, 121, 122}) GameRS::Ins()->Inv->Add(card, 1);
  GameRS::Ins()->Inv->Add(ConstantItemID::CoinID, 1000);
  GameRS::Ins()->Inv->Add(ConstantItemID::Striker, 4);
  Tap("tabUnits");
  Look("collection");
  Tap("Energize/btnSelect");
  Look("collection_inactive");
  game->PressBack();
  game->Play(0.5f);

  Tap("Striker/btnSelect");
  const Ref<CollectionInfoPopup> popup = PopupHUD::Instance()->GetFrameOnTop<CollectionInfoPopup>();
  Tap("panel/btnUpgrade");
  // A copy, taken between the two upgrades, because the label moves on with the second. The value
  // promised here must then be the current one, both in the popup and in battle.
  const std::string promised = popup->txtUpgradeValueUp->text;
  Tap("panel/btnUpgrade");
  Tap("nextUnit");
  EXPECT_TRUE(popup->preUnit->interactable && !popup->nextUnit->interactable);
  Look("collection_class");
  Tap("panel/btnUpgrade");  // chips are missing
  EXPECT_EQ(popup->txtUpgradeCurrentValue->text, "+ " + promised);
  game->Play(2);
  Look("collection_short");
  ASSERT_TRUE(PopupHUD::Instance()->GetFrameOnTop<GetMorePopup>());
  game->PressBack();
  game->Play(0.5f);
  Tap("panel/btnClose");

  GoFight();
  UBase* striker = Recruit(101);
  // The bonus is added before the factor: an attack of 40 with a promised 10 gives 50 * 3 / 2 =
  // 75, not 70.
  EXPECT_EQ(striker->GetDamage(), (striker->data->unitData->atk + std::stoi(promised)) * 3 / 2);
}

ON_BOTH_SCREENS(BonusesTour);

}  // namespace
