/*
 * Plays the parts of the game around the story battle: preparation, milestones and gifts, daily
 * runs and the trial. Most tests tap buttons through a simulated player, let game time pass so
 * that scenes and popups can change, and read the outcome from GameRS or from the battle.
 * ForceNextwave and ForceEndwave end a wave as won or lost without fighting it out. A restart in
 * the middle of a test shows what was saved up to that moment, so the place of SaveNow, pause,
 * quit and Restart decides what is being checked.
 */
#include <nlohmann/json.hpp>

#include "ModesTest.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/ConfigIngame.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/screens/GamePlayUI.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Grant.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/Purchase.h"
#include "data/SaveLoad.h"
#include "data/SceneLoader.h"
#include "data/UnitSkillData.h"
#include "data/zones/ConquerorData.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/widgets/NotificationUI.h"
#include "modes/daily/DailyModeData.h"
#include "modes/milestones/LevelProcessData.h"
#include "modes/milestones/ZoneRewardData.h"
#include "modes/prepare/ChooseZonePopup.h"
#include "modes/prepare/PreparePopup.h"
#include "modes/spare/DailySessions.h"
#include "modes/spare/ResultRewardItem.h"
#include "modes/trial/TrialMode.h"
#include "online/RemoteSystem.h"
#include "play/Player.h"
#include "progression/profile/ProfileData.h"
#include "units/UBase.h"

using namespace Vastel;

// ---- Preparation

TEST_F(ModesTest, ALockedDifficultySaysWhatOpensIt) {
  Player::ChooseZone(1, 0);
  Campaign().cz->uDiffMode = Campaign().cz->winMax = 1;
  Tap("playButton");
  const PreparePopup& popup = *PopupHUD::Instance()->GetFrame<PreparePopup>();
  // Zone index 1 is shown as 2. Hard waits for normal in this same zone, while normal is already
  // open here and waits only for the zone before to be won on it.
  for (auto [tab, zone] : {std::pair{"hardButton", "2_NORMAL"}, {"normalButton", "1_NORMAL"}}) {
    Tap(tab, 0.3f);
    EXPECT_EQ(NotificationUI::Instance()->toast->content->text, std::string("Unlock after clear ") + zone);
    EXPECT_EQ(popup.currentDiff, 0);
    game->Play(3);
  }
}

TEST_F(ModesTest, TheBattleIsFoughtAsItWasPrepared) {
  Campaign().UnlockNextZone();
  Campaign().SetMaxCurrentZone();
  RemoteSystem::Instance()->power.diff2.clear();  // a table that is too short
  const int energy = Held(ConstantItemID::EnergyId);
  Tap("playButton");
  Tap("preZone");
  EXPECT_FALSE(Campaign().ZoneNewNotiale()) << "both marks were seen";
  // Paging through the popup does not change the current zone: it stays 1 here and becomes the
  // chosen 0 once the battle has started.
  EXPECT_EQ(Campaign().CZ, 1);
  Tap("easyButton");
  Tap("team2");
  // The button is tapped twice in a row, and the energy below must have fallen by 5 in total.
  game->Tap("cvPlay/playButton");
  game->Play(0.3f);
  game->Tap("cvPlay/playButton");
  game->Play(3);
  ASSERT_TRUE(GameManager::Initialized());
  EXPECT_EQ(Campaign().CZ, 0);
  EXPECT_EQ(Campaign().cz->cDiffMode, 0);
  EXPECT_TRUE(GameRS::Ins()->Cards->Playable());
  EXPECT_EQ(Held(ConstantItemID::EnergyId), energy - 5);
}

TEST(Preparation, PowerAndCarouselFollowTheirThresholds) {
  // The colour depends on how much of the shown 1000 the second argument reaches: one below 70
  // percent, another from 70 up to just under 100, and white from 100 on.
  for (auto [power, color] : {std::pair{699, "#FF5130"}, {700, "#F4781F"}, {999, "#F4781F"}, {1000, "#FFFFFF"}})
    EXPECT_EQ(PreparePopup::PowerText(1000, power), Fmt("<color={0}>1000</color>", color));
  // Ten zones lie 1/9 apart. The change does not come halfway, as 0.05 already gives zone 1
  // although it is nearer to 0 than to 0.111. Positions before the first or past the last zone are
  // held to 0 and 9.
  for (auto [position, zone] : {std::pair{-0.2f, 0}, {0.02f, 0}, {0.05f, 1}, {0.17f, 2}, {1.2f, 9}})
    EXPECT_EQ(ChooseZonePopup::ZoneAt(position, 10), zone);
  for (int zone = 0; zone < 10; zone++) EXPECT_EQ(ChooseZonePopup::ZoneAt(static_cast<float>(zone) / 9, 10), zone);
}

