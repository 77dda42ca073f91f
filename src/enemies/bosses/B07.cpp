#include "enemies/bosses/B07.h"

#include "battle/board/BackgroundHitBox.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/StatusEffects.h"
#include "combat/shots/BulletBase.h"
#include "enemies/EMove.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "engine/draw/Visuals.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/RandomHelper.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(B07Base, BBase)
FIELDS(B07Skill, EPulseSkill, hitEffect)
FIELDS(B07Anim, EAnim, b07Skill, shot)

namespace {
constexpr float kGulp = 0.2f;  // seconds: of the way in, the turn, and the way out
}

void B07Base::AddStatusEffect(StatusEffectType type, float duration, float deltaShot, int value) {
  BBase::AddStatusEffect(type, duration, deltaShot, value);
  if (type == StatusEffectType::Stun1) Dispatch(EventKey::Boss07Stunned);
}

void B07Skill::WhenCreated() {
  EventDispatcher::Instance()->AddListener(EventKey::Boss07Stunned, {this, [this](int) { CutShort(); }});
}

void B07Skill::Shot() {
  if (!eBase->HasTarget()) return;
  OnDevour();
  eBase->Hold();
  emove->KillMove();
  EPulseSkill::Shot();
}

// The unit keeps its cell. It is never quite nothing: what is put on it meanwhile needs a scale to find its place.
void B07Skill::OnDevour() {
  constexpr float kCrumb = 0.01f;
  target = eBase->Target;
  target->SetHidden(true);
  target->Pause();
  target->moveBase->KillMove();
  target->attackBase->Stun();
  target->animBase->Stun();
  targetScale_ = target->object->local.scale;
  shrink_ = Scale(target->object, targetScale_ * kCrumb, kGulp).With(Ease::Linear);
  flight_ = Move(target->object, eBase->object->Position(), kGulp).With(Ease::Linear);
  SoundIG::Instance()->PlayEffect("boss_gulp");
}

void B07Skill::DeltaShot() {
  if (!target || target->IsDied) return;
  target->Pause();  // a stun may have ended
  PlaySkillSound();
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, HitType::Skill);
  target->HitDam(hit);
}

void B07Skill::OnTimeOut() {
  StopEffect();
  targetOnShot = target && !target->IsDied ? Places::AnotherUnit(target) : nullptr;
  hitBoxOnShot = GetHitBox(targetOnShot);
  if (!hitBoxOnShot) return GiveUp();
  TurnTo(eBase->body, SignedAngle({0, 1}, hitBoxOnShot->Place() - eBase->object->Position()), kGulp)
      .With(Ease::Linear)
      .Then({eBase->Get<B07Anim>(), &B07Anim::PlayAnimationShot});
}

BackgroundHitBox* B07Skill::GetHitBox(const CharacterBase* unit) const {
  if (!unit) return nullptr;
  const auto& around = Places::Of(unit)->Edge;
  const auto free = std::count_if(around.begin(), around.end(), [](BackgroundHitBox* cell) { return cell->Empty(); });
  int skip = free > 0 ? RandomHelper::Range(0, static_cast<int>(free)) : 0;
  for (BackgroundHitBox* cell : around)
    if (cell->Empty() && skip-- == 0) return cell;
  return nullptr;
}

// The unit takes its new cell as it leaves, so that nobody else goes there; somebody may have, since it was chosen.
void B07Skill::OnExtrusion() {
  if (hitBoxOnShot && !hitBoxOnShot->Empty()) hitBoxOnShot = GetHitBox(targetOnShot);
  if (!target || target->IsDied || !hitBoxOnShot) return GiveUp();
  Places::Leave(target);
  hitBoxOnShot->SetOwner(target->object);
  shrink_ = Scale(target->object, targetScale_, kGulp).With(Ease::Linear);
  flight_ = Move(target->object, hitBoxOnShot->Place(), kGulp).With(Ease::OutBack);
  After(kGulp, this, {this, &B07Skill::Land}).Real(false);
  SoundIG::Instance()->PlayEffect("boss_spit");
}

void B07Skill::Land() {
  const LifeRef<CharacterBase> spat = target;
  ShowBurst(hitEffect, hitBoxOnShot->Place());
  hit.SetInfo(Part(percentDamage, eBase->GetAp()), eBase, HitType::Skill);
  LetGo();
  EndAttack();
  eanim->ForceEnd();
  if (spat) spat->HitDam(hit);
  if (hitBoxOnShot->GetU()) hitBoxOnShot->HitU(hit);
  if (targetOnShot) targetOnShot->HitDam(hit);
}

void B07Skill::GiveUp() {
  const LifeRef<CharacterBase> lost = target;
  LetGo();
  if (lost && !lost->IsDied) lost->Died();
}

// Also for one that died in there: it comes back after the wave.
void B07Skill::LetGo() {
  eBase->Release();
  if (!target) return;
  shrink_.Kill();
  flight_.Kill();
  target->object->local.scale = targetScale_;
  target->object->SetPosition(Places::Of(target)->Place());
  target->SetHidden(false);
  if (!target->attackBase->isStunBase) target->UnPause();
  target->ChangeState(UnitState::Move);
  target = nullptr;
}

void B07Skill::Unbinding() {
  LetGo();
  EPulseSkill::Unbinding();
}

void B07Anim::PlayAnimationShot() {
  EAnim::Stun();  // whatever played, and at whatever pace
  SetAnim(shot, /*loop=*/false, /*toIdle=*/false);
  LockCurrent();
}

void B07Anim::OnAnimEvent(Name clip, Name event) {
  static const Name kShot("shot");
  if (clip != shot) EAnim::OnAnimEvent(clip, event);
  else if (event == kShot) b07Skill->OnExtrusion();
  else EAnim::Stun();  // over: back to its idle clip
}

// A spit that was cut short would keep the unit in there.
void B07Anim::Stun() {
  if (!eBase->IsActivated || anim->Current() != shot) EAnim::Stun();
}

}  // namespace Vastel
