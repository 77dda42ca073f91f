/*
 * Claims the daily challenge's chests, and takes two teams through a tower stage to its rewards.
 * Some progress is written straight into the game's data, and the home scene is then loaded again
 * or the popup opened afterwards, so that the screens show it. The tower test is one chain: the
 * teams picked by TapCard must win the stage, and the claims at the end rest on that win.
 */
#include "Tour.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/SceneLoader.h"
#include "framework/frames/HudRoots.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/tower/TowerModeData.h"
#include "modes/tower/TowerModePopup.h"
#include "modes/tower/TowerStartPopup.h"

namespace Vastel {

// The daily challenge, and the tower as a developer sees it.
class TowerTour : public Tour {
 protected:
  TowerTour() : Tour("modes_") {}
  ~TowerTour() override { unsetenv("IRONVALE_DEVELOPER"); }
  void ReloadHome() {
    SceneLoader::Instance()->LoadHomeScene();
    game->Play(3);
  }
  void CloseRewards() {
    game->Play(2);
    game->PressBack();
    game->Play(1);
  }
  // The index is the card's place in the start popup's list, not its id.
  void TapCard(int index) {
    TowerStartPopup* start = PopupHUD::Instance()->GetFrame<TowerModePopup>()->startPopup;
    game->TapWorld(start->items.at(index)->object->Position());
    game->Play(0.4f);
  }
};

TEST_P(TowerTour, TheChallengesChestsAreOpened) {
  ReachHome();
  // At first neither mode can be entered. The challenge's button works only after a later zone is
  // chosen and home is loaded again.
  EXPECT_FALSE(game->Tap("btnDailyChallenge"));
  EXPECT_FALSE(game->Tap("towerMode"));
  Player::ChooseZone(3, 0);
  DailyChallengeData* challenge = GameRS::Ins()->DailyChallengeData;
  // The wave that chests[1] asks for is enough to claim chest0.
  challenge->RecordWave(challenge->chests[1].waveReward);
  ReloadHome();
  Tap("btnDailyChallenge", 1);
  Tap("chest0/buttonChest");
  CloseRewards();
  EXPECT_TRUE(challenge->chests[0].rewarded);
  Tap("chest2/buttonChest");
  Look("challenge");
  Tap("closeGroup/buttonInfo");
  Look("challenge_rules");
  Tap("buttonCloseInfo");
  Tap("btnStartGame");
  EXPECT_EQ(challenge->remainningEntry, 1);
}

TEST_P(TowerTour, AStageIsClimbedAndPaid) {
  setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1);
  ReachHome();
  // Ids 100 to 115 are 16 cards, more than the 12 that two teams of six need.
  for (int id = 100; id < 116; id++) GameRS::Ins()->Cards->GetCard(id)->SetOwner();
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  Tap("towerMode", 1.5f);
  Tap("btnStart");
  for (int card = 0; card < 7; card++) TapCard(card);  // the seventh finds no slot
  Tap("btnTeam2", 2);
  // Card 5 is refused, so 6 to 10 fill five of the six places. The start must then fail without
  // costing a ticket, until card 11 completes the team.
  for (int card = 5; card < 11; card++) TapCard(card);  // the first is in the other team
  Look("tower_teams");
  Tap("startPopup/btnStartGame");
  EXPECT_EQ(tower->currentTicket, 3) << "one card is missing";
  TapCard(11);
  Tap("startPopup/btnStartGame", 7);
  EXPECT_EQ(tower->team2.size(), 6u);
  Look("tower_offer");

  Player player(*game);
  ASSERT_TRUE(player.AnswerChallenge(/*accept=*/true));
  player.SetUp();
  Tap("startGameButton");
  Look("tower_ready");
  Tap("panel/btnClose");
  // The limit of eight tries ends the loop even if the team never gets to room 3.
  for (int tries = 0; tries < 8 && tower->CStage().currentRoom < 3; tries++) player.PlayWaves(1);
  game->Play(6);
  if (player.IsOffered()) player.TakeTactic();
  game->Play(2);
  Tap("startGameButton", 3);
  Glimpse("tower_boss");
  // The result is not checked here: a fight that is lost or takes over 40 seconds shows in
  // unlockedStage below.
  game->PlayUntil([&] { return player.IsOver(); }, 40);
  game->Play(7);
  Look("tower_result");
  ASSERT_TRUE(player.GoHome());
  ASSERT_EQ(tower->unlockedStage, 1) << "the first stage is won without upgrades";

  // Written while the tower's popup is closed, so that it opens with these results.
  tower->stages1[0].highCore = 3;
  tower->stages1[1].highCore = 2;
  tower->CanKeepSquad = true;
  game->Play(1);
  Tap("towerMode", 1.5f);
  Tap("btnClaim");
  CloseRewards();
  Look("tower");
  Tap("btnReward");
  Look("tower_milestones");
  Tap("panel/btnClaim");
  CloseRewards();
  EXPECT_EQ(tower->RewardData.ClaimIndex, 1);
  game->PressBack();
  game->Play(1);
  // Tapped by position, as the name btnStart alone would not say that the second stage is meant.
  game->TapWorld(PopupHUD::Instance()->GetFrame<TowerModePopup>()->items.at(1)->btnStart->object->Position());
  game->Play(1);
  Look("tower_keep");
  Tap("btnRefuse");
  EXPECT_FALSE(tower->KeepSquad);
}

ON_BOTH_SCREENS(TowerTour);

}  // namespace Vastel
