/*
 * Checks the battle pass, the advanced training and the neighbouring offers: gifts, piggy bank and
 * growth funds. The fixture sets clock and remote season before it starts the game, and tests then
 * move either one and call Start() again to see what survives. StartWith() begins from a given
 * save entry, which allows states that would take long to play. Much of the checking concerns
 * paying once, and keeping purchases when season data comes late or not at all.
 */
#include "ProgressionTest.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/zones/ConquerorData.h"
#include "framework/core/EventKey.h"
#include "progression/funds/GrowthFundExtraData.h"
#include "progression/funds/GrowthPackData.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/gifts/GiftCenterData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {
namespace {

class PassTest : public ProgressionTest {
 protected:
  using ID = ConstantItemID;

  // Date and season must be in place before Start(), so that each test begins inside the running
  // June season.
  void SetUp() override {
    ProgressionTest::SetUp();
    SetDate(2024, 6, 10);
    remote->SetSeason(2024, 6);
    Start();
  }
  static BPData* Pass() { return GameRS::Ins()->BattlePass; }
  static AdvancedTrainingData* Training() { return GameRS::Ins()->AdvancedTraining; }
  static void OwnAll(CardRarity rarity) {  // or the first piece would become the card
    for (const auto& card : GameRS::Ins()->Cards->GetCards(rarity, /*onlyOwn=*/false)) card->SetOwner();
  }
  static void Add(int item, int amount) { GameRS::Ins()->Inv->Add(item, amount); }
};

}  // namespace

TEST_F(PassTest, BadgesOpenRowsAndGemsBuyTheRest) {
  Pass()->rows[1].expToUpLevel = 50;
  Pass()->rows[2].expToUpLevel = 60;
  MissionItemDataBase& login = *GameRS::Ins()->DailyMission->datas[0];
  // Leaves room for the login reward, so that claiming it brings the badges to 115. Rows 1 and 2
  // take 50 + 60 = 110, which gives level 2 with 5 of 100 towards the next.
  Add(ID::DailyBadge, 115 - login.Rewards()[0].amount);
  login.Apply();
  EXPECT_EQ(std::tuple(Pass()->level, Pass()->RatioString(), Pass()->GemToUnlock()), std::tuple(2, "5/100", 142));

  // One gem below the price of 142, so the purchase is refused; the next gem makes it possible.
  // Buying also uses up the 5 leftover badges, as the zeros after the restart show.
  Add(ID::GemId, 141 - Held(ID::GemId));
  EXPECT_FALSE(Pass()->BuyLevel());
  Add(ID::GemId, 1);
  EXPECT_TRUE(Pass()->BuyLevel());
  Start();
  EXPECT_EQ(std::tuple(Pass()->level, Held(ID::GemId), Held(ID::DailyBadge)), std::tuple(3, 0, 0));
  // More badges than the next row asks for would make the missing amount negative, and the price
  // with it; it has to stop at 0.
  Add(ID::DailyBadge, 500);
  EXPECT_EQ(Pass()->GemToUnlock(), 0) << "never a price that pays";
}

TEST_F(PassTest, EveryRowPaysOnceAlsoItsRandomItems) {
  // A random item turns into pieces of a card not known beforehand, so the sum over all card ids
  // is compared.
  const auto pieces = [] {
    int sum = 0;
    for (int id = ID::FirstCard; id <= ID::LastCard; id++) sum += Held(id);
    return sum;
  };
  StartWith("bp1", R"({"q2":18,"lv":3})");
  OwnAll(CardRarity::N);
  const int before = pieces(), drawn = Pass()->rows[3].freeItemClaim.amount;
  ASSERT_EQ(Pass()->rows[3].freeItemClaim.id, ID::RandomN);
  // The paid track is not bought yet, so this must give nothing; the free row applied twice must
  // pay its drawn pieces once.
  Pass()->Apply(0, Track::Paid);
  Pass()->Apply(3, Track::Free);
  Pass()->Apply(3, Track::Free);
  EXPECT_EQ(pieces(), before + drawn);
  Pass()->Purchase();
  Pass()->ClaimAll();
  Start();
  Pass()->ClaimAll();
  EXPECT_TRUE(GameRS::Ins()->Cards->GetCard(123)->isOwn) << "the season's unit, made of its one piece";
  EXPECT_EQ(pieces(), before + drawn);
}