// ---- Milestones and gifts

TEST_F(ModesTest, MilestonesAndGiftsPayOnceAndStayClaimed) {
  // Both lambdas look the data up at each use, so the checks after Restart don't hold on to
  // objects from before it.
  auto milestone = [](int index) -> auto& { return GameRS::Ins()->ZoneReward->easyData[index]; };
  auto gifts = [] { return GameRS::Ins()->Profile->levelProcess; };
  EXPECT_FALSE(GameRS::Ins()->ZoneReward->HasNoti());
  Campaign().cz->highestWave = 5;
  EXPECT_FALSE(milestone(1).Claim());
  EXPECT_TRUE(milestone(0).Claim());
  // EXPECT_FLOAT_EQ forgives only the last few bits, so the progress must be 0.167 itself; an
  // unrounded 1/6 would fail.
  EXPECT_FLOAT_EQ(gifts()->GetProcess(0), 0.167f);
  EXPECT_TRUE(gifts()->Claimable(1, /*desc=*/true));
  gifts()->GetData(0, 0)->Claim();
  // Read after the first claims, so any coins added from here on would come from a second payment.
  const int coins = Held(ConstantItemID::CoinID);
  Restart();
  EXPECT_FALSE(milestone(0).Claim());
  gifts()->GetData(0, 0)->Claim();
  EXPECT_EQ(Held(ConstantItemID::CoinID), coins);
  EXPECT_EQ(Held(ConstantItemID::Techcore), 1);
}

TEST_F(ModesTest, AGiftThatIsNotThereYetIsComingSoon) {
  std::vector<LevelProcessReward>& gifts = GameRS::Ins()->Profile->levelProcess->rewards;
  gifts.resize(LevelProcessData::kPerZone);  // the second zone has none
  gifts[0].comingSoon = true;
  Campaign().cz->highestWave = 5;
  Tap("playButton");
  for (int zone = 0; zone < 2; zone++) {
    Tap("gift0/selectButton");
    EXPECT_EQ(NotificationUI::Instance()->toast->content->text, "Coming soon");
    // Without clearing the toast, the second round could pass on the text left by the first.
    NotificationUI::Instance()->toast->content->text.clear();
    Tap("nextZone");
  }
  EXPECT_FALSE(gifts[0].claimed);
}

TEST_F(ModesTest, CorePointsFollowTheClaimedMilestones) {
  // Loading sets the cores to what the claimed milestones are worth, whatever was held: 5 falls to
  // 2, 0 rises to 2 and 3 falls to 0. In the second block a number stands where a list belongs and
  // a text where a mark belongs; neither may add a point or stop the load.
  for (auto [held, block, points] :
       {std::tuple{5, R"({"p1":[1,1,1]})", 2}, {0, R"({"p1":[1],"p2":7,"p3":[0,0,1,"x"]})", 2}, {3, "null", 0}}) {
    GameRS::Ins()->Inv->RemoveAllAmount(ConstantItemID::Techcore);
    GameRS::Ins()->Inv->Add(ConstantItemID::Techcore, held);
    GameRS::Ins()->ZoneReward->LoadFJson(Json::parse(block));
    EXPECT_EQ(Held(ConstantItemID::Techcore), points) << block;
  }
}

TEST_F(ModesTest, EveryMilestoneAndGiftCanBeReached) {
  for (ZoneData& zone : Campaign().Zones) {
    // Hard is open and its waves are all reached, but winMax 2 doesn't yet count hard as won. The
    // hard milestones must be claimable on the waves alone.
    zone.uDiffMode = 2;
    zone.winMax = 2;
    zone.highestWave = zone.Waves();
  }
  Campaign().UZ = static_cast<int>(Campaign().Zones.size()) - 1;
  for (const auto& milestone : GameRS::Ins()->ZoneReward->hardData)
    EXPECT_TRUE(milestone.Claimable()) << milestone.GetMiles();
  for (int zone = 0; zone <= Campaign().UZ; zone++) {
    EXPECT_GT(GameRS::Ins()->Profile->levelProcess->GetProcess(zone), 1);
    EXPECT_TRUE(Campaign().Zones[zone].GetBossIcon());
  }
}

