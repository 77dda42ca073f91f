/*
 * Takes what lives in a battle from its pool, keeps it in one list for each kind and gives it
 * back. A spawn runs through Take, Keep and an Add method. Most removals drop the entry from its
 * list, end the object and recycle it, while DespawnUnit only hides a unit. StartWave orders the
 * fighters, notes their home cells and wakes them in a routine. EndWave stops that routine, clears
 * enemies, tiles and bullets and puts the rest to sleep. ReturnUnits must come after it and puts
 * the units back on the cells noted at the start.
 */
#include "battle/flow/GameSpawn.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/EnemySpawnMechanic.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/screens/GamePlayUI.h"
#include "combat/fighter/CharacterHealth.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardData.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/Constant.h"
#include "framework/core/RandomHelper.h"
#include "framework/core/Yielder.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/TerrainBase.h"
#include "units/DummyBase.h"
#include "units/UMove.h"

namespace Vastel {

FIELDS(GameSpawn, Component, unitContainer, dummyContainer, enemyContainer, bulletContainer)

namespace {
// Answers whether it was there.
template <class List, class T>
bool Drop(List& list, T* item) {
  // Compares addresses only and takes out the first match, so the item itself is not touched here.
  auto found = std::find_if(list.begin(), list.end(), [item](auto& each) { return each.get() == item; });
  if (found == list.end()) return false;
  list.erase(found);
  return true;
}

template <class List>
void DropMissing(List& list) {
  // Loops that test for nothing, such as those in ReSort over the enemies and in DeactiveAllDummy,
  // rely on this having run just before.
  std::erase_if(list, [](auto& each) { return !each; });
}

// From the last to the first, while the calls change the list.
template <class List, class F>
void FromLast(List& list, F call) {
  // The index is cut back to the size after each call. With five entries, a call on index 4 that
  // takes out three leaves two, so i becomes min(4, 2) = 2 and index 1 is next. Entries added at
  // the end meanwhile are not visited.
  for (size_t i = list.size(); i > 0; i = std::min(i - 1, list.size()))
    if (auto* item = list[i - 1].get()) call(item);
}

template <class List, class F>
CharacterBase* RandomOf(const List& list, F fits) {
  // The first pass counts those that fit, the second walks to the chosen one, so no copy of the
  // list is needed. None that fits answers null.
  auto count = std::count_if(list.begin(), list.end(), fits);
  if (count == 0) return nullptr;
  int skip = RandomHelper::Range(0, static_cast<int>(count));
  // skip goes down only for those that fit, because fits() is asked first. With skip at 1, the
  // first that fits is passed over and the second is answered.
  for (auto& each : list)
    if (fits(each) && skip-- == 0) return each;
  return nullptr;
}

template <class List, class F>
CharacterBase* WeakestOf(const List& list, F fits) {
  CharacterBase* weakest = nullptr;
  float least = 2;  // above every ratio
  // fits() has to refuse null, since the health is read right after it. The comparison is strict,
  // so among equals the first in the list wins: ratios 0.5, 0.2, 0.2 answer the second.
  for (auto& each : list)
    if (fits(each) && each->healthBase->Ratio() < least) {
      weakest = each;
      least = each->healthBase->Ratio();
    }
  return weakest;
}

// Says nothing about being alive: a fallen unit that holds its cell still counts, and ReturnUnits
// depends on that.
bool OnBoard(const UBase* unit) { return unit && unit->isUsing; }
bool CanHelp(const UBase* unit) { return unit && unit->Fights() && !unit->IsNoninteractive; }
bool Living(const CharacterBase* fighter) { return fighter && !fighter->IsDied; }
}  // namespace

void GameSpawn::Initialize() {
  isBlockSpawn = false;
  ship = World::FindActive<ShipBase>();
  // Without an active ship the board gets no breakLife either, for that view is looked up under
  // the ship's parent.
  if (!ship) return;
  ship->Initialize();
  BoardController::Instance()->breakLife = ship->object->parent()->GetInChildren<BreakLifeView>();
}

// Listed first, told second: whatever OnSpawned() sets off already finds and counts the unit.
// Enemies and dummies follow the same order.
void GameSpawn::AddUnit(UBase* unit) {
  units.push_back(unit);
  unit->OnSpawned();
}

void GameSpawn::AddEnemy(CharacterBase* enemy) {
  enemies.push_back(enemy);
  enemy->OnSpawned();
}

// The other way round than for fighters: a bullet is set up before a walk over the list can meet
// it. Explosions and tiles do the same.
void GameSpawn::AddBullet(BulletBase* bullet) {
  bullet->Initalize();
  bullets.push_back(bullet);
}

void GameSpawn::AddExplosion(Explosioner* explosion) {
  explosion->Initialize();
  objectExplosioners.push_back(explosion);
}

void GameSpawn::AddDummy(DummyBase* made) {
  dummy.push_back(made);
  made->OnSpawned();
}

void GameSpawn::AddTerrain(TerrainBase* terrain) {
  terrain->Create();
  trs.push_back(terrain);
}

void GameSpawn::AddEffect(Particles* effect) {
  // An effect with playOnEnable is left to start by itself.
  if (!effect->playOnEnable) effect->Play();
  effectExplosions.push_back(effect);
}

DummyBase* GameSpawn::SpawnDummy(DummyBase* prefab, Vec2 position) {
  return Keep(Take(prefab, dummyContainer, position, "Add Dummy Null"), &GameSpawn::AddDummy);
}

TerrainBase* GameSpawn::SpawnTerrain(TerrainBase* prefab, Vec2 position) {
  return Keep(Take(prefab, enemyContainer, position, "Add Terrain Null"), &GameSpawn::AddTerrain);
}

Particles* GameSpawn::SpawnEffectExplosion(Particles* effect, Vec2 position) {
  return Keep(Take(effect, nullptr, position), &GameSpawn::AddEffect);
}

void GameSpawn::SpawnEffectExplosions(Particles* effect, Vec2 position, int number, float radius, float delta) {
  Start(Burst(effect, position, number, radius, delta));
}

Routine GameSpawn::Burst(Ref<Particles> effect, Vec2 position, int number, float radius, float delta) {
  // The block is asked again in each round, so a burst that is under way ends with the battle.
  // Three effects with a delta of 0.2 come at 0, 0.2 and 0.4 seconds; a number of zero or less
  // makes none.
  for (; number > 0 && !isBlockSpawn; number--) {
    SpawnEffectExplosion(effect, position + RandomHelper::InsideCircle(radius));
    co_await Yielder::Wait(delta);
  }
}

// An enemy is off the list before it tells of its death: whoever counts then must not find it.
void GameSpawn::DespawnEnemy(CharacterBase* enemy, bool deploy) {
  RemoveEnemyFromList(enemy);
  enemy->Unbinding();
  enemy->Destroy(deploy);
  Pool::Recycle(enemy);
}

// Keeps the order of DespawnEnemy, list first and Destroy() second, but does not call Unbinding().
void GameSpawn::RemoveEnemy(CharacterBase* enemy, bool deploy) {
  RemoveEnemyFromList(enemy);
  enemy->Destroy(deploy);
  Pool::Recycle(enemy);
}

void GameSpawn::RemoveEnemyFromList(CharacterBase* enemy) { Drop(enemies, enemy); }

void GameSpawn::DespawnUnit(UBase* unit, bool deploy) {
  if (!unit) return;
  unit->Destroy(deploy);
  unit->object->SetActive(false);
}

void GameSpawn::RemoveUnit(UBase* unit, bool deploy) {
  Drop(units, unit);
  unit->Destroy(deploy);
  Pool::Recycle(unit);
}

void GameSpawn::RemoveDummy(DummyBase* unit, bool deploy) {
  Drop(dummy, unit);
  unit->Destroy(deploy);
  Pool::Recycle(unit);
}

void GameSpawn::DespawnTerrain(TerrainBase* terrain) {
  Drop(trs, terrain);
  terrain->Deactive();
  terrain->Destroy();
  Pool::Recycle(terrain);
}

void GameSpawn::RemoveBullet(BulletBase* bullet) {
  // Only a bullet that was still listed is recycled. A second call for the same one, say from two
  // hits, does nothing, so it cannot enter the pool twice.
  if (bullet && Drop(bullets, bullet)) Pool::Recycle(bullet);
}

void GameSpawn::DespawnExplosion(Explosioner* explosion) {
  if (!explosion || !Drop(objectExplosioners, explosion)) return;
  explosion->Destroyed();
  Pool::Recycle(explosion);
}

void GameSpawn::DeSpawnEffectExplosion(Particles* effect) {
  if (!effect) return;
  Drop(effectExplosions, effect);
  effect->Stop(/*clear=*/true);
  Pool::Recycle(effect);
}

void GameSpawn::DespawnAllMonster() {
  FromLast(enemies, [this](CharacterBase* enemy) { DespawnEnemy(enemy, /*deploy=*/true); });
  // The calls above take out what they are given. This drops the empty entries, which FromLast
  // passes over.
  enemies.clear();
  FromLast(trs, [this](TerrainBase* terrain) { DespawnTerrain(terrain); });
  trs.clear();
}

// One that fails must not keep the others awake.
void GameSpawn::DeactiveAllUnit() {
  FromLast(units, [this](UBase* unit) {
    // Chosen before the call, because PutToRest gives a child back to its pool and the unit should
    // not be read after that.
    const char* complaint = unit->IsChild ? "Despawn Unit" : "DeactiveAllUnit error";
    Callback<UBase*>(this, &GameSpawn::PutToRest).Try(complaint, unit);
  });
  DropMissing(units);
}

void GameSpawn::PutToRest(UBase* unit) {
  // A child lasts for one wave only. The others keep their place in the list and wait for
  // ReturnUnits.
  if (unit->IsChild) return RemoveUnit(unit, /*deploy=*/true);
  unit->IsActivated = false;
  unit->Unbinding();
}

void GameSpawn::DeactiveAllDummy() {
  DropMissing(dummy);
  for (DummyBase* each : dummy) {
    each->IsActivated = false;
    each->Unbinding();
  }
}

void GameSpawn::DespawnAllBullet() {
  FromLast(bullets, [this](BulletBase* bullet) { RemoveBullet(bullet); });
  bullets.clear();
}

void GameSpawn::DespawnAllEnemyBullet() {
  FromLast(bullets, [this](BulletBase* bullet) {
    // Shots with other tags fly on, which is why the list is not cleared at the end as in
    // DespawnAllBullet.
    if (bullet->object->tag == GameTag::Bullet || bullet->object->tag == GameTag::EnemyBullet) RemoveBullet(bullet);
  });
}

// Two walks: DespawnUnit leaves the units listed, so all of them are ended before the first one
// goes back to its pool.
void GameSpawn::DespawnAllUnit() {
  FromLast(units, [this](UBase* unit) { DespawnUnit(unit, /*deploy=*/true); });
  RemoveAllUnit();
}

// Recycles without Destroy(), so a caller that needs the units ended has to do that first, as
// DespawnAllUnit does.
void GameSpawn::RemoveAllUnit() {
  FromLast(units, [](UBase* unit) { Pool::Recycle(unit); });
  units.clear();
}

void GameSpawn::DespawnAllDummy() {
  FromLast(dummy, [this](DummyBase* each) { RemoveDummy(each, /*deploy=*/true); });
  dummy.clear();
}

void GameSpawn::DespawnAllEffectExplosion() {
  FromLast(effectExplosions, [this](Particles* effect) { DeSpawnEffectExplosion(effect); });
  effectExplosions.clear();
}

void GameSpawn::DespawnAllExplosion() {
  FromLast(objectExplosioners, [this](Explosioner* explosion) { DespawnExplosion(explosion); });
  objectExplosioners.clear();
}

void GameSpawn::DeSpawnAll() {
  // First of all, since from here on Take answers null: nothing that is set off by the removals
  // below can fill the lists again.
  DespawnEndSeason();
  // Otherwise the routine could go on to wake fighters while they are being cleared away.
  waking_.Stop();
  DespawnAllMonster();
  DespawnAllUnit();
  DespawnAllBullet();
  DespawnAllEffectExplosion();
  DespawnAllExplosion();
}

void GameSpawn::StartWave() {
  // Must come before the routine starts, which wakes the fighters in the order of the lists.
  ReSort();
  ActionPreStartWave();
  waking_ = Start(IEActiveMonster());
}

// Who wakes first: on each side those at the front. Exchanges, not a sort: those on the tray keep their places.
void GameSpawn::ReSort() {
  // Units A at x 1, T on the tray and B at x 3 become B, T, A: T is skipped as a partner and stays
  // second. With equal x the smaller y goes first. If units[i] is on the tray, the inner loop ends
  // at once.
  for (size_t i = 0; i < units.size(); i++)
    for (size_t j = i + 1; j < units.size() && OnBoard(units[i]); j++) {
      if (!OnBoard(units[j])) continue;
      auto *first = units[i]->hitboxBase, *later = units[j]->hitboxBase;
      bool inFront = later->PositionX > first->PositionX ||
                     (later->PositionX == first->PositionX && later->PositionY < first->PositionY);
      if (inFront) std::swap(units[i], units[j]);
    }
  // The loops below read each hitbox without a test. For enemies the front is the smallest x, the
  // opposite of the units.
  DropMissing(enemies);
  for (size_t i = 0; i < enemies.size(); i++)
    for (size_t j = i + 1; j < enemies.size(); j++)
      if (enemies[j]->hitboxBase->PositionX < enemies[i]->hitboxBase->PositionX) std::swap(enemies[i], enemies[j]);
}

void GameSpawn::ActionPreStartWave() {
  for (UBase* unit : units) {
    if (!OnBoard(unit)) continue;
    // Noted before JumpAhead, so that ReturnUnits leads a stealth unit back to where the player
    // put it and not to the cell it jumped to.
    unit->hitboxBase->SetOriginPos();
    if (unit->data && unit->data->Cclass() == CClass::Stealth) JumpAhead(unit);
  }
  for (DummyBase* each : dummy)
    if (each) each->hitboxBase->SetOriginPos();
}

// A stealth unit takes its cell behind the enemies at once, so that no other one lands there, and jumps a little later.
// Its home cell stays its own.
void GameSpawn::JumpAhead(UBase* unit) {
  BackgroundHitBox* target = BoardController::Instance()->GetEndPos(unit->hitboxBase->PositionY);
  // No cell to jump to: the unit stays where it is, and its movement has not been locked yet.
  if (!target) return;
  unit->Move->LockMove(true);
  target->SetOwner(unit->object);
  Vec2 place = target->Place();
  // The lock has to be lifted on both ways out. If the wave is over after the 1.5 seconds, the
  // unit is freed without a jump; otherwise it is freed when the 0.3 seconds of the move are done.
  After(1.5f, unit, {unit, [unit, place] {
                       if (!GameManager::Instance()->IsCombating) return unit->Move->LockMove(false);
                       Move(unit->object, place, 0.3f).Then({unit, [unit] { unit->Move->LockMove(false); }});
                     }});
}

Routine GameSpawn::IEActiveMonster() {
  TacticSystem::Instance()->Apply();
  co_await Yielder::Wait(0.7f);
  // A copy, because the lists change while this routine waits between frames. Enemies come first,
  // and foes marks where they end: with three enemies, indexes 0 to 2 are theirs and the player's
  // side begins at 3.
  std::vector<LifeRef<CharacterBase>> sleeping(enemies.begin(), enemies.end());
  const size_t foes = sleeping.size();
  std::copy_if(units.begin(), units.end(), std::back_inserter(sleeping), OnBoard);
  std::copy_if(dummy.rbegin(), dummy.rend(), std::back_inserter(sleeping), OnBoard);
  for (size_t i = 0; i < sleeping.size(); i++) {
    // A short lead for the enemies. It comes once, and not at all when nobody on the player's side
    // is on the board.
    if (i == foes) co_await Yielder::Wait(0.1f);
    if (!Living(sleeping[i])) continue;
    co_await NextFrame();
    // Asked again, since the fighter may have died or gone during the frame just waited for.
    if (!Living(sleeping[i])) continue;
    sleeping[i]->Active();
    // The side is told by the index and not by the type, because units that fight for the enemies
    // stand in their list too.
    sleeping[i]->object->SetParent(i < foes ? enemyContainer : sleeping[i]->isDummy ? dummyContainer : unitContainer);
  }
  FromLast(trs, [](TerrainBase* terrain) { terrain->Active(); });
}

void GameSpawn::EndWave(bool isWin) {
  Applied = false;
  // Before anything is put to sleep, or the routine could wake it again.
  waking_.Stop();
  DespawnAllMonster();
  DeactiveAllDummy();
  DeactiveAllUnit();
  // Comes last, so that a bullet fired during the steps above is cleared as well.
  DespawnAllBullet();
}

void GameSpawn::ReturnUnits(bool isWin) {
  // After the end of the battle Applied stays false and nobody comes back.
  if (isBlockSpawn) return;
  GameManager& battle = *GameManager::Instance();
  const bool respawnable = battle.controller->Respawnable();
  auto comeBack = [respawnable](UBase* unit) {
    // The controller decides whether the fallen return. If not, they stay in the list, dead, while
    // the living are still reset and put back.
    if (unit->IsDied && !respawnable) return;
    unit->IsDied = false;
    unit->Respawn(/*force=*/false);
    if (unit->isUsing) unit->hitboxBase->ApplyOriginPosition();
  };
  // By index with the size read anew, since Respawn() may change the list under the loop.
  for (size_t i = 0; i < units.size(); i++)
    if (OnBoard(units[i]) && !units[i]->IsChild) comeBack(units[i]);
  for (size_t i = 0; i < dummy.size(); i++)
    if (dummy[i]) comeBack(dummy[i]);
  if (GamePlayUI* screen = GamePlayUI::Current()) screen->UpdateUISlot(/*force=*/true);
  if (!isWin) battle.ESM->SpawnObstacle();  // the same wave comes again
  // Set only when all are back, so whoever waits for it finds the final places.
  Applied = true;
}

int GameSpawn::EnemyUsingCount() const {
  return static_cast<int>(std::count_if(enemies.begin(), enemies.end(), Living));
}

int GameSpawn::UnitCount() {
  DropMissing(units);
  return static_cast<int>(units.size());
}

int GameSpawn::UnitUsingCount() {
  // Cleaning the list is the reason why this count and its neighbours are not const.
  DropMissing(units);
  return static_cast<int>(
      std::count_if(units.begin(), units.end(), [](UBase* unit) { return CanHelp(unit) && unit->object->IsActive(); }));
}

int GameSpawn::UnitUsingSlotCount() {
  DropMissing(units);
  return static_cast<int>(std::count_if(units.begin(), units.end(), [](UBase* unit) {
    return CanHelp(unit) && unit->IsSlotable && unit->object->IsActive();
  }));
}

// Differs from the count above in two tests: noninteractive units are counted too, and
// activeSelf() is asked instead of IsActive().
int GameSpawn::UnitUsingNotForeignCount() {
  DropMissing(units);
  return static_cast<int>(std::count_if(units.begin(), units.end(), [](UBase* unit) {
    return unit && unit->Fights() && unit->IsSlotable && unit->object->activeSelf();
  }));
}

// isFake swaps the sides. The inner call leaves its own isFake at false, so the swap happens once
// and the two methods cannot call each other for ever.
CharacterBase* GameSpawn::GetRandomEnemy(bool isFake) {
  if (isFake) return GetRandomUnitUsing();
  return RandomOf(enemies, [](CharacterBase* enemy) { return enemy != nullptr; });
}

CharacterBase* GameSpawn::GetRandomUnitUsing(bool isFake) {
  return isFake ? GetRandomEnemy() : RandomOf(units, CanHelp);
}

CharacterBase* GameSpawn::GetUnitUsingHpLeast(bool isFake) {
  return isFake ? GetEnemyHpLeast() : WeakestOf(units, CanHelp);
}

CharacterBase* GameSpawn::GetUnitUsingHpLeastNotMe(CharacterBase* me) {
  return WeakestOf(units, [me](UBase* unit) { return CanHelp(unit) && unit != me; });
}

CharacterBase* GameSpawn::GetEnemyHpLeast(bool isFake) {
  if (isFake) return GetUnitUsingHpLeast();
  return enemies.size() == 1 ? enemies[0].get() : WeakestOf(enemies, Living);
}

// An ally that is not linked yet: the weakest one, else whom chance finds.
CharacterBase* GameSpawn::GetUnitUsingConnectable(CharacterBase* owner, bool isFake) {
  // A link needs two: with fewer on that side there is nobody but the owner.
  if ((isFake ? enemies.size() : std::count_if(units.begin(), units.end(), CanHelp)) < 2) return nullptr;
  CharacterBase* ally = isFake ? GetEnemyHpLeast() : GetUnitUsingHpLeastNotMe(owner);
  // Three tries test the weakest and two random picks, eleven test the weakest and ten. The pick
  // made in the last round is not tested, so null does not prove that no free ally is left.
  for (int tries = isFake ? 11 : 3; tries > 0; tries--) {
    // Chance may find the owner itself, or the same one again. A missing ally ends the search with
    // null.
    if (!ally || (ally != owner && !ally->hitboxBase->connecting)) return ally;
    ally = isFake ? GetRandomEnemy() : GetRandomUnitUsing();
  }
  return nullptr;
}

}  // namespace Vastel
