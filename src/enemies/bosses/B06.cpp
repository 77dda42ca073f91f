/*
 * Webs a target and calls spiders as the boss loses health. The web's arrival stuns the target and
 * starts a routine that keeps hurting it and the units around the cell it was hit on. Separately,
 * each HP change is checked against a falling threshold, which queues a call; the animation plays
 * it once she is free, and its event brings the spiders.
 */
#include "enemies/bosses/B06.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "enemies/EBase.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/PoolManager.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(B06Bullet, FrontBullet, spiderSilk, bulletPartical, durationSpiderSilk)
FIELDS(B06Skill, EAttackComponent, bullet, childPrefab, spawnEffect, numberChild, percentDamage, durationStun, duration,
       deltaShot)
FIELDS(B06Anim, EAnim, SpawnChild, b06Skill)
FIELDS(B06Health, EHealth, b06Skill)

void B06Bullet::Initalize() {
  FrontBullet::Initalize();
  bulletPartical->SetActive(true);
  spiderSilk->SetActive(false);
}

// After the hit the web stays where it is and no longer flies on.
void B06Bullet::EachStep() {
  if (!isHitted) FrontBullet::EachStep();
}

void B06Bullet::Hit(Collider& other) {
  constexpr float kUnfolds = 0.25f;  // seconds
  auto* victim = other.Get<IHitbox>();
  if (!victim) return;
  isHitted = true;
  // Switched off before anything else happens, so the web cannot hit a second victim while it lies
  // there.
  HitCollider->SetEnabled(false);
  object->SetPosition(other.object->Position());
  bulletPartical->SetActive(false);
  spiderSilk->SetActive(true);
  spiderSilk->local.scale = {};
  Scale(spiderSilk, 1, kUnfolds).With(Ease::Linear);
  After(durationSpiderSilk, this, {this, &B06Bullet::Destroy}).Real(false);
  // The damage comes before the callback, so BulletMoveCompleted sees whether the target survived
  // it and does not stun a dead one.
  victim->TakeHit(hitInfor, object->Position());
  actionOnCompleted();
}

void B06Skill::OnCreate() {
  constexpr int kSpiders = 5;
  childPrefab->Create();
  Pool::RegisterPool(childPrefab, kSpiders);
  Pool::RegisterPool(bullet, 2);
}

void B06Skill::Initialize() {
  EAttackComponent::Initialize();
  currentPercenttoSpawnChild = 100 - kCallStep;
}

void B06Skill::Shot() {
  if (!eBase->HasTarget()) return;
  // Kept for the flight, because the web's callback needs the one it was shot at.
  target = eBase->Target;
  PlaySkillSound();
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  if (FrontBullet* web = ShootAtTarget(bullet, hit.Damage(), type))
    web->SetActionCompleted({this, &B06Skill::BulletMoveCompleted});
  eBase->Damage(hit);
}

void B06Skill::BulletMoveCompleted() {
  if (!target || target->IsDied || eBase->IsDied) return;
  eBase->StunTarget(durationStun, StatusEffectType::Stun1);
  ShowBurst(spawnEffect, target->object->Position());
  Start(IEAttack(target->hitboxBase->PositionX, target->hitboxBase->PositionY));
}

// The cell is passed by value and stays the centre even if the target walks away. The timer
// restarts from 0 at each tick, so ticks fall on the first frame at or after deltaShot.
Routine B06Skill::IEAttack(int row, int lane) {
  for (float left = duration, sinceTick = 0; left > 0;) {
    co_await NextFrame();
    left -= Time::delta;
    sinceTick += Time::delta;
    if (sinceTick < deltaShot) continue;
    sinceTick = 0;
    hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
    eBase->Damage(hit);
    for (BackgroundHitBox* cell : BoardController::Instance()->Cell(row, lane)->Edge)
      if (cell->GetU()) cell->HitU(hit);  // never one that fights on her side
  }
}

// One step at a time: the following hits catch up with a large one.
void B06Skill::SpawnChild(int currentPercentHP) {
  if (currentPercenttoSpawnChild < currentPercentHP) return;
  currentPercenttoSpawnChild = currentPercentHP > 0 ? currentPercenttoSpawnChild - kCallStep : 0;
  if (currentPercentHP > 0) eBase->Need<B06Anim>()->AddAnimSpawnChild();
}

// A free cell is looked up for each spider, since Summon claims the one before. When none is left,
// Summon answers null and that spider is left out.
void B06Skill::SpawnSpider() {
  SoundIG::Instance()->PlayEffect("boss_call");
  for (int i = 0; i < numberChild; i++)
    if (EBase* spider = Places::Summon(childPrefab, Places::FreeBeside(eBase))) spider->Active();
}

void B06Anim::Initialize() {
  callsDue_ = 0;
  EAnim::Initialize();
}

// Waits for the end of an attack or of a running call clip. The clip is locked once it is set, so
// the old lock has to go first.
void B06Anim::EachFrame() {
  if (callsDue_ == 0 || IsAttacking() || anim->Current() == SpawnChild) return;
  Unlocking();
  SetAnim(SpawnChild, /*loop=*/false, /*toIdle=*/false);
  LockCurrent();
}

// A call counts as done only at its event: if the clip is broken off earlier, it is still due and
// EachFrame plays it again.
void B06Anim::OnAnimEvent(Name clip, Name event) {
  static const Name kCall("call");
  if (clip != SpawnChild) return EAnim::OnAnimEvent(clip, event);
  if (event != kCall) return Stun();  // over: back to her idle clip
  callsDue_--;
  b06Skill->SpawnSpider();
}

// The ratio is cut to whole percents, so less than 1 percent counts as 0 and brings no spiders.
void B06Health::OnHpChanged(float value) {
  EHealth::OnHpChanged(value);
  b06Skill->SpawnChild(static_cast<int>(Ratio() * 100));
}

}  // namespace Vastel
