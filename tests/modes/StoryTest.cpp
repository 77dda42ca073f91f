/*
 * Plays campaign battles in the started game and checks what a wave, a whole zone, a defeat or a
 * resumed run pays and leaves behind. EnterBattle comes first in each test, since it fills the
 * player and the campaign that the rest use; StartWave then begins the fight and Defeat fells one
 * side to decide it. Crystals, coins and gems are mostly compared as differences between two
 * readings. Two tests start the game a second time to see what was saved.
 */
#include "Support.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "data/zones/ConquerorData.h"
#include "modes/results/StoryResultPopup.h"
#include "modes/story/CstLootCampaign.h"
#include "play/Player.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/profile/ProfileData.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "units/UBase.h"

using namespace Vastel;

// Battles of the campaign in the started game.
class StoryTest : public EngineTest {
 protected:
  StoryTest() { options.firstScene = 0; }
  void EnterBattle(int zone, Difficulty difficulty) {
    ASSERT_TRUE(player.emplace(*game).ReachHome());
    game->Play(0.5f);
    campaign = GameRS::Ins()->Conqueror.GetRef();
    constexpr int kElites = 2;  // a first wave has one less
    // Changed before the zone is entered, so that the first wave is already made with it.
    ConstantRS::Instance()->Difficult->datas.at(static_cast<int>(Difficulty::Normal)).EliteCount = kElites;
    Player::ChooseZone(zone, static_cast<int>(difficulty));
    ASSERT_TRUE(player->EnterBattle());
  }
  void StartWave() {
    player->SetUp();
    ASSERT_TRUE(game->Tap("startGameButton"));
    // A tap that lands doesn't prove that the fight has begun, so the flag is awaited before
    // anyone is felled.
    ASSERT_TRUE(game->PlayUntil([] { return GameManager::Instance()->IsCombating; }));
    game->Play(1);
  }
  // A whole side falls at once; then until the next set-up.
  template <class Fighter>
  void Defeat(std::vector<Ref<Fighter>> side) {
    // The side was passed by value, so deaths may change the game's own list meanwhile. Fighters
    // already out are passed over.
    for (const auto& fighter : side)
      if (fighter->IsActivated) fighter->Died();
    game->Play(8);
  }
  // Where the enemies stand; elites with a star.
  static std::string Enemies() {
    // An elite at 3,1 followed by a plain enemy at 4,0 gives "3,1* 4,0 ". Two equal listings thus
    // mean the same places, the same elites and the same order.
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
  // Each pair holds the lives before the try and the crystals its defeat pays. The two defeats
  // take the ship from 3 lives to the 1 checked at the end.
  for (auto [lives, pays] : {std::pair{3, 16}, {2, 24}}) {
    EXPECT_EQ(battle->GameSpawn->ship->life, lives);
    StartWave();
    // Read after the set-up, so that what was spent there doesn't enter the difference.
    const int crystals = battle->controller->crystal;
    Defeat(battle->GameSpawn->units);
    EXPECT_EQ(battle->controller->crystal - crystals, pays);
    EXPECT_EQ(Enemies(), wave);
    EXPECT_EQ(campaign->CW(), 0);
  }
  StartWave();
  const int crystals = battle->controller->crystal;
  Defeat(battle->GameSpawn->enemies);
  // Won at the third try, the wave pays less than either defeat did.
  EXPECT_EQ(battle->controller->crystal - crystals, 8);
  EXPECT_EQ(campaign->CW(), 1);
  EXPECT_EQ(battle->GameSpawn->ship->life, 1);
}

TEST_F(StoryTest, TheLastWaveOpensTheNextZoneAndPaysTheOneThatWasWon) {
  EnterBattle(1, Difficulty::Easy);
  // Waves count from 0, so this is the last one still to be fought.
  campaign->cz->currentWave = campaign->cz->Waves() - 1;
  Inventory* bag = GameRS::Ins()->Inv;
  const int coins = bag->GetAmount(ConstantItemID::CoinID);
  StartWave();
  Defeat(GameManager::Instance()->GameSpawn->enemies);
  EXPECT_EQ(campaign->UZ, 2);
  EXPECT_EQ(campaign->cz->cDiffMode, 1) << "the next difficulty is chosen already";
  Ref<StoryResultPopup> result = IngameHUD::Instance()->GetActiveFrame<StoryResultPopup>();
  ASSERT_TRUE(result);
  // The title counts zones from 1: index 1 reads "Zone 2", although UZ has already moved on to 2.
  EXPECT_EQ(result->reachWaveText->text, Fmt("Zone 2 - Wave {0}", campaign->cz->Waves()));
  // The condition does the tapping itself and ends the wait as soon as a tap lands.
  game->PlayUntil([this] { return game->Tap("closeButton"); }, 5);  // a level is gained
  game->PlayUntil([&] { return result->homeButton->object->IsActive(); }, 10);
  ASSERT_GE(result->data.size(), 3u);
  EXPECT_EQ(result->data[0].id, ConstantItemID::Exp);
  EXPECT_EQ(result->data[0].amount, 1300);
  EXPECT_EQ(result->data[1].id, ConstantItemID::CoinID);
  // Only a lower bound, as the bag may have gained coins besides this entry.
  EXPECT_GE(bag->GetAmount(ConstantItemID::CoinID) - coins, result->data[1].amount);
}

TEST_F(StoryTest, ALostBattlePaysForItsWavesAndALevelIsGainedOnce) {
  EnterBattle(0, Difficulty::Easy);
  // A length set by hand keeps the percentage below independent of the zone's own data.
  campaign->cz->level.resize(20);
  campaign->cz->currentWave = 7;
  ProfileData* profile = GameRS::Ins()->Profile;
  profile->ownedExp = 900;
  const int gems = GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId), piggy = GameRS::Ins()->Piggy->progress;
  // Goes straight to the defeat without a fight, so what is paid follows from the state set above.
  GameManager::Instance()->ShowLose();
  Ref<StoryResultPopup> result = IngameHUD::Instance()->GetActiveFrame<StoryResultPopup>();
  game->Play(6);
  // The label is one above currentLv, which is 1 by then.
  EXPECT_EQ(result->currentLevelText->text, "2");
  ASSERT_TRUE(game->Tap("closeButton"));
  ASSERT_TRUE(game->PlayUntil([&] { return result->homeButton->object->IsActive(); }, 10));
  ASSERT_EQ(result->data.size(), 2u) << "the first zone pays only experience and coins";
  EXPECT_EQ(result->data[0].amount, 550);
  EXPECT_EQ(result->percent->text, "45%");
  EXPECT_EQ(GameRS::Ins()->Inv->GetAmount(ConstantItemID::GemId) - gems, 10);
  EXPECT_EQ(profile->currentLv, 1);
  // 900 owned and 550 paid make 1450; with 500 left over, the level took 950.
  EXPECT_EQ(profile->ownedExp, 500);
  EXPECT_EQ(GameRS::Ins()->Piggy->progress - piggy, 14);
  EXPECT_EQ(campaign->UZ, 0);
}

