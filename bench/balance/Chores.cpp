/*
 * Does a simulated player's menu work between battles: it claims rewards, spends keys, coins and
 * gems, then chooses and raises cards. Everything goes through the one game state behind
 * GameRS::Ins(), so the passes are linked by what they leave in the inventory: claims and
 * purchases bring in what the raising passes spend. BestCards ranks the owned cards for the
 * campaign team, for both tower teams and for the cards outside the team. The raising passes and
 * the shopping filter look at the cards now fielded, so a team has to be fielded before they can
 * serve it.
 */
#include "Chores.h"

#include <algorithm>

#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreData.h"
#include "cards/upgrade/CardUpgrade.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/UnitInfoData.h"
#include "framework/core/EventKey.h"
#include "modes/milestones/LevelProcessData.h"
#include "modes/milestones/ZoneRewardData.h"
#include "modes/tower/TowerModeData.h"
#include "progression/afk/AfkEarningData.h"
#include "progression/calendars/CalendarData.h"
#include "progression/funds/GrowthFundExtraData.h"
#include "progression/missions/PeriodMissionData.h"
#include "progression/missions/WelcomeMissionData.h"
#include "progression/passes/AdvancedTrainingData.h"
#include "progression/passes/BPData.h"
#include "progression/profile/ProfileData.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackData.h"
#include "shop/markets/HonorShopData.h"
#include "shop/offers/DWMPackData.h"
#include "shop/packs/CurrencyPacks.h"
#include "shop/packs/DailyShopData.h"

using namespace Vastel;

namespace {

using ID = ConstantItemID;

int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }

// ---- Rewards

void TakeMilestones() {
  for (ZoneRewardMode mode : {ZoneRewardMode::Easy, ZoneRewardMode::Normal, ZoneRewardMode::Hard})
    for (ZoneRewardItemData& milestone : GameRS::Ins()->ZoneReward->Of(mode))
      if (milestone.Claimable()) milestone.Claim();
  for (LevelProcessReward& gift : GameRS::Ins()->Profile->levelProcess->rewards)
    if (gift.Claimable()) gift.Claim();
}

void TakeMissions(const Missions& missions) {
  for (const auto& mission : missions)
    if (mission->CanApply()) mission->Apply();
}

void TakePeriodMissions(PeriodMissionData* period) {
  TakeMissions(period->datas);
  // The missions come first, so the chests are checked against the progress those leave behind.
  for (size_t chest = 0; chest < period->rewards.size(); chest++)
    if (period->CanClaim(chest)) period->Claim(chest);
}

void TakeWelcomeMissions() {
  WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  if (!welcome->Status()) return;
  // Stops at the first page that is not open, so later pages are not looked at.
  for (size_t page = 0; page < welcome->datas.size() && welcome->IsOpen(page); page++)
    TakeMissions(welcome->datas[page].datas);
  for (size_t i = 0; i < welcome->progressDatas.datas.size(); i++)
    if (welcome->progressDatas.datas[i].Claimable(welcome->GetProgress())) welcome->ClaimProgressReward(i);
}

void TakeFunds() {
  GrowthFundExtraData* funds = GameRS::Ins()->GrowthFund;
  // As with the welcome pages, the first closed tab ends the search.
  for (size_t tab = 0; tab < funds->kTabs && funds->IsOpen(tab); tab++)
    for (GrowthFundExtraItemData* fund : funds->FundsOf(tab))
      for (size_t step = 0; step < fund->LevelUnlock.size(); step++)
        if (fund->Claimable(step)) fund->Claim(step);
}

void TakePasses() {
  if (GameRS::Ins()->BattlePass->Claimable()) GameRS::Ins()->BattlePass->ClaimAll();
  AdvancedTrainingData* training = GameRS::Ins()->AdvancedTraining;
  if (!training->unlocked) return;
  if (training->AnyClaimable()) training->ClaimAll();
  // The condition is tested anew for each card, so once idSSR is set, no later SSR card replaces
  // it.
  for (const CardData* card : GameRS::Ins()->Cards->CardUsable())
    if (training->idSSR == 0 && card->rarity == CardRarity::SSR) training->SetUnitTraining(card->uId);
}

