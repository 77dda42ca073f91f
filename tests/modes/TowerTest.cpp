/*
 * Climbs the tower and checks its two squads, the challenge at its door, the boss's healing and
 * the saved block. Enter turns the challenge down so that a stage starts plain; the debuff test
 * answers it itself. Tower() is the lasting data and Rules() the controller of the battle at hand,
 * so crystals and slots are read from the latter, stages and tickets from the former.
 */
#include <nlohmann/json.hpp>

#include "ModesTest.h"
#include "battle/board/DragBoards.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameManager.h"
#include "battle/recruit/CardView.h"
#include "battle/screens/IngameHUD.h"
#include "combat/fighter/CharacterData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/bosses/BossTower.h"
#include "framework/sound/SoundManager.h"
#include "modes/results/ResultPopup.h"
#include "modes/tower/TowerMode.h"
#include "modes/tower/TowerModeData.h"
#include "modes/tower/TowerNotices.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

namespace Vastel {

// A developer at home, with two full teams.
class TowerTest : public ModesTest {
 protected:
  // Set in the constructor because SetUp already starts the game; the destructor unsets it so that
  // later tests in the process don't inherit it.
  TowerTest() { setenv("IRONVALE_DEVELOPER", "on", /*overwrite=*/1); }
  ~TowerTest() override { unsetenv("IRONVALE_DEVELOPER"); }
  void SetUp() override {
    ModesTest::SetUp();
    // The cards are owned before they are put into two teams of six. The tests tell the teams
    // apart by UId: below 6 in the first hall, 6 or more in the second.
    for (int id = 100; id < 112; id++) GameRS::Ins()->Cards->GetCard(id)->SetOwner();
    Tower().SetTeam({100, 101, 102, 103, 104, 105}, {106, 107, 108, 109, 110, 111});
  }
  void Enter(int stage) {
    ASSERT_TRUE(player->EnterTower(stage));
    ASSERT_TRUE(player->AnswerChallenge(/*accept=*/false));
  }
  static TowerModeData& Tower() { return *GameRS::Ins()->TowerMode.GetRef(); }
  static TowerGameController& Rules() { return *TowerGameController::Current(); }
  // A multiset keeps units of the same UId and rank apart, so its size is the number of units.
  static std::multiset<std::pair<int, int>> Squad() {
    std::multiset<std::pair<int, int>> squad;
    for (UBase* unit : GameSpawn::Instance()->units) squad.insert({unit->UId, unit->Rank});
    return squad;
  }
};

TEST_F(TowerTest, AStageIsClimbedHallByHallAndItsSquadsAreKept) {
  Enter(0);
  EXPECT_EQ(Rules().crystal, 100);
  player->SetUp();
  WinWave();
  const auto left = Squad();
  for (auto [id, rank] : left) EXPECT_LT(id, 6);
  EXPECT_EQ(TacticSystem::Instance()->tacticUsing.size(), 1u);
  // Enough in hand that a lack of crystals isn't what stops the purchases.
  Rules().crystal = 50;
  for (const char* button : {"rerollButton", "upgradeSlotButton", "cards/card0"}) {
    // Unasserted, since a button that can't be tapped sells nothing either; only the crystals
    // count.
    game->Tap(button);
    game->Play(0.5f);
  }
  EXPECT_EQ(Rules().crystal, 50) << "nothing is for sale in a hall's second room";
  // Emptied, so the 100 found in the next hall is a new start and not a remainder.
  Rules().crystal = 0;
  WinWave();

  EXPECT_TRUE(Squad().empty());
  EXPECT_TRUE(TacticSystem::Instance()->tacticUsing.empty());
  EXPECT_EQ(std::pair(Rules().crystal, Rules().maxSlot), std::pair(100, 3));
  WinWave();
  for (auto [id, rank] : Squad()) EXPECT_GE(id, 6);
  UBase* recruit = GameSpawn::Instance()->units.front();
  EXPECT_EQ(SellBoardController::GetSellValue(recruit),
            ConstantRS::Instance()->GetSellCost(recruit->data->price, recruit->Rank));
  WinWave();
  ASSERT_TRUE(player->IsOver());
  EXPECT_EQ(IngameHUD::Instance()->GetActiveFrame<ResultPopup>()->heroes[0]->sprite, Tower().team[0]->CardIcon);

  SaveLoad::Instance()->loaded = false;  // killed on the result screen
  Restart();
  // Read after the restart, so the cores, the opened stage and the ticket count were all saved
  // before the result was closed.
  EXPECT_EQ(Tower().stages1[0].highCore, 3);
  EXPECT_EQ(Tower().unlockedStage, 1);
  EXPECT_EQ(Tower().currentTicket, 2);
  Enter(1);
  game->Play(1);
  // The kept squad comes in place of the starting crystals: 0 here, against 100 on the first
  // entry.
  EXPECT_EQ(Rules().crystal, 0);
  EXPECT_EQ(Tower().SquadInfo.left.usingTeam.size() + Tower().SquadInfo.left.teamTray.size(), Squad().size());
  EXPECT_FALSE(Squad().empty());
  ASSERT_TRUE(player->GoHome());
  EXPECT_FALSE(Tower().KeepSquad);

  // A battle outside the tower must have its own crystals and healing again, with none of the
  // tower's rules left over.
  ASSERT_TRUE(player->EnterBattle());
  EXPECT_EQ(GameManager::Instance()->controller->crystal, 5);
  EXPECT_TRUE(GameManager::Instance()->controller->Healable());
}

TEST_F(TowerTest, WithoutUnitsItIsLostThoughLivesAreLeft) {
  Enter(0);
  SoundManager::SetAutoDeploy(true);
  Tap("cards/card0", 1.5f);
  Tap("startGameButton");
  Tap("btnConfirm", 2);
  IngameHUD::Instance()->GameUI->ForceEndwave();
  game->Play(5);
  EXPECT_TRUE(player->IsOver());
  // The ship still has lives, so it was the lack of units that ended the stage.
  EXPECT_EQ(GameSpawn::Instance()->ship->life, 2);
  EXPECT_TRUE(player->GoHome());
  EXPECT_EQ(Tower().unlockedStage, 0);
}

TEST_F(TowerTest, AnAcceptedDebuffActsFromTheFirstRoom) {
  auto count = [](auto&& fits) { return std::ranges::count_if(GameSpawn::Instance()->enemies, fits); };
  // Each case holds the debuff, the enemies above rank 0 and the elites. The second shows that one
  // enemy is promoted even when the rank debuff isn't the one accepted.
  for (auto [debuff, promoted, elites] :
       {std::tuple{ChallengePopup::kRankUp, 2, 0}, {ChallengePopup::kMoreElites, 1, 2}}) {
    ASSERT_TRUE(player->EnterTower(0));
    Tower().CStage().level[1].WaveType = Tower().CStage().level[2].WaveType =
        WaveType::Easy;  // they may share its room
    game->PressBack();
    // Overwrites the popup's own choice before it is accepted, so that each case gets its debuff
    // for certain.
    IngameHUD::Instance()->GetFrame<ChallengePopup>()->debuffIndex = debuff;
    ASSERT_TRUE(player->AnswerChallenge(/*accept=*/true));
    // Exactly one of the two must hold.
    EXPECT_NE(Rules().Healable(), Rules().Respawnable());
    EXPECT_EQ(count([](CharacterBase* enemy) { return enemy->Rank > 0; }), promoted);
    EXPECT_EQ(count([](CharacterBase* enemy) { return enemy->isElite; }), elites);
    ASSERT_TRUE(player->GoHome());
  }
}

TEST_F(TowerTest, TheBossHealsByItsShotsWhileItsSkillLasts) {
  Enter(0);
  player->SetUp();
  // Clears the room, so that the enemies found later come from the boss's wave.
  GameSpawn::Instance()->DespawnAllMonster();
  Tower().CStage().currentRoom = Tower().CStage().Rooms() - 1;
  Tower().CStage().GetCurrentLevel()->WaveData->Refresh(/*rank=*/0);
  GameManager::Instance()->ESM->StartWave(/*tut=*/false, /*isWin=*/true);
  game->Play(3);
  // Relies on the boss being last in the list; anything else there gives null and ends the test at
  // the assertion.
  auto* boss = dynamic_cast<BossTower*>(GameSpawn::Instance()->enemies.back().get());
  ASSERT_TRUE(boss);
  const EnemyInfoData& record = GameRS::Ins()->CharacterData->tower->Get(0);
  EXPECT_EQ(boss->title->text, record.enemyName);
  EXPECT_EQ(boss->GetAttackRange(), record.atkRange);
  EXPECT_EQ(boss->Health->currentHp, record.hp + record.hpUp);

  auto* shot = static_cast<BTowerAttackBase*>(boss->Attack->normalAttack.get());
  boss->Attack->specialAttack->Shot();
  game->Play(3);
  // Cast at 0 and again at 3 seconds, the skill still runs at 6 and is over by about 9. It thus
  // lasts between 3 and 6 seconds, and without the second cast it would have ended before the
  // first check.
  boss->Attack->specialAttack->Shot();
  game->Play(3);
  ASSERT_TRUE(shot->specialMode) << "a second cast starts its time again";
  boss->Target = GameSpawn::Instance()->units.front().get();
  boss->Health->currentHp = 1000;
  shot->Shot();
  // Half the damage comes back as health: a damage of 40 would give 1020.
  EXPECT_EQ(boss->Health->currentHp, 1000 + boss->GetDamage() / 2);
  game->Play(3);
  EXPECT_FALSE(shot->specialMode);
}

TEST_F(TowerTest, ADamagedBlockIsClampedAndMilestonesPayTogetherOnce) {
  Tower().LoadFJson(Json::parse(R"({"i":1,"y":7,"c":40,"ul":4,"ct":99,"cls":-3,"st":true,
      "ps":[{"hs":9,"ps":[1]},{"hs":3},{"hs":3},{"hs":3},{"hs":2},{"hs":3}]})"));
  EXPECT_EQ(Tower().currentStage, 4);
  EXPECT_EQ(Tower().currentTicket, 3);
  EXPECT_TRUE(Tower().KeepSquad);
  EXPECT_EQ(Tower().SquadInfo.right.maxSlot, 3);
  EXPECT_TRUE(Tower().stages1[0].Rewards[0].claimed);
  EXPECT_FALSE(Tower().stages1[0].Rewards[1].claimed);
  // The 9 counts as 3, which makes 3 + 3 + 3 + 3 + 2 = 14; the sixth entry adds nothing.
  ASSERT_EQ(Tower().GetAllCore(), 14);

  TowerTotalRewardData& season = Tower().RewardData;
  const int coins = Held(ConstantItemID::CoinID);
  // The first press pays both milestones that 14 cores reach, the second must add nothing.
  for (int press = 0; press < 2; press++) season.Claim(season.Reached(14));
  EXPECT_EQ(Held(ConstantItemID::CoinID) - coins,
            season.Datas[0].Rewards[0].amount + season.Datas[1].Rewards[0].amount);
  // Once corrected, the block must pass through saving and loading unchanged.
  const Json saved = Tower().Save2Json();
  Tower().LoadFJson(saved);
  EXPECT_EQ(Tower().Save2Json(), saved);
}

}  // namespace Vastel
