/*
 * Holds an enemy that splits when it dies, and a skill that puts a ring of charges around the
 * weakest enemy. Destroy summons the halves while the parent's cell and stats can still be read,
 * then lets the base finish. The ring registers itself with the enemy's EnemiesShield, which asks
 * IgnoreDamage about hits; the skill keeps references to its rings so that Unbinding can end them.
 */
#include "enemies/types/E09.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameSpawn.h"
#include "enemies/EStats.h"
#include "enemies/Places.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"

namespace Vastel {

FIELDS(E09Base, EBase, childCount, childPrefab)
FIELDS(E_9_9Shield, Component, shields, partical, tranformShield, speedRotation, maxShield, pos2, pos3, pos4, pos5)
FIELDS(E_9_9Skill, EAttackComponent, e_9_9Shiled)

void E09Base::Create() {
  EBase::Create();
  childPrefab->Create();
}

// Before its death is told: else the last one's would win the wave.
void E09Base::Destroy(bool deploy) {
  // A removal with deploy set, or of one that was never activated, leaves no halves.
  if (!deploy && IsActivated) {
    Places::Leave(this);
    Split();
  }
  EBase::Destroy(deploy);
}

void E09Base::Split() {
  for (int i = 0; i < childCount; i++) {
    BackgroundHitBox* cell = Places::FreeBeside(this);
    // The parent has just left its own cell, so that one is preferred while it is empty; later
    // halves go beside it.
    if (cell && Places::Of(this)->Empty()) cell = Places::Of(this);
    EBase* child = Places::Summon(childPrefab, cell);
    if (!child) return;
    if (i == 0) SoundIG::Instance()->PlayEffect("foe_split");
    child->Stat->atk.SetBaseValue(GetDamage() / 2, /*reset=*/true);
    child->Stat->maxHp.SetBaseValue(Stat->GetMaxHp() / 2);
    child->Active();
  }
}

void E_9_9Shield::Active(CharacterBase* enemy) {
  holder_ = dynamic_cast<EnemiesShield*>(enemy->Shield.get());
  // Without a holder there is nothing to guard, and ForceDestroy then only recycles the ring.
  if (!holder_) return ForceDestroy();
  holder_->AddInterfaceShield(this);
  shieldCount = maxShield;
  ForceShield();
  tranformShield->local.rotation = 0;
  Turn(tranformShield, -720, speedRotation).With(Ease::Linear).Repeat(-1);
}

bool E_9_9Shield::IgnoreDamage() {
  // With five charges, five calls return true; the sixth finds none left, removes the ring and
  // lets the hit through.
  if (shieldCount <= 0) {
    ForceDestroy();
    return false;
  }
  if (partical) partical->Play();
  shieldCount--;
  ForceShield();
  return true;
}

void E_9_9Shield::ForceShield() {
  static const std::vector<Vec2> kAlone{{0, 1}};
  const std::vector<Vec2>* byCount[] = {&kAlone, &pos2, &pos3, &pos4, &pos5};
  // The count picks the layout: 3 gives index 2, which is pos3. The clamp keeps 0 and counts above
  // 5 inside the table.
  const std::vector<Vec2>& places = *byCount[std::clamp(shieldCount, 1, static_cast<int>(std::size(byCount))) - 1];
  for (size_t i = 0; i < shields.size(); i++) {
    shields[i]->SetActive(static_cast<int>(i) < shieldCount);
    if (i < places.size()) shields[i]->local.position = places[i];
  }
}

void E_9_9Shield::ForceDestroy() {
  if (holder_) holder_->ResetShield();
  Pool::Recycle(this);
}

void E_9_9Skill::OnCreate() { Pool::RegisterPool(e_9_9Shiled, 3); }

void E_9_9Skill::Shot() {
  CharacterBase* weakest = GameSpawn::Instance()->GetEnemyHpLeast();
  if (!weakest) return;
  PlaySkillSound();
  std::erase_if(shileds, [](const LifeRef<E_9_9Shield>& ring) { return !ring; });
  E_9_9Shield* ring = Pool::Spawn(e_9_9Shiled, weakest->object, weakest->object->Position());
  shileds.push_back(ring);
  ring->Active(weakest);
}

void E_9_9Skill::Unbinding() {
  EAttackComponent::Unbinding();
  // A ring that is already gone comes out as null.
  for (E_9_9Shield* ring : shileds)
    if (ring) ring->ForceDestroy();
  shileds.clear();
}

}  // namespace Vastel
