/*
 * Plays the battle effects of five faction synergies. Each takes its record and tier from
 * InitData, and its Apply does nothing while the tier is below zero. The base numbers come from
 * the record, while TacticSystem adds to them or switches on extras. Barrages, stopped time and
 * the attack bonus run as routines; they hold units by LifeRef or look them up again after a wait,
 * because a unit may be gone by then.
 */
#include "tactics/synergy/Factions.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/BuffAttackEffect.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "data/CardData.h"
#include "framework/core/PoolManager.h"
#include "framework/core/RandomHelper.h"
#include "framework/sound/SoundIG.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/ImperialDrone.h"
#include "tactics/synergy/ModernRocketBullet.h"
#include "units/UBase.h"
#include "units/UStats.h"

namespace Vastel {
namespace {

// Asked at the moment an effect acts, since the battle can end during a wait.
bool WaveRuns() { return GameManager::Instance()->IsCombating && !GameManager::Instance()->Ending; }

// Turns whole percents into the fraction that the modifiers take: 25 becomes 0.25.
float ShareOf(int percent) { return static_cast<float>(percent) * 0.01f; }

const BackgroundHitBox* CellUnder(const CharacterBase& fighter) {
  return BoardController::Instance()->Cell(fighter.hitboxBase->PositionX, fighter.hitboxBase->PositionY);
}

}  // namespace

// ---- Modern

void FactionMorden::Apply(UBase* unit, CharacterBase* target) {
  if (!target || current < 0) return;
  const TacticSystem& tactics = *TacticSystem::Instance();
  const int damage = PercentOf(PercentOf(unit->GetAp(), model->ApValue), tactics.modernRocketMoreDamage);
  hit_.SetInfo(damage, unit, HitType::Skill);
  // The explosion takes its percentage from the finished rocket damage, so a tactic that
  // strengthens rockets strengthens explosions too.
  hitExplosion_.SetInfo(PercentOf(damage, tactics.modernExplosionPercent), unit, HitType::Skill);
  Start(Barrage(unit));
}

// Each enemy is as likely as any other to be among them; they keep the order of their list.
FactionMorden::Targets FactionMorden::DrawTargets(int rockets) {
  const auto& enemies = GameSpawn::Instance()->enemies;
  Targets targets;
  const int wanted = std::min(rockets, static_cast<int>(targets.size()));
  int drawn = 0, left = static_cast<int>(enemies.size());
  // One pass picks without repeats: each enemy's chance is the places still open over the enemies
  // still left. With 3 enemies and 2 places the first has 2 in 3; if it is passed over, both
  // others are certain.
  for (CharacterBase* enemy : enemies)
    if (RandomHelper::Range(0, left--) < wanted - drawn) targets[drawn++] = enemy;
  // Spare places repeat the last enemy drawn: with 2 drawn, places 2 to 11 all hold the second.
  // With no enemies they stay null, and Barrage fires nothing.
  if (drawn > 0) std::fill(targets.begin() + drawn, targets.end(), targets[drawn - 1]);
  return targets;
}

Routine FactionMorden::Barrage(LifeRef<UBase> unit) {
  constexpr float kFlight = 0.5f;  // seconds
  const int rockets = model->GetBulletCount();
  bool left = RandomHelper::Range(0, 2) == 0;
  const Targets targets = DrawTargets(rockets);
  // The unit and the wave are checked before each rocket, because either can end during the wait
  // between two shots.
  for (int i = 0; i < rockets && unit && WaveRuns(); i++) {
    // Rocket 12 and later ones use the last place, index 11.
    const LifeRef<CharacterBase> target = targets[std::min<size_t>(i, targets.size() - 1)];
    // A target that is gone costs no time: its rocket is neither fired nor counted, and the loop
    // moves on without a wait.
    if (!target) continue;
    ModernRocketBullet* rocket = Pool::Spawn(model->mordenBullet, unit->object->Position(), unit->body->Rotation());
    // The rocket flies to where the target stands now. The target may die in flight, so the
    // callback holds a LifeRef and Hit accepts null.
    rocket->Shot1(target->object->Position(), kFlight, {this, [this, target] { Hit(target); }}, left);
    SoundIG::Instance()->PlayEffect(model->sound);
    left = !left;
    crytalCount++;
    co_await Wait(0.1f);
  }
}

void FactionMorden::Hit(CharacterBase* target) {
  if (!target) return;
  // Place and cell are read before the damage, which may remove the target.
  const Vec2 place = target->object->Position();
  const BackgroundHitBox* cell = CellUnder(*target);
  target->HitDam(hit_);
  if (!TacticSystem::Instance()->modernExplosion || !cell) return;
  GameSpawn::Instance()->SpawnEffectExplosion(model->explosion, place);
  for (BackgroundHitBox* neighbour : cell->Edge) neighbour->HitE(hitExplosion_);
}

int FactionMorden::GetCrystal() {
  const TacticSystem& tactics = *TacticSystem::Instance();
  if (!tactics.modernCrystal || tactics.modernCrystalStep <= 0) return 0;
  const int crystals = crytalCount / tactics.modernCrystalStep;
  // Keeps the remainder for next time: 23 rockets at a step of 10 pay 2 crystals and leave 3. The
  // test for a step of zero or less above also prevents a division by zero.
  crytalCount %= tactics.modernCrystalStep;
  return crystals;
}

// ---- Future

void FactionFuture::Apply() {
  if (current >= 0) After(static_cast<float>(model->waitTime), this, {this, &FactionFuture::StopTime});
}

void FactionFuture::StopTime() {
  if (!WaveRuns()) return;
  const auto stun = [seconds = static_cast<float>(model->GetStunTime())](CharacterBase* fighter) {
    fighter->AddStatusEffect(StatusEffectType::StunFuture, seconds, /*deltaShot=*/1, /*value=*/1);
  };
  // The value is set before the shared modifier is handed to the units; at zero it isn't added at
  // all.
  tacticAspd_->Value = ShareOf(TacticSystem::Instance()->futureMoreAspd);
  Start(WhileTimeStands());
  for (UBase* unit : GameSpawn::Instance()->units) {
    if (!unit || unit->IsDied || !unit->isUsing) continue;
    if (unit->data->Faction() != Faction::Future) stun(unit);
    else if (tacticAspd_->Value != 0) unit->Stat->aspd.AddModifier(tacticAspd_);
  }
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies)
    if (enemy) stun(enemy);
}

