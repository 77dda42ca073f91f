/*
 * Checks the rewards for idle time: their size at several levels, the claim against the server's
 * time, and the quick rewards that cost energy. The tests move the clock by hand and then let the
 * game play for a moment, because a claim pays only after the server has answered. Amounts are
 * compared as plain lists, in the order in which the game gives its rewards.
 */
#include "ProgressionTest.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

namespace {

std::vector<int> AmountsOf(const std::vector<ItemClaim>& claims) {
  std::vector<int> amounts;
  for (const ItemClaim& claim : claims) amounts.push_back(claim.amount);
  return amounts;
}

}  // namespace

TEST_F(ProgressionTest, AfkRewardsGrowWithTheLevel) {
  struct Case {
    int level;
    std::vector<int> full, quick;
  };
  // The first two amounts grow evenly: 2400 + 240 and 1200 + 16 for each level, so level 14 gives
  // 5760 and 1424. The quick reward holds a quarter of both, 1440 and 356.
  const Case cases[] = {
      {0, {2400, 1200, 0, 0, 0}, {600, 300, 2, 0, 0, 0, 0, 0, 0}},
      {14, {5760, 1424, 0, 0, 32}, {1440, 356, 6, 2, 0, 0, 0, 0, 8}},
      {20, {7200, 1520, 12, 12, 64}, {1800, 380, 10, 6, 2, 0, 3, 3, 16}},
      {40, {12000, 1840, 28, 28, 128}, {3000, 460, 18, 14, 10, 2, 7, 7, 32}},
  };
  Start();
  AfkEarningData* afk = GameRS::Ins()->Afk;
  afk->CaculaterTime();
  SetTime(clock->now + 20 * 3600);  // more than counts
  for (const Case& c : cases) {
    GameRS::Ins()->Profile->currentLv = c.level;
    afk->RefreshReward();
    EXPECT_EQ(AmountsOf(afk->currentReward), c.full) << c.level;
    EXPECT_EQ(AmountsOf(afk->GetQuickReward()), c.quick) << c.level;
  }
}

TEST_F(ProgressionTest, AfkEarningsArePaidOnceByTheServersClock) {
  Start();
  AfkEarningData* afk = GameRS::Ins()->Afk;
  afk->CaculaterTime();
  const int coins = Held(ConstantItemID::CoinID);
  SetTime(clock->now + 2 * 3600 - 207);
  const int64_t trueTime = std::exchange(clock->now, clock->now + 10 * 3600);  // the device runs ahead
  int paid = 0;
  // Both taps come before the game plays on, so the second meets a claim that still waits for its
  // answer.
  for (int taps = 0; taps < 2; taps++) afk->Claim([&paid] { paid++; });
  game->Play(0.1f);
  EXPECT_EQ(paid, 1);

  SetTime(trueTime);
  Start();
  EXPECT_EQ(Held(ConstantItemID::CoinID) - coins, 300);
  GameRS::Ins()->Afk->CaculaterTime();
  EXPECT_EQ(GameRS::Ins()->Afk->currentTime, 0);
  // The claim came 207 seconds short of two hours; they are added to the usual 600, which makes
  // 807.
  EXPECT_EQ(GameRS::Ins()->Afk->SecondsUntilClaimable(), 600 + 207) << "it counts down from the first second on";

  http->fails = true;
  clock->now += 2 * 3600;
  int claims = 0;
  EventDispatcher::Instance()->AddListener(EventKey::ClaimAfkEarning, Callback<int>([&](int) { claims++; }));
  GameRS::Ins()->Afk->Claim({});
  game->Play(0.1f);
  EXPECT_EQ(claims, 0) << "no mission counts a claim that paid nothing";
  GameRS::Ins()->Afk->CaculaterTime();
  // The failed claim must leave the earned time in place, to be claimed later.
  EXPECT_GT(GameRS::Ins()->Afk->currentTime, 3600);
}

TEST_F(ProgressionTest, QuickRewardsNeedEnergyAndAreClampedToWhatTheClubsAllow) {
  Start();
  AfkEarningData* afk = GameRS::Ins()->Afk;
  GameRS::Ins()->Inv->RemoveAllAmount(ConstantItemID::EnergyId);
  GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 14);
  // 14 is one short of the price. The refusal must take nothing, or the one added next would not
  // make the 15 that are paid.
  EXPECT_FALSE(afk->EnergyClaimable(/*pay=*/true));
  GameRS::Ins()->Inv->Add(ConstantItemID::EnergyId, 1);
  EXPECT_TRUE(afk->EnergyClaimable(/*pay=*/true));
  EXPECT_EQ(Held(ConstantItemID::EnergyId), 0);

  Json block = afk->Save2Json();
  // Six claims are more than either case allows, so they are cut to 3 and then to 5. The bonus is
  // set after the load, so the cut has to wait for WhenAllLoaded.
  block["p4"] = 6;
  for (int bonus : {0, 2}) {
    GameRS::Ins()->ConfigData->ResetData();
    afk->LoadFJson(block);
    GameRS::Ins()->ConfigData->monthlyClubMaxAfkQuickReward = bonus;  // the clubs are loaded later
    afk->WhenAllLoaded();
    EXPECT_EQ(afk->currentClaimEnergy, 3 + bonus);
  }
}

}  // namespace Vastel
