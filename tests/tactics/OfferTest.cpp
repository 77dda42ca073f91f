/*
 * Checks which tactics are offered, how their levels rise and what choosing one does. The
 * catalogue keeps the tactics that can still come, the popup deals three cards from them, and a
 * choice goes to the tactic system and the counters. Fillers from the backup list step in when the
 * others run out. Some tests ask the popup for cards directly, others tap through it like a
 * player.
 */
#include <set>

#include "battle/flow/GameCounter.h"
#include "battle/flow/SaveSquadData.h"
#include "framework/frames/HUD.h"
#include "tactics/Tactics.h"
#include "tactics/offer/TacticPopup.h"

using namespace Vastel;

class OfferTest : public TacticsTest {
 protected:
  // Builds a screen by hand, as the popup is shown by name on a HUDLayer.
  void SetUp() override {
    TacticsTest::SetUp();
    auto* screen = new SceneObject("screen");
    screen->Add<Rect>();
    screen->Add<ScreenRoot>();
    screen->Add<Canvas>()->layer = Canvas::Layer::UI;
    layer = screen->Add<HUDLayer>();
  }
  // Also returns a popup that has closed itself in the meantime, so a caller may have to look at
  // Showed.
  TacticPopup* Open() {
    auto* popup = static_cast<TacticPopup*>(layer->ShowNamed("TacticPopup"));
    Play(2);
    return popup;
  }
  std::multiset<int> Deal(TacticPopup* popup) {
    // The popup remembers the cards it has dealt; forgetting them makes this a fresh deal. The
    // multiset keeps cards that come twice, and a missing card makes it smaller.
    popup->ids.clear();
    std::multiset<int> ids;
    for (int i = 0; i < 3; i++)
      if (TacticItemData* tactic = popup->GetTacticItem(i)) ids.insert(tactic->Id);
    return ids;
  }
  Ref<HUDLayer> layer;
};

TEST_F(OfferTest, EveryTacticCanComeAndEachOfItsStarsIsWorthSomething) {
  ASSERT_EQ(catalogue->all.size(), 38u);
  for (int id = 0; id < 38; id++) EXPECT_EQ(Tactic(id)->Id, id);
  size_t offered = 0;
  for (const TacticData::List* tactics : {&catalogue->common, &catalogue->modern, &catalogue->future,
                                          &catalogue->raider, &catalogue->imperial, &catalogue->beast})
    offered += tactics->size();
  EXPECT_EQ(offered, catalogue->all.size());
  for (TacticItemData* tactic : catalogue->all) {
    std::set<std::string> texts;
    // The tactic's own level is the loop counter, and five levels must give five different texts.
    for (tactic->curStack = 1; tactic->curStack <= 5; tactic->curStack++) texts.insert(tactic->GetDesAtPause());
    EXPECT_EQ(texts.size(), 5u) << tactic->Name;
  }
}

TEST_F(OfferTest, LevelsAndWhatTheyAreWorth) {
  TacticItemData* tactic = Tactic(1);
  tactic->Value = Tactic(2)->Value = {10, 15, 20, 25, 40};
  Tactic(0)->Value = {5, 17};
  // The step counts just for the first taking: from 0 it leads to level 2, worth 15, and the next
  // one adds a single level. GetValue1 tells beforehand what the taking will give.
  tactic->step = 1;
  EXPECT_EQ(tactic->GetValue1(), 15);
  catalogue->Destack(tactic);
  EXPECT_EQ(tactic->curStack, 2);
  EXPECT_EQ(tactic->GetValue(), 15);
  catalogue->Destack(tactic);
  EXPECT_EQ(tactic->curStack, 3);

  system->Step = TacticSystem::kFirstPick;
  EXPECT_EQ(Tactic(2)->GetValue1(), 40);
  EXPECT_EQ(Tactic(21)->GetDes(), Tactic(21)->Des.back());  // its numbers stand in its texts
  // The first pick jumps to level 5, the top, so the tactic leaves the list of those that can
  // still rise.
  catalogue->Destack(Tactic(2));
  EXPECT_EQ(Tactic(2)->curStack, 5);
  EXPECT_EQ(std::count(catalogue->owner.begin(), catalogue->owner.end(), Ref<TacticItemData>(Tactic(2))), 0);

  system->Step = 1;
  // Beyond the end of Value the last entry holds, here 17.
  Take(0, 7);  // a filler has more levels than values
  EXPECT_EQ(Tactic(0)->GetDesAtPause(), "<color=#FFCD1C>17 Crystals</color> received");
}

