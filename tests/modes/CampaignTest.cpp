/*
 * Checks the rules of the story campaign: how zones are filled with waves, how difficulties and
 * zones open, what a save may do to them, and what loot and experience come out. The fixture adds
 * the game constants to a running engine and hands out the campaign that GameRS holds, so a field
 * written by a test is what the next call reads. Tests set the state they need directly, then call
 * the method whose rule they pin, which makes the order of assignments and calls part of each
 * case.
 */
#include <nlohmann/json.hpp>
#include <set>

#include "Support.h"
#include "combat/fighter/CharacterBase.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "modes/story/CstLootCampaign.h"
#include "progression/profile/ProfileData.h"

using namespace Vastel;

class CampaignTest : public EngineTest {
 protected:
  void SetUp() override {
    // The base set-up comes first because the constants are a component of a new scene object; the
    // loot test later reaches them through ConstantRS::Instance().
    EngineTest::SetUp();
    (new SceneObject("constants"))->Add<ConstantRS>();
  }
  ConquerorData& Campaign() { return *GameRS::Ins()->Conqueror.GetRef(); }
  ZoneData& Zone(int i) { return Campaign().Zones[i]; }
};

TEST_F(CampaignTest, TenZonesWithWavesThatCanBeFought) {
  ASSERT_EQ(Campaign().Zones.size(), 10u);
  int advised = 0;
  for (ZoneData& zone : Campaign().Zones) {
    EXPECT_GE(zone.Waves(), 4);
    // Advised power has to rise strictly from zone to zone, and the first zone must already ask
    // for more than 0.
    EXPECT_GT(zone.GetNewPower()[0], advised) << zone.ZoneName;
    advised = zone.GetNewPower()[0];
    Campaign().cz = &zone;
    zone.GenData();
    // A level's wave can be one of its group's templates, so the set keeps each pointer once and
    // no wave is checked twice.
    std::set<ConquerorWaveData*> all;
    for (int i = 0; i < std::ssize(zone.group); i++) {
      // Levels that share a template share its ranks: an early wave would be as strong as a late one.
      EXPECT_LE(std::ranges::count(zone.level, i, &ConquerorLevelInfo::Group), std::ssize(zone.group[i].datas));
      all.insert(zone.group[i].datas.begin(), zone.group[i].datas.end());
    }
    for (ConquerorLevelInfo& level : zone.level) {
      all.insert(level.WaveData);
      EXPECT_LT(level.BasicRank, CharacterBase::kMaxRank) << "normal and hard could promote nobody";
    }
    for (ConquerorWaveData* wave : all) {
      ASSERT_TRUE(wave) << zone.ZoneName;
      // The cells of the bosses go in first, so an enemy fails when it stands on a boss's cell as
      // well as on that of another enemy.
      std::set<std::pair<int, int>> taken;
      for (const LevelEnemyInfo& boss : wave->Bosses) taken.emplace(boss.PosX, boss.PosY);
      for (const LevelEnemyInfo& enemy : wave->Enemies) {
        EXPECT_TRUE(enemy.PosX >= 5 && enemy.PosX <= 8 && enemy.PosY >= 0 && enemy.PosY <= 4) << wave->path;
        EXPECT_TRUE(taken.emplace(enemy.PosX, enemy.PosY).second) << wave->path;
      }
    }
  }
  EXPECT_FALSE(Zone(0).level[1].IsTactic);  // the first lessons come with the offer before the third wave
  EXPECT_TRUE(Zone(0).level[2].IsTactic);
  EXPECT_FALSE(Zone(0).level[3].IsTactic);
}

TEST_F(CampaignTest, TemplatesAreDrawnOnceBeforeTheyRepeat) {
  Zone(1).GenData();
  std::vector<ConquerorWaveData*> drawn;
  for (int i = 0; i < 4; i++) drawn.push_back(Zone(1).level[i].WaveData);
  // std::unique only finds equal neighbours, hence the sort. An unchanged end means that the four
  // levels got four different templates.
  std::sort(drawn.begin(), drawn.end());
  EXPECT_EQ(std::unique(drawn.begin(), drawn.end()), drawn.end());
}

