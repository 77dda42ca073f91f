#pragma once
#include "battle/Battle.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/shots/FrontBullet.h"

namespace Vastel {

// Fighters that stand still: only what the tests send flies.
class ShotsTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    manager->IsCombating = true;
    shooter = Still(PutUnit(0, 2));
  }
  template <class T>
  T* Still(T* fighter) {
    fighter->isPause = true;
    fighter->statBase->maxHp.SetBaseValue(1000, true);
    fighter->healthBase->currentHp = 1000;
    return fighter;
  }
  EBase* Foe(int row, int lane = 2) { return Still(PutEnemy(row, lane)); }
  // From the shooter's cell straight up its lane.
  template <class T>
  T* Shoot(std::string_view prefab, CharacterBase* target, BulletType type = BulletType::Directional) {
    T* shot = spawn->SpawnBullet(Assets::Template<T>(prefab), shooter->object->Position());
    shot->SetHitInfor(100, shooter, HitType::Skill);
    shot->target = target;
    shot->Shoot(12, {0, 1}, 0, type);
    return shot;
  }
  static int Lost(CharacterBase* fighter) { return 1000 - fighter->healthBase->currentHp; }
  bool InFlight(BulletBase* shot) const {
    return std::ranges::find(spawn->bullets, shot, &Ref<BulletBase>::get) != spawn->bullets.end();
  }

  // A part on an object of its own, for those that no template holds.
  template <class T>
  T* Make(Vec2 place = {}) {
    auto* object = new SceneObject("part");
    object->local.position = place;
    return object->Add<T>();
  }

  UBase* shooter = nullptr;
};

}  // namespace Vastel