TEST_F(PassTest, AMissedFetchTakesNothingAndPaysNothing) {
  Add(ID::DailyBadge, 7);
  StartWith("bp1", R"({"q2":18,"lv":29,"ipc":true,"gb":14})");
  const int gems = Held(ID::GemId);
  // An empty remote text stands for a fetch without result. The pass shows itself as ended, and
  // SaveNow() then writes in that state, which must not wipe level, purchase or bonus gems.
  remote->text.clear();
  Start();
  Pass()->CheckLevelUp();
  EXPECT_EQ(Pass()->RatioString(), "Event ended");
  SaveNow();
  remote->SetSeason(2024, 6);
  Start();
  EXPECT_EQ(std::tuple(Pass()->purchased, Pass()->level, Pass()->bonusGem), std::tuple(true, 29, 14));
  EXPECT_EQ(Held(ID::GemId), gems);
}

TEST_F(PassTest, BonusGemsArePaidOnceToAnOwner) {
  struct Case {
    bool owner, nextSeasonRuns;
    int gems;
  };
  // The 7 badges are worth 14 bonus gems to an owner, two for each, and nothing to others. The
  // cases differ in whether the next season is already known when the old one is over.
  for (const Case& c : {Case{true, false, 14}, {true, true, 14}, {false, true, 0}}) {
    SetDate(2024, 6, 30);
    remote->SetSeason(2024, 6);
    StartWith("bp1", c.owner ? R"({"q2":18,"lv":99,"ipc":true})" : R"({"q2":18,"lv":99})");
    Add(ID::DailyBadge, 7);
    Pass()->CheckLevelUp();
    EXPECT_EQ(Pass()->GetRemainDay(), 1);
    const int gems = Held(ID::GemId);
    // Day 32 of June is 2 July. Going back to the 30th and forward again passes the season's end
    // twice, yet the gems may arrive only once.
    for (int day : {32, 30, 32}) {  // with the clock set back in between
      SaveNow();
      SetDate(2024, 6, day);
      if (c.nextSeasonRuns) remote->SetSeason(2024, 7);
      Start();
      Pass()->CheckLevelUp();
    }
    EXPECT_EQ(Held(ID::GemId) - gems, c.gems);
    // Ownership outlasts the end date and is cleared only when the next season takes over.
    EXPECT_EQ(Pass()->purchased, c.owner && !c.nextSeasonRuns);
  }
}

TEST_F(PassTest, ASeasonThatIsHeardOfLateKeepsWhatIsBoughtInIt) {
  SetDate(2024, 7, 2);
  Start();
  remote->SetSeason(2024, 7);
  // Fetches the July season while the game runs. The purchase must be booked under it; if it were
  // booked under the old season, the next Start() would drop it.
  RemoteSystem::Instance()->OnAwake();
  Pass()->Purchase();
  SaveNow();
  Start();
  EXPECT_TRUE(Pass()->purchased);
}

TEST_F(PassTest, ASeasonWithoutDatesRuns) {
  remote->text = R"({"BattlePass":{"season":18,"id":23}})";
  Start();
  EXPECT_EQ(std::tuple(Pass()->OnSale(), Pass()->IsOffered(), Pass()->GetRemainDay()), std::tuple(true, true, 31));
}

TEST_F(PassTest, TheNextSeasonWaitsUntilItBeginsWhereThePlayerLives) {
  for (const auto& [month, lastDay] : {std::pair{6, 30}, {7, 31}}) {
    SetDate(2024, month, lastDay);
    remote->SetSeason(2024, month + 1);
    // The season number is 12 plus the month: 18 for June, 19 for July. The save thus belongs to
    // the month that is ending while the remote already announces the next one, and it must stay
    // intact until the first day of that month.
    StartWith("bp1", Fmt(R"({"q2":{0},"lv":5,"ipc":true})", 12 + month).c_str());
    EXPECT_EQ(std::tuple(Pass()->level, Pass()->purchased, Pass()->Claimable()), std::tuple(5, true, true));
    EXPECT_FALSE(Pass()->RunsToday()) << "or what is bought now would end at midnight";
    SetDate(2024, month + 1, 1);
    Start();
    EXPECT_EQ(std::tuple(Pass()->level, Pass()->purchased), std::tuple(0, false));
  }
}