TEST_F(OfferTest, CardsDifferWhileTheyCan) {
  TacticPopup* popup = Open();
  for (int deal = 0; deal < 200; deal++) {
    std::multiset<int> ids = Deal(popup);
    ASSERT_EQ(ids.size(), 3u);
    // The same card may come twice in a deal if it is a filler.
    for (int id : ids) EXPECT_TRUE(ids.count(id) == 1 || Tactic(id)->Stack >= TacticItemData::kFiller) << id;
  }
  // With five tactics taken, the deals stay among these five.
  for (int id : {1, 2, 3, 7, 8}) Take(id);
  for (int deal = 0; deal < 50; deal++)
    for (int id : Deal(popup)) EXPECT_GT(Tactic(id)->curStack, 0) << "no sixth one";
  // Four of them reach level 5 and drop out, so all three cards show the last one. Once that is
  // full too, fillers follow, and without a backup nothing is left.
  for (int id : {1, 2, 3, 7}) Take(id, 4);
  EXPECT_EQ(Deal(popup), (std::multiset<int>{8, 8, 8}));
  Take(8, 4);
  for (int id : Deal(popup)) EXPECT_GE(Tactic(id)->Stack, TacticItemData::kFiller);
  catalogue->backup.clear();
  EXPECT_TRUE(Deal(popup).empty());
}

TEST_F(OfferTest, AFamousFriendComesToThoseWhoTriedBefore) {
  GameRS::Ins()->Conqueror->SetCurrentZoneIndex(0);
  ZoneData* zone = GameRS::Ins()->Conqueror->cz;
  TacticPopup* popup = Open();
  // The number of plays is also the number of cards expected: none for a first try, one after it.
  for (int plays : {0, 1}) {
    zone->NumberPlay = plays;
    catalogue->AssignUsable();
    EXPECT_EQ(Deal(popup).count(TacticData::kForeignUnit), plays) << plays;
  }
  GameRS::Ins()->Inv->Add(ConstantItemID::TacticReroll, 1);
  popup->RerollByItem();
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::TacticReroll), 0);
  // A reroll uses up the item, and the friend doesn't come a second time.
  EXPECT_EQ(Deal(popup).count(TacticData::kForeignUnit), 0u);
}

TEST_F(OfferTest, OneIsTakenAndCounted) {
  TacticPopup* popup = Open();
  // Going back must not close the popup, since a tactic has to be chosen.
  EXPECT_EQ(popup->OnBack(), popup);
  ASSERT_TRUE(game->Tap("card1"));
  Play(0.3f);
  ASSERT_TRUE(game->Tap("btnChoose"));
  EXPECT_EQ(system->tacticUsing.size(), 1u);
  EXPECT_EQ(system->tacticUsing[0]->curStack, 1);
  // The tactic is taken at once, while the popup closes a little later.
  EXPECT_TRUE(popup->Showed);
  Play(2);
  EXPECT_FALSE(popup->Showed);
  EXPECT_EQ(GameCounter::Instance()->tacticCount, 1);
  EXPECT_FALSE(GameCounter::Instance()->is5TacticDifferent);
}

TEST_F(OfferTest, ThePickBeforeTheBattleCountsOnceAsAHighTactic) {
  system->Step = TacticSystem::kFirstPick;
  Open();
  ASSERT_TRUE(game->Tap("card0") && game->Tap("btnChoose"));
  Play(2);
  EXPECT_EQ(system->tacticUsing.at(0)->curStack, 5);
  // The step falls back to 1, so later picks rise by single levels.
  EXPECT_EQ(system->Step, 1);
  EXPECT_EQ(GameCounter::Instance()->isTacticLevel3, 1);
}

TEST_F(OfferTest, WithTooFewTacticsThePlayerIsNotStuck) {
  catalogue->noneOwner = {Tactic(1)};
  TacticPopup* popup = Open();
  EXPECT_EQ(Deal(popup), (std::multiset<int>{1, 1, 1}));
  popup->Hide();
  Play(1);
  catalogue->noneOwner = catalogue->backup = {};
  // With both lists empty the popup closes by itself, and the saved run no longer waits for a
  // choice.
  EXPECT_FALSE(Open()->Showed);
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->tactic.Choice);
}
