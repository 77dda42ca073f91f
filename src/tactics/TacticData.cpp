/*
 * Builds the pools of tactics for a battle and draws offers from them. `AssignUsable` has to run
 * first; it puts what can be drawn into `noneOwner` and leaves `owner` empty. `Destack` then moves
 * a picked tactic from the one to the other, and `ReApply` does the same for the tactics of a
 * saved run. `GetOne` chooses between the two lists by chance and by the limit on different
 * tactics.
 */
#include "tactics/TacticData.h"

#include "cards/techcore/TechCoreSystem.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

FIELDS(TacticData, DataAsset, all, common, modern, future, raider, imperial, beast, backup, tutorial, ownerPercent)

namespace {

constexpr int kMostDifferent = 5;  // tactics in a battle, before the tech core adds some

void Append(TacticData::List& to, const TacticData::List& more) { to.insert(to.end(), more.begin(), more.end()); }

bool Contains(const TacticData::List& list, const TacticItemData* tactic) {
  return std::find(list.begin(), list.end(), tactic) != list.end();
}

void Remove(TacticData::List& from, std::initializer_list<int> ids) {
  std::erase_if(from, [&](TacticItemData* tactic) { return std::ranges::find(ids, tactic->Id) != ids.end(); });
}

}  // namespace

void TacticData::AssignUsable() {
  // The backup tactics are usable but do not enter `noneOwner`, so `GetOne` reaches them only when
  // the other lists give nothing.
  usable = backup;
  Append(usable, common);
  noneOwner = common;
  owner.clear();
  if (SynergyData::IsOpen()) {
    for (auto [faction, tactics] : {std::pair{Faction::Modern, &modern},
                                    {Faction::Future, &future},
                                    {Faction::Raider, &raider},
                                    {Faction::Imperial, &imperial},
                                    {Faction::Beast, &beast}}) {
      if (!GameRS::Ins()->Synergy->GetRecord(faction)->IsActive()) continue;
      Append(usable, *tactics);
      Append(noneOwner, *tactics);
    }
  }
  for (const auto& tactic : usable) tactic->Init();
  // Copied before the removals below, because the first pick excludes other ids than later offers
  // do.
  firstTactic = noneOwner;
  RefreshMaxTactic();
  RefreshCurrentTactic();
  RemoveTacticInDailyMode();
}

// What was removed can still come back with a saved run.
void TacticData::RemoveTacticInDailyMode() {
  if (RM::Instance()->mode == GameMode::DailyCoin)
    for (List* offered : {&noneOwner, &firstTactic})
      Remove(*offered, {0, 1, 4, 5, 6, 10, 12, 15, 16, 26, 27, 28, 30, 31, 33});
  // It leaves the random draws but stays in `usable`, where `GetTactic16` still finds it.
  Remove(noneOwner, {kForeignUnit});
  Remove(firstTactic, {0, 14, kForeignUnit, 16});
}

TacticItemData* TacticData::GetOne() {
  if (TacticSystem::IsFirstPick()) return RandomHelper::RandomInCollection(firstTactic);
  // At the limit a new tactic may not come, so the draw is an upgrade whatever the chance says. If
  // none is held that can rise, `backup` serves. Below the limit an empty `owner` falls through to
  // `noneOwner`.
  const bool full = IsMaxUsable();
  const bool upgrade = full || RandomHelper::Range(0, 100) < ownerPercent;
  if (upgrade && !owner.empty()) return RandomHelper::RandomInCollection(owner);
  if (!full && !noneOwner.empty()) return RandomHelper::RandomInCollection(noneOwner);
  return RandomHelper::RandomInCollection(backup);
}

TacticItemData* TacticData::GetOneAtTut(int index) {
  return index < static_cast<int>(tutorial.size()) ? tutorial[index].get() : nullptr;
}

TacticItemData* TacticData::GetTactic16() {
  // Looks for id 15, despite the method's name. A tactic already at its highest level counts as
  // not found.
  TacticItemData* tactic = GetTactic(kForeignUnit);
  return tactic && tactic->Usable() ? tactic : nullptr;
}

TacticItemData* TacticData::GetTactic(int id) {
  for (TacticItemData* tactic : usable)
    if (tactic->Id == id) return tactic;
  return nullptr;
}

void TacticData::Destack(TacticItemData* data) {
  // Has to come before `step` is cleared, since the new level includes it.
  data->Destack();
  data->step = 0;  // gained; some values count it as long as it is there
  std::erase(noneOwner, data);
  // Only a tactic that is new to `owner` counts towards the limit; raising one that is there
  // leaves the count alone.
  if (!Contains(owner, data)) {
    owner.push_back(data);
    curTacticUsable++;
  }
  // A complete tactic can no longer be offered, but it keeps its place in `curTacticUsable`.
  if (!data->Usable()) std::erase(owner, data);
}

// Expects `tacticUsing` to hold the restored tactics and `owner` to be fresh from `AssignUsable`:
// it adds without looking for duplicates, so a second run would list them twice.
void TacticData::ReApply() {
  for (TacticItemData* tactic : TacticSystem::Instance()->tacticUsing) {
    std::erase(noneOwner, tactic);
    if (tactic->Usable()) owner.push_back(tactic);
  }
  RefreshCurrentTactic();
}

void TacticData::RefreshCurrentTactic() {
  curTacticUsable = static_cast<int>(TacticSystem::Instance()->tacticUsing.size());
}

// Read anew at each check, so a changed bonus counts at once: a bonus of 2 allows 5 + 2 = 7
// different tactics.
void TacticData::RefreshMaxTactic() { maxTacticUsable = kMostDifferent + TechCoreSystem::Instance()->bonusTacticCount; }

bool TacticData::IsMaxUsable() {
  RefreshMaxTactic();
  return curTacticUsable >= maxTacticUsable;
}

// At the limit offers draw on `owner`, so it takes at least three entries there; below it new
// tactics can still come.
bool TacticData::Differenceable() { return owner.size() > 2 || !IsMaxUsable(); }

}  // namespace Vastel
