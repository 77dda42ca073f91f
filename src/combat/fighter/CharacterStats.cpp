/*
 * Holds a fighter's numbers as base values with modifiers on top, and keeps its health in step
 * when the maxima change. Preload must run first, since it finds the character that the other
 * methods reach health through. Initialize clears the stats, lets InitStat derive them and then
 * tells the character. After that, skills and effects add modifiers, and a source number lets them
 * be taken back together.
 */
#include "combat/fighter/CharacterStats.h"

#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(CharacterStats, Component)

// Skills and status effects change these stats in the middle of fights, where nothing may allocate.
void CharacterStats::Preload() {
  constexpr int kAtOnce = 4;
  character = Get<CharacterBase>();
  for (IntStat* stat : {&atk, &critChance}) stat->MakeRoom(kAtOnce);
  for (FloatStat* stat : {&aspd, &evasion, &hit}) stat->MakeRoom(kAtOnce);
}

void CharacterStats::Initialize() {
  // A reset also ends the modifiers, so nothing from an earlier use leaks into the values that
  // InitStat derives.
  for (IntStat* stat : {&atk, &ap, &maxHp, &barrier, &critChance, &critDamage}) stat->SetBaseValue(0, /*reset=*/true);
  for (FloatStat* stat : {&hpRegen, &hit, &evasion, &aspd, &moveSpeed, &bulletSpeed})
    stat->SetBaseValue(0, /*reset=*/true);
  InitStat();
  character->OnStatsDerived();
}

void CharacterStats::SetRanked(float rank, float baseAtk, float baseHp, float baseAp, float baseHit,
                               float baseEvasion) {
  // The cast drops the fraction: rank 1.5 with a base attack of 15 gives 22. Hit and evasion keep
  // theirs.
  atk.SetBaseValue(static_cast<int>(rank * baseAtk), /*reset=*/true);
  maxHp.SetBaseValue(static_cast<int>(rank * baseHp), /*reset=*/true);
  ap.SetBaseValue(static_cast<int>(rank * baseAp), /*reset=*/true);
  hit.SetBaseValue(rank * baseHit, /*reset=*/true);
  evasion.SetBaseValue(rank * baseEvasion, /*reset=*/true);
}

void CharacterStats::SetSpeeds(float move, float bullet) {
  moveSpeed.SetBaseValue((move + 10) * Constant::MoveMulti);
  bulletSpeed.SetBaseValue((bullet + 5) * Constant::BulletMulti);
}

// The argument's type picks the overload: a float replaces the base with a share of max HP, an int
// adds to it. With 250 max HP, 0.05 gives 12.
void CharacterStats::AddHpRegen(float percent) {
  hpRegen.SetBaseValue(std::trunc(static_cast<float>(GetMaxHp()) * percent));
  if (hpRegen.Value() < 0) hpRegen.SetBaseValue(0);
}

void CharacterStats::AddHpRegen(int value) {
  hpRegen.SetBaseValue(hpRegen.GetBaseValue() + static_cast<float>(value));
  if (hpRegen.Value() < 0) hpRegen.SetBaseValue(0);
}

void CharacterStats::ModifierMaxHp(const std::shared_ptr<StatModifier>& value, HitType hitType) {
  // Measured before and after, so current HP moves by what the maximum really gained: from 200 to
  // 260 passes 60.
  int before = GetMaxHp();
  maxHp.AddModifier(value);
  character->healthBase->ChangeHp(GetMaxHp() - before, hitType);
}

void CharacterStats::AddMaxBarrier(float percent) {
  // The share is taken from the base of max HP, so modifiers on max HP do not count.
  barrier.SetBaseValue(static_cast<int>(static_cast<float>(maxHp.GetBaseValue()) * percent));
  character->healthBase->ChangePercentBarrier(percent);
}

void CharacterStats::AddMaxBarrier(int value) {
  barrier.SetBaseValue(barrier.GetBaseValue() + value);
  character->healthBase->ChangeBarrier(value);
}

IStats CharacterStats::GetStat() { return {atk, critChance, critDamage, hit, evasion}; }

void CharacterStats::AddCritRate(int value) {
  // Value already includes the modifiers, and the reset ends them, so they are not counted twice:
  // base 10, modifier 5 and 20 more make a base of 35.
  critChance.SetBaseValue(std::max(0, critChance.Value() + value), /*reset=*/true);
}

void CharacterStats::AddCritDamage(int value) {
  critDamage.SetBaseValue(std::max(0, critDamage.Value() + value), /*reset=*/true);
}

void CharacterStats::AddAll(float percent, int source) {
  character->healthBase->OnMaxHpPreModify();
  auto share = StatModifier::Make(percent, StatModType::PercentAdd, 0, source);
  for (IntStat* stat : {&atk, &maxHp, &ap}) stat->AddModifier(share);
  for (FloatStat* stat : {&hit, &evasion, &aspd}) stat->AddModifier(share);
  // Crits gain points instead of a share. They are taken back by their source like the rest.
  auto points = StatModifier::Make(std::round(percent * 100), StatModType::Flat, 0, source);
  critChance.AddModifier(points);
  critDamage.AddModifier(points);
  character->healthBase->OnMaxHpAfterModify();
}

void CharacterStats::RemoveStatFromExternalFactors() {
  character->healthBase->OnMaxHpPreModify();
  RemoveStatFromExternalFactors(Constant::TacticSource);
  RemoveStatFromExternalFactors(Constant::WeatherSource);
  character->healthBase->OnMaxHpAfterModify();
  character->healthBase->ChangeBarrier(0);
}

// Covers the stats that AddAll changes, and barrier. It does not call the max HP pair on health,
// which the overload without a source puts around it.
void CharacterStats::RemoveStatFromExternalFactors(int source) {
  for (IntStat* stat : {&atk, &maxHp, &ap, &critChance, &critDamage, &barrier})
    stat->RemoveAllModifiersFromSource(source);
  for (FloatStat* stat : {&hit, &evasion, &aspd}) stat->RemoveAllModifiersFromSource(source);
}

}  // namespace Vastel
