/*
 * Counts the player's deeds during a battle, saves and restores them, and reports them to the
 * missions at its end. Initialize clears the counters, the small Add methods raise them, and
 * Action sends one event for each mission whose condition holds. Save and Load walk the same list
 * of fields, so they agree on the order.
 */
#include "battle/flow/GameCounter.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

namespace Vastel {

FIELDS(GameCounter, Component)

namespace {

// In the order of the save.
auto All(auto& counter) {
  // The position is the key in the save: a field put in the middle would shift those after it, so
  // new ones belong at the end. The constness of the counter decides whether the fields can be
  // written.
  return std::tie(counter.enemyDied, counter.bossDied, counter.eliteDied, counter.refreshCount, counter.sellUnitCount,
                  counter.unitGoldRankCount, counter.crytalSpendBuyUnit, counter.tacticCount, counter.isTacticLevel3,
                  counter.isTacticLevel5, counter.acceptChallenge, counter.is5TacticDifferent);
}

}  // namespace

std::vector<int> GameCounter::Save() const {
  return std::apply([](auto... counted) { return std::vector<int>{counted...}; }, All(*this));
}

void GameCounter::Load(const std::vector<int>& saved) {
  size_t next = 0;
  // A missing entry gives 0, so a shorter save still loads, and a negative one is raised to 0.
  // Flags turn true from any positive number.
  const auto take = [&](auto& counted) { counted = next < saved.size() ? std::max(saved[next++], 0) : 0; };
  std::apply([&](auto&... counted) { (take(counted), ...); }, All(*this));
}

void GameCounter::Initialize() {
  // An empty list sets each counter to 0 and each flag to false.
  Load({});
  Dispatch(EventKey::MissionPlayUnit);
  Dispatch(EventKey::MissionPlayZone);
}

void GameCounter::AddTacticCount(int level) {
  tacticCount++;
  if (level > 4) isTacticLevel5++;
}

void GameCounter::Action(bool isWin) {
  if (!GameRS::Ins()->Tut->OpenCardInfo) return;
  constexpr int kFreeSlots = 5;
  // The value is the amount to report; missions that are simply met or not send 0. With five free
  // slots a maxSlot of 6 meets the slot mission.
  const struct {
    int key;
    bool counts;
    int value;
  } missions[] = {
      {EventKey::MissionKillEnemy, enemyDied != 0, enemyDied},
      {EventKey::MissionKilleBoss, bossDied != 0, bossDied},
      {EventKey::MissionKilleLiteEnemy, eliteDied != 0, eliteDied},
      {EventKey::MissionRefreshCount, refreshCount != 0, refreshCount},
      {EventKey::MissionSellUnit, sellUnitCount != 0, sellUnitCount},
      {EventKey::MissionMergeUnit2GoldRank, unitGoldRankCount != 0, unitGoldRankCount},
      {EventKey::MissionUseCrytal, crytalSpendBuyUnit != 0, crytalSpendBuyUnit},
      {EventKey::MissionExpand6Slot, GameManager::Instance()->controller->maxSlot > kFreeSlots, 0},
      {EventKey::NotTactic, tacticCount == 0 && isWin, 0},
      {EventKey::MissionUpTacticLevel3, isTacticLevel3 > 0, isTacticLevel3},
      {EventKey::MissionUpTacticLevel5, isTacticLevel5 > 0, isTacticLevel5},
      {EventKey::MissionChoose5TacticDifferent, is5TacticDifferent, 0},
      {EventKey::MissionChooseTactic, tacticCount > 0, tacticCount},
      {EventKey::MissionAcceptChallengeAndWin, acceptChallenge && isWin, 0},
  };
  for (const auto& mission : missions)
    if (mission.counts) EventDispatcher::Instance()->Dispatch(mission.key, mission.value);
}

}  // namespace Vastel
