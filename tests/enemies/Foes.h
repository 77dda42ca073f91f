#pragma once

#include "battle/Battle.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/StatusEffects.h"
#include "enemies/EAttack.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EStats.h"

namespace Vastel {

constexpr int kHp = 1000000;

// Three sturdy units and an enemy that only do what the test tells them. The enemy has 100 attack and 200 ability power
// and never misses.
class FoesTest : public BattleTest {
 protected:
  UBase* Sturdy(int row, int lane) {
    UBase* unit = PutUnit(row, lane);
    unit->isPause = true;
    unit->statBase->maxHp.SetBaseValue(kHp);
    unit->statBase->evasion.SetBaseValue(0);
    unit->healthBase->ForceInit();
    return unit;
  }
  void Meet(const std::string& foe) {
    manager->StartWave();
    Play(1);
    target = Sturdy(3, 2);
    beside = Sturdy(4, 2);  // the enemy and the target
    away = Sturdy(0, 0);
    enemy = PutEnemy(5, 2, "Prefabs/" + foe);
    enemy->Hold();
    enemy->StopRoutines();  // one that would jump stays
    enemy->Target = target;
    enemy->Stat->atk.SetBaseValue(100, true);
    enemy->Stat->ap.SetBaseValue(200, true);
    enemy->Stat->hit.SetBaseValue(100000, true);
    Play(0.6f);
  }
  void Clear() {
    manager->IsCombating = false;
    spawn->DeSpawnAll();
    spawn->isBlockSpawn = false;
    board->UnEquipAll();
  }
  // Lets the enemy act, with the mana for one skill and no more.
  void Unleash() {
    enemy->Attack->mpGain = 0;
    enemy->Attack->ForceAddMp(100);
    enemy->Attack->CheckApplySkill();
    enemy->Release();
    enemy->ForceFindTarget();
  }
  bool Until(const std::function<bool()>& done) {
    for (int frame = 0; frame < 600 && !done(); frame++) game->Step();
    return done();
  }
  void Skill() { enemy->Attack->specialAttack->Shot(); }
  static void Kill(CharacterBase* fighter) {
    fighter->healthBase->RemoveBarrier();
    fighter->healthBase->ChangeHp(-2 * kHp, HitType::Skill);
  }
  static int Lost(UBase* unit) { return kHp - unit->healthBase->currentHp; }
  static bool Has(UBase* unit, StatusEffectType type) {
    return unit->StatusEffect && unit->StatusEffect->effects[static_cast<int>(type)]->active;
  }

  UBase *target = nullptr, *beside = nullptr, *away = nullptr;
  EBase* enemy = nullptr;
};

}  // namespace Vastel