// Whoever comes in the zone is shown before its battles.
TEST_F(CampaignTest, AZonesEnemiesAreThoseOfItsWaves) {
  auto wave = [](std::initializer_list<int> ids) {
    auto* made = new ConquerorWaveData;
    for (int id : ids) made->Enemies.push_back({.Id = id});
    return made;
  };
  ZoneData zone;
  zone.Enemies = {9};
  zone.group.resize(1);
  zone.group[0].datas = {wave({1, 1, 7}), wave({2, 2, 2, 2})};
  zone.level.resize(3);
  zone.level[0].WaveData = wave({5, 5, 5});
  zone.level[1].Group = zone.level[2].Group = 0;
  zone.level[1].WaveData = zone.group[0].datas[0];  // drawn for the last battle
  // The order follows how many of each kind the waves hold: four of 2, three of 5, two of 1, one
  // of 7. Adding the drawn wave of level 1 once more would lift 1 to four and put it before 5. The
  // 9 listed in Enemies stands in no wave and must not appear.
  EXPECT_EQ(zone.GetEnemyKinds(), (std::vector{2, 5, 1, 7}));
  for (const ZoneData& real : Campaign().Zones) EXPECT_FALSE(real.GetEnemyKinds().empty()) << real.ZoneName;
}

TEST_F(CampaignTest, RankUpsPromoteEachEnemyAtMostOnce) {
  ConquerorLevelInfo level;
  level.WaveData = Zone(1).group[0].datas[0];  // of three enemies
  level.BasicRank = 1;
  // With three enemies, 2 rank-ups leave one enemy at rank 1, and 9 still promote only three, each
  // by a single rank. One level serves all cases, so Refresh runs before each new count is set.
  for (auto [rankUps, promoted] : {std::pair{0, 0}, {2, 2}, {9, 3}}) {
    level.Refresh();
    level.allRankUpCount = rankUps;
    level.GenRank();
    EXPECT_EQ(std::ranges::count(level.WaveData->Enemies, 2, &LevelEnemyInfo::Rank), promoted);
    EXPECT_EQ(std::ranges::count(level.WaveData->Enemies, 1, &LevelEnemyInfo::Rank), 3 - promoted);
  }
}

TEST_F(CampaignTest, WinningTheNewestZoneOpensTheNext) {
  Campaign().LoadFJson(Json::parse(R"({"uz":3,"cz":3,"c":[0,0,0,0],"hw":[0,0,0,15],"lv":[{},{},{},{}]})"));
  // The stored zone was fully won before there were difficulties.
  EXPECT_EQ(Zone(3).uDiffMode, 1);
  Campaign().LoadDefaultData();
  Campaign().UZ = 3;
  // UnlockNextZone counts the win for the current zone, so the current zone must first be moved to
  // the UZ written above.
  Campaign().SetMaxCurrentZone();
  Campaign().UnlockNextZone();
  EXPECT_EQ(Campaign().UZ, 4);
  EXPECT_TRUE(Campaign().IsNewZone);
  EXPECT_TRUE(Zone(4).notiEasy);
  EXPECT_TRUE(GameRS::Ins()->Tut->Rateable);
  // The win also moves the beaten zone on: normal is open and chosen, and highestWave starts again
  // from 0 for it.
  EXPECT_EQ(Zone(3).cDiffMode, 1);
  EXPECT_EQ(Zone(3).uDiffMode, 1);
  EXPECT_EQ(Zone(3).winMax, 1);
  EXPECT_EQ(Zone(3).highestWave, 0);
  Zone(3).cDiffMode = 0;
  Campaign().UnlockNextZone();  // easy once more: nothing opens
  EXPECT_EQ(Campaign().UZ, 4);
  EXPECT_EQ(Zone(3).winMax, 1);
}