TEST_F(PassTest, WhatIsOverIsNotSoldAndAPurchaseThatComesLateIsForTheNextOne) {
  const auto bought = [] { return std::pair(Pass()->purchased, Training()->purchased); };
  const auto startIn = [this](int month) {
    http->fails = false;
    SetDate(2024, month, 9);
    remote->SetSeason(2024, month);
    Start();
  };
  // In June the game stays open over the end of the month, in September it is restarted without a
  // connection. Each round uses three months, so the second round still moves the clock forward.
  for (const auto& [month, staysOpen] : {std::pair{6, true}, {9, false}}) {
    startIn(month);
    SetDate(2024, month, 24);
    Start();
    // A training chosen on the 24th covers seven days up to the 30th, as both months have 30 days.
    // On the first of the next month pass and training are therefore over together.
    Training()->SetUnitTraining(111);
    EXPECT_TRUE(Pass()->OnSale() && Training()->OnSale());
    SetDate(2024, month + 1, 1);
    http->fails = true;
    if (!staysOpen) Start();
    EXPECT_FALSE(Pass()->OnSale() || Pass()->CanUnlockLevel() || Training()->OnSale()) << staysOpen;
    // Payment confirmed after the end is kept for the coming season: it shows as bought one month
    // later, and is gone the month after that.
    Pass()->Purchase();
    Training()->Purchase();
    SaveNow();
    startIn(month + 1);
    EXPECT_EQ(bought(), std::pair(true, true)) << staysOpen;
    Training()->SetUnitTraining(112);
    startIn(month + 2);
    EXPECT_EQ(bought(), std::pair(false, false)) << staysOpen;
  }
}

TEST_F(PassTest, TrainingOpensForAPlayerWithTwoSSRUnits) {
  CardCollectionData* cards = GameRS::Ins()->Cards;
  // The comma runs UnlockAssign() first and then returns the flag it may have changed.
  const auto opens = [] { return Training()->UnlockAssign(), Training()->unlocked; };
  GameRS::Ins()->Profile->currentLv = 9;
  cards->GetCard(111)->SetOwner();
  cards->Equip(cards->GetCard(111), 0);
  EXPECT_FALSE(opens());
  Dispatch(EventKey::MissionPlayGame);
  EXPECT_EQ(Held(ID::ATPoint), 0);
  cards->GetCard(112)->SetOwner();
  Player player(*game);
  ASSERT_TRUE(player.EnterBattle() && player.PlayZone() && player.GoHome());
  EXPECT_TRUE(Training()->unlocked) << "a won zone opens it";
  // Clears the level and points that the won battle may have brought, so that the result below
  // comes from the two dispatched events alone.
  Training()->level = 1;
  GameRS::Ins()->Inv->RemoveAllAmount(ID::ATPoint);
  Dispatch(EventKey::MissionPlayGame);
  Dispatch(EventKey::MissionKillEnemy, 100);
  EXPECT_EQ(std::tuple(Training()->level, Training()->GetProgess()), std::tuple(3, "5/70"));
}

TEST_F(PassTest, ATrainingLastsSevenDaysAlsoWhenChosenAfterNewYear) {
  SetDate(2024, 12, 31);
  StartWith("avdt", R"({"q2":1})");
  SetDate(2025, 1, 1);
  // The year changes while the game is merely resumed, so the choice of unit falls on 1 January.
  // Day seven is the 7th, with one day remaining, and on the 8th all but the unlocking is reset.
  Resume();
  Training()->Purchase();
  Training()->AddPoints(55);
  // With the units owned, claimed pieces stay in the inventory and can be counted.
  OwnAll(CardRarity::SSR);
  Training()->SetUnitTraining(111);
  SetDate(2025, 1, 7);
  Start();
  EXPECT_EQ(Training()->GetRemainDay(), 1);
  Training()->ClaimAll();
  EXPECT_EQ(Held(111), Training()->rows[0].paidItemClaim[0].amount);
  SetDate(2025, 1, 8);
  Start();
  EXPECT_EQ(std::tuple(Training()->idSSR, Training()->level, Training()->purchased, Held(ID::ATPoint)),
            std::tuple(0, 1, false, 0));
  EXPECT_TRUE(Training()->unlocked);
}