// Each case is a game of its own.
class StoryEnd : public StoryTest, public testing::WithParamInterface<bool> {};
// Bool() yields false and true. The tests read it differently: one as a win or a defeat, the other
// as whether a card drops.
INSTANTIATE_TEST_SUITE_P(Both, StoryEnd, testing::Bool(), testing::PrintToStringParamName());

TEST_P(StoryEnd, AResultIsPaidAndSavedBeforeItIsShown) {
  const bool wins = GetParam();
  // Asks GameRS anew at each call, so that it also serves after the restart, when objects of the
  // first game are no longer the ones in use.
  auto progress = [] {
    GameRS* all = GameRS::Ins();
    return std::tuple{all->Inv->GetAmount(ConstantItemID::CoinID), all->Profile->currentLv, all->Profile->ownedExp,
                      all->Conqueror->UZ, all->SaveSquad->Saved};
  };
  EnterBattle(0, Difficulty::Easy);
  campaign->cz->currentWave = campaign->cz->Waves() - 1;
  StartWave();
  GameManager* battle = GameManager::Instance();
  // With the revival marked as used and a single life left, one lost wave ends the battle.
  battle->Revived = true;
  battle->GameSpawn->ship->ForceLife(1);
  const auto before = progress();
  if (wins) GamePlayUI::Current()->ForceNextwave();
  else GamePlayUI::Current()->ForceEndwave();
  // Stops as soon as Ending is set, so the payment read below must already have been made by then.
  ASSERT_TRUE(game->PlayUntil([&] { return battle->Ending; }));
  EXPECT_FALSE(battle->IsCombating);
  const auto paid = progress();
  EXPECT_GT(std::get<0>(paid), std::get<0>(before));
  EXPECT_EQ(std::get<1>(paid), std::get<1>(before) + 1);
  EXPECT_EQ(campaign->UZ, wins ? 1 : 0);

  // The result was never closed, so the second game can know of the payment only from the save.
  StartGame();
  ASSERT_TRUE(player.emplace(*game).ReachHome());
  EXPECT_EQ(progress(), paid);
}

