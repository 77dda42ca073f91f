/*
 * Sets up a unit that cannot move, be benched or be sold, and works out its max HP from given
 * numbers and its own rank and level. SetHp reads both, so SetRank and SetLevel have to come
 * before it.
 */
#include "units/DummyBase.h"

#include "combat/bars/HpbarBase.h"
#include "combat/fighter/CharacterData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "units/UAttack.h"
#include "units/UHitBox.h"

namespace Vastel {

FIELDS(DummyBase, UBase)
FIELDS(DummyStat, UStats)
FIELDS(DummyHealth, UHealth)

void DummyBase::Initialize() {
  UBase::Initialize();
  Pause();
  StayOnBoard();
  isDummy = true;
}

void DummyBase::StayOnBoard() { IsBenchable = IsSellable = IsSlotable = false; }

void DummyBase::Active() {
  if (!Initialized) return;
  StayOnBoard();
  IsActivated = true;
  Hit->Active(Hit->PositionX, Hit->PositionY);
  HpBar->object->SetActive(true);
}

void DummyBase::SetRank(int rank) {
  Rank = std::clamp(rank, 0, kMaxRank);
  Health->Initialize();
  HpBar->UpgradeStar(Rank);
  StayOnBoard();
}

void DummyBase::SetHp(int baseHp, int multi) {
  static_cast<DummyStat*>(Stat)->SetHp(baseHp, multi);
  // Health starts anew only after the stat has changed, so that it begins from the new maximum.
  Health->ForceInit();
  StayOnBoard();
}

void DummyStat::InitStat() {
  SetRanked(1, 0, static_cast<float>(maxValue), 0, 100, 100);
  aspd.SetBaseValue(10, /*reset=*/true);
  moveSpeed.SetBaseValue(0, /*reset=*/true);
  bulletSpeed.SetBaseValue(0, /*reset=*/true);
  uBase->Attack->SetMp(100, 0, 0);
}

void DummyStat::SetHp(int baseHp, int hpUp) {
  float rank = GameRS::Ins()->CharacterData->units->GetUDifficult(uBase->Rank);
  int level = static_cast<DummyBase*>(uBase)->Level;
  // With a rank factor of 1.5, baseHp 1000, hpUp 200 and level 3 this makes 1.5 * (1000 + 600) =
  // 2400.
  maxValue = static_cast<int>(rank * static_cast<float>(baseHp + hpUp * level));
  maxHp.SetBaseValue(maxValue, /*reset=*/true);
}

void DummyHealth::ForceInit() { CharacterHealth::Initialize(); }

}  // namespace Vastel
