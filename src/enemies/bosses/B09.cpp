/*
 * Gives the boss an attack of two curved shards and a skill that freezes the ground. The skill's
 * bolt flies straight to the target, and its arrival spawns a field with a patch of ice on the
 * target and on the cells around it. The patches pass their touches to the field, which keeps one
 * list of units and bites them at a fixed pace. Bolt, field and shards come from pools, so each
 * use has to reset what the last one left.
 */
#include "enemies/bosses/B09.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameManager.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "enemies/EBase.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundIG.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(B09FrontBullet, ParabolBullet, tfBullet, speedRotate)
FIELDS(B09Attack, EAttackComponent, pointLeft, pointRight, bulletPrefab, percentDamage, bulletDuration)
FIELDS(B09Ice, Component, spriteRenderer)
FIELDS(B09SkillBullet, Component, ices)
FIELDS(B09Skill, EAttackComponent, frontBullet, bullet, effectHit, speedBulletIce)

// ---- Shards

void B09FrontBullet::Curved(SceneObject* target, float time, Callback<> callback, bool left) {
  constexpr float kSpin = 1440;  // degrees
  U05Shot(target, time, std::move(callback), left);
  if (!tfBullet) return;
  // A pooled shard still has the angle at which its last spin stopped.
  tfBullet->local.rotation = 0;
  Turn(tfBullet, left ? -kSpin : kSpin, speedRotate).With(Ease::Linear).Repeat(-1);
}

void B09FrontBullet::Straight(SceneObject* target, float speed, Callback<> callback) {
  // The target's position is read once, so the bolt doesn't follow a unit that moves. Its time
  // comes from the distance: 30 units at a speed of 15 take 2 seconds.
  const Vec2 way = target->Position() - object->Position();
  object->SetRotation(SignedAngle({0, 1}, way));
  Fly(Move(object, target->Position(), way.Length() / speed).With(curve), std::move(callback));
}

void B09FrontBullet::ShotParabol(SceneObject* target, float time, Callback<> callback, float jumpPower) {
  auto step = [this, from = object->Position(), to = target->Position(), jumpPower](float part) {
    // The added height is zero at both ends and jumpPower halfway. With a jumpPower of 2, it is 4
    // * 2 * 0.25 * 0.75 = 1.5 after a quarter of the way and 2 in the middle.
    object->SetPosition(Lerp(from, to, part) + Vec2{0, 4 * jumpPower * part * (1 - part)});
  };
  Fly(Change(this, 0, 1, time, Callback<float>(this, step)).With(Ease::Linear), std::move(callback));
}

void B09Attack::OnCreate() { Pool::RegisterPool(bulletPrefab, 5); }

void B09Attack::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  Start(OnSpawnBullet());
}

Routine B09Attack::OnSpawnBullet() {
  SpawnBullet(pointRight, /*left=*/true);
  co_await Wait(0.1f);
  SpawnBullet(pointLeft, /*left=*/false);
}

void B09Attack::SpawnBullet(SceneObject* from, bool left) {
  // Asked for each shard, as the target may be gone by the time the second one leaves.
  if (!eBase->HasTarget()) return;
  Pool::Spawn(bulletPrefab, from->Position())
      ->Curved(eBase->Target->object, bulletDuration, {this, &B09Attack::BulletShotCompleted}, left);
}

void B09Attack::BulletShotCompleted() {
  // Worked out when a shard lands, so the damage the boss has at that moment counts.
  hit.SetInfo(Part(percentDamage, eBase->GetDamage()), eBase, type);
  eBase->Damage(hit);
}

// ---- The field

void B09Ice::Active(Vec2 place) {
  constexpr float kFreezes = 0.25f;  // seconds
  // Placed before it is switched on, so that it touches nobody at its old place.
  object->SetPosition(place);
  object->SetActive(true);
  spriteRenderer->color.a = 0;
  Change(spriteRenderer, &spriteRenderer->color.a, 1, kFreezes).With(Ease::Linear);
}

void B09Ice::TouchBegins(Collider& other) { GetInParents<B09SkillBullet>()->AddUnits(other); }
void B09Ice::TouchEnds(Collider& other) { GetInParents<B09SkillBullet>()->RemoveUnits(other); }