Routine FactionFuture::WhileTimeStands() {
  const LifeRef<SceneObject> dial = Pool::Spawn(model->anim);
  SoundIG::Instance()->PlayEffect(model->sound);
  for (int second = 0; second < model->GetStunTime(); second++) {
    co_await Wait(1);
    // Called after each full second: a stun time of 3 gives three calls, the last just before time
    // goes on.
    TacticSystem::Instance()->InvokeFutureDuringActive();
  }
  if (dial) Pool::Recycle(dial.get());
  TimeGoesOn();
}

void FactionFuture::TimeGoesOn() {
  tacticAp_->Value = ShareOf(TacticSystem::Instance()->futureMoreAp);
  for (UBase* unit : GameSpawn::Instance()->units) {
    if (!unit || unit->data->Faction() != Faction::Future) continue;
    // The aspd bonus ends here and the ap bonus begins, so the first covers the stopped time and
    // the second what follows.
    unit->Stat->aspd.RemoveModifier(tacticAspd_);
    if (tacticAp_->Value != 0) unit->Stat->ap.AddModifier(tacticAp_);
  }
}

// ---- Raider

void FactionRaider::Apply(UBase* owner) {
  const BackgroundHitBox* cell = CellUnder(*owner);
  if (current < 0 || !cell || !WaveRuns()) return;
  HitInfor hit;
  // The damage is a share of the owner's maximum health, not of its attack.
  hit.SetInfo(PercentOf(owner->Stat->GetMaxHp(), model->GetPercentDamage()), HitType::Skill);
  GameSpawn::Instance()->SpawnEffectExplosion(model->ExplosionEffect, owner->object->Position());
  SoundIG::Instance()->PlayEffect(model->sound);
  for (BackgroundHitBox* neighbour : cell->Edge) {
    neighbour->HitE(hit);
    // CanGetEnemy is asked after the hit, and has to be, because Weaken uses the enemy without a
    // null check.
    if (TacticSystem::Instance()->raiderDecreaseDamageEnemy != 0 && neighbour->CanGetEnemy()) Weaken(*neighbour);
  }
}

void FactionRaider::Weaken(const BackgroundHitBox& cell) {
  constexpr float kSeconds = 5;
  CharacterBase* enemy = cell.GetE(/*isFake=*/false);
  // An enemy that already has a mark keeps it and only gets a new Action of 5 seconds; a second
  // mark is not spawned.
  BuffAttackEffect* mark = enemy->hitboxBase->BuffAttack;
  if (!mark) mark = Pool::Spawn(model->buffAttackEffect, enemy->object, enemy->object->Position());
  mark->Action(enemy->hitboxBase, kSeconds);
}

// ---- Imperial

void FactionImperial::Apply(UBase* owner) {
  // Units that don't implement IDroneImperial give null here and get no drones.
  auto* carrier = dynamic_cast<IDroneImperial*>(owner);
  if (current < 0 || !carrier || !WaveRuns()) return;
  for (int i = 0; i < model->GetDroneCount(); i++)
    carrier->AppendDrone(Pool::Spawn(model->dronePrefab, owner->object->Position()));
  SoundIG::Instance()->PlayEffect(model->sound);
}

// ---- Beast

void FactionBeast::Apply(UBase* owner) {
  if (current < 0 || owner->IsDied || !WaveRuns()) return;
  // The status outlasts the attack bonus by half a second: a duration of 4 gives 4.5 s of status
  // and 4 s of bonus.
  const float seconds = static_cast<float>(model->GetDuration()) + 0.5f;
  owner->AddStatusEffect(StatusEffectType::BuffBeast, seconds, /*deltaShot=*/1, /*value=*/1);
  GameSpawn::Instance()->SpawnEffectExplosion(model->rageEffect, owner->object->Position());
  SoundIG::Instance()->PlayEffect(model->sound);
  if (TacticSystem::Instance()->isBeastMoreAttack) Start(Strengthen(owner));
}

Routine FactionBeast::Strengthen(LifeRef<UBase> owner) {
  attackStat_->Value = ShareOf(TacticSystem::Instance()->beastMoreAttackValue);
  owner->Stat->atk.AddModifier(attackStat_);
  const auto seconds = static_cast<float>(model->GetDuration());
  co_await Wait(seconds);
  // The owner may be gone after the wait; the LifeRef is then empty and there is nothing to undo.
  if (owner) owner->Stat->atk.RemoveModifier(attackStat_);
}

}  // namespace Vastel
