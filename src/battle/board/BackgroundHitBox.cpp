/*
 * Keeps what stands on one cell and passes hits, stuns and terrain effects on to it. SetOwner
 * takes in a fighter or a block, and UnEquip and EndWave clear the cell. The queries cast the
 * stored fighter through As, which asks for the owner first, so a fighter left over after the
 * owner is gone is not used. Terrain effects are applied and removed here just outside combat.
 */
#include "battle/board/BackgroundHitBox.h"

#include "battle/board/ScrollBoard.h"
#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "data/zones/TerrainType.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "framework/core/Constant.h"
#include "tactics/environment/EnviromentSystem.h"
#include "tactics/environment/TerrainBase.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(BackgroundHitBox, Component, guide)

void BackgroundHitBox::WhenCreated() { Collider = Get<engine::Collider>(); }

// The lane gives x and the row gives y: row 3, lane 1 lies at (1, 3) times the cell size.
Vec2 BackgroundHitBox::Place() const { return Vec2(PosY, PosX) * Constant::Cell; }

void BackgroundHitBox::SetOwner(SceneObject* newOwner, bool force) {
  const bool combating = GameManager::Instance()->IsCombating;
  auto* newFighter = newOwner ? newOwner->Get<CharacterBase>() : nullptr;
  if (!combating && !GameManager::Instance()->Ending) {
    // Works on the old fighter, so it must run before owner and fighter are replaced below.
    if (!newOwner || terrainType > TerrainType::Block) RemoveTerrain();
    if (newFighter && terrainType > TerrainType::Block)
      EnviromentSystem::Instance()->ApplyTerrain(newFighter, terrainType);
  }
  owner = newOwner;
  fighter = newFighter;
  // An owner without a CharacterBase is a block; null unlocks the cell.
  Locked = newOwner && !newFighter;
  if (!newFighter) return;
  // In combat the fighter keeps its place in the scene and just its hitbox gets the new cell,
  // unless force is set.
  if (!combating || force) {
    newOwner->SetParent(object);
    newOwner->local.position = {};
    newFighter->Appear(PosX, PosY);
  }
  newFighter->hitboxBase->SetCurrentPosition(PosX, PosY);
}

bool BackgroundHitBox::CanGetUnit() const { return !Empty() && As<UBase>(); }

bool BackgroundHitBox::CanGetEnemy() const { return !Empty() && As<EBase>(); }

bool BackgroundHitBox::CanGetTerrain() const { return terrainType != TerrainType::None; }

bool BackgroundHitBox::IsBlock() const { return terrainType == TerrainType::Block; }

TerrainBase* BackgroundHitBox::GetTerrain() const {
  return CanGetTerrain() && owner && owner->IsActive() ? owner->Get<TerrainBase>() : nullptr;
}

UBase* BackgroundHitBox::GetU() const {
  auto* unit = As<UBase>();
  return unit && !unit->isFake ? unit : nullptr;
}

EBase* BackgroundHitBox::ForceGetE() const { return As<EBase>(); }

// For a fake attacker this is whatever UBase stands here. For others a real unit gives null, while
// an enemy, a fake unit or a dummy counts.
CharacterBase* BackgroundHitBox::GetE(bool isFake) const {
  auto* unit = As<UBase>();
  if (isFake) return unit;
  return unit && !unit->isFake ? nullptr : As<CharacterBase>();
}

void BackgroundHitBox::HitU(const HitInfor& hit) {
  if (auto* unit = As<UBase>()) unit->hitboxBase->TakeHit(hit, Place());
}

void BackgroundHitBox::HitE(const HitInfor& hit) {
  if (auto* enemy = As<EBase>()) enemy->hitboxBase->TakeHit(hit, Place());
}

void BackgroundHitBox::HitUStun(const HitInfor& hit, float stunTime) {
  // Held before the hit, which may kill the unit or empty the cell; the stun then needs it alive.
  LifeRef<UBase> unit = As<UBase>();
  HitU(hit);
  if (unit && !unit->IsDied) unit->AddStatusEffect(StatusEffectType::Stun1, stunTime, 1, 1);
}

void BackgroundHitBox::HitEStun(const HitInfor& hit, float stunTime) {
  LifeRef<EBase> enemy = As<EBase>();
  HitE(hit);
  if (enemy && !enemy->IsDied) enemy->AddStatusEffect(StatusEffectType::Stun1, stunTime, 1, 1);
}

void BackgroundHitBox::ActiveCollider(bool status) { Collider->SetEnabled(status); }

void BackgroundHitBox::Refresh() {
  // The fighter pointer stays, but As ignores it without an owner.
  if (owner && !owner->IsActive()) owner = nullptr;
}

void BackgroundHitBox::UnEquip() {
  // Before the owner is cleared, since RemoveTerrain finds the fighter through it.
  if (terrainType > TerrainType::Block && !GameManager::Instance()->IsCombating) RemoveTerrain();
  owner = nullptr;
  Locked = false;
}

void BackgroundHitBox::RemoveTerrain() {
  if (auto* character = As<CharacterBase>()) EnviromentSystem::Instance()->RemoveTerrain(character, terrainType);
}

void BackgroundHitBox::EndWave() {
  // Reset first, so UnEquip judges by None and not by the wave's tile.
  terrainType = TerrainType::None;
  UnEquip();
}

void BackgroundHitBox::SetData(int row, int lane) {
  PosX = row;
  PosY = lane;
}

void BackgroundHitBox::TurnGuide() {
  if (guide) guide->object->SetActive(true);
}

void BackgroundHitBox::TurnOffGuide() {
  if (guide) guide->object->SetActive(false);
}

Vec2 BackgroundHitBox::GetInfoBoardPos() const {
  Vec2 place = Place();
  // The outer lanes shift inwards. With the board not up, a cell in row 7, lane 0 gets x + 1 and y
  // - 2.
  if (PosY == 0) place.x += 1;
  if (PosY == Constant::MaxX - 1) place.x -= 1;
  const bool setup = ScrollBoard::Instance()->isUp;
  if (setup && PosX >= Constant::MaxH) place.y -= 3;
  if (!setup && PosX >= 7) place.y -= 2;
  return place;
}

}  // namespace Vastel
