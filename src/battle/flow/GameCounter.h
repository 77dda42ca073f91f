#pragma once
#include <vector>

#include "framework/core/Singleton.h"

namespace Vastel {

// Counts what the player did in this battle and tells the missions at its end.
class GameCounter : public SingletonBind<GameCounter> {
 public:
  int enemyDied = 0, bossDied = 0, eliteDied = 0;
  int refreshCount = 0, sellUnitCount = 0;
  int unitGoldRankCount = 0;  // units raised to rank 4
  int crytalSpendBuyUnit = 0;
  int tacticCount = 0, isTacticLevel3 = 0, isTacticLevel5 = 0;
  bool acceptChallenge = false, is5TacticDifferent = false;

  void Initialize();
  void Action(bool isWin);
  std::vector<int> Save() const;  // all of the above, for a battle that goes on after a restart
  void Load(const std::vector<int>& saved);
  void AddEnemyDied(bool isElite) { ++(isElite ? eliteDied : enemyDied); }
  void AddBossDied() { bossDied++; }
  void AddRefreshCount() { refreshCount++; }
  void AddSellUnitCount() { sellUnitCount++; }
  void AddUnitGoldRankCount() { unitGoldRankCount++; }
  void AddCrytalSpendBuyUnit(int value) { crytalSpendBuyUnit += value; }
  void AddTacticCount(int level);
  void AddTacticLevel3() { isTacticLevel3++; }
  void Add5TacticDifference() { is5TacticDifferent = true; }
  void SetAcceptChallenge() { acceptChallenge = true; }
};

}  // namespace Vastel