// ---- The daily mode

TEST_F(ModesTest, DailyEntriesComeBackWithTheDay) {
  RM::Instance()->RealTime = DateTime::FromDate(2025, 1, 1);
  // A save from the same day keeps its entries, with -4 raised to 0. The third is from the last
  // day of 2024, day 366 of a leap year, so its 0 entries become 2. The stored x of 9 is held to
  // 4.
  for (auto [block, entries] : {std::pair{R"({"y":2025,"d":1,"i1":{"x":9,"c":1}})", 1},
                                {R"({"y":2025,"d":1,"i1":{"x":9,"c":-4}})", 0},
                                {R"({"y":2024,"d":366,"i1":{"x":4,"c":0}})", 2}}) {
    Daily().LoadFJson(Json::parse(block));
    EXPECT_EQ(Daily().session1.currentTurn, entries) << block;
    EXPECT_EQ(Daily().session1.maxDif, 4);
  }
  // Now the day changes while the game runs: Refresh alone must refill the entries, with no load
  // in between.
  Daily().session1.currentTurn = 0;
  RM::Instance()->RealTime = DateTime::FromDate(2025, 1, 2);
  GameRS::Ins()->Refresh();
  EXPECT_EQ(Daily().Save2Json().dump(), R"({"d":2,"y":2025,"i1":{"x":4,"c":2,"u":0}})");
}

TEST_F(ModesTest, ADailyZoneIsDrawnOnceADay) {
  RM::Instance()->RealTime = DateTime::FromDate(2025, 1, 1);  // a Wednesday
  Campaign().UZ = 9;
  std::set<int> zones;
  DailySession2Data session;
  // Weekdays count from Sunday as 0, so 3 is the Wednesday set above.
  session.weekdays = {0, 3};
  session.LoadFJson(Json());
  EXPECT_TRUE(session.IsOpen());
  for (int day = 1; day < 200; day++) {
    // Day numbers above 31 run on into the following months.
    RM::Instance()->RealTime = DateTime::FromDate(2025, 1, day);
    session.Refresh();
    zones.insert(session.zone);
    // Saving and loading within the same day must keep the drawn zone rather than draw another.
    const Json saved = session.Save2Json();
    session.LoadFJson(saved);
    ASSERT_EQ(session.Save2Json(), saved);
  }
  // UZ would allow ten zones, but the draw keeps to the first six, and 199 days are enough for
  // each of them to turn up.
  EXPECT_EQ(zones, (std::set{0, 1, 2, 3, 4, 5}));
}

TEST_F(ModesTest, DailyWavesArePromotedByTheirType) {
  DailyLevelInfo level;
  level.WaveData = Daily().session1.data[0].group[0].datas[0];
  // Of four enemies a normal wave promotes one and a hard wave two, while three are too few for a
  // normal one. The count looks at rank 1 alone, so for the impossible type it says only that
  // nobody ends on that rank.
  for (auto [type, crates, promoted] : {std::tuple{WaveType::Normal, 3, 0},
                                        {WaveType::Normal, 4, 1},
                                        {WaveType::Hard, 4, 2},
                                        {WaveType::Impossible, 4, 0}}) {
    level.WaveType = type;
    level.WaveData->Enemies.resize(crates);
    level.Refresh();
    level.GenRank();
    EXPECT_EQ(std::ranges::count(level.WaveData->Enemies, 1, &LevelEnemyInfo::Rank), promoted);
  }
}

TEST_F(ModesTest, AWaveOfANewModePaysWhatItsRulesSay) {
  // Different sums for a won and a lost wave tell the two payments apart and show that they come
  // from the controller in place.
  struct NewRules : WaveGameController {
    int WaveCrystals(bool isWin) const override { return isWin ? 7 : 3; }
    bool CountWonWave() override { return false; }
  };
  OpenDailyMode();
  ASSERT_TRUE(player->EnterChallenge());  // whose screen is the plain one
  GameManager* battle = GameManager::Instance();
  battle->controller = battle->object->Add<NewRules>();
  // One step lets the swapped controller start before its crystals are read.
  game->Step();
  const int crystals = battle->controller->crystal;
  GamePlayUI::Current()->ForceNextwave();
  game->Play(8);
  EXPECT_EQ(battle->controller->crystal, crystals + 7);
  GamePlayUI::Current()->ForceEndwave();
  game->Play(8);
  // 10 is the 7 of the won wave plus the 3 of the lost one.
  EXPECT_EQ(battle->controller->crystal, crystals + 10);
}

