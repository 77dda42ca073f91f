/*
 * Ties a fighter to its board cell and decides whether a hit is stopped before it does damage.
 * Initialize leaves the collider off, Active takes a position and turns it on, and Destroy tells
 * the listeners, cuts the link and frees the cell. Shield and Evasion are the checks on an
 * incoming hit, each showing its own text when it stops one.
 */
#include "combat/fighter/CharacterHitBox.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "combat/effects/BuffAttackEffect.h"
#include "combat/effects/TextShowupManager.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterStats.h"
#include "combat/fighter/ShieldManager.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "framework/core/Constant.h"
#include "framework/core/RandomHelper.h"

namespace Vastel {

FIELDS(CharacterHitBox, Component, eefect)

void CharacterHitBox::Preload() {
  character = Get<CharacterBase>();
  Collider = Get<engine::Collider>();
}

void CharacterHitBox::Initialize() {
  connecting = IsOwner = false;
  // Listeners of an earlier life are dropped, so those for this life must be added after this
  // call.
  onDied.Clear();
  onHitDamage.Clear();
  Collider->SetEnabled(false);
  if (eefect) eefect->Initialize();
  // Has to follow the lines above, because Active turns the collider on again.
  if (character->IsChild) character->Active();
}

void CharacterHitBox::Active(int posX, int posY) {
  SetCurrentPosition(posX, posY);
  Collider->SetEnabled(true);
}

void CharacterHitBox::Destroy() {
  // Listeners run first, while the link and the cell are still in place.
  onDied();
  onDied.Clear();
  DestroyEffect();
  for (bool isOwner : {true, false}) Disconnect(isOwner, Constant::ConnectSource);
  BackgroundHitBox* cell = BoardController::Instance()->Cell(PositionX, PositionY);
  // Another fighter may own the cell by now, and must keep it.
  if (cell && cell->owner == character->object) cell->SetOwner(nullptr);
}

void CharacterHitBox::DestroyEffect() {
  if (BuffAttack) BuffAttack->StopBuff();
}

void CharacterHitBox::ApplyOriginPosition() {
  SetCurrentPosition(originX, originY);
  if (BackgroundHitBox* cell = BoardController::Instance()->Cell(originX, originY)) cell->SetOwner(character->object);
  character->body->local.rotation = 0;
}

void CharacterHitBox::ForceEffectHit() {
  if (eefect) eefect->WhiteEffect();
}

bool CharacterHitBox::Shield(const HitInfor& hit) {
  const Optional<ShieldManager>& shield = character->Shield;
  // Apply comes last, so a hit that always arrives or a shield that is switched off does not reach
  // it.
  if (AlwaysArrives(hit.HitType) || !shield || !shield->object->IsActive() || !shield->Apply()) return false;
  TextShowupManager::Instance()->ShowShieldText(object->Position());
  return true;
}

bool CharacterHitBox::Evasion(const HitInfor& hit) {
  float evasion = character->statBase->GetEvasion();
  if (AlwaysArrives(hit.HitType) || evasion <= 0) return false;
  float aim = hit.Hit() / evasion;
  // A hit value of 50 against evasion 200 gives 0.25, so about three in four miss. At equal values
  // or better the hit lands without a roll.
  if (aim >= 1 || aim * 1000 >= static_cast<float>(RandomHelper::Range(0, 1000))) return false;
  TextShowupManager::Instance()->ShowEvasionText(object->Position());
  return true;
}

}  // namespace Vastel
