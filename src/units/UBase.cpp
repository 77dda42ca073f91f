/*
 * Leads a unit through its life on the board: spawning, finding targets, rising in rank, dying and
 * being taken away. The object is used again, so OnSpawned first clears what the last life left,
 * then fetches the card and hands it to the stats, and only then lets the base class go on. The
 * same class serves both sides: isFake turns round whom it looks for, how it is despawned and
 * whether synergies reach it.
 */
#include "units/UBase.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "cards/collection/CollectionData.h"
#include "combat/bars/HpbarUBase.h"
#include "combat/fighter/ShieldManager.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/SynergySystem.h"
#include "units/UAnim.h"
#include "units/UAttack.h"
#include "units/UHealth.h"
#include "units/UHitBox.h"
#include "units/UMove.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(UBase, CharacterBase, UId)

void UBase::FindParts() {
  Hit = Part<UHitBox>();
  Stat = Part<UStats>();
  Health = Part<UHealth>();
  Move = Part<UMove>();
  Attack = Part<UAttack>();
  Anim = Part<UAnim>();
  CharacterBase::FindParts();
}

void UBase::OnSpawned() {
  // Anim doubles as the mark that the parts are known, so they are looked up only at the first
  // spawn.
  if (!Anim) FindParts();
  if (Initialized) Unbinding();     // its last life may have ended in the middle of a skill
  // Must stand before InitIndividual, which clears IsForeign. Mergeable is not among the flags
  // that InitIndividual sets, so a unit that was lent would otherwise stay unable to merge.
  if (IsForeign) Mergeable = true;  // in its last life it was lent
  InitIndividual();
  data = GameRS::Ins()->Cards->GetCard(ConstantItemID::CardOf(UId));
  Stat->Assign(data);
  // Zero also steers UHealth::Initialize: it keeps wounds only while currentHp is above 0, so a
  // new life gets a full setup.
  Health->currentHp = 0;  // the wounds of its last life are not carried over
  CharacterBase::OnSpawned();
}

void UBase::InitIndividual() {
  IsBenchable = IsSellable = IsSlotable = true;
  IsForeign = false;
  ForceLevel = 0;
}

void UBase::SetForeign(int level) {
  Mergeable = IsBenchable = IsSellable = IsSlotable = false;
  IsForeign = true;
  ForceLevel = level;
}

void UBase::Initialize() {
  CharacterBase::Initialize();
  IsMelee = GetAttackRange() == 1;
}

void UBase::InitUI() {
  After(0.5f, this, [this] { SetFake(isFake, fakeId); });
}

// What slows or hastens an attack does not change the skill: that builds on the card's own pace.
std::string UBase::AbilityText() {
  const int level = Stat->GetLevel();
  return data->ability->GetDesFor(
      {GetDamage(), Stat->GetMaxHp(), GetAp(), data->GetAspd(level), data->GetEvasion(level), data->GetHit(level)});
}

void UBase::Respawn(bool force) {
  object->SetActive(true);
  Initialize();
}

void UBase::Appear(int posX, int posY) {
  if (object->IsActive()) Start(ShowArrival());
  HpBar->Appear();
}

Routine UBase::ShowArrival() {
  co_await Wait(0.1f);
  AppearEffect();
}

// Mana that is full from the start gives it the reach of its skill too.
void UBase::Active() {
  CharacterBase::Active();
  if (Initialized) Attack->OnChangeAttackType();
}

// The hit box's PositionX is the row and its PositionY the lane. A fake unit looks for units, the
// others for enemies.
void UBase::FindTarget() {
  Ref<BoardController> board = BoardController::Instance();
  const int row = Hit->PositionX, lane = Hit->PositionY;
  Target = isFake ? board->FindUTarget(row, lane) : board->FindETarget(row, lane);
}

// The rank is compared after the base has done its upgrade. Only this way to rank 4 is counted as
// gold; SetRank leaves the counter alone.
void UBase::Upgrade() {
  constexpr int kGoldRank = 4;
  CharacterBase::Upgrade();
  if (Rank == kGoldRank) GameCounter::Instance()->AddUnitGoldRankCount();
  HpBar->TurnReplace(false);
  HpbarUBase::CheckAllNoti(UId);
}

void UBase::SetRank(int rank) {
  CharacterBase::SetRank(rank);
  HpBar->TurnReplace(false);
  HpbarUBase::CheckAllNoti(UId);
}

void UBase::Died() {
  CharacterBase::Died();
  if (isFake) GameSpawn::Instance()->DespawnEnemy(this, /*deploy=*/false);
  else GameSpawn::Instance()->DespawnUnit(this, /*deploy=*/false);
  ApplyTacticRaiderOnDied();
}

// The faction of the dead unit is not asked, only that of the receivers. The barrier is measured
// by the maximum HP of the one that died: with 800 HP and a value of 10, each living Raider in the
// list gains 80.
void UBase::ApplyTacticRaiderOnDied() {
  Ref<TacticSystem> tactics = TacticSystem::Instance();
  if (!tactics->isRaiderBuffBarrierOnDied) return;
  int barrier = PercentOf(Stat->GetMaxHp(), tactics->raiderBuffBarrierOnDiedValue);
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && !unit->IsDied && unit->data && unit->data->Faction() == Faction::Raider)
      unit->Stat->AddMaxBarrier(barrier);
}

void UBase::Destroy(bool deploy) {
  if (IsActivated) {
    Attack->Destroy();
    Move->KillMove();
    Hit->Destroy();
  }
  // Outside the check, since a unit that was never activated can still be drawn on top from being
  // dragged.
  TopMost(false);
  CharacterBase::Destroy(deploy);
}

void UBase::Unbinding() {
  if (Shield) Shield->TurnOffConnect();
  CharacterBase::Unbinding();
  Anim->Restart();  // a skill that was about to begin must not do so between the waves
}

bool UBase::HeadShotable() {
  return data && data->Cclass() == CClass::Sniper && GameRS::Ins()->Collection->sniper.IsSniperHeadShot;
}

bool UBase::AbilityCritable() {
  return data && data->Cclass() == CClass::Energize && GameRS::Ins()->Collection->energize.IsEnergizeAbilityCritable;
}

void UBase::ApplySynergy() {
  if (!isFake) GameManager::Instance()->Synergy->Apply(this);
}

// The talent lives in the shared collection, so the AP gained here is not this unit's alone. It
// must be taken by reference, or the gain would go into a copy.
void UBase::OnEndAttack(bool isSkill) {
  auto& energize = GameRS::Ins()->Collection->energize;
  if (isSkill && energize.IsEnergizeIncreaseAp) energize.AddAp(1);
}

void UBase::TopMost(bool status) {
  if (layer) {
    layer->layer = status ? Canvas::Layer::TopMost : Canvas::Layer::Enemy;
    layer->order = 0;
  }
  HpBar->TopMost(status, /*isAll=*/false);
}

// The high order lifts it above units that TopMost put on the same layer with order 0.
// TopMost(false) undoes both, as it resets layer and order.
void UBase::TopMostest() {
  if (layer) {
    layer->layer = Canvas::Layer::TopMost;
    layer->order = 10000;
  }
  HpBar->TopMost(true, /*isAll=*/false);
}

// ForceInit is called directly because Initialize may decide to keep the present wounds, and the
// health has to start afresh from the new maximum.
void UBase::TutSetHp() {
  Stat->maxHp.SetBaseValue(100000);
  Health->ForceInit();
}

}  // namespace Vastel
