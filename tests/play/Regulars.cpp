/*
 * Takes what the game's features offer, straight from their data and without their screens. Where
 * a claim does not say whether it paid, the offer is read before it, because the claim uses the
 * offer up. The table kRegulars gives each function a name; TakeRegulars runs through it and lists
 * what was there, while WhatRuns puts the state of everything that ends by itself into words. Both
 * texts are made to be compared, so two lives of a player can be held against each other. All of
 * it works on the GameRS of the game that runs.
 */
#include "play/Regulars.h"

#include <utility>

#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "modes/challenge/DailyChallengeData.h"
#include "modes/daily/DailyModeData.h"
#include "modes/tower/TowerModeData.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/calendars/CalendarData.h"
#include "progression/energy/MonthlyConfigData.h"
#include "progression/energy/MoreEnergyData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackData.h"
#include "shop/clubs/MonthlyClubData.h"
#include "shop/markets/CyberMarketData.h"
#include "shop/markets/HonorShopData.h"
#include "shop/offers/DWMPackData.h"
#include "shop/offers/FirstPurchaseData.h"
#include "shop/offers/PackOfferData.h"
#include "shop/packs/CardPackData.h"
#include "shop/packs/CurrencyPacks.h"
#include "shop/packs/DailyShopData.h"

using namespace Vastel;

namespace {

int Held(int item) { return GameRS::Ins()->Inv->GetAmount(item); }

bool Take(MissionItemDataBase* mission) {
  if (!mission->CanApply()) return false;
  mission->Apply();
  return true;
}

// Sets the progress first, so that what remains to be asked is whether the reward was already
// taken or is not open yet.
bool FulfilAndTake(MissionItemDataBase* mission) {
  mission->SetProgress();
  return Take(mission);
}

bool TakeNewestWelcomePage() {
  WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  // The pages are numbered 0 to 6, so an unlockDay of 9 still picks page 6. While Status is false,
  // no page is touched.
  return welcome->Status() && FulfilAndTake(welcome->datas[std::min(welcome->unlockDay, 6)].datas[0]);
}

bool TakeQuickRewardForAnAd() {
  AfkEarningData* afk = GameRS::Ins()->Afk;
  // Read before the claim, which changes the counter. The claim is tried even when the counter
  // stands at 0, and the answer is still false then.
  const bool offered = afk->currentClaimAds > 0;
  afk->QuickClaimAds();
  return offered;
}

bool OpenForFree(KeyChestItemData* chest) {
  const bool offered = chest->free;
  chest->ClaimFree();
  return offered;
}

bool TakeFreeGems() {
  DailyShopItemData* gems = GameRS::Ins()->Shop->Card->items.front();
  // The loop below takes all that is left for the day, so the first look has to be kept for the
  // answer.
  const bool offered = gems->IsWatchAdsAble();
  while (gems->IsWatchAdsAble()) gems->TakeGems();
  return offered;
}

bool TakeEnergyForAds() {
  MoreEnergyData* energy = GameRS::Ins()->MoreEnergy;
  const bool offered = energy->Watchable();
  while (energy->Watchable()) energy->ClaimFreeReward();
  return offered;
}

bool BuyWeeklyGoods() {
  GoldPackItemData* goods = GameRS::Ins()->Shop->Gold->packs.front();
  // Bought one by one until the limit is reached; the loop relies on each claim bringing that
  // limit nearer.
  const bool offered = goods->Buyable();
  while (goods->Buyable()) goods->Claim(1, /*showable=*/false);
  return offered;
}

bool BuyCardsOfTheDay() {
  CardPackItemData* cards = CardPackData::Today()->packs.front();
  // Sets the mark and reads the old one in one step: the first call finds false and answers true,
  // the next finds true and answers false. Only the mark is set and kept; no price is paid and no
  // cards are given out here.
  const bool offered = !std::exchange(cards->bought, true);
  CardPackData::Today()->Keep();
  SaveNow();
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
  // Progress is the measure here: the answer is true only if TakeDaily made it rise.
  const int before = market->progess;
  GameRS::Ins()->ConfigData->adsFree = true;
  market->TakeDaily(0, {});
  return market->progess > before;
}

bool BuyHonorCard() {
  HonorShopItemData* card = GameRS::Ins()->Honor->itemDatas.back();
  // The price is handed over before CanClaim is asked, so a lack of tokens cannot be what turns
  // the answer to false. This happens on each call, also when the card is already sold.
  GameRS::Ins()->Inv->Add(ConstantItemID::HonorToken, card->Price);
  const bool offered = card->CanClaim();
  card->Claim();
  return offered;
}

// Looks only at row 0 of the free track, for the battle pass and the training alike. It answers
// false both when the row is not reached and when it is already taken.
bool TakeFirstRow(PassData* pass) {
  const bool waits = pass->CanApply(0, Track::Free);
  if (waits) pass->Apply(0, Track::Free);
  return waits;
}

bool TrainAUnit() {
  AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  // An idSSR of 0 means that no unit is in training. One is chosen only then, so a training that
  // runs is not started over.
  if (training->idSSR == 0) training->SetUnitTraining(111);
  training->AddPoints(AdvancedTrainingData::GetNeed(1));
  return TakeFirstRow(training);
}

bool SpendChallengeEntries() {
  DailyChallengeData* challenge = GameRS::Ins()->DailyChallengeData;
  // Brings the entries up to date first; without this the count could still be that of an earlier
  // day.
  challenge->UpdateData();
  const bool offered = challenge->remainningEntry > 0;
  while (challenge->remainningEntry > 0) challenge->EventPlay();
  SaveNow();
  return offered;
}

bool SpendCoinModeEntries() {
  DailySession1Data& mode = GameRS::Ins()->DailyMode->session1;
  const bool offered = mode.Status();
  while (mode.Status()) mode.Pay();
  SaveNow();
  return offered;
}

bool SpendTowerTickets() {
  bool offered = false;
  while (GameRS::Ins()->TowerMode->Pay()) offered = true;
  SaveNow();
  return offered;
}

// The names serve as keys: the calendar tests look features up by them, so a name changed here has
// to change there too. The order is that of the text from TakeRegulars.
constexpr Regular kRegulars[] = {
    {"challenge entries", SpendChallengeEntries},
    {"coin mode entries", SpendCoinModeEntries},
    {"tower tickets", SpendTowerTickets},
    {"daily login mission", [] { return Take(GameRS::Ins()->DailyMission->datas[0]); }},
    {"weekly mission", [] { return FulfilAndTake(GameRS::Ins()->WeeklyMisson->datas[1]); }},
    {"welcome missions", TakeNewestWelcomePage},
    {"first week", [] { return GameRS::Ins()->Daily7d->Claim(); }},
    {"monthly calendar", [] { return GameRS::Ins()->Daily28d->Claim(); }},
    {"quick AFK reward", TakeQuickRewardForAnAd},
    {"battle pass", [] { return TakeFirstRow(GameRS::Ins()->BattlePass); }},
    {"training", TrainAUnit},
    {"free coin chest", [] { return OpenForFree(GameRS::Ins()->Shop->Chest->coinChest); }},
    {"free legend chest", [] { return OpenForFree(GameRS::Ins()->Shop->Chest->eliteChest); }},
    {"free gems", TakeFreeGems},
    {"energy for advertisements", TakeEnergyForAds},
    {"weekly goods", BuyWeeklyGoods},
    {"cards of the day", BuyCardsOfTheDay},
    {"free coins", TakeFreeCoins},
    {"daily pack", [] { return TakeFreePack(GameRS::Ins()->DWMPack->daily); }},
    {"weekly pack", [] { return TakeFreePack(GameRS::Ins()->DWMPack->weekly); }},
    {"monthly pack", [] { return TakeFreePack(GameRS::Ins()->DWMPack->monthly); }},
    {"cyber market", TakeMarketSample},
    {"honor shop", BuyHonorCard},
};

}  // namespace

