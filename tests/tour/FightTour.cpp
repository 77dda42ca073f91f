/*
 * Brings a battle with recruited units to a chosen late wave and takes pictures of crowded fights,
 * skills, weather and tiles. ComeToWave makes the jump, and the zone tests build on it: they read
 * the enemy's description, start the fight, force a cast, take the picture and leave for the next
 * zone. Both sides get very high health in between, so that the fighters last until the picture.
 * Layout flaws are reported without ending the test, so one run can list several.
 */
#include "Tour.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GlossaryInfoPopup.h"
#include "battle/screens/WeatherBoardInfo.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/CharacterStats.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EBase.h"
#include "framework/widgets/Widgets.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainData.h"
#include "tactics/environment/WeatherData.h"
#include "units/UBase.h"

namespace Vastel {

// The last waves of a zone, fought with a full board, on a tall and on a short screen.
class FightTour : public Tour {
 protected:
  void ComeToWave(int zone, int wavesBeforeTheLast) {
    // A gtest ASSERT leaves just the function it stands in, so this macro is needed to stop here
    // when entering fails. The zone tests wrap ComeToWave for the same reason.
    ASSERT_NO_FATAL_FAILURE(EnterBattle(zone));
    Player player(*game);
    ConquerorData* campaign = GameRS::Ins()->Conqueror;
    // The coins come before the rounds of SetUp, which spend them on filling the board.
    GameManager::Instance()->controller->AddCoin(300);
    for (int round = 0; round < 4; round++) player.SetUp();
    // The enemies already spawned belong to the old wave and must go before the new one starts.
    GameSpawn::Instance()->DespawnAllMonster();
    // Waves count from 0: with 15 waves, 0 before the last gives 14 and 14 gives 0. The argument
    // must therefore stay below Waves().
    campaign->cz->currentWave = campaign->cz->Waves() - 1 - wavesBeforeTheLast;
    GameManager::Instance()->ESM->StartWave(false, true);
    // The wave number was written straight into the campaign data, so the text is brought up to
    // date by hand.
    SetupBoard::Current()->UpdateWaveText();
    game->Play(5);
  }
};

TEST_P(FightTour, ACrowdedLateWave) {
  ComeToWave(3, 1);
  Tap("startGameButton", 3);
  // Waits for two bullets in flight instead of a fixed time, so that the picture shows shots.
  EXPECT_TRUE(game->PlayUntil([] { return GameSpawn::Instance()->bullets.size() >= 2; }));
  game->Play(0.1f);
  Look("fight_crowded");
}

ON_BOTH_SCREENS(FightTour);

// What each zone brings: its boss, weather and tiles, and its own enemies.
class ZoneTour : public FightTour {
 protected:
  // Nobody falls before the picture is taken.
  void Fight() {
    Tap("startGameButton", 1.2f);
    auto steel = [](CharacterBase* fighter) {
      // The new maximum has to be in place before Initialize sets up the health from it.
      fighter->statBase->maxHp.SetBaseValue(200000);
      fighter->healthBase->Initialize();
    };
    for (CharacterBase* enemy : GameSpawn::Instance()->enemies) steel(enemy);
    for (UBase* unit : GameSpawn::Instance()->units) steel(unit);
  }
  void Cast(CharacterBase* enemy, float seconds) {
    enemy->attackBase->ForceAddMp(100);
    enemy->attackBase->CheckApplySkill();
    // An empty curMp marks the cast. The seconds are counted from that moment, not from the call,
    // as the skill may start later.
    EXPECT_TRUE(game->PlayUntil([enemy] { return enemy->attackBase->curMp == 0; }));
    game->Play(seconds);
  }
  void ExpectReadable(const std::string& what) {
    game->Play(0.5f);
    for (const std::string& flaw : Inspector::LayoutFlaws()) ADD_FAILURE() << what << ": " << flaw;
  }
  void ReadAbout(CharacterBase* enemy) {
    const CharacterHitBox* place = enemy->hitboxBase;
    const Ref<GlossaryInfoPopup> board = InputController::Instance()->infoBoard;
    // The board is opened for a cell, so the enemy must already have its place there. It is closed
    // again to keep it out of the fight pictures.
    board->Open(BoardController::Instance()->Cell(place->PositionX, place->PositionY));
    ExpectReadable(enemy->object->name.str());
    board->Close();
  }
  void Leave() {
    ASSERT_TRUE(Player(*game).GoHome());
    // Makes up for the energy spent on entering, since the loops go into a battle up to ten times.
    GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 5);
  }
};

