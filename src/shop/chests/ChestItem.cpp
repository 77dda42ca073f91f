/*
 * Opens chests: it takes payment or a free turn, draws cards, puts their pieces in the inventory,
 * saves, and then shows them. Draw does one opening, from the progress count through the rarity to
 * the pieces; the ways to open meet in Present, which saves and tells the listeners. The key
 * chests add a free opening that the almanac brings back and that is spent before the draw. The
 * shop's chest data is consulted during a draw, so GameRS must be set up.
 */
#include "shop/chests/ChestItem.h"

#include <nlohmann/json.hpp>

#include "data/Almanac.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/Language.h"
#include "online/Tracking.h"
#include "shop/ShopData.h"
#include "shop/chests/ChestPackData.h"
#include "shop/chests/OpenChestPopups.h"

namespace Vastel {

FIELDS(ChestItem, ShopItem, goldenChest, keyDescription, specialDesClaimable, keySpecialDesClaimable, target,
       chestIndex, color, rarity, keyPrice)
FIELDS(KeyChestItemData, ChestItem, lifeTime, missionEvent)
FIELDS(CoinChestPackItemData, KeyChestItemData, tutReward)
FIELDS(EpicChestPackItemData, KeyChestItemData)
FIELDS(LegendChestPackItemData, KeyChestItemData)

std::string ChestItem::GetRatioString() const { return Fmt("{0}/{1}", progress, target); }

std::string ChestItem::GetDescription() const {
  const std::string text = Freeable() ? Language::GetKey(keySpecialDesClaimable, specialDesClaimable)
                                      : Language::GetKey(keyDescription, description);
  // Both texts get the same arguments: {0} is the openings left, {1} the tag of the best rarity.
  return Fmt(text, GetRemainProgress(), ConstantRS::Instance()->Rarity->GetRare(rarity->Best()).TagName);
}

int ChestItem::KeysHeld() const { return GameRS::Ins()->Inv->GetAmount(keyPrice.i); }

// ---- Openings

void ChestItem::Buy(const ItemStack& cost, int times, int count) {
  // The count is tested first, so that nothing is charged for no opening. `times` multiplies the
  // cost and `count` the openings: with 1 and 10, the cost is paid once for ten draws.
  if (count < 1 || !cost.Enough(/*paid=*/true, times, /*noti=*/true)) return;
  CountOpenings(count);
  Claim(count, /*showable=*/true);
}

void ChestItem::Claim(int count, bool) {
  // A single opening takes the other overload, so a subclass may change either one. The two also
  // draw with a different DrawKind.
  if (count > 1) Present(GetReward(count));
  else if (count == 1) Present({GetReward()});
  Track();
}

void ChestItem::AdsClaim() {
  Present({GetAdsReward()});
  Track();
}

// The first team grows stronger whatever place such a card takes in it.
static bool FitsTheTeam(CardData* card) {
  const CardCollectionData* cards = GameRS::Ins()->Cards;
  for (int slot = 0; slot < CardCollectionData::kSlots; slot++)
    if (cards->PowerGain(card, cards->equipTeam, slot) <= 0) return false;
  return true;
}

void ChestItem::TutClaim() {
  constexpr int kNeverGiven = 122, kFallback = 109, kPieces = 3;
  CardInventory::Cards cards = ConstantRS::Instance()->Cards->GetCardType(CardRarity::SR);
  std::erase_if(cards, [](const Ref<CardData>& card) { return card->uId == kNeverGiven; });
  // The filter runs only if some card passes it; otherwise it would empty the list and force the
  // fallback.
  if (std::ranges::any_of(cards, FitsTheTeam)) std::erase_if(cards, std::not_fn(FitsTheTeam));
  const ItemClaim gift{cards.empty() ? kFallback : RandomHelper::RandomInCollection(cards)->uId, kPieces};
  // This gift does not come from Draw, so it must be claimed here. The tutorial flag is set before
  // Present, whose save then follows both.
  gift.Claim();
  GameRS::Ins()->Tut->OpenChestTut = true;
  Dispatch(EventKey::MissionOpenChest, 1);
  Present({gift});
}

void ChestItem::CountOpenings(int count) { Dispatch(EventKey::MissionOpenChest, count); }

// Expects rewards that are already given. Saving before the show means that quitting during it
// loses nothing and allows no second draw.
void ChestItem::Present(std::vector<ItemClaim> rewards) {
  std::erase_if(rewards, [](const ItemClaim& reward) { return reward.IsEmpty(); });
  SaveNow();
  onChanged();
  ShowOpenedChest(rewards, chestIndex);
}

// typeid of *this finds the actual class, so each kind of chest reports under its own name.
void ChestItem::Track() const { Tracking::SimpleTrack(Fmt("open_{0}", TypeInfo::Find(typeid(*this))->name)); }

// ---- Draws

std::vector<ItemClaim> ChestItem::GetReward(int count) {
  std::vector<ItemClaim> rewards;
  for (int i = 0; i < count; i++)
    if (ItemClaim reward = Draw(DrawKind::Multi); !reward.IsEmpty()) rewards.push_back(reward);
  return rewards;
}

ItemClaim ChestItem::Draw(DrawKind kind) {
  ChestPackData* chests = GameRS::Ins()->Shop->Chest.get();
  // The opening counts before the rarity is rolled. With a target of 10 and a progress of 9, this
  // draw makes it 10, RollRarity answers the best rarity, and GetCardType sets progress back to 0.
  progress++;
  CardRarity type = GetCardType();
  if (kind == DrawKind::Ad && type == CardRarity::SSR) type = CardRarity::SR;
  const bool owned = ConstantRS::Instance()->ShopReward->GetCardOwned(type, Freeable()) && !chests->MustBeNew(type);
  const CardData* card = DrawCard(type, owned);
  if (!card) return {};
  // isOwn is read before GivePieces adds to the inventory, so it tells how things stood before
  // this draw.
  chests->SetDataBackup(kind == DrawKind::Multi ? owned : card->isOwn, *card);
  return GivePieces(card);
}

CardRarity ChestItem::GetCardType() {
  CardRarity type = RollRarity();
  // A purchase that owes an SSR card overrides the roll. It stands before UpdateAmount, so the
  // pieces are counted for the final rarity.
  if (goldenChest && GameRS::Ins()->Shop->Chest->SSRIAP()) type = CardRarity::SSR;
  UpdateAmount(type);
  // The reset must follow RollRarity, which reads the same progress to decide on the best rarity.
  if (Freeable()) ResetData();
  return type;
}

void ChestItem::UpdateAmount(CardRarity type) {
  const auto row = std::ranges::find(rarity->info, type, &RarityInfo::Rarity);
  if (row != rarity->info.end()) amount = row->intValue.GetRandomValue();
  // A range that yields 0 still gives one piece.
  amount = std::max(amount, 1);
}

ItemClaim ChestItem::GivePieces(const CardData* card) const {
  if (!card) return {};
  GameRS::Ins()->Inv->Add(card->uId, amount);
  return {card->uId, amount};
}

// ---- The chests for keys

void KeyChestItemData::CheckReset() {
  const auto comeBack = [this] {
    since_.SetToday();
    free = true;
  };
  // The almanac gets a name, a way to save and load `free`, and what to do when the time is up.
  // The name is that of the actual class, which keeps the different chests apart.
  const Period period{TypeInfo::Find(typeid(*this))->name,
                      [this] {
                        return Json{{"iw", free}};
                      },
                      [this](const Json& node) { free = JK::Get(node, "iw", false); }, comeBack};
  if (GameRS::Ins()->Almanac->Turn(since_, lifeTime, period)) onChanged();
}

void KeyChestItemData::ClaimFree() {
  if (!free) return;
  // The free turn is spent first because the opening saves: the other way round, the save would
  // still hold an unused one.
  Watched();
  OpenForFree();
}

void KeyChestItemData::Watched() {
  free = false;
  since_.SetToday();
}

// Missions count this like a paid opening; only the payment is left out.
void KeyChestItemData::OpenForFree() {
  CountOpenings(1);
  Claim(1, /*showable=*/true);
}

void KeyChestItemData::CountOpenings(int count) {
  ChestItem::CountOpenings(count);
  Dispatch(missionEvent, count);
}

void KeyChestItemData::LoadFJson(const Json& node) {
  // With a target of 10, a saved 12 loads as 10, and the next draw gives the best rarity and
  // starts over.
  progress = std::clamp(JK::Get(node, "pgr", 0), 0, target);
  since_.Load(node, "y", "d");
  free = JK::Get(node, "iw", false);
  // Comes last, since it works on the date just loaded and may set `free`, which a later read
  // would overwrite.
  CheckReset();
}

Json KeyChestItemData::Save2Json() const {
  return {{"pgr", progress}, {"d", since_.day}, {"y", since_.year}, {"iw", free}};
}

// Hides the base method, which is not virtual, so the type of the pointer decides which one runs.
// The eight draws move progress as usual: with a target of 10, 5 becomes 3, passing one best card.
void CoinChestPackItemData::TutClaim() {
  constexpr int kDraws = 8;
  std::vector<ItemClaim> rewards = GetReward(kDraws);
  for (const ItemClaim& extra : tutReward) {
    // The draws are in the inventory already; the extras are not, so only they are claimed.
    extra.Claim();
    rewards.push_back(extra);
  }
  Present(rewards);
}

// Raises the general mission event directly instead of through CountOpenings, so missionEvent
// stays silent for a free opening. AdsClaim holds the draw to SR at best.
void LegendChestPackItemData::OpenForFree() {
  Dispatch(EventKey::MissionOpenChest, 1);
  AdsClaim();
}

}  // namespace Vastel
