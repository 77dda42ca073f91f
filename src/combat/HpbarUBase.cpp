/*
 * Keeps a unit's bar and the marks that pair it with a unit of the same UId on the other side,
 * board or tray. ActiveNoti finds the pair and stores each unit in the other's bar; the dragging
 * line and the replace mark then rely on that link.
 */
#include "combat/HpbarUBase.h"

#include "battle/GameSpawn.h"
#include "data/RM.h"
#include "engine/Fields.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(HpbarUBase, HpbarBase, hpGroup, hpb, unitHpBar, fakeUnitHpBar, notiSameUnit, notiReplace, lineConnect)
FIELDS(HpBarU22, HpbarUBase)

void HpbarUBase::Initialize(int newRank) {
  HpbarBase::Initialize(newRank);
  // The cast is unchecked, so the owner of this bar must be a UBase.
  ubase = static_cast<UBase*>(eBase.get());
  LineDisConnect();
  if (uConnect) ActiveNoti(ubase->isUsing);
}

void HpbarUBase::SetColor() {
  if (hpb) hpb->color = ubase && ubase->isFake ? fakeUnitHpBar : unitHpBar;
}

void HpbarUBase::HpActive(bool active) {
  if (hpGroup) hpGroup->SetActive(active || eBase->isFake);
}

// Sets this end only; the caller has to set or clear the partner's bar as well.
void HpbarUBase::TurnNotiSameUnit(bool status, UBase* partner) {
  uConnect = partner;
  ShowMark(status);
}

void HpbarUBase::ShowMark(bool shown) {
  if (notiSameUnit) notiSameUnit->SetActive(shown);
}

// Nobody changes places in a fight. The pair is marked again after it.
void HpbarUBase::Updating() {
  HpbarBase::Updating();
  if (!notiSameUnit || !notiSameUnit->activeSelf()) return;
  ShowMark(false);
  // Hides the partner's mark without touching either link, so the pair is still known.
  if (uConnect) static_cast<HpbarUBase*>(uConnect->HpBar.get())->ShowMark(false);
}

void HpbarUBase::TurnReplace(bool status) {
  if (notiReplace) notiReplace->SetActive(status);
  if (!status && lineConnect) lineConnect->object->SetActive(false);
}

// The weakest unit of a type on the board and the strongest one on the tray are a pair, if that one is stronger.
void HpbarUBase::ActiveNoti(bool onBoard) {
  if (!ubase || ubase->isFake || RM::Instance()->mode == GameMode::Trial) return;
  auto canChange = [](UBase* unit) { return !unit->isDummy && !unit->IsChild; };
  // The sign makes a positive difference mean a better match from both sides. Board rank 2 and
  // tray rank 4 give (4 - 2) * 1 = 2 and (2 - 4) * -1 = 2.
  const int better = onBoard ? 1 : -1;  // how the rank on the other side has to differ
  UBase* partner = nullptr;
  for (UBase* other : GameSpawn::Instance()->units) {
    if (!other || other == ubase || other->UId != ubase->UId) continue;
    int ahead = (other->Rank - ubase->Rank) * better;
    if (other->isUsing == onBoard) {
      if (ahead > 0) other->HpBar->TurnNotiSameUnit(false, nullptr);
      if (ahead >= 0) continue;
      TurnNotiSameUnit(false, nullptr);  // the other one needs it more
      // Each handover goes to a strictly weaker unit on the board, or a stronger one on the tray,
      // so the recursion ends. Equal ranks don't hand over.
      return other->HpBar->ActiveNoti(onBoard);
    }
    if (ahead <= 0 || !canChange(other)) continue;
    bool best = !partner || (other->Rank - partner->Rank) * better > 0;
    // Whichever candidate loses the comparison is unmarked, so an earlier partner does not keep
    // its mark.
    UBase* left = best ? partner : other;
    if (left) left->HpBar->TurnNotiSameUnit(false, nullptr);
    if (best) partner = other;
  }
  if (!canChange(ubase)) partner = nullptr;
  if (partner) partner->HpBar->TurnNotiSameUnit(true, ubase);
  TurnNotiSameUnit(partner != nullptr, partner);
}

void HpbarUBase::CheckAllNoti(int id) {
  for (UBase* unit : GameSpawn::Instance()->units)
    if (unit && unit->UId == id) unit->HpBar->ActiveNoti(unit->isUsing);
}

void HpbarUBase::LineConnect() {
  if (!notiSameUnit || !notiSameUnit->activeSelf() || ubase->isDummy || ubase->IsForeign) return;
  if (uConnect) uConnect->HpBar->TurnReplace(true);
  if (!lineConnect) return;
  lineConnect->object->SetActive(static_cast<bool>(uConnect));
  // The positions are read once for each call, so the line follows a moving unit only if this is
  // called again.
  if (uConnect) lineConnect->points = {ubase->object->Position(), uConnect->object->Position()};
}

void HpbarUBase::LineDisConnect() {
  TurnReplace(false);
  if (uConnect) uConnect->HpBar->TurnReplace(false);
}

}  // namespace Vastel