// The span points into a constant table that lives as long as the program, so callers may keep it.
std::span<const Regular> Regulars() { return kRegulars; }

std::string TakeRegulars() {
  std::string taken;
  // The training is told apart by its function, not its name, and is skipped before it is called,
  // as the call would choose a unit. Each name is followed by a comma and a space, as in "free
  // gems, free coins, ".
  for (const Regular& feature : kRegulars)
    if (feature.take != TrainAUnit && feature.take()) taken += Fmt("{0}, ", feature.name);
  return taken;
}

std::string WhatRuns() {
  constexpr int kHour = 3600;
  const BPData* pass = GameRS::Ins()->BattlePass;
  const AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  const MonthlyClubData* clubs = GameRS::Ins()->MonthlyClub;
  const WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  WeeklyMissionData* week = GameRS::Ins()->WeeklyMisson;
  AfkEarningData* afk = GameRS::Ins()->Afk;
  // Works out the idle time up to now; currentTime is read further down and would otherwise be
  // old.
  afk->CaculaterTime();
  // Whole hours and days only, so 7199 seconds show as 1 h. GetLifePack is negative while a club
  // runs: -7200 is turned round to 2 h, and a club that is not active shows 0.
  return Fmt("pass {0} at {1} + {2}, {3} days", pass->purchased, pass->level, Held(ConstantItemID::DailyBadge),
             pass->GetRemainDay()) +
         Fmt(", training {0} {1} at {2} + {3}, {4} days", training->idSSR, training->purchased, training->level,
             Held(ConstantItemID::ATPoint), training->GetRemainDay()) +
         Fmt(", clubs {0} {1}, {2} h", clubs->elite.actived, clubs->champion.actived,
             clubs->elite.actived ? -clubs->elite.GetLifePack() / kHour : 0) +
         Fmt(", welcome {0} at {1}, {2} days", welcome->Status(), welcome->GetProgress(), welcome->GetRemainDay()) +
         Fmt(", week at {0}, {1} days", week->progress, week->DaysLeft()) +
         Fmt(", last gift in {0} days, idle for {1} h", GameRS::Ins()->FirstPurchase->DaysUntil(2),
             afk->currentTime / kHour) +
         Fmt(", offer for {0} h", GameRS::Ins()->Offer->GetRemainTime() / kHour) +
         Fmt(", tower at {0}, {1} days", GameRS::Ins()->TowerMode->unlockedStage,
             GameRS::Ins()->TowerMode->GetRemainDay());
}
