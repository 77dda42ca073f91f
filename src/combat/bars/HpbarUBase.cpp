#include "combat/bars/HpbarUBase.h"

#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "data/RM.h"
#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(HpbarUBase, HpbarBase, hpGroup, hpb, unitHpBar, fakeUnitHpBar, notiSameUnit, notiReplace, lineConnect)
FIELDS(HpBarU22, HpbarUBase)

void HpbarUBase::Initialize(int newRank) {
  HpbarBase::Initialize(newRank);
  ubase = static_cast<UBase*>(&*eBase);
  LineDisConnect();
  CheckAllNoti(ubase->UId);
}

// The bar of a unit on the other side is the mirror image of the player's ones.
void HpbarUBase::Appear() {
  const bool mirrored = ubase && ubase->isFake;
  object->local.position = mirrored ? offset * -1 : offset;
  object->local.rotation = mirrored ? 180 : 0;
  SetColor();
}

void HpbarUBase::SetColor() {
  if (hpb) hpb->color = ubase && ubase->isFake ? fakeUnitHpBar : unitHpBar;
}

void HpbarUBase::HpActive(bool active) {
  if (hpGroup) hpGroup->SetActive(active || eBase->isFake);
  ActiveNoti(active);
}

void HpbarUBase::UpgradeStar(int newRank) {
  HpbarBase::UpgradeStar(newRank);
  if (IsTutorial) TopMost(true, /*isAll=*/true);
}

void HpbarUBase::ActiveNoti(bool) {
  if (ubase) CheckAllNoti(ubase->UId);
}

// A pair may part while one of them is in the player's hand: the other one is then no longer to be replaced.
void HpbarUBase::TurnNotiSameUnit(bool status, UBase* partner) {
  uConnect = partner;
  ShowMark(status);
  if (!status) TurnReplace(false);
}

void HpbarUBase::ShowMark(bool shown) {
  if (notiSameUnit) notiSameUnit->SetActive(shown);
}

// Nobody changes places in a fight. The pair is marked again after it.
void HpbarUBase::Updating() {
  if (!notiSameUnit || !notiSameUnit->activeSelf()) return;
  ShowMark(false);
  if (uConnect) static_cast<HpbarUBase*>(uConnect->HpBar.get())->ShowMark(false);
}

void HpbarUBase::TurnReplace(bool status) {
  if (notiReplace) notiReplace->SetActive(status);
  if (!status && lineConnect) lineConnect->object->SetActive(false);
}

// The weakest unit of a type on the board and the strongest one on the tray are a pair, if that one is stronger.
void HpbarUBase::CheckAllNoti(int id) {
  if (RM::Instance()->mode == GameMode::Trial || GameManager::Instance()->IsCombating) return;
  UBase *weakest = nullptr, *strongest = nullptr;
  for (UBase* unit : GameSpawn::Instance()->units) {
    if (!unit || unit->UId != id || unit->isFake || unit->isDummy || unit->IsChild) continue;
    unit->HpBar->TurnNotiSameUnit(false, nullptr);
    if (unit->isUsing && (!weakest || unit->Rank < weakest->Rank)) weakest = unit;
    if (!unit->isUsing && (!strongest || unit->Rank > strongest->Rank)) strongest = unit;
  }
  if (!weakest || !strongest || strongest->Rank <= weakest->Rank) return;
  weakest->HpBar->TurnNotiSameUnit(true, strongest);
  strongest->HpBar->TurnNotiSameUnit(true, weakest);
}

// A line of signs that run from the tray to the board.
void HpbarUBase::LineConnect() {
  constexpr double kSignsASecond = 2;
  if (!uConnect || ubase->IsForeign) return;
  uConnect->HpBar->TurnReplace(true);
  if (!lineConnect) return;
  Vec2 from = ubase->object->Position(), to = uConnect->object->Position();
  if (ubase->isUsing) std::swap(from, to);
  const float run = static_cast<float>(std::fmod(Time::now * kSignsASecond, 1)) * lineConnect->width;
  lineConnect->object->SetActive(true);
  lineConnect->points = {from + (to - from).Normalized() * run, to};
}

void HpbarUBase::LineDisConnect() {
  TurnReplace(false);
  if (uConnect) uConnect->HpBar->TurnReplace(false);
}

}  // namespace Vastel
