/*
 * Works out an enemy's stats from its table record, the strength of the zone and the factor of its
 * rank.
 */
#include "enemies/EStats.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterData.h"
#include "data/GameRS.h"
#include "enemies/EAttack.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(EStats, CharacterStats)

void EStats::Preload() {
  CharacterStats::Preload();
  eBase = static_cast<EBase*>(character);
}

// The growth is the zone's factor less one, so at factor 1 the bare record counts. Base 100 with
// 20 growth at factor 3 gives 140, which is then ranked. A negative evasion is raised to 0.
void EStats::InitStat() {
  const EnemyData& table = *GameRS::Ins()->CharacterData->enemies;
  Derive(table.Get(eBase->EId), GetZoneMulti() - 1, table.GetEDifficult(eBase->Rank));
  if (evasion.Value() < 0) evasion.SetBaseValue(0);
}

// The rank affects only the values given to SetRanked. Attack speed grows with the zone but not
// with the rank; the movement and bullet speeds and the MP values are taken as they stand.
void EStats::Derive(const FighterInfoData& info, float growth, float rank) {
  auto grown = [=](int base, int up) { return growth * static_cast<float>(up) + static_cast<float>(base); };
  SetRanked(rank, grown(info.atk, info.atkUp), grown(info.hp, info.hpUp), grown(info.ap, info.apUp),
            grown(info.hit, info.hitUp), grown(info.evasion, info.evasionUp));
  aspd.SetBaseValue(grown(info.aspd, info.aspdUp), /*reset=*/true);
  SetSpeeds(info.moveSpeed, info.bulletSpeed);
  eBase->Attack->SetMp(info.maxMp, info.startMp, info.mpGain);
}

float EStats::GetZoneMulti() { return GameManager::Instance()->controller->FoeStrength(); }

}  // namespace Vastel
