/*
 * Drives a spider that needs two casts for one bite. In the first it turns, climbs a thread and
 * drops beside a random unit; a callback leads from each stage to the next, and the animation
 * learns at the end whether it landed. After a landing, the next cast plays the clip and bites.
 * Death cuts the turn and the thread, so a jump can end at any stage.
 */
#include "enemies/bosses/B06Child.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/StatusEffects.h"
#include "data/GameRS.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(B06Child, EBase, blastEffect)
FIELDS(B06ChildStat, EStats, data)
FIELDS(SpiderSilk, Tether, speed)
FIELDS(B06ChildSkill, EAttackComponent, spiderSilk, percentDamage, poisonDuration)
FIELDS(B06ChildAnim, EAnim, b06Skill)

namespace {
constexpr Vec2 kThread{0, 15};  // world units: up and out of sight
}

// The guard keeps a second death from lighting a second fuse. The spider leaves the list of
// enemies at once, but its object stays for another second, until SeftDestruct removes it.
void B06Child::Died() {
  constexpr int kFlashes = 4;
  constexpr float kFlash = 0.125f, kFuse = 1;  // seconds
  if (IsDied) return;
  CharacterBase::Died();
  Unbinding();
  Anim->Stun();
  // It may die high on its thread; back on its cell, it bursts where the damage is dealt.
  object->SetPosition(Places::Of(this)->Place());
  if (Hit->eefect) Hit->eefect->ForceWhite(kFlashes, kFlash);
  GameSpawn::Instance()->RemoveEnemyFromList(this);
  HpBar->object->SetActive(false);
  After(kFuse, this, {this, &B06Child::SeftDestruct});
}

// Combat may end while the fuse burns: then nothing bursts or gets hurt, but the spider is still
// removed.
void B06Child::SeftDestruct() {
  if (GameManager::Instance()->IsCombating) {
    ShowBurst(blastEffect, object->Position());
    SoundIG::Instance()->PlayEffect("foe_pop");
    hitInfor.SetInfo(GetAp(), this, HitType::Normal);
    for (BackgroundHitBox* cell : Places::Of(this)->Edge) cell->HitU(hitInfor);
  }
  GameSpawn::Instance()->RemoveEnemy(this, /*deploy=*/false);
}

void B06Child::Revive() {
  SetUsing(true);
  Active();
  Health->Initialize();
  HpBar->Initialize(Rank);
}

void B06ChildStat::InitStat() {
  const ZoneData* zone = GameRS::Ins()->Conqueror->cz;
  Derive(data, zone ? zone->GetDifficult() : 1, GameRS::Ins()->CharacterData->enemies->GetEDifficult(eBase->Rank));
}

void B06ChildSkill::Initialize() {
  EAttackComponent::Initialize();
  note = nullptr;
}

void B06ChildSkill::JumpOut() {
  constexpr float kTurn = 0.2f;  // seconds
  windUp_ = TurnTo(eBase->body, 180, kTurn).With(Ease::Linear).Then({this, &B06ChildSkill::FindTarget});
}

void B06ChildSkill::FindTarget() {
  constexpr int kTries = 3;
  for (int i = 0; i < kTries; i++) {
    target = GameSpawn::Instance()->GetRandomUnitUsing();
    note = GetBoard(target);
    if (note) return SilkUp();
  }
  eBase->Need<B06ChildAnim>()->SetAnimationJumpOut(/*landed=*/false);
}

BackgroundHitBox* B06ChildSkill::GetBoard(const CharacterBase* unit) const {
  if (!unit) return nullptr;
  BackgroundHitBox* first = Places::Of(unit)->Edge.front();
  // Refuses a unit whose first neighbouring cell is the one in note, while somebody, perhaps this
  // spider, still stands there.
  return note == first && !first->Empty() ? nullptr : Places::FirstBeside(unit);
}

// The landing cell is claimed before the climb, so that nobody else takes it meanwhile. At a speed
// of 35, the 15 units up take about 0.43 seconds, and the way down as long.
void B06ChildSkill::SilkUp() {
  Places::Leave(eBase);
  eBase->Hold();
  note->SetOwner(eBase->object);
  PlaySkillSound();
  spiderSilk->Pull(eBase->object->Position() + kThread, kThread.y / spiderSilk->speed,
                   {this, &B06ChildSkill::SilkDown});
}

void B06ChildSkill::SilkDown() {
  spiderSilk->Lower(note->Place() + kThread, note->Place(), kThread.y / spiderSilk->speed,
                    {this, &B06ChildSkill::SpiderMoveCompleted});
}

void B06ChildSkill::SpiderMoveCompleted() {
  // The unit may have died during the flight; the spider lands all the same and keeps the target
  // it had.
  if (target && !target->IsDied) {
    eBase->Target = target;
    emove->SetTarget(target);
    emove->ForceAim();
  }
  eBase->Release();
  eBase->Need<B06ChildAnim>()->SetAnimationJumpOut(/*landed=*/true);
}

void B06ChildSkill::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  const LifeRef<CharacterBase> victim = eBase->Target;
  hit.SetInfo(Part(percentDamage, eBase->GetDamage()), eBase, type);
  victim->HitDam(hit);
  // The bite may have killed, so the victim is checked again before it is poisoned.
  if (victim) victim->AddStatusEffect(StatusEffectType::Poison, poisonDuration, 0.1f, 1);
}

void B06ChildSkill::Unbinding() {
  // Left running, the turn would still end in FindTarget and send a dead spider jumping.
  windUp_.Kill();
  spiderSilk->Cut();
  EAttackComponent::Unbinding();
}

void B06ChildAnim::Initialize() {
  canAttack = animIn = false;
  EAnim::Initialize();
}

void B06ChildAnim::AttackSkill(bool toIdle) {
  // After a landing, the flag is spent and the bite plays. Otherwise a jump starts, unless one is
  // under way: then the cast does nothing.
  if (std::exchange(canAttack, false)) return EAnim::AttackSkill(toIdle);
  if (!std::exchange(animIn, true)) b06Skill->JumpOut();
}

// A jump that found no place is tried again after the pause between two attacks.
void B06ChildAnim::SetAnimationJumpOut(bool landed) {
  canAttack = landed;
  animIn = false;
  ForceEnd();
  onEndTrigger();
}

}  // namespace Vastel
