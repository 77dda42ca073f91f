/*
 * Holds what laid tiles do during a fight. Touch tiles react to colliders that enter and leave,
 * adding a change and taking it back; Tr02 reacts to the first fighter and is despawned. Tr05 and
 * Tr11 instead count down by frame and ask their cell who is there. Data must be set before these
 * run, which Create sees to.
 */
#include "tactics/environment/Tiles.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "combat/fighter/CharacterAttack.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterStats.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "enemies/EBase.h"
#include "engine/content/Fields.h"
#include "tactics/environment/TerrainData.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(Tr01, TerrainBase, barrierTowerMode)
FIELDS(Tr02, TerrainBase)
FIELDS(TouchTile, TerrainBase)
FIELDS(Tr03, TouchTile)
FIELDS(Tr04, TouchTile)
FIELDS(Tr05, TerrainBase)
FIELDS(Tr06, TouchTile)
FIELDS(Tr07, TouchTile)
FIELDS(Tr11, TerrainBase)

namespace {

void Toggle(FloatStat& stat, const std::shared_ptr<StatModifier>& modifier, bool on) {
  if (on) stat.AddModifier(modifier);
  else stat.RemoveModifier(modifier);
}

}  // namespace

void Tr01::SetIcon() {
  const bool tower = RM::Instance()->mode == GameMode::Tower;
  // Outside the tower the picture follows the current zone, where the base class takes icon 0.
  Icon->sprite = tower ? barrierTowerMode : Data->GetIcon(GameRS::Ins()->Conqueror->CZ);
}

void Tr02::TouchBegins(Collider& other) {
  auto* victim = other.Get<CharacterBase>();
  if (!victim) return;
  Data->Show(object->Position());
  if (Container) Container->terrainType = TerrainType::None;
  GameSpawn::Instance()->DespawnTerrain(this);
  // With Stat 0.25 and 410 max HP this is 102: the cast drops the fraction.
  hitInfo.SetInfo(static_cast<int>(Data->Stat * static_cast<float>(victim->statBase->GetMaxHp())), HitType::Skill);
  victim->HitDam(hitInfo);
}

void TouchTile::Initialize() {
  TerrainBase::Initialize();
  // The collider stays off until Active, so nobody is affected while the board is being set up.
  Deactive();
  // Both modifiers were made with strength 0, because the tile's kind is known only once Create
  // has set Data.
  up_->Value = Data->Stat;
  down_->Value = -Data->Stat;
}

void TouchTile::Active() { Need<Collider>()->SetEnabled(true); }
void TouchTile::Deactive() { Need<Collider>()->SetEnabled(false); }

void TouchTile::TouchBegins(Collider& other) {
  auto* fighter = other.Get<CharacterBase>();
  if (!fighter) return;
  Affect(*fighter, /*on=*/true);
  Data->Show(object->Position());
}

void TouchTile::TouchEnds(Collider& other) {
  if (auto* fighter = other.Get<CharacterBase>()) Affect(*fighter, /*on=*/false);
}

void Tr03::Affect(CharacterBase& fighter, bool on) { Toggle(fighter.statBase->aspd, up_, on); }

void Tr04::Affect(CharacterBase& fighter, bool on) {
  // With Stat 0.2, enemies and Raiders get 0.2 and other units -0.2. The same test runs on
  // leaving, so the modifier that was added is the one removed.
  Toggle(fighter.statBase->evasion, Terrain04Data::Sinks(&fighter) ? down_ : up_, on);
}

void Tr06::Affect(CharacterBase& fighter, bool on) { Toggle(fighter.statBase->moveSpeed, up_, on); }

// Takes its strength from the constant, not from Stat, and leaves up_ and down_ unused.
void Tr07::Affect(CharacterBase& fighter, bool on) {
  constexpr float kBonus = 1.5f;  // times its own gain, on top of it
  fighter.attackBase->SetMpGain(kBonus, on);
}

void Tr05::EachFrame() {
  constexpr float kPeriod = 5, kWound = 0.05f;  // seconds; of max HP
  // The countdown stands still outside combat.
  if (!GameManager::Instance()->IsCombating) return;
  if (cd.IsCd()) return cd.Cd();
  cd.StartCd(kPeriod);
  // Shown even when the cell holds no unit.
  Data->Show(object->Position());
  if (UBase* unit = Container->GetU()) unit->healthBase->ChangePercentHp(-kWound, HitType::Skill);
}

void Tr11::Initialize() {
  TerrainBase::Initialize();
  cd.StartCd(1);
}

void Tr11::EachFrame() {
  constexpr float kDrain = 0.01f;  // of max HP
  if (!active) return;
  // Counting before the check lets the tile act in the very frame the countdown ends.
  cd.Cd();
  if (cd.IsCd()) return;
  cd.StartCd(1);
  // The countdown has already been restarted, so whoever steps on an empty tile waits only for the
  // rest of that second.
  if (Container->Empty()) return;
  Data->Show(object->Position());
  if (UBase* unit = Container->GetU()) unit->healthBase->ChangePercentHp(-kDrain, HitType::BaseEnemy);
  else if (EBase* enemy = Container->ForceGetE()) enemy->healthBase->ChangePercentHp(kDrain, HitType::Heal);
}

}  // namespace Vastel
