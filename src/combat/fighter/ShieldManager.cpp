/*
 * Decides whether a hit is swallowed whole, and shows the shields that do it. ShieldManager::Apply
 * asks the turn shield and then the tech core, each of which counts down its own hits. The
 * enemies' kind asks a single shield that another object provides. The turn shield rebuilds its
 * row of segments on Apply and afterwards only switches their lit parts.
 */
#include "combat/fighter/ShieldManager.h"

#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterHealth.h"
#include "engine/content/Fields.h"
#include "framework/core/PoolManager.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(ShieldTurnItem, Component, icon, childIcon)
FIELDS(ShieldTurnController, Component, barrier, Item, Container, start, mid)
FIELDS(ShieldTechCore, Component)
FIELDS(ShieldVanguard, Component, shieldEffect)
FIELDS(ShieldManager, Component, shieldTechcore, turn, shieldVanguard)
FIELDS(EnemiesShield, ShieldManager)

// ---- The turn shield

void ShieldTurnItem::UpdateUI(const Sprite& picture) { icon->sprite = childIcon->sprite = picture; }

void ShieldTurnController::Apply(int count, UBase* unit, int heal) {
  turnCount = count;
  maxTurn = std::max(maxTurn, count);
  hpHeal = heal;
  // The first unit stays the one that is healed for as long as it exists.
  if (!uBase) uBase = unit;
  // At least two segments, since the row needs both end caps.
  SpawnBlockAttackParent(std::max(2, count));
  SetPosition();
  ShieldActive();
}

void ShieldTurnController::CancelApply() {
  turnCount = 0;
  ShieldActive();
}

bool ShieldTurnController::HitDame() {
  if (!IsShield()) return false;
  turnCount--;
  ShieldActive();
  return true;
}

void ShieldTurnController::SpawnBlockAttackParent(int count) {
  for (ShieldTurnItem* item : BlockAttackParent) Pool::Recycle(item);
  BlockAttackParent.clear();
  if (!Item || !Container) return;
  for (int i = 0; i < count; i++) {
    ShieldTurnItem* item = Pool::Spawn(Item, Container->object);
    // Four segments get start, mid, mid, start.
    item->UpdateUI(i == 0 || i == count - 1 ? start : mid);
    BlockAttackParent.push_back(item);
  }
}

// A row in the middle, as wide as the largest one so far. The end cap is the first segment turned round.
void ShieldTurnController::SetPosition() {
  if (BlockAttackParent.empty()) return;
  constexpr float kGap = 0.1f, kSegment = 1 + kGap;
  // For a maxTurn of 4 the frame is 4.3 wide, and a first segment of width 1 sits at -1.7. A
  // later, shorter row starts at the same place.
  Container->size.x = maxTurn * kSegment - kGap;
  float x = (BlockAttackParent.front()->icon->size.x - maxTurn * kSegment) / 2;
  for (ShieldTurnItem* item : BlockAttackParent) {
    item->object->local = {{x, 0}};
    x += kSegment;
  }
  // Has to follow the loop, which assigns each segment's whole local transform.
  BlockAttackParent.back()->object->local.rotation = -180;
}

void ShieldTurnController::ShieldActive() {
  if (barrier) barrier->SetActive(IsShield());
  if (Container) Container->object->SetActive(IsShield());
  // Reached both when the last hit is used up and when CancelApply ends the shield.
  if (!IsShield() && uBase && GameManager::Instance()->IsCombating) uBase->healthBase->ChangeHp(hpHeal, HitType::Heal);
  for (size_t i = 0; i < BlockAttackParent.size(); i++)
    BlockAttackParent[i]->childIcon->object->SetActive(static_cast<int>(i) < turnCount);
}

// ---- The others

void ShieldTechCore::TurnOn(int maxTurn) {
  object->SetActive(true);
  turn = maxTurn;
}

void ShieldTechCore::TurnOff() {
  turn = 0;
  object->SetActive(false);
}

bool ShieldTechCore::HitDamage() {
  if (turn <= 0) return false;
  // The hit that uses up the last turn is still swallowed.
  if (--turn == 0) TurnOff();
  return true;
}

void ShieldVanguard::TurnOn() {
  object->SetActive(true);
  if (shieldEffect) shieldEffect->Play();
}

void ShieldVanguard::TurnOff() { object->SetActive(false); }

// ---- ShieldManager

void ShieldManager::SetUsing(bool status) { object->SetActive(status); }

void ShieldManager::TurnOnConnect(int turnCount, UBase* unit, int hpHeal) {
  if (turn) turn->Apply(turnCount, unit, hpHeal);
}

void ShieldManager::TurnOffConnect() {
  if (turn) turn->CancelApply();
}

// The tech core is asked only if the turn shield let the hit through, so one hit never costs both.
bool ShieldManager::Apply() { return (turn && turn->HitDame()) || (shieldTechcore && shieldTechcore->HitDamage()); }

void ShieldManager::TurnOnShieldTechCore(int life) {
  // A life below 1 changes nothing, not even a core that is already on.
  if (life >= 1 && shieldTechcore) shieldTechcore->TurnOn(life);
}

void ShieldManager::TurnOffShieldTechCore() {
  if (shieldTechcore) shieldTechcore->TurnOff();
}

bool EnemiesShield::Apply() { return enemiesShield && enemiesShield->IgnoreDamage(); }

void EnemiesShield::AddInterfaceShield(IEnemiesShield* shield) {
  // The old shield ends before the new one is stored, because it may clear the pointer through
  // ResetShield on its way out.
  if (enemiesShield) enemiesShield->ForceDestroy();
  enemiesShield = shield;
}

}  // namespace Vastel