TEST_F(ModesTest, ADailyWaveThatContentLacksIsOneCrate) {
  DailyZoneData zone;
  zone.level.resize(2);
  zone.GenData();
  // With no groups to draw from, GenData has to make the waves itself; a null WaveData would crash
  // this loop.
  for (const DailyLevelInfo& level : zone.level) EXPECT_EQ(level.WaveData->Fighters(), 1);
}

TEST_F(ModesTest, AWonDailyRunIsPaidEvenIfTheGameIsKilledOnItsResult) {
  EXPECT_FALSE(game->Tap("dailyMode"));
  OpenDailyMode();
  GameRS::Ins()->Profile->currentLv = 10;
  Daily().session1.maxDif = 1;
  ASSERT_TRUE(player->EnterDailyRun(4));
  EXPECT_EQ(Daily().dif, 1) << "a locked difficulty can't be chosen";
  EXPECT_EQ(GameManager::Instance()->controller->crystal, 10);
  const int coins = Held(ConstantItemID::CoinID);
  for (int wave = 0; wave < 5; wave++) WinWave();
  ASSERT_TRUE(player->IsOver());
  // Nothing was tapped on the result screen, so the reward, the next difficulty and the spent
  // entry must all have been saved before it.
  Restart();
  EXPECT_EQ(Held(ConstantItemID::CoinID), coins + 900);
  EXPECT_EQ(Daily().session1.maxDif, 2);
  EXPECT_EQ(Daily().session1.currentTurn, 1);
}

TEST_F(ModesTest, AWonDailyRunIsPaidOnceEvenIfThePlayerLeavesBeforeItsResult) {
  enum { Quits, IsKilled, ComesBack };
  for (const int how : {Quits, IsKilled, ComesBack}) {
    OpenDailyMode();
    // Each round spends an entry, so each begins with exactly one.
    Daily().session1.currentTurn = 1;
    ASSERT_TRUE(player->EnterDailyRun(0));
    const int coins = Held(ConstantItemID::CoinID), reward = Daily().GetRewardAmount();
    Daily().CZ().currentWave = Daily().CZ().Waves() - 1;
    GamePlayUI::Current()->ForceNextwave();
    // Stops as soon as the run counts as won, which is before its result can be seen.
    ASSERT_TRUE(game->PlayUntil([] { return Daily().IsWin(); }));
    // A mobile system pauses an app before it kills it, so IsKilled gets the pause and nothing
    // more, while ComesBack is resumed and must still reach its result.
    how == Quits ? World::AppQuit() : World::AppPause(true);
    if (how == ComesBack) {
      World::AppPause(false);
      EXPECT_TRUE(game->PlayUntil([this] { return game->Tap("homeButton"); })) << "its result is shown";
    }
    Restart();
    // Coins were read inside this round, so a reward paid once on leaving and again on the result
    // or after the restart would show.
    EXPECT_EQ(Held(ConstantItemID::CoinID), coins + reward);
    EXPECT_EQ(Daily().session1.maxDif, 1);
  }
}

TEST_F(ModesTest, ALostOrQuitDailyRunCostsItsEntryAndLeavesNothingBehind) {
  OpenDailyMode();
  Daily().session1.maxDif = 2;
  int wins = 0;
  EventDispatcher::Instance()->AddListener(EventKey::MissionWinDailyModeDif3, [&wins](int) { wins++; });
  const int coins = Held(ConstantItemID::CoinID);
  ASSERT_TRUE(player->EnterDailyRun(2));
  player->SetUp();
  Tap("startGameButton", 2);
  GamePlayUI::Current()->ForceEndwave();
  game->Play(2.2f);
  EXPECT_TRUE(player->IsOver());
  ASSERT_TRUE(player->GoHome());
  ASSERT_TRUE(player->EnterDailyRun(2));
  WinWave();
  WinWave();
  ASSERT_TRUE(player->GoHome());
  // The loss and the quit have used up both entries, so even the easiest run is refused.
  EXPECT_FALSE(player->EnterDailyRun(0));
  EXPECT_EQ(Held(ConstantItemID::CoinID), coins);
  EXPECT_EQ(Daily().session1.maxDif, 2);
  EXPECT_EQ(wins, 0);

  Tap("backButton");
  // A story battle straight after the daily runs must begin by its own rules, with its own
  // crystals and ship life and with real enemies instead of dummies.
  ASSERT_TRUE(player->EnterBattle());
  EXPECT_EQ(GameManager::Instance()->controller->crystal, 5);
  EXPECT_EQ(GameSpawn::Instance()->ship->life, 3);
  EXPECT_FALSE(GameSpawn::Instance()->enemies.at(0)->isDummy);
}

