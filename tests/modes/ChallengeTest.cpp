/*
 * Plays the daily challenge with a simulated player and checks its chests, its entries, the
 * difficulty it is fought on and its effect on the campaign. Tests enter from home, win waves,
 * lose or quit, and then read the challenge, the campaign and the saved run out of GameRS. Where a
 * restart is part of the test, it shows what had reached the save by then.
 */
#include <nlohmann/json.hpp>

#include "ModesTest.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/SaveSquadData.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "framework/frames/HudRoots.h"
#include "modes/challenge/DailyChallenge.h"
#include "modes/challenge/DailyChallengeData.h"

namespace Vastel {

// At home, with the challenge open and the first zone chosen.
class ChallengeTest : public ModesTest {
 protected:
  void SetUp() override {
    ModesTest::SetUp();
    OpenDailyMode();
    Player::ChooseZone(0, 0);
  }
  static DailyChallengeData& Challenge() { return *GameRS::Ins()->DailyChallengeData.GetRef(); }
};

TEST_F(ChallengeTest, AKilledBattleKeepsItsBestWaveWhoseChestPaysOnce) {
  ASSERT_TRUE(player->EnterChallenge());
  // Taken as a copy, since it is still needed after the restarts below.
  const DailyChallengeData::Chest first = Challenge().chests[0];
  for (int wave = 0; wave < first.waveReward; wave++) WinWave();
  SaveLoad::Instance()->loaded = false;  // killed: nothing more is saved
  Restart();
  EXPECT_EQ(Challenge().currentWave, first.waveReward);
  EXPECT_EQ(Challenge().remainningEntry, 1);
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->Saved);

  const int coins = Held(ConstantItemID::CoinID);
  // The repeated claim and chest 1 must add no coins. Saving is then switched off again, so the
  // claim has to be in the save already for the last attempt to pay nothing.
  for (int chest : {0, 0, 1}) Challenge().EventClaimChest(chest);
  SaveLoad::Instance()->loaded = false;
  Restart();
  Challenge().EventClaimChest(0);
  EXPECT_EQ(Held(ConstantItemID::CoinID), coins + first.rewards[0].amount);
}

TEST_F(ChallengeTest, AWinPaysNoCrystalsOpensTheNextDifficultyAndLeavesASavedRunAlone) {
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  run->LoadFJson(Json::parse(R"({"st":true,"i":{"p1":4,"p2":1,"p4":2},"ab":{"p3":true}})"));
  // The snapshot comes from the loaded run and not from the text, so the comparison at the end
  // sees only what the battle changed.
  const Json saved = run->Save2Json();
  ASSERT_TRUE(player->EnterChallenge());
  player->SetUp();
  const int crystals = GameManager::Instance()->controller->crystal;
  WinWave();
  EXPECT_LE(GameManager::Instance()->controller->crystal, crystals);
  WinWave();  // with a tactic
  // Jumping to the last wave lets the next win end the battle without playing the waves between.
  Campaign().cz->currentWave = Campaign().cz->Waves() - 1;
  WinWave();
  game->Play(3);
  EXPECT_FALSE(GameManager::Initialized());
  EXPECT_EQ(Challenge().currentWave, Campaign().Zones[0].Waves());
  EXPECT_EQ(Campaign().Zones[0].winMax, 1);
  EXPECT_EQ(run->Save2Json(), saved);
}

TEST_F(ChallengeTest, ItIsFoughtOnTheDifficultyThatHomeShows) {
  Player::ChooseZone(1, 0);
  Campaign().UnlockNextZone();  // normal is chosen now, but the first zone was not won on it
  Campaign().SetCurrentZoneIndex(1);
  ASSERT_EQ(Campaign().cz->cDiffMode, 1);
  ASSERT_TRUE(player->EnterChallenge());
  // Entering lowers the choice from 1 to the 0 that the zone before allows. The win below
  // therefore counts as easy, and winMax stays at 1 instead of going to 2.
  EXPECT_EQ(Campaign().cz->cDiffMode, 0);
  Campaign().UnlockNextZone();
  EXPECT_EQ(Campaign().cz->winMax, 1) << "easy once more opens nothing";
}

TEST_F(ChallengeTest, ATouchAnywhereFoldsWhatAChestHolds) {
  Tap("btnDailyChallenge", 1);
  const Ref<DailyChallenge> screen = PopupHUD::Instance()->GetFrame<DailyChallenge>();
  for (const char* chest : {"chest0", "chest1"}) {
    Tap(Fmt("{0}/buttonChest", chest));
    EXPECT_TRUE(screen->ChestInfo->object->activeSelf());
  }
  // A tap on another button has to fold the panel too, not just one on empty ground.
  Tap("team1");
  EXPECT_FALSE(screen->ChestInfo->object->activeSelf());
}

TEST_F(ChallengeTest, TheExtraEntryComesOnceAfterALossAndAQuit) {
  // In the last zone the player loses, which uses up one entry; the quit further down uses the
  // other.
  Player::ChooseZone(9, 0);
  ASSERT_TRUE(player->EnterChallenge());
  player->PlayWaves();
  game->Play(3);
  ASSERT_FALSE(GameManager::Initialized()) << "a lost battle ends at home";
  ASSERT_TRUE(player->EnterChallenge());
  ASSERT_TRUE(player->GoHome());
  game->Play(1);
  Tap("btnDailyChallenge", 1);
  EXPECT_FALSE(game->Tap("btnStartGame"));
  Tap("btnBuyRemainningEntry");
  EXPECT_EQ(Challenge().remainningEntry, 1);
  // The extra entry was already bought, so asking for it again must leave 1 and not make it 2.
  Challenge().EventUseTurnGemToPlay();
  EXPECT_EQ(Challenge().remainningEntry, 1);
}

}  // namespace Vastel