void B09SkillBullet::Onshow(float time, float tick, const HitInfor& bite, const CharacterBase* middle) {
  cd.StartCd(time);
  deltaTime.StartCd(delta = tick);
  hit = bite;
  // Emptied before the patches are switched on, because their touches fill the list.
  units.clear();
  units.reserve(2 * ices.size());
  for (B09Ice* ice : ices) ice->object->SetActive(false);
  const auto& around = Places::Of(middle)->Edge;
  // The last patch is kept for the middle. With 9 patches and a corner cell of 3 neighbours,
  // patches 0 to 2 and 8 are used, and the others stay off. The list of patches must not be empty.
  for (size_t i = 0; i < around.size() && i + 1 < ices.size(); i++) ices[i]->Active(around[i]->Place());
  ices.back()->Active(middle->object->Position());
}

void B09SkillBullet::EachFrame() {
  cd.Cd();
  deltaTime.Cd();
  if (cd.IsOut() || !GameManager::Instance()->IsCombating) return Hide();
  if (deltaTime.IsCd()) return;
  deltaTime.StartCd(delta);
  // Goes by index because a bite may kill, and a touch that ends erases from the list. A unit on
  // several patches is bitten once: for A, B, A the third entry is skipped, as A is first found at
  // 0.
  for (size_t i = 0; i < units.size(); i++) {
    const bool first = std::ranges::find(units, units[i].get(), &LifeRef<UBase>::get) == units.begin() + i;
    if (units[i] && first) units[i]->HitDam(hit);
  }
}

void B09SkillBullet::Hide() {
  units.clear();
  Pool::Recycle(this);
}

void B09SkillBullet::AddUnits(Collider& other) {
  auto* unit = other.Get<UBase>();
  if (!unit) return;
  units.push_back(unit);
  unit->AddStatusEffect(StatusEffectType::Stun1, 1, 1, 1);
}

// Takes out a single entry, so a unit that leaves one patch but still stands on another goes on
// being bitten.
void B09SkillBullet::RemoveUnits(Collider& other) {
  auto found = std::ranges::find(units, other.Get<UBase>(), &LifeRef<UBase>::get);
  if (found != units.end()) units.erase(found);
}

// ---- The bolt

void B09Skill::OnCreate() {
  Pool::RegisterPool(frontBullet, 1);
  Pool::RegisterPool(bullet, 2);
}

void B09Skill::Shot() {
  constexpr float kWindUp = 0.3f;  // seconds
  After(kWindUp, this, {this, &B09Skill::SpawnBullet});
}

void B09Skill::SpawnBullet() {
  if (!eBase->HasTarget()) return;
  target = eBase->Target;
  currentFrontBullet = Pool::Spawn(frontBullet, firePoint->Position());
  currentFrontBullet->Straight(target->object, speedBulletIce, {this, &B09Skill::SpawnIceBullet});
  PlaySkillSound();
}

void B09Skill::EachFrame() {
  if (currentFrontBullet && (!target || target->IsDied)) Pool::Recycle(currentFrontBullet);
}

void B09Skill::SpawnIceBullet() {
  constexpr float kLasts = 5, kTick = 0.1f;  // seconds
  // The bolt has arrived; forgotten here, it can't be recycled again by EachFrame or Unbinding.
  currentFrontBullet = nullptr;
  if (!target || target->IsDied) return;
  ShowBurst(effectHit, target->object->Position());
  SoundIG::Instance()->PlayEffect("boss_freeze");
  // This is the strength of one bite. An ability power of 200 gives 20, and at a bite every 0.1
  // seconds for 5 seconds that makes about 50 bites. The target also takes one such hit at once.
  hit.SetInfo(eBase->GetAp() / 10, eBase, HitType::SkillEnemy);
  skillBullet = Pool::Spawn(bullet, target->object->Position());
  skillBullet->Onshow(kLasts, kTick, hit, target);
  eBase->Damage(hit);
}

void B09Skill::Unbinding() {
  // Neither the bolt in flight nor the last field outlasts the boss.
  if (currentFrontBullet) Pool::Recycle(currentFrontBullet);
  if (skillBullet) skillBullet->Hide();
  EAttackComponent::Unbinding();
}

}  // namespace Vastel