TEST_F(ModesTest, AResultEndsAPauseThatBeganJustBeforeIt) {
  OpenDailyMode();
  ASSERT_TRUE(player->EnterDailyRun(0));
  player->SetUp();
  Tap("startGameButton", 2);
  Tap("pauseGameButton");
  // No wait after the tap: the wave has to end while the pause popup is still closing.
  Tap("resumeButton", 0);
  GamePlayUI::Current()->ForceEndwave();
  game->Play(0.7f);  // the end of the popup's transition lets the player in again
  Tap("pauseGameButton", 3);
  EXPECT_TRUE(player->IsOver());
  EXPECT_TRUE(player->GoHome());
}

TEST_F(ModesTest, ASecondStartLeavesTheFirstBattleAlone) {
  StartTrial(104, TrialPosition::Cheat);
  for (float wait : {0.2f, 0.35f, 5.0f}) {  // behind the curtain, as the scene comes, and in the battle
    game->Play(wait);
    // Each of these starts must be ignored in all three phases. The checks below show it: no daily
    // entry is spent, the mode stays the trial, and the unit is still the one that 104 brought.
    StartTrial(105);
    StartBattle(GameMode::Story);
    Daily().StartRun(0);
  }
  game->Play(3);
  EXPECT_EQ(Daily().session1.currentTurn, 2);
  EXPECT_EQ(RM::Instance()->mode, GameMode::Trial);
  EXPECT_EQ(GameSpawn::Instance()->units.at(0)->UId, 4);
  ASSERT_TRUE(player->GoHome());

  // The refusal must end with the battle, so a start made soon after home is loaded again has to
  // go through.
  SceneLoader::Instance()->LoadHomeScene();
  game->Play(0.35f);  // the new home has no battle waiting yet
  StartBattle(GameMode::Trial);
  EXPECT_TRUE(game->PlayUntil(GameManager::Initialized, 3));
}

TEST_F(ModesTest, AKilledDailyRunLeavesNoBattleToGoOnWith) {
  OpenDailyMode();
  ASSERT_TRUE(player->EnterDailyRun(0));
  WinWave();
  WinWave();  // and a tactic is taken
  // Saves in the middle of the run. It must not be kept as a battle to continue, and the next run
  // starts at wave 0 without the tactic taken here.
  SaveNow();
  Restart();
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->Saved);
  ASSERT_TRUE(player->EnterDailyRun(0));
  EXPECT_EQ(Daily().CZ().currentWave, 0);
  EXPECT_FALSE(GameRS::Ins()->SaveSquad->tactic.ChoiceFirst);
}

TEST_F(ModesTest, AResultsCardCellShowsOnlyCards) {
  auto* cell = (new SceneObject("cell"))->Add<ResultRewardItem>();
  cell->cardIcon = cell->object->Add<Image>();
  cell->exp_ = cell->object->Add<Text>();
  // The coin goes first, while the cell has no sprite yet; the card after it proves that the same
  // cell can show one.
  cell->Initialize({ConstantItemID::CoinID, 1}, {});
  EXPECT_FALSE(cell->cardIcon->sprite);
  cell->Initialize({ConstantItemID::FirstCard, 1}, {});
  EXPECT_TRUE(cell->cardIcon->sprite);
}

