/*
 * Turns an enemy into a crate that stays paused, takes hits and lets a coin out when it breaks.
 * Its HP comes from a table of its own instead of the usual stats. A hit goes through the normal
 * enemy hit box first and then reaches the animation, which limits how often the crate rattles.
 */
#include "enemies/EDummyBase.h"

#include "combat/bars/HpbarBase.h"
#include "combat/fighter/CharacterData.h"
#include "combat/fighter/StatusEffects.h"
#include "data/GameRS.h"
#include "enemies/EAttack.h"
#include "enemies/EHealth.h"
#include "enemies/EStats.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

FIELDS(EDummyCoin, Component, coin)
FIELDS(EDummyBase, EBase, coin)
FIELDS(EDummyAnim, EAnim, attacked)
FIELDS(EDummyHitbox, EHitBox)

namespace {
constexpr float kHop = 0.3f;  // seconds up, and as many down
}

// A pooled coin may still stand where its last hop left it, so it goes back to the origin first.
// The two Yoyo legs take 0.6 seconds, then it returns to the pool.
void EDummyCoin::Active() {
  coin->local.position = {};
  MoveLocalY(coin, 1, kHop).With(Ease::OutQuad).Repeat(2, Loop::Yoyo).Then({this, [this] { Pool::Recycle(this); }});
}

void EDummyBase::Preload() {
  EBase::Preload();
  if (coin) Pool::RegisterPool(coin, 5);
}

void EDummyBase::Initialize() {
  EBase::Initialize();
  Pause();
  // EHitBox skips the shield check for a dummy, and DispatchEvent counts its death even if it is
  // not Mergeable.
  isDummy = true;
}

// Burns and poison still hurt it.
void EDummyBase::EachFrame() {
  if (!IsActivated || IsDied) return;
  if (StatusEffect) StatusEffect->Updating();
  HpBar->Updating();
}

void EDummyBase::Active() {
  if (!Initialized) return;
  IsActivated = true;
  Hit->Active(Hit->PositionX, Hit->PositionY);
  HpBar->object->SetActive(true);
  SetHp();
}

// With Hp 100, HpUp 20, a zone factor of 3 and a rank factor of 1.5 this gives (3 * 20 + 100) *
// 1.5 = 240. Health is initialised after the new maximum is set.
void EDummyBase::SetHp() {
  const CharacterData& tables = *GameRS::Ins()->CharacterData;
  const EDummyItemData& model = tables.coinDummy->GetE(EId);
  float grown = EStats::GetZoneMulti() * static_cast<float>(model.HpUp) + static_cast<float>(model.Hp);
  Stat->maxHp.SetBaseValue(static_cast<int>(tables.enemies->GetEDifficult(Rank) * grown), /*reset=*/true);
  Health->Initialize();
}

// The coin is spawned first, while the crate still has its place; the base call despawns it.
void EDummyBase::Died() {
  if (coin) Pool::Spawn(coin, object->Position())->Active();
  EBase::Died();
}

// A clip played at second 1.0 mutes the hits before 1.7.
void EDummyAnim::Attacked() {
  constexpr float kQuiet = 0.7f;  // seconds
  if (Time::now < quietUntil) return;
  quietUntil = Time::now + kQuiet;
  SetAnim(attacked, /*loop=*/false, /*toIdle=*/true);
}

void EDummyHitbox::Initialize() {
  CharacterHitBox::Initialize();
  dAnim = Get<EDummyAnim>();
}

// An evaded hit rattles the crate too, since only its death is checked here.
void EDummyHitbox::TakeHit(const HitInfor& hit, Vec2 position) {
  EHitBox::TakeHit(hit, position);
  if (!eBase->IsDied) dAnim->Attacked();
}

}  // namespace Vastel