void TakeTowerRewards() {
  TowerModeData* tower = GameRS::Ins()->TowerMode;
  // A stage's highCore says how many of its rewards are due: with 2, those at 0 and 1 are claimed.
  // It must not exceed the number of rewards, or at() throws.
  for (TowerStageData& stage : tower->stages1)
    for (int life = 0; life < stage.highCore; life++) stage.Rewards.at(life).Claim();
  tower->RewardData.Claim(tower->RewardData.Reached(tower->GetAllCore()));
}

void TakeShopGifts() {
  ShopData* shop = GameRS::Ins()->Shop;
  shop->Chest->beginnerChest->Open();
  shop->Chest->normalChest->ClaimFree();  // the other chests ask for an advertisement
  if (shop->Coin->NotiFree()) shop->Coin->packs.front()->NormalBuy();
  // Relies on the gems being the first item of the card shop, and on that list not being empty.
  if (const auto& gems = shop->Card->items.front(); gems->IsFirstWatch()) gems->TakeGems();
  for (PeriodPackData* period : GameRS::Ins()->DWMPack->Periods())
    for (const auto& pack : period->packs)
      if (pack->IsFreeable()) pack->Purchase();
}

// ---- Shopping

bool IsWanted(int itemId) {
  // Pieces are held under the id of their card, so comparing an item with the ids of the fielded
  // cards finds the pieces that the team can use.
  const bool isKey = itemId == ID::NormalKey || itemId == ID::EliteKey || itemId == ID::LegendKey;
  return isKey || std::ranges::count(GameRS::Ins()->Cards->CardUsableIndex(), itemId) > 0;
}

void OpenChests() {
  ChestPackData* chests = GameRS::Ins()->Shop->Chest.get();
  for (ChestItem* chest :
       std::initializer_list<ChestItem*>{chests->coinChest.get(), chests->normalChest.get(), chests->eliteChest.get()})
    if (const int keys = chest->KeysHeld(); keys > 0) chest->Buy(chest->keyPrice, keys, keys);
  // The reserve is checked before each purchase. At a price of 300, say, a chest is bought with
  // 500 gems, which leaves 200, but not with 499.
  constexpr int kGemsKept = 200;  // for the daily shop's keys
  while (Held(ID::GemId) >= chests->specialChest->price.a + kGemsKept) chests->specialChest->GemBuy1();
}

// ---- The team

// The power that a card would have with all its pieces spent.
int Promise(CardData* card) {
  // The level is raised on the card itself, because price, limit and power are asked of the card,
  // and is put back before returning. Coins are ignored. If the next steps cost 10, 20 and 40
  // pieces and 50 are held, two steps fit, 20 pieces remain, and the power two levels up is the
  // answer.
  const int level = card->level;
  for (int pieces = Held(card->uId); !card->IsMaxUpgrade() && pieces >= card->GetPiece(); card->level++)
    pieces -= card->GetPiece();
  const int power = card->GetPower();
  card->level = level;
  return power;
}

// The best SSR card, the two best that fight in front, and the best that shoot.
std::vector<CardData*> BestCards(const std::vector<CardData*>& taken = {}) {
  constexpr int kInFront = 2;
  CardCollectionData::Cards owned = GameRS::Ins()->Cards->GetCardOwn();
  std::erase_if(owned, [&](CardData* card) { return std::ranges::count(taken, card) > 0; });
  // The sort calls Promise repeatedly for the same card, which works only because Promise leaves
  // the card as it found it. Cards of equal promise keep their order.
  std::ranges::stable_sort(owned, std::greater{}, Promise);
  std::vector<CardData*> best;
  // Adds up to `most` further cards, the most promising first, and skips those already chosen. An
  // SSR card that fights in front therefore does not use up one of the two places in front: the
  // team may then have three such cards.
  auto take = [&](size_t most, auto fits) {
    const size_t full = best.size() + most;
    for (CardData* card : owned)
      if (best.size() < full && fits(card) && std::ranges::count(best, card) == 0) best.push_back(card);
  };
  take(1, [](const CardData* card) { return card->rarity == CardRarity::SSR; });
  take(kInFront, [](const CardData* card) { return card->unitData->atkRange == 1; });
  take(owned.size(), [](const CardData* card) { return card->unitData->atkRange > 1; });
  // Whatever is left goes to the end, so the result holds every owned card outside `taken`, and
  // callers cut off what they need.
  take(owned.size(), [](const CardData*) { return true; });
  return best;
}