TEST_F(ModesTest, WhatIsPaidLateInABattleIsShownAtHome) {
  ASSERT_TRUE(player->EnterBattle());
  const int coins = Held(ConstantItemID::CoinID);
  Grant({{ConstantItemID::CoinID, 5}});
  const auto product = std::make_unique<Product>();
  // Answers yes at once, so the purchase is paid within the call. The hook is cleared afterwards
  // so that this answer serves no later question.
  askPlayer = [](const PlayerQuestion&, std::function<void(bool)> answer) { answer(/*yes=*/true); };
  Purchase(*product, [] { return std::vector<ItemClaim>{{ConstantItemID::CoinID, 6}}; });
  askPlayer = nullptr;
  EXPECT_EQ(Held(ConstantItemID::CoinID), coins + 11);
  ASSERT_TRUE(player->GoHome());
  game->Play(2);
  const Ref<RewardPopup> popup = TopMostHUD::Instance()->GetFrame<RewardPopup>();
  ASSERT_TRUE(popup->Showed);
  // The grant of 5 and the purchase of 6 were paid during the battle, and the popup at home joins
  // them into one entry.
  EXPECT_EQ(popup->data.at(0).amount, 11);
}

// ---- The trial

TEST_F(ModesTest, ATrialTellsTheAbilityBeforeItsUnitIsThere) {
  StartTrial(104, TrialPosition::Cheat);
  // Waits only until the screen has its manager, which is early enough to find no units yet.
  ASSERT_TRUE(game->PlayUntil([] { return GamePlayUI::Current() && GamePlayUI::Current()->manager; }));
  EXPECT_TRUE(GameSpawn::Instance()->units.empty());
  const Ref<Text> told = static_cast<TrialModeGameUI*>(GamePlayUI::Current())->txtAbilityDes;
  const std::string atFirst = told->text;
  EXPECT_FALSE(atFirst.empty());
  game->Play(6);
  EXPECT_FALSE(GameSpawn::Instance()->units.empty());
  // The text first made without a unit must equal the one shown when the unit stands there.
  EXPECT_EQ(told->text, atFirst);
}

TEST_F(ModesTest, ATrialGoesOnAtTheChosenRankUntilItIsLeft) {
  ASSERT_TRUE(player->EnterTrial(104));
  // Gives one digit per fighter, units before enemies, so a single comparison covers the ranks of
  // both sides.
  auto ranks = [] {
    std::string all;
    for (const auto& unit : GameSpawn::Instance()->units) all += std::to_string(unit->Rank);
    for (const auto& enemy : GameSpawn::Instance()->enemies) all += std::to_string(enemy->Rank);
    return all;
  };
  EXPECT_EQ(GameSpawn::Instance()->units.at(0)->UId, 4);
  Tap("btnRankdown");
  // Eight taps run into the top rank, so a single tap down ends one below it, at 5, for all six
  // fighters.
  for (int tap = 0; tap < 8; tap++) Tap("btnRankup");
  Tap("btnRankdown");
  EXPECT_EQ(ranks(), "555555");
  UBase* tried = GameSpawn::Instance()->units.at(0);
  const auto* screen = static_cast<TrialModeGameUI*>(GamePlayUI::Current());
  // The description must hold the number worked out from the unit's attack at the chosen rank, not
  // one from its starting rank.
  const int skill = PercentOf(tried->GetAp(), tried->data->ability->GetStatValue(EventKey::StatEvent::Ap));
  EXPECT_TRUE(screen->txtAbilityDes->text.find(std::to_string(skill)) != std::string::npos)
      << screen->txtAbilityDes->text;

  Tap("btnPlay", 29);
  EXPECT_EQ(GameSpawn::Instance()->EnemyUsingCount(), 3) << "nobody dies";
  game->Play(10);
  EXPECT_EQ(ranks(), "555555");
  Tap("btnPlay", 3);
  Tap("btnSkipWave", 7);
  // Turns immortality off, so the enemies that outlasted the long fight above now fall. The trial
  // must then set itself up again with the same ranks, no crystals and no result screen.
  Tap("btnImmortal");
  Tap("btnPlay", 2);
  EXPECT_TRUE(game->PlayUntil([] { return GameSpawn::Instance()->EnemyUsingCount() == 0; }, 25));
  game->Play(6);
  EXPECT_EQ(ranks(), "555555");
  EXPECT_EQ(GameManager::Instance()->controller->crystal, 0);
  EXPECT_FALSE(player->IsOver());

  ASSERT_TRUE(player->GoHome());
  ASSERT_TRUE(player->EnterBattle());
  // Immortality belongs to the trial and must not reach the story battle that follows.
  EXPECT_FALSE(GameManager::Instance()->Config->immortal);
}