TEST_P(StoryEnd, TheRarestCardsDropFromTheFourthZoneOn) {
  const bool drops = GetParam();
  const int zone = drops ? 3 : 2;
  EnterBattle(zone, Difficulty::Easy);
  // Both cases get the same loot entry, which leaves the zone's index to decide: 2 must drop none,
  // 3 must.
  ConstantRS::Instance()->Loot->RandomUnitSSR.at(zone) = {2, 2};
  for (CardData* card : GameRS::Ins()->Cards->GetCards(CardRarity::SSR, /*onlyOwn=*/false)) card->SetOwner();
  // One past the last index, as all waves are won.
  campaign->cz->currentWave = campaign->cz->Waves();
  GameManager::Instance()->Win();
  // A claim need not be a card, so ids for which none is found are passed over.
  auto isRarest = [](const ItemClaim& claim) {
    const CardData* card = GameRS::Ins()->Cards->GetCard(claim.id);
    return card && card->rarity == CardRarity::SSR;
  };
  EXPECT_EQ(std::ranges::any_of(GameManager::Instance()->controller->zoneRewards, isRarest), drops);
}

TEST_F(StoryTest, LevelsThatShareATemplateEachGetTheirElites) {
  EnterBattle(1, Difficulty::Normal);
  // The second level now uses the first one's template, so elites given to the first wave must not
  // keep the second from getting its own.
  campaign->cz->level[1].WaveData = campaign->cz->level[0].WaveData;
  StartWave();
  Defeat(GameManager::Instance()->GameSpawn->enemies);
  ASSERT_EQ(campaign->CW(), 1);
  EXPECT_NE(Enemies().find('*'), std::string::npos) << Enemies();
}

TEST_F(StoryTest, AResumedRunHasItsTacticsTheUnitThatWasLentAndTheCrystalsThatWereOnTheirWay) {
  EnterBattle(1, Difficulty::Easy);
  TacticData* catalogue = TacticSystem::Instance()->Data;
  const auto take = [&](int id) {
    catalogue->GetTactic(id)->Apply();
    catalogue->Destack(catalogue->GetTactic(id));
  };
  // 3 is taken twice on purpose: it must come back as one tactic with two stacks.
  for (int id : {TacticData::kForeignUnit, 3, 3}) take(id);
  // Lets the first tactics finish their effects before the crystals are set on their way.
  game->Play(1.5f);
  constexpr int kCrystals = 0;
  take(kCrystals);
  // No time is played between the taking and the save, so the crystals haven't arrived yet. The
  // resumed run must hold the present count plus the tactic's value.
  const int crystals = GameManager::Instance()->controller->crystal + catalogue->GetTactic(kCrystals)->Value.at(0);
  SaveSquadData* run = GameRS::Ins()->SaveSquad;
  run->SaveTeam();
  run->tactic.tactics.insert(run->tactic.tactics.end(), {99, 7});  // one that is unknown, one without a level
  SaveLoad::Instance()->Save();

  StartGame();
  ASSERT_TRUE(player.emplace(*game).ReachHome());
  game->Play(2);
  ASSERT_TRUE(game->Tap("btnConfirm"));
  game->Play(15);
  std::string held;
  for (const auto& tactic : TacticSystem::Instance()->tacticUsing)
    held += Fmt("{0}:{1} ", tactic->Id, tactic->curStack);
  // Tactics come back in the order they were taken. The unknown 99 is dropped, while 7 returns
  // with one stack.
  EXPECT_EQ(held, "15:1 3:2 0:1 7:1 ");
  EXPECT_EQ(GameManager::Instance()->controller->crystal, crystals);
  ASSERT_EQ(GameSpawn::Instance()->units.size(), 1u);
  EXPECT_FALSE(GameSpawn::Instance()->units[0]->IsSellable);
  // Resuming doesn't count as another play.
  EXPECT_EQ(GameRS::Ins()->Conqueror->cz->NumberPlay, 1);
}
