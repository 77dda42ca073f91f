#pragma once

#include <vector>

#include "combat/shots/TweenBullets.h"
#include "enemies/EAttackComponent.h"
#include "engine/core/Triggers.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

class B09SkillBullet;
class UBase;

// Cold Gate's ice in flight: on a curve and spinning, or straight.
class B09FrontBullet : public ParabolBullet {
 public:
  Optional<SceneObject> tfBullet;  // spins
  float speedRotate = 1;           // seconds for four turns

  void Curved(SceneObject* target, float time, Callback<> callback, bool left);
  void Straight(SceneObject* target, float speed, Callback<> callback);
  void ShotParabol(SceneObject* target, float time, Callback<> callback, float jumpPower);  // one jump, that high
};

// Its attack: two shards, one round each side.
class B09Attack : public EAttackComponent {
 public:
  Ref<SceneObject> pointLeft, pointRight;
  Ref<B09FrontBullet> bulletPrefab;
  float percentDamage = 1;      // of attack, each
  float bulletDuration = 0.6f;  // seconds
  HitInfor hit;

  void OnCreate() override;
  void Shot() override;

 private:
  Routine OnSpawnBullet();
  void SpawnBullet(SceneObject* from, bool left);
  void BulletShotCompleted();
};

// One patch of a field of ice.
class B09Ice : public Component, public TouchListener {
 public:
  Ref<Image> spriteRenderer;

  void Active(Vec2 place);
  void TouchBegins(Collider& other) override;
  void TouchEnds(Collider& other) override;
};

// A field of ice: it stuns who steps in, and bites all who stand in it.
class B09SkillBullet : public Component {
 public:
  std::vector<Ref<B09Ice>> ices;  // one more than a cell has neighbours

  void Onshow(float time, float tick, const HitInfor& bite, const CharacterBase* middle);
  void EachFrame() override;
  void Hide();
  void AddUnits(Collider& other);
  void RemoveUnits(Collider& other);

 private:
  std::vector<LifeRef<UBase>> units;  // once for each patch that they touch
  Countdowner cd, deltaTime;          // time left; to the next bite
  float delta = 0;                    // seconds between two bites
  HitInfor hit;
};

// Its skill: a bolt that leaves such a field around its target.
class B09Skill : public EAttackComponent {
 public:
  Ref<B09FrontBullet> frontBullet;  // templates
  Ref<B09SkillBullet> bullet;
  Optional<Particles> effectHit;
  float speedBulletIce = 15;  // world units a second
  HitInfor hit;

  void OnCreate() override;
  void Shot() override;
  void EachFrame() override;
  void Unbinding() override;

 private:
  void SpawnBullet();
  void SpawnIceBullet();

  LifeRef<CharacterBase> target;
  LifeRef<B09FrontBullet> currentFrontBullet;  // while it flies
  LifeRef<B09SkillBullet> skillBullet;         // the last field
};

}  // namespace Vastel
