/*
 * Keeps what the player holds as one slot for each item id and announces what changes. Add and
 * Remove pass through DispatcherEvent, which sends the general events, then those that kEvents
 * lists for the id, and last lets UnitAction turn a first card piece into ownership.
 * AddInitialize, SetAmount and RemoveAllAmount change the slots silently. LoadFJson and Save2Json
 * carry the slots from and to the save document, along with saved items that have no definition
 * here.
 */
#include "data/Inventory.h"

#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/ItemClaim.h"
#include "data/JsonKey.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "online/Tracking.h"

namespace Vastel {

FIELDS(Inventory, Data)

namespace {

constexpr int kFirstEnergy = 20;
using ID = ConstantItemID;

// What is told when the amount of an item changes, besides what holds for all items.
struct ItemEvents {
  int id;
  int changed;
  int spent = EventKey::None;        // with the amount
  const char* spendEvent = nullptr;  // for the statistics
  bool tellsChange = false;          // the change is sent along
};
// An item without a row sends just the events that hold for all items. None or a null name in a
// row leaves that one message out.
constexpr ItemEvents kEvents[] = {
    {ID::CoinID, EventKey::CoinChanged, EventKey::SpendCoin, "spend_coin", true},
    {ID::GemId, EventKey::GemChanged, EventKey::SpendGem, "spend_gem"},
    {ID::EnergyId, EventKey::EnergyChanged, EventKey::MissionUseEnergy, "spend_energy"},
    {ID::WildCard, EventKey::WildCardChanged, EventKey::None, "spend_wildcard"},
    {ID::Ability, EventKey::SkillChanged, EventKey::None, "spend_ability"},
    {ID::Star, EventKey::StarChanged, EventKey::None, "spend_star"},
    {ID::NormalKey, EventKey::NormalKeyChanged},
    {ID::EliteKey, EventKey::EliteKeyChanged},
    {ID::LegendKey, EventKey::LegenedKeyChanged},
    {ID::Techcore, EventKey::TechcoreNotify},
    {ID::TacticReroll, EventKey::None, EventKey::None, "spend_tactic_reroll"},
    {ID::DailyTicket, EventKey::None, EventKey::None, "spend_daily_ticket"},
};

const ItemEvents* EventsOf(int id) {
  for (const ItemEvents& events : kEvents)
    if (events.id == id) return &events;
  return nullptr;
}

bool IsCard(int id) { return id >= ID::FirstCard && id <= ID::LastCard; }

}  // namespace

// ---- ItemSlot

void ItemSlot::Stack(int amount) { a = ToAmount(int64_t{a} + amount); }

// The difference is formed in 64 bits before it is clamped: 3 less 5 is -2 and is stored as 0.
void ItemSlot::Destack(int amount) { a = ToAmount(int64_t{a} - amount); }

Json ItemSlot::Save2Json() const { return {{"i", i}, {"a", a}}; }

// ---- Inventory: what is held

ItemSlot* Inventory::Find(int id) {
  for (ItemSlot& slot : slots_)
    if (slot.i == id) return &slot;
  return nullptr;
}

// The cast lets both versions share one search, which changes nothing itself.
const ItemSlot* Inventory::Find(int id) const { return const_cast<Inventory*>(this)->Find(id); }

ItemSlot& Inventory::SlotOf(int id) {
  ItemSlot* slot = Find(id);
  return slot ? *slot : slots_.emplace_back(id, 0);
}

int Inventory::GetAmount(int id) const {
  const ItemSlot* slot = Find(id);
  return slot ? slot->a : 0;
}

ItemStack Inventory::GetItem(int id) const {
  bool infinite = std::find(infiniteItemIds_.begin(), infiniteItemIds_.end(), id) != infiniteItemIds_.end();
  return {id, infinite ? INT32_MAX : GetAmount(id)};
}

bool Inventory::ItemOwner(int id) const { return Find(id) != nullptr; }

// Asks GetItem and not GetAmount, so an infinite item covers any price even when its slot is
// empty.
bool Inventory::EnoughPrice(const ItemStack& price) const { return GetItem(price.i).a >= price.a; }

void Inventory::EnoughPrice(const ItemStack& price, Callback<> onEnough, Callback<> onFail) {
  if (!EnoughPrice(price)) return onFail();
  // Runs before the payment, so the callback still sees the old amount. The price is read again
  // afterwards and has to outlive the callback unchanged.
  onEnough();
  Remove(price.i, price.a);
}

void Inventory::AddInfiniteItem(int id) {
  // Taking the id out first keeps it in the list once, however often it is added.
  RemoveInfiniteItem(id);
  infiniteItemIds_.push_back(id);
}

void Inventory::RemoveInfiniteItem(int id) { std::erase(infiniteItemIds_, id); }

// ---- Changes

void Inventory::Add(int id, int amount) {
  // An id without a definition gets no slot, no event and no save.
  if (!ItemDatabase::Constains(id)) return;
  SlotOf(id).Stack(amount);
  DispatcherEvent(id, amount);
  Save();
}

void Inventory::Add(const std::vector<ItemStack>& items) {
  for (const ItemStack& item : items) Add(item.i, item.a);
}

void Inventory::Remove(int id, int amount) {
  ItemSlot* slot = Find(id);
  // An item that was never held has no slot: neither events nor statistics go out.
  if (!slot) return;
  slot->Destack(amount);
  DispatcherEvent(id, -amount);
  const ItemEvents* events = EventsOf(id);
  if (events && events->spendEvent) Tracking::SimpleTrack(events->spendEvent, "amount", amount);
}

void Inventory::Remove(const std::vector<ItemStack>& items) {
  for (const ItemStack& item : items) Remove(item.i, item.a);
}

void Inventory::RemoveAllAmount(int id) {
  // The slot stays with 0 instead of being erased, so ItemOwner still answers true.
  if (ItemSlot* slot = Find(id)) slot->a = 0;
}

void Inventory::SetAmount(int id, int amount) {
  // AddInitialize adds to what is there, so the slot is emptied first: setting 3 where 7 were held
  // gives 3 and not 10. An amount of 0 or less leaves it empty.
  RemoveAllAmount(id);
  if (amount > 0) AddInitialize({{id, amount}});
}

void Inventory::DispatcherEvent(int id, int change) {
  Dispatch(EventKey::OnInventoryChanged);
  Dispatch(EventKey::ProgressChanged);
  if (id == ID::LegendKey && change < 0) Above().legendKeysSpent(-change);
  if (const ItemEvents* events = EventsOf(id)) {
    // Only coins send the change itself. The others send 0, so their listeners have to ask for the
    // new amount.
    if (events->changed != EventKey::None) Dispatch(events->changed, events->tellsChange ? change : 0);
    // Spending is told as a positive number: a change of -30 gems sends SpendGem with 30.
    if (events->spent != EventKey::None && change < 0) Dispatch(events->spent, -change);
  }
  if (id == ID::CoinID || (id >= ID::Striker && id <= ID::CollectionRandom))
    Dispatch(EventKey::OnRefreshCollectionNoti);
  UnitAction(id, change);
}

// The first piece of a card is used up: from then on the player owns it.
void Inventory::UnitAction(int id, int change) {
  // The Remove below comes back here through DispatcherEvent with a change of -1, and this check
  // ends the circle.
  if (!IsCard(id) || change <= 0) return;
  CardData* card = ConstantRS::Instance()->Cards->GetItem(id);
  if (!card || card->isOwn) return;
  // Five pieces of a card that isn't owned yet leave four in an empty slot. Once isOwn is set,
  // later pieces all stay.
  Remove(id, 1);
  card->SetOwner();
  Above().cardOwned(card);
}

// All additions within two seconds share one save, a second after the first.
void Inventory::Save() {
  if (saving_.Exists()) return;
  After(1, this, [] { SaveLoad::Instance()->SaveFeature(FeatureSave::Inventory); });
  saving_ = After(2, this, [] {});
}

// ---- The save document

void Inventory::AddInitialize(const std::vector<ItemStack>& items) {
  for (const ItemStack& item : items)
    if (ItemDatabase::Constains(item.i)) SlotOf(item.i).Stack(item.a);
}

void Inventory::Reload() {
  slots_.clear();
  infiniteItemIds_.clear();
}

void Inventory::LoadFJson(const Json& node) {
  slots_.clear();
  Json unknown = Json::array();
  if (JK::Exist(node)) {
    std::vector<ItemStack> held;
    for (const Json& item : JK::List(node, "its")) {
      held.emplace_back(JK::Get(item, "i", 0), std::max(JK::Get(item, "a", 0), 0));
      // Items without a definition are set aside as they came, with all their fields, so that the
      // next save doesn't lose them.
      if (held.back().i > 0 && !ItemDatabase::Constains(held.back().i)) unknown.push_back(item);
    }
    AddInitialize(held);
  } else {
    // Reached when no inventory was saved. Add and not AddInitialize gives the gifts, so that a
    // card among them becomes owned and the new inventory is saved.
    for (const ItemClaim& gift : GameRS::Ins()->Tut->beginnerGift) Add(gift.id, 1);
    Add(ID::EnergyId, kFirstEnergy);
  }
  unknown_ = unknown.dump();
}

Json Inventory::Save2Json() {
  Json items = Json::array();
  for (const ItemSlot& slot : slots_) items.push_back(slot.Save2Json());
  // Written back into the same list: as soon as their ids have a definition, LoadFJson puts them
  // into slots. Text that can't be parsed answers null, and a loop over null adds nothing.
  for (const Json& item : JK::Parse(unknown_)) items.push_back(item);
  return {{"its", items}};
}

}  // namespace Vastel