// By one step; answers whether it grew.
bool Raise(CardData& card) {
  if (card.IsMaxUpgrade() && !card.IsMaxStar() && card.StarUpgradeable()) return CardUpgrade::Star(card);
  if (card.AbilityUpgradeable()) return CardUpgrade::Ability(card);
  // Wild cards are exchanged only if the coins for the level are there too; otherwise they would
  // be spent without a level to show for it. The exchange itself does not count as growth, only
  // the level after it.
  const bool lacksOnlyPieces = !card.IsMaxUpgrade() && !card.EnoughCard() && Held(ID::CoinID) >= card.GetPrice();
  if (lacksOnlyPieces && Held(ID::WildCard) >= card.GetPierceNeed()) CardUpgrade::Exchange(card);
  return card.Upgradeable() && CardUpgrade::Level(card);
}

// A star before its time lets an ability grow, unless a card needs the stars to get on.
bool RaiseStarEarly(const CardCollectionData::Team& team) {
  auto waits = [](const Ref<CardData>& card) { return card->IsMaxUpgrade() && !card->IsMaxStar(); };
  return std::ranges::none_of(team, waits) && std::ranges::any_of(team, [](const Ref<CardData>& card) {
           return card->StarUpgradeable() && CardUpgrade::Star(*card.get());
         });
}

// The lowest first: its levels are the cheapest.
void RaiseCards() {
  // A copy, so that sorting does not disturb the order of the slots.
  CardCollectionData::Team team = GameRS::Ins()->Cards->CardUsable();
  // any_of stops at the first card that grows, so the team is sorted again after every single
  // step. With levels 3, 5 and 5, the first card is tried until it catches up; if it can't grow,
  // the next one gets its turn. An early star is considered only when no card can take an ordinary
  // step.
  do std::ranges::stable_sort(team, {}, [](const Ref<CardData>& card) { return card->level; });
  while (std::ranges::any_of(team, [](const Ref<CardData>& card) { return Raise(*card.get()); }) ||
         RaiseStarEarly(team));
}

void RaiseClasses() {
  if (!CollectionData::IsOpen()) return;
  for (const CardData* card : GameRS::Ins()->Cards->CardUsable())
    if (CollectionItemData* entry = GameRS::Ins()->Collection->GetEntry(card->Cclass()))
      if (entry->Notiable()) entry->BuyLevel();
}

void RaiseTechCore() {
  TechCoreData* core = GameRS::Ins()->TechCore;
  // Upgradeable is given remainCore, so that has to be up to date before the first node is
  // checked. Each node is then raised as far as it goes before the next, which favours the earlier
  // ones.
  core->ReloadRemainCore();
  for (const auto& node : core->items)
    while (!node->IsMax() && node->Upgradeable(core->remainCore) && core->Buy(*node.get())) continue;
}

}  // namespace

void TakeWhatIsFree() {
  const Ref<GameRS> game = GameRS::Ins();
  game->Afk->CaculaterTime();
  if (game->Afk->Notiable()) game->Afk->Claim({});
  if (game->Daily7d->Claimable()) game->Daily7d->Claim();
  if (game->Daily28d->Claimable()) game->Daily28d->Claim();
  TakeMilestones();
  TakeTowerRewards();
  TakeShopGifts();
  TakePeriodMissions(game->DailyMission);
  TakePeriodMissions(game->WeeklyMisson);
  TakeWelcomeMissions();
  TakeFunds();
  TakePasses();
}

