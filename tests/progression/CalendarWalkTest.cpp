#include <functional>

#include "ProgressionTest.h"
#include "data/Item.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/tower/TowerModeData.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/calendars/CalendarData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackData.h"
#include "shop/markets/CyberMarketData.h"
#include "shop/markets/HonorShopData.h"
#include "shop/offers/DWMPackData.h"
#include "shop/packs/CurrencyPacks.h"

namespace Vastel {

namespace {

enum class Comes { ByStart, ByResume };

struct Visit {
  char mark;
  Comes how;
  int year, month, day;
};

const Visit kVisits[] = {
    {'a', Comes::ByStart, 2023, 12, 30},                                        // a Saturday: the first start
    {'b', Comes::ByStart, 2023, 12, 30},                                        // once more
    {'c', Comes::ByResume, 2023, 12, 31},                                       // Sunday
    {'d', Comes::ByStart, 2023, 12, 31},  {'e', Comes::ByResume, 2024, 1, 1},   // a new week, month and year
    {'f', Comes::ByStart, 2024, 1, 1},    {'g', Comes::ByStart, 2023, 12, 31},  // the clock is set back
    {'h', Comes::ByStart, 2024, 1, 1},                                          // and right again
    {'i', Comes::ByStart, 2024, 1, 7},                                          // the end of that week
    {'j', Comes::ByStart, 2024, 2, 28},   {'k', Comes::ByResume, 2024, 2, 29},  // a leap day
    {'l', Comes::ByStart, 2024, 2, 29},   {'m', Comes::ByStart, 2024, 3, 1},
    {'n', Comes::ByStart, 2024, 12, 31},  // day 366, a Tuesday
    {'o', Comes::ByStart, 2025, 1, 1},
};

// Something that comes back with the calendar.
struct Feature {
  const char* name;
  const char* paysAt;          // the marks of the visits
  std::function<bool()> take;  // all that it offers now; answers whether there was anything
};

bool Take(MissionItemDataBase* mission) {
  if (!mission->CanApply()) return false;
  mission->Apply();
  return true;
}

bool FulfilAndTake(MissionItemDataBase* mission) {
  mission->SetProgress();
  return Take(mission);
}

bool TakeNewestWelcomePage() {
  WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  return welcome->Status() && FulfilAndTake(welcome->datas[std::min(welcome->unlockDay, 6)].datas[0]);
}

bool TakeQuickRewardForAnAd() {
  AfkEarningData* afk = GameRS::Ins()->Afk;
  const bool offered = afk->currentClaimAds > 0;
  afk->QuickClaimAds();
  return offered;
}

bool OpenFreeCoinChest() {
  KeyChestItemData* chest = GameRS::Ins()->Shop->Chest->coinChest;
  const bool offered = chest->free;
  chest->ClaimFree();
  return offered;
}

bool TakeFreeCoins() {
  CoinPackItemData* pack = GameRS::Ins()->Shop->Coin->packs[0];
  const bool offered = pack->Buyable();
  pack->NormalBuy();
  return offered;
}

bool TakeFreePack(const PeriodPackData* period) {
  const bool offered = period->ShowNoti();
  period->packs[0]->Purchase();
  return offered;
}

bool TakeMarketSample() {
  CyberMarketData* market = GameRS::Ins()->CyberMarket;
  const int before = market->progess;
  GameRS::Ins()->ConfigData->adsFree = true;
  market->TakeDaily(0, {});
  return market->progess > before;
}

bool BuyHonorCard() {
  HonorShopItemData* card = GameRS::Ins()->Honor->itemDatas.back();
  GameRS::Ins()->Inv->Add(ConstantItemID::HonorToken, card->Price);
  const bool offered = card->CanClaim();
  card->Claim();
  return offered;
}

bool TakeFirstRow(PassData* pass) {
  const bool waits = pass->CanApply(0, Track::Free);
  if (waits) pass->Apply(0, Track::Free);
  return waits;
}

bool TrainAUnit() {
  AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  if (training->idSSR == 0) training->SetUnitTraining(111);
  training->AddPoints(AdvancedTrainingData::GetNeed(1));
  return TakeFirstRow(training);
}

bool SpendChallengeEntries() {
  DailyChallengeData* challenge = GameRS::Ins()->DailyChallengeData;
  challenge->UpdateData();
  const bool offered = challenge->remainningEntry > 0;
  while (challenge->remainningEntry > 0) challenge->EventPlay();
  SaveNow();
  return offered;
}

bool SpendTowerTickets() {
  bool offered = false;
  while (GameRS::Ins()->TowerMode->Pay()) offered = true;
  SaveNow();
  return offered;
}

const Feature kFeatures[] = {
    {"challenge entries", "aceijkmno", SpendChallengeEntries},
    {"tower tickets", "aceghijkmno", SpendTowerTickets},  // with every other day than that of the last refill
    {"daily login mission", "aceijkmno", [] { return Take(GameRS::Ins()->DailyMission->datas[0]); }},
    {"weekly mission", "afjn", [] { return FulfilAndTake(GameRS::Ins()->WeeklyMisson->datas[1]); }},
    {"welcome missions", "adfi", TakeNewestWelcomePage},
    {"first week", "acei", [] { return GameRS::Ins()->Daily7d->Claim(); }},
    {"monthly calendar", "adfijlmno", [] { return GameRS::Ins()->Daily28d->Claim(); }},
    {"quick AFK reward", "adfijlmno", TakeQuickRewardForAnAd},
    {"battle pass", "afjmno", [] { return TakeFirstRow(GameRS::Ins()->BattlePass); }},
    {"training", "aijn", TrainAUnit},
    {"free coin chest", "aceijkmno", OpenFreeCoinChest},
    {"free coins", "adfijlmno", TakeFreeCoins},
    {"daily pack", "adfijlmno", [] { return TakeFreePack(GameRS::Ins()->DWMPack->daily); }},
    {"weekly pack", "aijn", [] { return TakeFreePack(GameRS::Ins()->DWMPack->weekly); }},
    {"monthly pack", "ajn", [] { return TakeFreePack(GameRS::Ins()->DWMPack->monthly); }},
    {"cyber market", "adfghijlmno", TakeMarketSample},  // it only compares the day of the month
    {"honor shop", "af", BuyHonorCard},
};

}  // namespace

TEST_F(ProgressionTest, EachFeaturePaysOnceInItsPeriod) {
  std::map<std::string, std::string> paidAt;
  for (const Visit& visit : kVisits) {
    SetDate(visit.year, visit.month, visit.day);
    remote->SetSeason(visit.year, visit.month);
    if (visit.how == Comes::ByStart) Start();
    else Resume();
    for (const Feature& feature : kFeatures) {
      if (feature.take()) paidAt[feature.name] += visit.mark;
      EXPECT_FALSE(feature.take()) << feature.name << " pays twice at " << visit.mark;
    }
  }
  for (const Feature& feature : kFeatures) EXPECT_EQ(paidAt[feature.name], feature.paysAt) << feature.name;
}

TEST_F(ProgressionTest, TheFirstWeekPaysMissedDaysTogetherAndEndsWithAUnit) {
  SetDate(2024, 12, 30);
  Start();
  SetDate(2025, 1, 2);
  Resume();
  Daily7dData* week = GameRS::Ins()->Daily7d;
  ASSERT_EQ(week->currentDay, 4);
  const auto heldByDay = [week] {
    std::vector<int> held;
    for (const Daily7dItemData& day : week->itemData) held.push_back(Held(day.rewards.id));
    return held;
  };
  const std::vector<int> before = heldByDay();
  week->Claim();
  for (int day : {0, 1, 2, 3}) EXPECT_EQ(heldByDay()[day] - before[day], week->itemData[day].rewards.amount) << day;
  EXPECT_EQ(heldByDay()[4], before[4]);

  const Daily7dItemData& last = week->itemData.back();
  EXPECT_EQ(last.GetReward().amount, 1);
  SetDate(2025, 1, 12);
  Resume();
  week->Claim();
  EXPECT_FALSE(week->Status());
  EXPECT_TRUE(last.cardReward.IsOwn());
  EXPECT_EQ(last.GetReward(/*multiplier=*/3).amount, 15);
}

}  // namespace Vastel
