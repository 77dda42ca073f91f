/*
 * Runs a unit's normal attack and its skill, and adds what the tactics give to normal attacks. The
 * attack animation's callback leads to OnAttackBase, which fires the shot, counts it and then
 * rolls for a double attack (melee) or a bouncing shot (ranged). Both chances grow with each
 * failed roll and fall back to 0 on a success. EndAttack tells the unit what has ended and then
 * checks whether the skill can start.
 */
#include "units/UAttack.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameSpawn.h"
#include "combat/effects/EffectCache.h"
#include "combat/fighter/BaseAnim.h"
#include "combat/shots/TweenBullets.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitInfoData.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "framework/core/RandomHelper.h"
#include "tactics/TacticSystem.h"
#include "units/UAttackComponent.h"
#include "units/UBase.h"
#include "units/UHitBox.h"
#include "units/UMove.h"

namespace Vastel {

FIELDS(UAttack, CharacterAttack, normalAttack, ultimateAttack)

AttackComponent* UAttack::Normal() const { return normalAttack; }
AttackComponent* UAttack::Ultimate() const { return ultimateAttack; }
int UAttack::RecordRange() const { return uBase->data->unitData->atkRange; }

void UAttack::OnPreload() {
  // Set before the base class preloads, as overrides such as RecordRange read it.
  uBase = Get<UBase>();
  CharacterAttack::OnPreload();
  // OnAttackBase uses normalAttack unchecked, so it is hooked up only when there is one.
  if (normalAttack) characterBase->animBase->AddActionOnAttackBase({this, &UAttack::OnAttackBase});
}

void UAttack::Initialize() {
  isDoubleAttack = false;
  NumberNormalAttack = doubleAttackCurrentValue = 0;
  CharacterAttack::Initialize();
}

void UAttack::Updating() {
  if (!uBase->Move->moving) UpdateCurrent();
}

void UAttack::EndAttack() {
  CharacterAttack::EndAttack();
  uBase->OnEndAttack(CastsSkill());
  CheckApplySkill();
}

void UAttack::DestroyAttack() {
  if (normalAttack) normalAttack->DestroyAttack();
  if (ultimateAttack) ultimateAttack->DestroyAttack();
  uBase->OnEndAttack(CastsSkill());
}

// One attack that fails to let go must not keep the other one.
void UAttack::Unbinding() {
  auto unbind = [this](AttackComponent* attack, std::string_view complaint) {
    try {
      if (attack) attack->Unbinding();
    } catch (const std::exception&) {
      LogError("{0}{1}", complaint, uBase->UId);
    }
  };
  Attacking = false;
  unbind(normalAttack, "Normal attack Error ");
  unbind(ultimateAttack, "ultimateAttack attack Error ");
}

void UAttack::AddMp() {
  // No Mp is gained without a skill, nor while the skill is running.
  if (!ultimateAttack || ultimateAttack->isAttacking) return;
  CharacterAttack::AddMp();
  CheckApplySkill();
}

void UAttack::CheckApplySkill() {
  if (!uBase->IsChild) CharacterAttack::CheckApplySkill();
}

void UAttack::ResetMp() {
  CharacterAttack::ResetMp();
  isSkill = false;
}

void UAttack::ResetUltimate() {
  if (ultimateAttack) ultimateAttack->SetAttackState(false);
}

void UAttack::OnAttackBase() {
  normalAttack->Shot();
  NumberNormalAttack++;
  const TacticSystem& tactics = *TacticSystem::Instance();
  // A step of 0 switches the rockets off and keeps the remainder below from dividing by 0. With a
  // step of 3 they come at attacks 3, 6 and 9.
  const int step = tactics.modernRocketAtNormal ? tactics.modernRocketAtNormalStep : 0;
  if (step > 0 && NumberNormalAttack % step == 0 && uBase->data->Faction() == Faction::Modern) uBase->ApplySynergy();
  CheckDoubleAttack();
  CheckRangedUnitBulletBounce();
}

// The longer a melee unit waits for its double attack, the likelier it gets.
void UAttack::CheckDoubleAttack() {
  const TacticSystem& tactics = *TacticSystem::Instance();
  if (!uBase->IsMelee) return;
  // The exchange clears the flag in any case: the second attack of a pair earns no roll, so a
  // double attack cannot chain into a third.
  if (std::exchange(isDoubleAttack, false) || !tactics.doubleNormalAttack) return;
  doubleAttackCurrentValue += tactics.doubleNormalAttackStep;
  // A step of 20 gives chances of 20, 40, 60 percent and so on, so the fifth roll succeeds at the
  // latest.
  if (RandomHelper::Range(0, 100) >= doubleAttackCurrentValue) return;
  doubleAttackCurrentValue = 0;
  isDoubleAttack = true;
  ChangeAttackType(/*skill=*/false);
  ChooseAttack();  // the first attack does not end: some of its blows may still be on their way
}

void UAttack::CheckRangedUnitBulletBounce() {
  const TacticSystem& tactics = *TacticSystem::Instance();
  if (uBase->IsMelee || !tactics.isRangedUnitBulletBounce) return;
  rangedUnitBulletBounceValue += tactics.rangedUnitBulletBounceStep;
  if (RandomHelper::Range(0, 100) >= rangedUnitBulletBounceValue) return;
  rangedUnitBulletBounceValue = 0;
  AttackBouncing();
}

void UAttack::AttackBouncing() {
  EBase* victim = GetBounceTarget();
  const auto& prefab = GameRS::Ins()->Effects->Bouncing;
  if (!victim || !prefab) return;
  Pool::Spawn(prefab, uBase->object->Position())->Play(victim, {this, &UAttack::AttackBouncingComplete});
}

EBase* UAttack::GetBounceTarget() {
  if (!uBase->Target) return nullptr;
  const CharacterHitBox& place = *uBase->Target->hitboxBase;
  // The first neighbouring cell with an enemy wins, in the order of Edge; without one a random
  // enemy is taken, and the result may be null.
  for (BackgroundHitBox* cell : BoardController::Instance()->Cell(place.PositionX, place.PositionY)->Edge)
    if (cell->CanGetEnemy()) return cell->ForceGetE();
  return dynamic_cast<EBase*>(GameSpawn::Instance()->GetRandomEnemy());
}

void UAttack::AttackBouncingComplete(EBase* victim) {
  HitInfor hit;
  // The damage is read when the bounce lands, not when it starts.
  hit.SetInfo(uBase->GetDamage() / 2, HitType::Skill);
  victim->HitDam(hit);
}

}  // namespace Vastel
