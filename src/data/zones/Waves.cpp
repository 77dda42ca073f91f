/*
 * Writes ranks into a wave template: `Refresh` sets everyone to one rank and `Promote` then lifts
 * a few, so `Refresh` has to come first or earlier promotions stay.
 */
#include "data/zones/Waves.h"

#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(WaveTemplate, DataAsset, Enemies, Bosses, Terrain)

void WaveTemplate::Refresh(int rank) {
  for (LevelEnemyInfo& enemy : Enemies) enemy.Rank = rank;
  for (LevelEnemyInfo& boss : Bosses) boss.Rank = rank;
}

void WaveTemplate::Promote(int count, int bossPercent, int basicRank, int tries) {
  if (count <= 0) return;
  if (!Bosses.empty() && RandomHelper::RandomWithPercent(static_cast<float>(bossPercent))) {
    Bosses[0].Rank++;
    count--;
  }
  // Tries are counted, not successes: a draw that hits an enemy already raised uses one up, so
  // fewer may rise.
  for (int i = 0; i < tries && count > 0 && !Enemies.empty(); i++) {
    LevelEnemyInfo& enemy = Enemies[RandomHelper::Range(0, static_cast<int>(Enemies.size()))];
    if (enemy.Rank != basicRank) continue;
    enemy.Rank++;
    count--;
  }
}

}  // namespace Vastel
