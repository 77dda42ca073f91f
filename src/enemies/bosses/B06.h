#pragma once

#include "combat/shots/FrontBullet.h"
#include "enemies/EAnim.h"
#include "enemies/EAttackComponent.h"
#include "enemies/EHealth.h"

namespace Vastel {

class BackgroundHitBox;

// A web that flies at its target and stays on it for a while.
class B06Bullet : public FrontBullet {
 public:
  Ref<SceneObject> spiderSilk, bulletPartical;  // on its victim; in flight
  float durationSpiderSilk = 2;                 // seconds

  void Initalize() override;
  void EachStep() override;
  void Hit(Collider& other) override;
};

// High Stilt's skill: a web that stuns, and hurts all around it for a while. Her spiders come from here too.
class B06Skill : public EAttackComponent {
 public:
  static constexpr int kCallStep = 5;  // percent of her health

  Ref<B06Bullet> bullet;  // template
  Ref<EBase> childPrefab;
  Optional<Particles> spawnEffect;                         // template, where the web lands
  int numberChild = 1;                                     // spiders of a call
  float percentDamage = 1;                                 // of ability power
  float durationStun = 1, duration = 2, deltaShot = 0.5f;  // seconds
  int currentPercenttoSpawnChild = 0;                      // the next call comes at this much health
  HitInfor hit;

  void OnCreate() override;
  void Initialize() override;
  void Shot() override;
  void EndAttack() override { EndButGoOn(); }
  void SpawnChild(int currentPercentHP);
  void SpawnSpider();

 private:
  void BulletMoveCompleted();
  Routine IEAttack(int row, int lane);

  LifeRef<CharacterBase> target;  // of the last web
};

// Her calls wait for a pause between her attacks, so that neither is lost.
class B06Anim : public EAnim {
 public:
  Name SpawnChild = "call";
  Ref<B06Skill> b06Skill;

  void Initialize() override;
  void EachFrame() override;
  void OnAnimEvent(Name clip, Name event) override;
  void AddAnimSpawnChild() { callsDue_++; }

 private:
  int callsDue_ = 0;
};

// Tells her skill how she is.
class B06Health : public EHealth {
 public:
  Ref<B06Skill> b06Skill;

  void OnHpChanged(float value) override;
};

}  // namespace Vastel