bool ShouldSellUnits() {
  const WelcomeMissionData* welcome = GameRS::Ins()->WelcomeMission;
  return welcome->Status() && std::ranges::any_of(welcome->datas, [](const WelcomeMissionInfo& page) {
           return std::ranges::any_of(page.datas, [](const auto& mission) {
             return mission->eventRegister == EventKey::MissionSellUnit &&
                    mission->pointProgress < mission->pointTarget;
           });
         });
}

// Keys, and pieces for the team.
void GoShopping() {
  // Offers come before the chests, so that keys bought here are used at once and the special chest
  // gets only the gems left over. Each price is checked after the purchases before it.
  for (const auto& offer : GameRS::Ins()->Shop->Card->items)
    if (offer->IsShowItem && IsWanted(offer->GetItemClaim().id) && offer->GetPrice().Enough()) offer->Buy();
  for (const auto& offer : GameRS::Ins()->Honor->itemDatas)
    if (IsWanted(offer->Reward_.id) && offer->CanClaim()) offer->Claim();
  OpenChests();
}

void FieldTeam(const std::vector<CardData*>& cards) {
  CardCollectionData* collection = GameRS::Ins()->Cards;
  // Cards already in the team leave their slots first, so that one that changes its place is not
  // equipped twice. There must be at least kSlots cards, or at() throws below.
  for (CardData* card : cards)
    if (collection->HasEquip(card)) collection->UnEquip(card->uId);
  for (int slot = 0; slot < collection->kSlots; slot++)
    collection->EquipByTeam(cards.at(slot), collection->equipTeam, slot);
  collection->StartGame();
}

bool SendTowerTeams() {
  constexpr size_t kSlots = CardCollectionData::kSlots;
  const std::vector<CardData*> best = BestCards();
  if (best.size() < 2 * kSlots) return false;
  const std::vector<CardData*> first(best.begin(), best.begin() + kSlots);
  // Chosen afresh from the remaining cards instead of taking the next in line, so the second team
  // also gets its own SSR card and fighters in front. The check above leaves at least kSlots
  // cards, so resize only shortens the list and adds no null pointers.
  std::vector<CardData*> second = BestCards(first);
  second.resize(kSlots);
  auto ids = [](const std::vector<CardData*>& cards) {
    TowerModeData::Team team;
    for (const CardData* card : cards) team.push_back(card->uId);
    return team;
  };
  GameRS::Ins()->TowerMode->SetTeam(ids(first), ids(second));
  return true;
}

void ImproveTeam() {
  // Has to come first: the cards and classes raised next are those of the fielded team.
  FieldTeam(BestCards());
  RaiseCards();
  RaiseClasses();
  RaiseTechCore();
}

void RaiseOthers() {
  constexpr int kCoinsKept = 20000;
  constexpr int kStepsKept = 4;  // the team saves up stars and books
  // A step may take at most a quarter of what is held: one that costs 5 stars needs 20, and leaves
  // 15 for the team.
  auto isCheap = [](int item, UpgradePrice price) { return price.items * kStepsKept <= Held(item); };
  auto grows = [&](CardData* card) {
    if (card->IsMaxUpgrade() && isCheap(ID::Star, CardUpgrade::StarPrice(*card)) && card->StarUpgradeable())
      return CardUpgrade::Star(*card);
    if (isCheap(ID::Ability, CardUpgrade::AbilityPrice(*card)) && card->AbilityUpgradeable())
      return CardUpgrade::Ability(*card);
    return card->Upgradeable() && CardUpgrade::Level(*card);
  };
  const CardCollectionData::Team& team = GameRS::Ins()->Cards->CardUsable();
  // Ranked once, so the most promising card takes step after step until it can't grow, and only
  // then the next. Coins are compared before each step, so the last one may take them below
  // kCoinsKept.
  const std::vector<CardData*> others = BestCards({team.begin(), team.end()});
  while (Held(ID::CoinID) > kCoinsKept && std::ranges::any_of(others, grows)) continue;
}
