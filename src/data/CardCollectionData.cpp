/*
 * Keeps the player's teams and cards, rates a team's power, and writes and reads the save. Equip
 * and UnEquip change the team at currentTeam, while Playable checks the one at equipTeam. The list
 * cards keeps its order because the save matches entries to cards by position; sorted_ is a copy
 * that AutoSort may rearrange. Loading runs Init first, which renews that copy, and then resolves
 * the saved ids through it.
 */
#include "data/CardCollectionData.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/DataLinks.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(CardCollectionData, Data, cardRarity, defaultTeam, cards)

namespace {

constexpr const char* kTeamKeys[] = {"i1", "i2", "i3"};
using Cards = CardCollectionData::Cards;
using Team = CardCollectionData::Team;

template <class F>
Cards Those(const Cards& cards, F accept) {
  Cards some;
  for (const auto& card : cards)
    if (card && accept(card.get())) some.push_back(card);
  return some;
}

// The flag of the old card is cleared before the new one is set, so putting a card into the slot
// it already holds leaves it marked as equipped. The caller must pass a valid pos, as it isn't
// checked.
void Put(CardData* card, Team& team, int pos) {
  if (team[pos]) team[pos]->SetEquip(false);
  team[pos] = card;
  card->SetEquipPos(pos);
  card->SetEquip(true);
}

int PlaceOf(const Team& team, const CardData* card) {
  auto place = std::find(team.begin(), team.end(), card);
  // A null card would match an empty slot, so it is ruled out and gives -1 like a card that isn't
  // in the team.
  return card && place != team.end() ? static_cast<int>(place - team.begin()) : -1;
}

}  // namespace

void CardCollectionData::WhenLoaded() {
  SetKey("Cards");
  teams_.assign(kTeams, defaultTeam);
  sorted_ = cards;
}

// ---- Teams

const Team& CardCollectionData::GetTeam(int index) const { return teams_[std::clamp(index, 0, kTeams - 1)]; }

void CardCollectionData::SetEquipTeam(int value) {
  equipTeam = std::clamp(value, 0, kTeams - 1);
  Above().countSynergies();
}

bool CardCollectionData::Playable() {
  FillData();
  return EnoughCard(equipTeam);
}

bool CardCollectionData::EnoughCard(int team) const {
  const Team& cards = GetTeam(team);
  return std::all_of(cards.begin(), cards.end(), [](const auto& card) { return static_cast<bool>(card); });
}

// An unknown uid gives a null card, which counts as not equipped.
bool CardCollectionData::HasEquip(int uid) const { return HasEquip(GetCard(uid)); }

bool CardCollectionData::HasEquip(const CardData* card, int team) const { return PlaceOf(GetTeam(team), card) >= 0; }

void CardCollectionData::Equip(CardData* card, int pos) {
  Put(card, teams_[currentTeam], pos);
  Dispatch(EventKey::OnEquipCard);
}

void CardCollectionData::EquipByTeam(CardData* card, int team, int pos) {
  Put(card, teams_[team], pos);
  Above().countSynergies();  // counts the battle team, which need not be this one
  Dispatch(EventKey::OnEquipCard);
  Dispatch(EventKey::ReSortCurrentFilter);
}

// Empties at most one slot and sends the event only if it found the card.
void CardCollectionData::UnEquip(int uid) {
  for (Ref<CardData>& slot : teams_[currentTeam]) {
    if (!slot || slot->uId != uid) continue;
    slot->SetEquip(false);
    slot = nullptr;
    return Dispatch(EventKey::OnUnEquipCard);
  }
}

// ---- Looking up

CardData* CardCollectionData::GetCard(int uid) const {
  for (const auto& card : sorted_)
    if (card->uId == uid) return card;
  return nullptr;
}

CardData* CardCollectionData::GetBaseCard(int index) const {
  return index >= 0 && index < static_cast<int>(cards.size()) ? cards[index].get() : nullptr;
}

