/*
 * Sets up what bosses share: the boss flag, the name in the title, a count and a sound for their
 * death, and stats derived from the boss table.
 */
#include "enemies/bosses/BBase.h"

#include "battle/flow/GameCounter.h"
#include "combat/fighter/CharacterData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/sound/SoundIG.h"
#include "framework/text/Translated.h"

namespace Vastel {

FIELDS(BBase, EBase, title)
FIELDS(BStats, EStats)

void BBase::Initialize() {
  IsBoss = true;
  EBase::Initialize();
  // Record is virtual, so a subclass that reads another table also changes the name shown here.
  if (title) title->text = Translated(Record().bossName);
}

BossInfoData BBase::Record() const { return GameRS::Ins()->CharacterData->bosses->Get(EId); }

void BBase::DispatchEvent() {
  GameCounter::Instance()->AddBossDied();
  SoundIG::Instance()->PlayEffect("boss_died");
}

void BStats::InitStat() {
  const BossData& table = *GameRS::Ins()->CharacterData->bosses;
  // A zone multiplier of 1 is passed on as 0, and one of 3 as 2.
  Derive(table.Get(eBase->EId), GetZoneMulti() - 1, table.GetUDifficult(eBase->Rank));
}

}  // namespace Vastel
