/*
 * Stages a campaign battle's tactic offer, its victory and its defeat, and takes pictures of them.
 * No wave is fought: each test enters a zone through the fixture, and the endings are forced by
 * writing currentWave and then calling Win or ShowLose. From there on the tests only let time pass
 * and tap, so what a picture shows depends on the seconds played before it.
 */
#include "Tour.h"
#include "battle/flow/GameManager.h"
#include "battle/screens/IngameHUD.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "framework/frames/HudRoots.h"
#include "modes/results/ResultPopup.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

// What a campaign battle offers and how it ends, on a tall and on a short screen.
class ResultTour : public Tour {
 protected:
  // Hides Tour's EnterBattle, which is not virtual, so that a plain call in these tests also
  // brings two rerolls.
  void EnterBattle(int zone) {
    Tour::EnterBattle(zone);
    GameRS::Ins()->Inv->Add(ConstantItemID::TacticReroll, 2);
  }
};

TEST_P(ResultTour, TacticsAndVictory) {
  EnterBattle(3);
  TacticData* catalogue = TacticSystem::Instance()->Data;
  catalogue->noneOwner = {catalogue->all[6], catalogue->all[17], catalogue->all[18]};  // those with the longest texts
  IngameHUD::Instance()->ShowNamed("TacticPopup");
  game->Play(2);
  Look("tactic_offer");
  ASSERT_TRUE(game->Tap("card1/btnInfo"));  // turns it round
  ASSERT_TRUE(game->Tap("card0/select"));
  game->Play(0.5f);
  Look("tactic_selected");
  ASSERT_TRUE(game->Tap("btnChoose"));
  game->Play(3);

  ZoneData* zone = GameRS::Ins()->Conqueror->cz;
  zone->currentWave = zone->Waves();
  GameManager::Instance()->Win();
  GameRS::Ins()->Conqueror->UnlockNextZone();
  // Each wait counts from the previous picture, not from the win: 2_title comes after 0.5 + 0.9 =
  // 1.4 seconds and 5_level after 4.
  for (auto [name, seconds] :
       {std::pair{"1_sun", 0.5f}, {"2_title", 0.9f}, {"3_moves", 0.8f}, {"4_level", 0.8f}, {"5_level", 1}}) {
    game->Play(seconds);
    Look(Fmt("win_{0}", name));
  }
  game->Play(1);
  Look("win_6_level_up");
  ASSERT_TRUE(game->Tap("closeButton"));
  game->Play(5);
  Look("win_7_rewards");
  ASSERT_TRUE(game->Tap("homeButton"));
  game->Play(3);
  Look("home_again");
  PopupHUD::Instance()->ShowNamed("LevelSystemPopup");
  game->Play(1);
  Look("level_rewards");
}

TEST_P(ResultTour, AWinAtTheLastStarWithEveryCard) {
  EnterBattle(9);
  for (const auto& card : GameRS::Ins()->Cards->cards) card->SetOwner();
  GameRS::Ins()->Conqueror->cz->currentWave = GameRS::Ins()->Conqueror->cz->Waves();
  GameManager::Instance()->Win();
  // The loop below ends at the first tap that fails, so a closeButton that has not appeared yet
  // would end it at once and leave the levels open.
  game->Play(6);
  while (game->Tap("closeButton")) game->Play(2);  // the levels
  game->Play(5);
  Look("win_8_many_rewards");
  EXPECT_FLOAT_EQ(IngameHUD::Instance()->GetFrameOnTop<ResultPopup>()->scroll->Normalized(), 1) << "the best are last";
}

TEST_P(ResultTour, Defeat) {
  EnterBattle(0);
  GameRS::Ins()->Conqueror->cz->currentWave = 4;
  GameManager::Instance()->ShowLose();
  for (auto [name, seconds] : {std::pair{"1_night", 1.2f}, {"2_end", 7}}) {
    game->Play(seconds);
    Look(Fmt("lose_{0}", name));
  }
}

ON_BOTH_SCREENS(ResultTour);

}  // namespace Vastel
