/*
 * Builds a boss whose skill switches its ordinary attack into a special mode for a time.
 * BTowerSkill sets the mode on the BTowerAttackBase it finds through eattack->normalAttack, and
 * BTowerAnim reads the same specialMode flag to choose its clips, so the three must belong to one
 * boss. Record and stats are read from the tower table.
 */
#include "enemies/bosses/BossTower.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/effects/EffectPlayers.h"
#include "combat/fighter/CharacterData.h"
#include "combat/shots/FrontBullet.h"
#include "data/GameRS.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/EHitBox.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(BossTower, BBase)
FIELDS(BTowerStat, EStats)
FIELDS(BTowerAttackBase, ESkillAttackBase, spreadBullet)
FIELDS(BTowerSkill, EAttackComponent, duration, attackEffect)
FIELDS(BTowerAnim, EAnim, idle1State, attack1State, idle2State, attack2State, attack)

BossInfoData BossTower::Record() const {
  const EnemyInfoData& info = GameRS::Ins()->CharacterData->tower->Get(EId);
  // These values are passed by position, so their order must match what BossInfoData expects.
  return {FighterInfoData(info), EId,         info.enemyName,   info.GetIcon(0), CardRarity::SSR,
          info.faction,          info.cclass, info.description, info.ability};
}

void BTowerStat::InitStat() {
  const EnemyData& table = *GameRS::Ins()->CharacterData->tower;
  Derive(table.Get(eBase->EId), GetZoneMulti(), table.GetEDifficult(eBase->Rank));
}

// ---- BTowerAttackBase

void BTowerAttackBase::Shot() { specialMode ? AttackSpecialMode() : ESkillAttackBase::Shot(); }

void BTowerAttackBase::AttackSpecialMode() {
  if (!eBase->HasTarget()) return;
  PlayAttackSound();
  const int direct = Part(percentDamage, eBase->GetDamage()), splash = Part(percentDamage, eBase->GetAp());
  if (auto* bullet = dynamic_cast<SpreadFrontBullet*>(ShootAtTarget(spreadBullet, direct, type)))
    bullet->SetDamageSpread(splash);
  // The healing comes at the moment of the shot: with direct 100, splash 40 and three neighbours
  // it is (100 + 120) / 2 = 110. Integer division drops the remainder.
  eBase->Health->ChangeHp((direct + splash * CountNeighbours()) / 2, HitType::Heal);
}

int BTowerAttackBase::CountNeighbours() const {
  const BackgroundHitBox* own = BoardController::Instance()->Cell(eBase->Hit->PositionX, eBase->Hit->PositionY);
  if (!own) return 0;
  return static_cast<int>(
      std::ranges::count_if(own->Edge, [](const auto& cell) { return cell->owner && cell->owner->IsActive(); }));
}

void BTowerAttackBase::ChangeSpecialMode(bool status) {
  specialMode = status;
  // The flag must change first, since BTowerAnim::AttackBase picks its clip from it.
  eanim->AttackBase(/*toIdle=*/false);
}

void BTowerAttackBase::Unbinding() {
  ESkillAttackBase::Unbinding();
  specialMode = false;
}

// ---- BTowerSkill

void BTowerSkill::Shot() {
  PlaySkillSound();
  SetSpecialMode(true);
  // A new cast replaces the pending end: with a duration of 5, a recast after 3 seconds ends the
  // mode at 8, not at 5.
  tween_.Kill();
  tween_ = After(duration, this, {this, &BTowerSkill::End});
}

void BTowerSkill::End() { SetSpecialMode(false); }

void BTowerSkill::SetSpecialMode(bool status) {
  if (attackEffect) status ? attackEffect->Play() : attackEffect->Stop();
  eattack->normalAttack->Need<BTowerAttackBase>()->ChangeSpecialMode(status);
}

void BTowerSkill::Unbinding() {
  // Otherwise the pending End could still run after release. SetSpecialMode(false) would start an
  // attack clip here; BTowerAttackBase clears the flag in its own Unbinding.
  tween_.Kill();
  if (attackEffect) attackEffect->Stop();
  EAttackComponent::Unbinding();
}

// ---- BTowerAnim

void BTowerAnim::Idle() {
  idleState = attack->specialMode ? idle2State : idle1State;
  EAnim::Idle();
}

void BTowerAnim::AttackBase(bool toIdle) {
  attackState = attack->specialMode ? attack2State : attack1State;
  EAnim::AttackBase(toIdle);
}

}  // namespace Vastel