TEST_F(PassTest, GiftsKeepTheirCardsAndTheEventEndsWithTheLastOne) {
  // Remembers the drawn cards before the restart; the gifts must still hold the same ones
  // afterwards.
  const Json drawn = GameRS::Ins()->GiftCenter->Save2Json();
  for (int ad = 0; ad < 5; ad++) Dispatch(EventKey::OnWatchRewardAdSuccess);
  Start();
  GiftCenterData* gifts = GameRS::Ins()->GiftCenter;
  EXPECT_EQ(gifts->FreeData[7].itemClaim.id, drawn["cssrf"]);
  EXPECT_EQ(std::tuple(gifts->CanClaimFree(2), gifts->CanClaimFree(3), gifts->ProgressTo(3)),
            std::tuple(true, false, 0.5f));

  OwnAll(CardRarity::SR);
  gifts->ClaimPremium();
  EXPECT_EQ(Held(drawn["cprm"]), 0);
  Dispatch(EventKey::MissionBuyIAP);
  gifts->ClaimPremium();
  gifts->ClaimPremium();
  EXPECT_EQ(Held(drawn["cprm"]), gifts->PremiumData[0].itemClaim.amount);
  gifts->adsWatched = 18;
  // The decrement in the condition makes the body run from 7 down to 0 without the unsigned index
  // wrapping inside it. Claiming backwards shows that the event waits for every gift, not just for
  // the highest.
  for (size_t gift = 8; gift-- > 0;) {
    EXPECT_FALSE(gifts->GiftCompleted()) << gift;
    gifts->ClaimFree(gift);
  }
  EXPECT_TRUE(gifts->GiftCompleted());
}

TEST_F(PassTest, ABoughtPiggyPaysOnceAfterARestart) {
  StartWith("p3", R"({"ipc":true,"pgr":5000})");
  const int gems = Held(ID::GemId);
  GameRS::Ins()->Piggy->Claim();
  Start();
  GameRS::Ins()->Piggy->Claim();
  // The saved 5000 pays 1200 gems, so the payout is limited, and progress restarts at 100. The
  // claim after the restart adds nothing.
  EXPECT_EQ(std::tuple(Held(ID::GemId) - gems, GameRS::Ins()->Piggy->progress), std::tuple(1200, 100));
}

TEST_F(PassTest, TheFundShowsTheTabWhereSomethingWaits) {
  StartWith("gfe", R"({"p1":{"ipc":1,"c":[1,1,1,1,1,1,1,1,1,1,1,1]},"p2":{"ipc":1,"c":[1,1,1,1,1,1,1,1,1]}})");
  GrowthFundExtraData* funds = GameRS::Ins()->GrowthFund;
  for (const auto& [level, tab] : {std::pair{33, 0u}, {34, 1u}, {63, 1u}, {70, 2u}}) {
    GameRS::Ins()->Profile->currentLv = level;
    EXPECT_EQ(funds->TabToShow(), tab) << level;
  }
  EXPECT_FALSE(funds->fund3.Claim(0)) << "not bought";
  funds->fund3.purchased = true;
  // The level is still 70 from the last round of the loop. Buying the fund gives it rows to claim,
  // which moves the choice from tab 2 to tab 1.
  EXPECT_EQ(funds->TabToShow(), 1u);
  EXPECT_TRUE(funds->fund3.Claim(0));
  EXPECT_FALSE(funds->fund3.Claim(0));
  EXPECT_EQ(funds->Save2Json()["p6"].dump(), R"({"ipc":1,"c":[1,0,0,0,0,0,0,0,0]})");
}

TEST_F(PassTest, TheLastZoneCountsForTheGrowthPackOnceItIsCleared) {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  campaign->UZ = 9;
  EXPECT_TRUE(GameRS::Ins()->Growth2->CanApply(8));
  EXPECT_FALSE(GameRS::Ins()->Growth2->CanApply(9));
  // Requirement 8 is met from the start, while 9 additionally needs the last zone's uDiffMode to
  // rise to 1.
  campaign->Zones.back().uDiffMode = 1;
  EXPECT_TRUE(GameRS::Ins()->Growth2->CanApply(9));
}

}  // namespace Vastel
