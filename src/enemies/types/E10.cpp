/*
 * Two skills let out a helper, and both begin with ESummonSkill::Shot, which slows the clip and
 * plays effect and sound. E10Skill throws a bullet at a free cell and SpawnNew puts the little one
 * there when it lands. E_8_10Skill spawns a cloud, and SetData sends it off: ChangeTarget picks a
 * unit, OnAttack flies there, the attack clip starts, and E_8_10Attack::EndAttack calls
 * ChangeTarget again. That circle ends in Died after the last flight or when no unit is found.
 */
#include "enemies/types/E10.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/shots/TweenBullets.h"
#include "enemies/EAnim.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "enemies/Places.h"
#include "enemies/types/E08Beams.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(ESummonSkill, EAttackComponent, child, spawnEffect)
FIELDS(E10Skill, ESummonSkill, effect)
FIELDS(E10Clowd, EBase)
FIELDS(E_8_10Attack, EAttackComponent, effect, percentDamage)
FIELDS(E_8_10Move, EMove)
FIELDS(E_8_10Skill, ESummonSkill)
FIELDS(E10Base, EBase, e_8_10Skill, e_8_8Attack)

void ESummonSkill::Shot() {
  constexpr float kLabouring = 0.5f;  // pace of its clip
  eanim->SetTimeScale(kLabouring);
  if (spawnEffect) spawnEffect->Play();
  PlaySkillSound();
}

// ---- The little one

void E10Skill::OnCreate() {
  ESummonSkill::OnCreate();
  Pool::RegisterPool(effect, 3);
}

void E10Skill::Shot() {
  constexpr float kFlight = 1;  // seconds
  ESummonSkill::Shot();
  BackgroundHitBox* des = Places::FreeBeside(eBase);
  // With no free cell nothing is thrown.
  if (!des) return;
  Pool::Spawn(effect, firePoint->Position())->Shot2(des->object, kFlight, {this, [this, des] { SpawnNew(des); }});
}

// Also when its heap has died meanwhile. Somebody may have stepped onto the cell while it flew.
void E10Skill::SpawnNew(BackgroundHitBox* des) {
  // Undoes the half pace that ESummonSkill::Shot gave the clip.
  eanim->SetTimeScale(Constant::AnimTimeScale);
  EBase* little = Places::Summon(child, des->Empty() ? des : Places::FreeBeside(eBase));
  if (!little) return;
  // The halved values go in before Health->Initialize and Active, so that both run with the new
  // maximum in place.
  little->Stat->atk.SetBaseValue(eBase->GetDamage() / 2);
  little->Stat->maxHp.SetBaseValue(eBase->Stat->GetMaxHp() / 2);
  little->SetUsing(true);
  little->Health->Initialize();
  little->Active();
}

// ---- The cloud

// It is awake without ever being woken, so its collider stays off.
void E10Clowd::Initialize() {
  EBase::Initialize();
  Initialized = false;
  IsActivated = true;
  HpBar->object->SetActive(false);
  SetHidden(true);
}

void E10Clowd::SetData(int attack, int hp) {
  isUsing = isDummy = true;
  Stat->maxHp.SetBaseValue(hp, /*reset=*/true);
  Stat->atk.SetBaseValue(attack, /*reset=*/true);
  // Back to zero, so that each cloud sent off through here has its full number of flights.
  attackCount = 0;
  ChangeTarget();
}

void E10Clowd::ChangeTarget() {
  constexpr int kFlights = 3;
  if (IsDied) return;
  // OnAttack raises the count, so flights start at 0, 1 and 2; at 3 the target becomes null and
  // the cloud dies.
  Target = attackCount < kFlights ? GameSpawn::Instance()->GetRandomUnitUsing() : nullptr;
  if (!Target) return Died();
  OnAttack(object->Position(), Target->object->Position());
}

void E10Clowd::OnAttack(Vec2 from, Vec2 to) {
  constexpr float kShort = 2, kSpeed = 5;  // world units before its target; and in a second
  attackCount++;
  const float aside = RandomHelper::Range(1, 3) == 1 ? 1 : -1;
  // It stops two units short and one to the side. From (0, 0) to a unit at (0, 6) that is (1, 4)
  // or (-1, 4), about 4.1 units away, flown in about 0.8 seconds.
  const Vec2 end = to - (to - from).Normalized() * kShort + Vec2{aside, 0};
  KillTweens(object);
  engine::Move(object, end, Distance(from, end) / kSpeed).With(Ease::Linear).Then({this, &E10Clowd::AttackOnChanage});
}

void E10Clowd::AttackOnChanage() { Anim->AttackBase(/*toIdle=*/false); }

void E10Clowd::EachFrame() {
  // The base's frame is not called; turning towards the target is all the cloud does here.
  if (!IsDied && HasTarget()) body->SetRotation(SignedAngle({0, 1}, Target->object->Position() - object->Position()));
}

// The end of its attack must not send it on another flight.
void E10Clowd::Destroy(bool deploy) {
  IsDied = true;
  EBase::Destroy(deploy);
}

void E_8_10Attack::Shot() {
  // The unit may have gone while the cloud was on its way or winding up; then there is no bolt.
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  effect->SetTarget(firePoint->Position(), eBase->Target->object->Position());
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  eBase->Damage(hit);
}

void E_8_10Attack::EndAttack() {
  effect->EndEffect();
  effect->Init();
  EAttackComponent::EndAttack();
  // Last, because it may start the next flight or end the cloud, and the bolt must be reset by
  // then.
  eBase->Need<E10Clowd>()->ChangeTarget();
}

void E_8_10Attack::Unbinding() { effect->Init(); }

void E_8_10Skill::Shot() {
  ESummonSkill::Shot();
  // The clip, effect and sound have already begun; only the cloud is left out.
  if (GameManager::Instance()->WaveEnding) return;
  clone_ = GameSpawn::Instance()->SpawnEnemy(child->Get<E10Clowd>(), eBase->object->Position());
  if (clone_) clone_->SetData(eBase->GetAp(), /*hp=*/0);
}

void E_8_10Skill::ForceDestroy() {
  if (clone_) clone_->Died();
}

void E10Base::Died() {
  EBase::Died();
  if (e_8_10Skill) e_8_10Skill->ForceDestroy();
}

void E10Base::OnChangedAttackTarget() {
  if (e_8_8Attack) e_8_8Attack->Unbinding();
}

}  // namespace Vastel
