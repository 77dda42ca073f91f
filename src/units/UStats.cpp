/*
 * Fills a unit's stats from its card, or from the table of fake units, and heals it over time
 * while it fights. The values of the card and rank go in first and the class talents build on
 * them, so EffectOnStat has to run last in InitData. Fake units go without that step. The mana
 * numbers are handed on to the attack.
 */
#include "units/UStats.h"

#include "cards/collection/CollectionData.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "units/UAttack.h"
#include "units/UBase.h"
#include "units/UHealth.h"

namespace Vastel {

FIELDS(UStats, CharacterStats)

void UStats::Preload() {
  CharacterStats::Preload();
  uBase = static_cast<UBase*>(character);
}

void UStats::InitStat() {
  if (uBase->isFake) InitFakeData();
  else InitData();
}

void UStats::InitData() {
  float rank = GameRS::Ins()->CharacterData->units->GetUDifficult(uBase->Rank);
  int level = GetLevel();
  SetRanked(rank, card->GetAtk(level), card->GetHp(level), card->GetAp(level), card->GetHit(level),
            card->GetEvasion(level));
  aspd.SetBaseValue(static_cast<float>(card->GetAspd(level)), /*reset=*/true);
  SetSpeeds(card->unitData->moveSpeed, card->unitData->bulletSpeed);
  uBase->Attack->SetMp(card->GetMaxMp(), card->GetStartMp(), card->GetMpGain());
  critChance.SetBaseValue(std::max(0, card->GetCritRate(level)), /*reset=*/true);
  critDamage.SetBaseValue(std::max(0, card->GetCritDamage(level)), /*reset=*/true);
  EffectOnStat();
}

void UStats::InitFakeData() {
  const UnitData& table = *GameRS::Ins()->CharacterData->unitFake;
  const UnitInfoData& info = *table.Get(uBase->fakeId);
  float rank = table.GetUDifficult(uBase->Rank);
  SetRanked(rank, info.atk, info.hp, info.ap, info.hit, info.evasion);
  // The rank's factor multiplies only the growth, not the base: a factor of 2 with aspdUp 5 and
  // aspd 60 gives 70.
  aspd.SetBaseValue(rank * static_cast<float>(info.aspdUp) + static_cast<float>(info.aspd), /*reset=*/true);
  SetSpeeds(info.moveSpeed, info.bulletSpeed);
  uBase->Attack->SetMp(info.maxMp, info.startMp, info.mpGain);
}

// What the talents of its class make of it.
void UStats::EffectOnStat() {
  CollectionData& talents = *GameRS::Ins()->Collection;
  // Adds half of the attack, 100 becoming 150. UHealth::StrikerBonus takes a third of the result
  // back, so the two fractions must be changed together.
  if (card->Cclass() == CClass::Striker && talents.striker.IsStrikerIncreaseAtk)
    atk.SetBaseValue(GetDamage() + GetDamage() / 2, /*reset=*/true);
  if (talents.scout.IsScoutIncreaseMoveSpeed)
    aspd.SetBaseValue(talents.GetMoveSpeed(card->Cclass(), aspd.Value()), /*reset=*/true);  // quick feet, quick blows
  if (card->Cclass() != CClass::Vanguard || !talents.vanguard.IsVanguardBarrier) return;

  constexpr int kBarrierPercent = 30;
  // Needs the maximum HP that SetRanked has set: 1000 HP give a barrier of 300. The later
  // ChangeBarrier(0) adds nothing and only lets the bar catch up.
  int value = PercentOf(GetMaxHp(), kBarrierPercent);
  barrier.SetBaseValue(value, /*reset=*/true);
  uBase->AddStatusEffect(StatusEffectType::BuffBarrier, 30, 5, value);
  After(1, this, [this] { uBase->Health->ChangeBarrier(0); });
}

// Heals once a second. The talent's share counts only while the unit is wounded, but hpRegen
// counts at full health too. Both are summed before the cut to a whole number: 2.5 and 3 heal 5.
void UStats::Updating() {
  const bool wounded = uBase->Health->currentHp < GetMaxHp();
  const int trained = wounded && card && !uBase->isFake ? GameRS::Ins()->Collection->GetHpRegen(card->Cclass(), 0) : 0;
  const float healing = hpRegen.Value() + static_cast<float>(trained);
  if (healing == 0) return;
  if (regenCd.IsCd()) return regenCd.Cd();
  uBase->Health->ChangeHp(static_cast<int>(healing), HitType::Heal);
  regenCd.StartCd(1);
}

float UStats::GetMoveSpeed() {
  float speed = moveSpeed.Value();
  return card ? GameRS::Ins()->Collection->GetMoveSpeed(card->Cclass(), speed) : speed;
}

// Trial mode comes first, so there even a lent unit fights at level 0 and its ForceLevel is
// ignored.
int UStats::GetLevel() {
  if (RM::Instance()->mode == GameMode::Trial) return 0;
  return uBase->IsForeign ? uBase->ForceLevel : card->level;
}

}  // namespace Vastel
