/*
 * Makes the boss swap cells with a unit over two casts. The first plays a marking clip, whose
 * event picks another unit than the current target, turns to it and shows a beam; the second swaps
 * and strikes. OnAttackSkill says which cast comes next, and the skill's target carries the marked
 * unit from one to the other. In between, the move component faces the spot where that unit stood.
 */
#include "enemies/bosses/B08.h"

#include "battle/board/BackgroundHitBox.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "enemies/EAttack.h"
#include "enemies/EBase.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/sound/SoundIG.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(B08Move, ETurningMove)
FIELDS(B08Attack, EAttackNonBullet)
FIELDS(B08Skill, EAttackComponent, fBFEffect, markEffect, pEffect, durationSilent, percentDamage)
FIELDS(B08Anim, EAnim, b08Skill, animChange)

void B08Move::Initialize(CharacterBase* character) {
  ETurningMove::Initialize(character);
  OnChange = false;
}

// While a unit is marked, the position passed in is ignored. targetTemp was copied at the mark, so
// the boss faces that spot even if the unit has moved since.
float B08Move::RotateZ(Vec2 position) const { return ETurningMove::RotateZ(OnChange ? targetTemp : position); }

float B08Move::AngleFrom(SceneObject* from) { return OnChange ? RotateZ(targetTemp) : ETurningMove::AngleFrom(from); }

void B08Attack::OnAttackTypeChange() { eattack->SetAttackRange(1); }

void B08Skill::StartLaser() {
  constexpr float kTurn = 0.1f;  // seconds
  // Null if the current target is gone or there is no other unit: nothing is marked then, and Shot
  // strikes without a swap.
  target = eBase->Target && !eBase->Target->IsDied ? Places::AnotherUnit(eBase->Target) : nullptr;
  if (!target) return;
  eBase->Target = target;
  const Ref<B08Move> move = eBase->Need<B08Move>();
  move->OnChange = true;
  move->targetTemp = target->object->Position();
  TurnTo(eBase->body, move->RotateZ(move->targetTemp), kTurn).With(Ease::Linear).Then({this, &B08Skill::ShowMark});
}

void B08Skill::ShowMark() {
  constexpr float kSeen = 0.15f;  // seconds
  if (!eBase->HasTarget()) return;
  const Vec2 place = eBase->Target->object->Position();
  fBFEffect->SetTarget(firePoint->Position(), place, kSeen);
  ShowBurst(markEffect, place);
  SoundIG::Instance()->PlayEffect("boss_mark");
}

// Without anybody to swap with, its target takes the blow.
void B08Skill::Shot() {
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, type);
  PlaySkillSound();
  if (target && !target->IsDied) Change();
  else eBase->Damage(hit);
  // The mark is used up and the boss may turn again, whether it swapped or only struck.
  target = nullptr;
  eBase->Need<B08Move>()->OnChange = false;
}

void B08Skill::Change() {
  constexpr float kNoTrail = 0.2f;  // seconds
  CharacterBase* unit = target;
  // Both cells are looked up before either gets a new owner, since SetOwner changes who stands
  // where.
  BackgroundHitBox *there = Places::Of(unit), *here = Places::Of(eBase);
  unit->TurnTrail(false);
  After(kNoTrail, unit, {unit, [unit] { unit->TurnTrail(unit->IsActivated); }});
  for (auto [fighter, cell] : {std::pair{unit, here}, std::pair{character, there}}) {
    fighter->moveBase->KillMove();  // a step under way would carry it back
    fighter->object->SetPosition(cell->Place());
    cell->SetOwner(fighter->object);
  }
  unit->HitDam(hit);
  eBase->Target = nullptr;
  if (pEffect) pEffect->Play();
  // By now this is the boss's own cell. If the two cells are neighbours, the swapped unit is
  // silenced as well.
  for (BackgroundHitBox* cell : there->Edge)
    if (UBase* near = cell->GetU()) near->AddStatusEffect(StatusEffectType::Silent, durationSilent, 1, 1);
}

void B08Skill::Unbinding() {
  target = nullptr;
  fBFEffect->Init();
  EAttackComponent::Unbinding();
}

void B08Anim::Initialize() {
  OnAttackSkill = false;
  EAnim::Initialize();
}

void B08Anim::AttackSkill(bool toIdle) {
  if (OnAttackSkill) EAnim::AttackSkill(toIdle);
  else SetAnim(animChange, /*loop=*/false, /*toIdle=*/false);
}

void B08Anim::OnAnimEvent(Name clip, Name event) {
  static const Name kChange("change");
  if (event == kChange) return b08Skill->StartLaser();
  // Once the marking clip has reported, the swap is due; once the skill clip has, the mark is due
  // again. Events of other clips leave the flag alone.
  if (clip == animChange || clip == skillState) OnAttackSkill = clip == animChange;
  EAnim::OnAnimEvent(clip, event);
}

}  // namespace Vastel