Cards CardCollectionData::GetAllCardNotUsing() const {
  return Those(sorted_, [this](CardData* card) { return !HasEquip(card); });
}
Cards CardCollectionData::GetAllCardNotOwn() const {
  return Those(sorted_, [this](CardData* card) { return !card->isOwn && !HasEquip(card); });
}
Cards CardCollectionData::GetAllCardOwnNotEquip() const {
  return Those(sorted_, [this](CardData* card) { return card->isOwn && !HasEquip(card); });
}
Cards CardCollectionData::GetCards(CardRarity rarity, bool onlyOwn) const {
  return Those(sorted_, [=](CardData* card) { return card->rarity == rarity && (card->isOwn || !onlyOwn); });
}
Cards CardCollectionData::GetCardOwn() const {
  return Those(cards, [](CardData* card) { return card->isOwn; });
}
Cards CardCollectionData::GetCardOwnedBuyLevel(int level, CardRarity rarity) const {
  return Those(cards, [=](CardData* card) { return card->isOwn && card->rarity == rarity && card->level >= level; });
}

CardData* CardCollectionData::GetRandomCard() const { return RandomHelper::RandomInCollection(CardUsable()); }

int CardCollectionData::GetPrice(int id, std::span<const Ref<CardData>> team) {
  for (const auto& card : team)
    if (card && card->uId == id) return card->price;
  // A card that isn't in the team costs 1, not 0.
  return 1;
}

float CardCollectionData::GetAbsPrice() const {
  int sum = 0;
  for (const auto& card : CardUsable()) sum += card ? card->price : 0;
  // Empty slots add nothing but still count in the average: two cards of price 3 and four gaps
  // give 1.
  return sum / 6.0f;
}

// ---- Power

static int PowerOf(const Team& team, int synergies) {
  float sum = 0;
  for (const auto& card : team) sum += card ? card->GetPower() : 0;
  const CoreNodes nodes = Above().coreNodes();
  // The bonuses multiply each other. A sum of 600 gives 100; one synergy makes it 120, and two
  // small nodes make that 122.4, which is rounded to 122.
  float power = sum / 6.0f * (1 + 0.2f * synergies) * (1 + 0.01f * nodes.small) * (1 + 0.02f * nodes.medium) *
                (1 + 0.05f * nodes.large);
  return static_cast<int>(std::nearbyint(power));
}

// Asking for the power also stores it and announces a change, so this is more than a getter.
int CardCollectionData::GetPower(int team) {
  ChangePower(PowerOf(GetTeam(team), Above().activeSynergies()));
  return currentPower_;
}

// Tries the card in a copy of the team, so neither the team nor the stored power changes.
// Synergies are counted anew for both states, and the result is negative when the team would get
// weaker.
int CardCollectionData::PowerGain(CardData* card, int team, int pos) const {
  Team changed = GetTeam(team);
  const int before = PowerOf(changed, Above().synergiesOf(changed));
  changed[pos] = card;
  return PowerOf(changed, Above().synergiesOf(changed)) - before;
}

// The first power is no change.
void CardCollectionData::ChangePower(int power) {
  // The new power is stored before the event goes out, so a listener that asks for the same power
  // again doesn't set off another event.
  int before = std::exchange(currentPower_, power);
  if (before != 0 && before != power) EventDispatcher::Instance()->Dispatch(EventKey::EventChangePower{before, power});
}

// ---- The save document

void CardCollectionData::Init() {
  constexpr const char* kKnownDevice = "r1";
  // Without this mark on the device all teams start from the default one. The mark is set at once,
  // so later calls leave the teams alone; only whether the text is empty matters.
  if (Use().preferences->GetText(kKnownDevice).empty()) {
    Use().preferences->SetText(kKnownDevice, "a");
    currentTeam = equipTeam;
    teams_.assign(kTeams, defaultTeam);
  }
  FillData();
  sorted_ = cards;
  // The sort goes by isOwn, which LoadFJson reads only after this call, so it has to wait.
  After(1, this, {this, &CardCollectionData::AutoSort});
}

void CardCollectionData::FillData() {
  for (int i = 0; i < kSlots; i++) cardUsableIndex_[i] = CardUsable()[i] ? CardUsable()[i]->uId : 0;
}