TEST_F(CampaignTest, AZoneIsOfferedNoHarderThanTheOneBeforeWasWon) {
  struct Case {
    int wonBefore, won, offered;
  };
  // A zone before with winMax n allows difficulty n - 1 at most: 2 and 2 give min(2 - 1, 2) = 1.
  // The last case goes beyond that, as a zone won three times over is offered on 2 although the
  // one before has only 1.
  for (Case c : {Case{1, 0, 0}, {1, 1, 0}, {2, 1, 1}, {2, 2, 1}, {3, 2, 2}, {1, 3, 2}}) {
    Zone(0).winMax = c.wonBefore;
    Zone(1).winMax = c.won;
    Zone(1).uDiffMode = std::min(c.won, 2);
    EXPECT_EQ(Campaign().GetDefaultDiffMode(1), c.offered) << c.wonBefore << ", " << c.won;
  }
}

TEST_F(CampaignTest, StrangeSavesLoadWithinTheCampaign) {
  for (const char* text :
       {R"({"uz":12,"cz":50,"c":[99],"hw":[1000],"lv":[{"u":3,"x":9,"h1":1,"c":7}]})",
        R"({"uz":-5,"cz":-1,"c":[-4],"lv":7})", R"({"c":[1,2,3,4,5,6,7,8,9,10,11,12]})", R"([1,2])", R"("cd")"}) {
    Campaign().LoadFJson(Json::parse(text));
    EXPECT_TRUE(Campaign().UZ >= 0 && Campaign().UZ < 10) << text;
    EXPECT_TRUE(Campaign().CZ >= 0 && Campaign().CZ <= Campaign().UZ) << text;
    EXPECT_TRUE(Campaign().cz) << text;
    EXPECT_TRUE(Zone(0).cDiffMode <= 2 && Zone(0).currentWave >= 0 && Zone(0).currentWave < Zone(0).Waves()) << text;
    // Loading may correct strange values, but what it then saves must be stable: another load and
    // save gives the same JSON.
    Json again = Campaign().Save2Json();
    Campaign().LoadFJson(again);
    EXPECT_EQ(Campaign().Save2Json(), again) << text;
  }
}

TEST_F(CampaignTest, LootGrowsWithTheWavesWon) {
  CstLootCampaign* loot = ConstantRS::Instance()->Loot;
  Zone(0).level.resize(20);
  loot->Diff = {100, 125, 150};
  loot->Coin[0] = {1000, 1000};
  // Equal bounds fix the amount. At 150 percent 1000 becomes 1500; 10 of 20 waves pay half of it,
  // and all 20 pay 1650, a tenth more than the full amount.
  for (auto [waves, coins] : {std::pair{0, 0}, {10, 750}, {20, 1650}}) EXPECT_EQ(loot->GetCoin(0, 2, waves), coins);
  EXPECT_EQ(loot->GetCoinDes(0, 2), "1500-1500");
  Zone(0).level.resize(15);
  loot->Coin[0] = {1234, 1234};
  // Here amounts get rounded: 1234 at 125 percent is 1542.5, of which 7 of 15 waves make about
  // 720, paid as 700. The full win with its extra tenth makes about 1697, paid as 1700.
  for (auto [waves, coins] : {std::pair{7, 700}, {15, 1700}}) EXPECT_EQ(loot->GetCoin(0, 1, waves), coins);
  EXPECT_EQ(loot->GetCoinDes(0, 1), "1500-1500");
  Zone(0).level.resize(14);
  // Half of 3, 4 and 5 is 1.5, 2 and 2.5, and all three must give 2, so a tie goes to the even
  // number.
  for (int stars : {3, 4, 5}) {
    loot->Star[0] = {stars, stars};
    EXPECT_EQ(loot->GetStar(0, 0, 7), 2);
  }
}

TEST_F(CampaignTest, ExperienceGrowsWithWavesZoneAndDifficulty) {
  EXPECT_EQ(ProfileData::GetExpEarn(20, 3, 20, 1), 1750);
  EXPECT_EQ(ProfileData::GetExpEarn(7, 1, 20, 0), 550);
  EXPECT_EQ(ProfileData::GetExpEarn(13, 5, 15, 2), 2020);
}