TEST_P(ZoneTour, EachBossUsesItsSkillInItsZone) {
  // The index is the zone and the length sets the number of rounds, so a further entry adds a
  // zone. Pictures count from 1: zone 0 gives boss_01.
  constexpr float kMoments[] = {0.2f, 0.15f, 0.25f, 0.6f, 0.3f, 0.75f, 0.8f, 0.2f, 1, 0.6f};  // seconds after the cast
  for (int zone = 0; zone < std::ssize(kMoments); zone++) {
    ASSERT_NO_FATAL_FAILURE(ComeToWave(zone, 0));
    CharacterBase* boss = nullptr;
    for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
      if (enemy->Get<EBase>()->IsBoss) boss = enemy;
    ASSERT_TRUE(boss);
    ReadAbout(boss);
    Fight();
    // Comes after Fight, which would otherwise restore the health. Of 200000, 12 percent is 24000.
    boss->healthBase->ChangePercentHp(-0.12f, HitType::Skill);
    Cast(boss, kMoments[zone]);
    Glimpse(Fmt("boss_{0:D2}", zone + 1));
    Leave();
  }
}

TEST_P(ZoneTour, SpecialEnemiesShowTheirSkills) {
  struct {
    int zone, eId;
    float seconds;  // after the cast; below 0: of the fight, without one
  } forms[] = {{4, 7, -2},   {5, 9, 1.15f}, {6, 7, 0.5f}, {6, 10, 0.3f},
               {7, 7, 0.2f}, {7, 9, 0.6f},  {8, 8, 0.3f}, {9, 7, 0.6f}};
  for (auto [zone, eId, seconds] : forms) {
    ASSERT_NO_FATAL_FAILURE(ComeToWave(zone, 14));
    // Clears the wave and the board, so that the enemy under test stands alone and cell (5, 2) is
    // free for it.
    GameSpawn::Instance()->DespawnAllMonster();
    BoardController::Instance()->Refresh();
    EBase* enemy = GameSpawn::Instance()->SpawnEnemy(RM::Instance()->PrefabRS->GetE(zone, eId), {});
    BoardController::Instance()->Cell(5, 2)->SetOwner(enemy->object);
    ReadAbout(enemy);
    Fight();
    // A value of -2 plays 2 seconds on top of the 1.2 from Fight, so the picture shows about 3.2
    // seconds of fighting without a forced cast.
    if (seconds < 0) game->Play(-seconds);
    else Cast(enemy, seconds);
    Glimpse(Fmt("foe_{0}", enemy->object->name.str()));
    Leave();
  }
}

TEST_P(ZoneTour, WeatherAndTilesExplainThemselves) {
  ASSERT_NO_FATAL_FAILURE(ComeToWave(7, 13));
  auto* weather = World::FindActive<WeatherBoardInfo>();
  ASSERT_TRUE(weather && weather->weatherButton->object->IsActive());
  BackgroundHitBox* cell = BoardController::Instance()->Cell(3, 1);
  // Without an owner on the cell, the board has the tile to describe instead of a fighter.
  cell->SetOwner(nullptr);
  InputController::Instance()->infoBoard->Open(cell);
  game->Play(0.5f);
  Look("tile_info");
  for (const auto& tile : EnviromentSystem::Instance()->Terrain->terrain) {
    // One cell takes on each terrain type in turn, and reopening the board makes it read the new
    // type.
    cell->terrainType = tile->Type;
    InputController::Instance()->infoBoard->Open(cell);
    ExpectReadable(tile->Name);
  }
  InputController::Instance()->infoBoard->Close();
  weather->OpenWeatherBoard();
  game->Play(0.5f);
  Look("weather_info");
  // Applied between the two openings, so that the second picture has a tactic to show beside the
  // weather.
  TacticSystem::Instance()->Data->all.at(7)->Apply();
  weather->OpenWeatherBoard();
  Look("weather_and_tactics");
  for (int zone = 3; zone < 10; zone++) {
    // Changing the zone number is enough here: Active() picks up the weather for it without
    // entering a battle.
    GameRS::Ins()->Conqueror->CZ = zone;
    weather->Active();
    ExpectReadable(weather->data->Name);
  }
}

// Runs each zone test once, with the single value 1920, where the other fixtures use
// ON_BOTH_SCREENS.
INSTANTIATE_TEST_SUITE_P(Screens, ZoneTour, testing::Values(1920), testing::PrintToStringParamName());

}  // namespace Vastel
