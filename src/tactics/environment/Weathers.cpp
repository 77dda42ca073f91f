/*
 * Gives each weather its effect on the fight. The StatWeather kinds register AfterSpawn, which
 * goes through the enemies and units on the board and leaves the choice of stat to OnEnemy and
 * OnUnit. Weather_06 hangs on the clock of EnviromentSystem instead, and Weather_16 changes the
 * healing factors for as long as it is applied.
 */
#include "tactics/environment/Weathers.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/RandomHelper.h"
#include "tactics/environment/EnviromentSystem.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(StatWeather, WeatherItemData)
FIELDS(Weather_02, StatWeather, precenMoveSpeed)
FIELDS(Weather_03, StatWeather, hit)
FIELDS(Weather_04, StatWeather, hit)
FIELDS(Weather_05, StatWeather, aspd)
FIELDS(Weather_06, WeatherItemData, timeLoop)
FIELDS(Weather_09, StatWeather, hit)
FIELDS(Weather_16, WeatherItemData)

namespace {

// Makes a new modifier for each call, tagged with WeatherSource, so that AfterSpawn can strip it
// from a unit by its source without holding on to it.
template <class T>
void Weigh(Stat<T>& stat, float part) {
  constexpr auto kType = StatModType::PercentAdd;
  stat.AddModifier(StatModifier::Make(part, kType, static_cast<int>(kType), Constant::WeatherSource));
}

// With aim 0.1 a unit of the favoured faction gets 0.1 and any other -0.1, as does a unit without
// data.
void Favour(UBase& unit, Faction atHome, float aim) {
  Weigh(unit.Stat->hit, unit.data && unit.data->Faction() == atHome ? aim : -aim);
}

void SetHealing(float ofUnits, float ofEnemies) {
  GameManager::Instance()->controller->SetUHpReduce(ofUnits);
  GameManager::Instance()->controller->SetEHpReduce(ofEnemies);
}

}  // namespace

void StatWeather::Apply() {
  WeatherItemData::Apply();
  EnviromentSystem::Instance()->AddActionAfterSpawn({this, &StatWeather::AfterSpawn});
}

// Units on the tray are not made anew between waves: they still carry the weather of the last one.
void StatWeather::AfterSpawn() {
  // Nothing is stripped from enemies first, so this counts on meeting each of them once; a second
  // run would add a second modifier.
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
    if (enemy && !enemy->IsDied) OnEnemy(*enemy->statBase);
  for (UBase* unit : GameSpawn::Instance()->units) {
    if (!unit || unit->IsDied) continue;
    // Must come before OnUnit: otherwise a weather of 0.1 would weigh 0.2 on the same unit in the
    // second wave.
    unit->Stat->RemoveStatFromExternalFactors(Constant::WeatherSource);
    OnUnit(*unit);
  }
}

void Weather_02::OnEnemy(CharacterStats& stats) { Weigh(stats.moveSpeed, precenMoveSpeed); }

// The one value hit sets both the enemies' walking speed and the units' aim.
void Weather_03::OnEnemy(CharacterStats& stats) { Weigh(stats.moveSpeed, hit); }
void Weather_03::OnUnit(UBase& unit) { Favour(unit, Faction::Raider, hit); }

void Weather_04::OnEnemy(CharacterStats& stats) { Weigh(stats.atk, hit); }
void Weather_04::OnUnit(UBase& unit) { Favour(unit, Faction::Beast, hit); }

void Weather_05::OnEnemy(CharacterStats& stats) { Weigh(stats.aspd, aspd); }
void Weather_05::OnUnit(UBase& unit) { Weigh(unit.Stat->aspd, aspd); }

// The base Apply is not called, so no lasting effect appears in the middle of the board; Strike
// shows it on the cell that is hit. With timeLoop 4 that is at seconds 4, 8, 12 and so on.
void Weather_06::Apply() { EnviromentSystem::Instance()->AddActionRuntime(timeLoop, {this, &Weather_06::Strike}); }

void Weather_06::Strike() {
  constexpr float kStun = 0.5f;  // seconds
  const int lane = RandomHelper::Range(0, BoardController::MaxY);
  const int row = RandomHelper::Range(0, BoardController::MaxX - 1);
  BackgroundHitBox* cell = BoardController::Instance()->Cell(row, lane);
  Show(cell->Place());
  // Held as a LifeRef because the hit below may end the unit's life; it is tested again before the
  // stun.
  const LifeRef<UBase> unit = cell->GetU();
  if (!unit) return;
  hitInfor.SetInfo(unit->Stat->GetMaxHp() / 100, HitType::Normal);
  unit->HitDam(hitInfor);
  if (unit) unit->AddStatusEffect(StatusEffectType::Stun1, kStun, 1, 1);
}

void Weather_09::OnEnemy(CharacterStats& stats) { Weigh(stats.atk, hit); }
// Here hit goes to the units' attack speed, not to their aim.
void Weather_09::OnUnit(UBase& unit) { Weigh(unit.Stat->aspd, hit); }

void Weather_16::Apply() {
  WeatherItemData::Apply();
  SetHealing(/*ofUnits=*/0.5f, /*ofEnemies=*/1.5f);
}

void Weather_16::Remove() {
  WeatherItemData::Remove();
  // Sets both factors to a plain 1, not to what they were before Apply.
  SetHealing(/*ofUnits=*/1, /*ofEnemies=*/1);
}

}  // namespace Vastel
