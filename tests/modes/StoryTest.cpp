#include "Player.h"
#include "Support.h"
#include "battle/GameController.h"
#include "battle/GameManager.h"
#include "battle/GameSpawn.h"
#include "battle/IngameHUD.h"
#include "battle/ShipBase.h"
#include "combat/CharacterHitBox.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "modes/ConquerorData.h"
#include "modes/StoryResultPopup.h"
#include "units/UBase.h"

using namespace Vastel;

// Battles of the campaign in the started game.
class StoryTest : public EngineTest {
 protected:
  StoryTest() { options.firstScene = 0; }
  void EnterBattle(int zone, Difficulty difficulty) {
    ASSERT_TRUE(player.emplace(*game).ReachHome());
    campaign = GameRS::Ins()->Conqueror.GetRef();
    campaign->UZ = zone;
    campaign->SetMaxCurrentZone();
    campaign->cz->SetCurrentDiffMode(static_cast<int>(difficulty));
    ASSERT_TRUE(player->EnterBattle());
  }
  void StartWave() {
    player->SetUp();
    ASSERT_TRUE(game->Tap("startGameButton"));
    ASSERT_TRUE(game->PlayUntil([] { return GameManager::Instance()->IsCombating; }));
    game->Play(1);
  }
  // A whole side falls at once; then until the next set-up.
  template <class Fighter>
  void Defeat(std::vector<Ref<Fighter>> side) {
    for (const auto& fighter : side)
      if (fighter->IsActivated) fighter->Died();
    game->Play(8);
  }
  // Where the enemies stand; elites with a star.
  static std::string Enemies() {
    std::string all;
    for (const auto& enemy : GameSpawn::Instance()->enemies)
      all += Fmt("{0},{1}{2} ", enemy->hitboxBase->PositionX, enemy->hitboxBase->PositionY, enemy->isElite ? "*" : "");
    return all;
  }

  std::optional<Player> player;
  Ref<ConquerorData> campaign;
};

TEST_F(StoryTest, ALostWaveComesBackAsItWasAndPaysForTheNextTry) {
  EnterBattle(1, Difficulty::Normal);
  GameManager* battle = GameManager::Instance();
  const std::string wave = Enemies();
  EXPECT_NE(wave.find('*'), std::string::npos) << wave;
  for (auto [lives, pays] : {std::pair{3, 16}, {2, 24}}) {
    EXPECT_EQ(battle->GameSpawn->ship->life, lives);
    StartWave();
    const int crystals = battle->controller->crystal;
    Defeat(battle->GameSpawn->units);
    EXPECT_EQ(battle->controller->crystal - crystals, pays);
    EXPECT_EQ(Enemies(), wave);
    EXPECT_EQ(campaign->CW(), 0);
  }
  StartWave();
  const int crystals = battle->controller->crystal;
  Defeat(battle->GameSpawn->enemies);
  EXPECT_EQ(battle->controller->crystal - crystals, 8);
  EXPECT_EQ(campaign->CW(), 1);
  EXPECT_EQ(battle->GameSpawn->ship->life, 1);
}

TEST_F(StoryTest, TheLastWaveOpensTheNextZoneAndPaysTheOneThatWasWon) {
  EnterBattle(1, Difficulty::Easy);
  campaign->cz->currentWave = campaign->cz->Waves() - 1;
  Inventory* bag = GameRS::Ins()->Inv;
  const int coins = bag->GetAmount(ConstantItemID::CoinID);
  StartWave();
  Defeat(GameManager::Instance()->GameSpawn->enemies);
  EXPECT_EQ(campaign->UZ, 2);
  EXPECT_EQ(campaign->cz->cDiffMode, 1) << "the next difficulty is chosen already";
  Ref<StoryResultPopup> result = IngameHUD::Instance()->GetActiveFrame<StoryResultPopup>();
  ASSERT_TRUE(result);
  EXPECT_EQ(result->reachWaveText->text, Fmt("Zone 2 - Wave {0}", campaign->cz->Waves()));
  game->PlayUntil([this] { return game->Tap("closeButton"); }, 5);  // a level is gained
  game->PlayUntil([&] { return result->homeButton->object->IsActive(); }, 10);
  ASSERT_GE(result->data.size(), 3u);
  EXPECT_EQ(result->data[0].id, ConstantItemID::Exp);
  EXPECT_EQ(result->data[0].amount, 1300);
  EXPECT_EQ(result->data[1].id, ConstantItemID::CoinID);
  EXPECT_GE(bag->GetAmount(ConstantItemID::CoinID) - coins, result->data[1].amount);
}
