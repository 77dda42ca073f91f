/*
 * Runs the once-a-second clock of a campaign fight and what hangs on it. Apply remembers the zone
 * and starts its weather, which may register callbacks here; StartWave lets the clock run, and
 * EachFrame counts seconds and calls the lists whose period is due. Electric tiles only put
 * fighters on the two lists, and Discharge acts on them in the fifth second. EndWave sets the
 * count back, so each wave has its own discharge.
 */
#include "tactics/environment/EnviromentSystem.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/flow/GameManager.h"
#include "combat/fighter/CharacterBase.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "combat/fighter/StatusEffects.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "tactics/environment/TerrainData.h"
#include "tactics/environment/WeatherData.h"

namespace Vastel {

FIELDS(EnviromentSystem, Component)

namespace {

bool InCampaign() { return RM::Instance()->mode == GameMode::Story; }

// Drops dead references along with the character, so the lists do not fill up with fighters that
// are gone.
void Unlist(std::vector<LifeRef<CharacterBase>>& list, CharacterBase* character) {
  std::erase_if(list, [character](const auto& listed) { return !listed || listed.get() == character; });
}

}  // namespace

void EnviromentSystem::Apply() {
  if (!InCampaign()) return;
  // Kept in a member so that Remove takes away the weather of this zone even if CZ has changed
  // since.
  cz = GameRS::Ins()->Conqueror->CZ;
  Weather->Apply(cz);
  time = 0;
}

void EnviromentSystem::Remove() {
  if (InCampaign()) Weather->Remove(cz);
}

void EnviromentSystem::StartWave() {
  active = true;
  // The first second is counted only after it has fully passed.
  cd.StartCd(1);
  if (WeatherItemData* weather = Weather->GetItem(cz)) weather->PlaySound();
}

// The units stay listed: after a lost wave they are back before their tile is.
void EnviromentSystem::EndWave() {
  active = false;
  time = 0;
  characterRecovery.clear();
}

void EnviromentSystem::EachFrame() {
  constexpr int kDischarge = 5;  // second of the fight
  if (!active || !InCampaign() || !GameManager::Instance()->IsCombating) return;
  if (cd.IsCd()) return cd.Cd();
  cd.StartCd(1);
  time++;
  // Period 4 is called at seconds 4, 8, 12 and so on. AddActionRuntime accepts a period of 0, so
  // the check must stay ahead of the modulo, which would divide by zero.
  for (auto& [period, actions] : actionRuntime)
    if (period > 0 && time % period == 0) actions();
  if (time == kDischarge) Discharge();
}

void EnviromentSystem::Discharge() {
  constexpr float kStun = 3, kHeal = 0.3f;  // seconds; of max HP
  const TerrainItemData* tile = Terrain->GetItem(TerrainType::ElectricTile);
  for (CharacterBase* unit : characterFrozen) {
    if (!unit || !unit->Fights()) continue;
    // The list of units outlives a wave, so an entry may be out of date: only a unit whose origin
    // cell is electric now is stunned. Enemies need no such test, since EndWave empties their
    // list.
    const BackgroundHitBox* home =
        BoardController::Instance()->Cell(unit->hitboxBase->originX, unit->hitboxBase->originY);
    if (home->terrainType != TerrainType::ElectricTile) continue;
    unit->AddStatusEffect(StatusEffectType::Stun1, kStun, 1, 1);
    if (tile) tile->Show(unit->object->Position());
  }
  for (CharacterBase* enemy : characterRecovery) {
    if (!enemy || enemy->IsDied) continue;
    enemy->healthBase->ChangePercentHp(kHeal, HitType::Heal);
    if (tile) tile->Show(enemy->object->Position());
  }
}

void EnviromentSystem::InvokeAfterSpawn() {
  if (InCampaign()) actionAfterSpawn();
}

void EnviromentSystem::AddActionRuntime(int period, Callback<> action) {
  constexpr int kLongest = 100;
  // A period outside 0 to 100 is dropped without notice, and its action with it.
  if (period >= 0 && period <= kLongest) actionRuntime[period].Add(std::move(action));
}

void EnviromentSystem::AddFrozenCharacter(CharacterBase* character) {
  // Taking the character out first keeps it listed once; listed twice, it would be stunned twice
  // in one discharge.
  Unlist(characterFrozen, character);
  characterFrozen.push_back(character);
}

void EnviromentSystem::AddRecoveryCharacter(CharacterBase* character) {
  Unlist(characterRecovery, character);
  characterRecovery.push_back(character);
}

void EnviromentSystem::RemoveFrozenCharacter(CharacterBase* character) { Unlist(characterFrozen, character); }
void EnviromentSystem::RemoveRecoveryCharacter(CharacterBase* character) { Unlist(characterRecovery, character); }
void EnviromentSystem::ApplyTerrain(CharacterBase* owner, TerrainType type) { Terrain->Apply(owner, type); }
void EnviromentSystem::RemoveTerrain(CharacterBase* owner, TerrainType type) { Terrain->Remove(owner, type); }

}  // namespace Vastel
