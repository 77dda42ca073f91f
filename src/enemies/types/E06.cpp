/*
 * Runs a jump attack in stages. When the animation starts, FindTarget looks for a random unit with
 * a cell beside it; JumpTo claims that cell and shrinks the enemy to nothing; Reappear shows it
 * there 0.1 seconds later and aims it; Shot deals damage and poison. The attack range grows for
 * the skill and has to shrink again at its end.
 */
#include "enemies/types/E06.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/StatusEffects.h"
#include "enemies/EAttack.h"
#include "enemies/EBase.h"
#include "enemies/EHitBox.h"
#include "enemies/EMove.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "engine/core/Log.h"
#include "framework/debug/Logs.h"

namespace Vastel {

FIELDS(E06Skill, EAttackComponent, pEffect, percentDamage, poisonDuration)

namespace {
constexpr int kReach = 1, kJump = 5;  // cells

}  // namespace

void E06Skill::OnAttackTypeChange() {
  if (GameManager::Instance()->IsCombating) eattack->SetAttackRange(eattack->isSkill ? kJump : kReach);
}

void E06Skill::FindTarget() {
  constexpr int kTries = 3;
  // Each try asks for a random unit again; if all three fail, the enemy stays where it is.
  for (int i = 0; i < kTries; i++) {
    CharacterBase* unit = GameSpawn::Instance()->GetRandomUnitUsing();
    BackgroundHitBox* cell = unit ? Places::FirstBeside(unit) : nullptr;
    if (cell) return JumpTo(unit, cell);
  }
  Logs::Log("Ignore Ablity Attack");
}

// It takes the cell at once, so that nobody else goes there meanwhile.
void E06Skill::JumpTo(CharacterBase* unit, BackgroundHitBox* cell) {
  Places::Leave(eBase);
  cell->SetOwner(eBase->object);
  target = unit;
  Vec2& scale = eBase->object->local.scale;
  // Saving a zero scale would make Reappear restore zero and leave the enemy invisible.
  if (scale != Vec2{}) currentLocalScale = std::exchange(scale, {});  // else it is still gone from a jump before
  After(0.1f, this, {this, &E06Skill::Reappear});
}

void E06Skill::Reappear() {
  eBase->object->local.scale = currentLocalScale;
  eBase->object->SetPosition(BoardController::Instance()->Cell(eBase->Hit->PositionX, eBase->Hit->PositionY)->Place());
  if (pEffect) pEffect->Play();
  // The unit may have died during the 0.1 seconds; the attack then ends without a new aim.
  if (!target || target->IsDied) return EndAttack();
  eBase->Target = target;
  emove->SetTarget(target);
  emove->ForceAim();
}

void E06Skill::Shot() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  hit.SetInfo(Part(percentDamage, eBase->GetDamage()), eBase, type);
  // Kept before the blow, which may kill the target or change eBase->Target; the poison must go to
  // the one that was struck.
  LifeRef<CharacterBase> victim = eBase->Target;
  eBase->Damage(hit);
  if (victim) victim->AddStatusEffect(StatusEffectType::Poison, poisonDuration, 0.1f, 1);
}

void E06Skill::EndAttack() {
  eattack->SetAttackRange(kReach);
  EAttackComponent::EndAttack();
}

void E06Skill::Unbinding() {
  // A release in the middle of a skill must also bring the range back to one cell.
  eattack->SetAttackRange(kReach);
  EAttackComponent::Unbinding();
}

}  // namespace Vastel