// Brings owned cards to the front but doesn't keep their order, since the inner loop goes on
// swapping after its first find: A, B, C, D with B and D owned end as D, B, C, A.
void CardCollectionData::AutoSort() {
  for (size_t p = 0; p + 1 < sorted_.size(); p++) {
    if (sorted_[p]->isOwn) continue;
    for (size_t q = p + 1; q < sorted_.size(); q++)
      if (sorted_[q]->isOwn) std::swap(sorted_[p], sorted_[q]);
  }
}

// Only a damaged save leaves a slot empty, and a battle needs all six.
static void FillGaps(CardCollectionData::Team& team, const CardCollectionData::Team& starters) {
  // Looks at the team as filled so far, so two gaps never get the same starter. If no starter is
  // free, the slot stays empty.
  auto isFree = [&team](const Ref<CardData>& card) { return std::ranges::find(team, card) == team.end(); };
  for (Ref<CardData>& slot : team)
    if (const auto spare = std::ranges::find_if(starters, isFree); !slot && spare != starters.end()) slot = *spare;
}

void CardCollectionData::LoadFJson(const Json& node) {
  Init();
  unknown_.clear();
  // Without saved data the player gets the default cards in team 0, marked as equipped; the other
  // teams stay as Init left them.
  if (!JK::Exist(node)) {
    currentTeam = equipTeam = 0;
    refactor_ = false;
    teams_[0] = defaultTeam;
    for (const auto& card : defaultTeam)
      if (card) card->SetEquip(true);
    return;
  }
  currentTeam = std::clamp(JK::Get(node, "p1", 0), 0, kTeams - 1);
  equipTeam = std::clamp(JK::Get(node, "e", 0), 0, kTeams - 1);
  refactor_ = JK::Get(node, "n", false);
  for (int team = 0; team < kTeams; team++) {
    const Json& ids = JK::List(node, kTeamKeys[team]);
    // Save2Json writes -1 for an empty slot, and a missing or unreadable id is read as -1 too.
    // Slots beyond the end of a short list keep what they held.
    for (size_t i = 0; i < std::min<size_t>(ids.size(), kSlots); i++) teams_[team][i] = GetCard(JK::At(ids, i, -1));
  }
  const Json& entries = JK::List(node, "c");
  // Entries belong to cards by position, so reordering the list of cards would give saved progress
  // to the wrong ones. A card without an entry loads from an empty node.
  for (size_t i = 0; i < cards.size(); i++) cards[i]->LoadFJson(i < entries.size() ? entries[i] : Json());
  // Entries beyond the known cards are kept as text for Save2Json to write back: with 50 cards and
  // 52 entries, the last two survive the next save.
  if (entries.size() > cards.size())
    unknown_ = Json(entries.begin() + static_cast<int>(cards.size()), entries.end()).dump();
  // An empty first slot marks a team as never set up, and it gets the whole default team. This
  // must come before FillGaps, which would fill that slot and hide the sign.
  for (int team : {1, 2})
    if (!teams_[team][0]) teams_[team] = defaultTeam;
  for (Team& team : teams_) FillGaps(team, defaultTeam);
  // Init filled the ids before the saved teams were read, so they are taken again.
  FillData();
}

Json CardCollectionData::Save2Json() {
  Json block = {{"p1", currentTeam}, {"e", equipTeam}, {"n", refactor_}};
  for (size_t team = 0; team < teams_.size(); team++) {
    Json& ids = block[kTeamKeys[team]] = Json::array();
    for (const auto& card : teams_[team]) ids.push_back(card ? card->uId : -1);
  }
  Json& entries = block["c"] = Json::array();
  for (const auto& card : cards) entries.push_back(card->Save2Json());
  // These follow the known cards, so that each entry has its old position at the next load.
  for (const Json& card : JK::Parse(unknown_)) entries.push_back(card);
  return block;
}

void CardCollectionData::Reload() {
  // Done here because Init resets the teams only on a device without its mark.
  teams_.assign(kTeams, defaultTeam);
  Init();
  currentTeam = equipTeam = 0;
  for (const auto& card : cards) card->InitData();
}

}  // namespace Vastel
