#pragma once
#include <string_view>
#include <vector>

#include "combat/fighter/CharacterBase.h"
#include "combat/shots/AreaObjects.h"
#include "combat/shots/BulletBase.h"
#include "framework/core/PoolManager.h"

namespace Vastel {

class DummyBase;
class ShipBase;
class TerrainBase;
class UBase;

// Everything that lives in a battle: fighters, tiles, shots and effects are taken from their pools here and given back
// here. Its lists change whenever a fighter is hit, spawned or removed: walk them by index from the end, or copy what
// you need first.
class GameSpawn : public SingletonBind<GameSpawn> {
 public:
  Ref<SceneObject> unitContainer, dummyContainer, enemyContainer, bulletContainer;
  std::vector<Ref<UBase>> units;  // on the tray or the board, living or dead
  std::vector<Ref<DummyBase>> dummy;
  std::vector<Ref<CharacterBase>> enemies;  // also units that fight on their side
  std::vector<Ref<TerrainBase>> trs;
  std::vector<Ref<BulletBase>> bullets;
  std::vector<Ref<Particles>> effectExplosions;
  std::vector<Ref<Explosioner>> objectExplosioners;
  Ref<ShipBase> ship;
  bool isBlockSpawn = false;  // the battle is over: every spawn answers null
  bool Applied = false;       // the units are back on their cells after a wave

  // Each answers null when nothing may be spawned or the template is missing.
  template <class T>
  T* SpawnUnit(T* prefab, Vec2 position) {
    return Keep(Take(prefab, unitContainer, position), &GameSpawn::AddUnit);
  }
  template <class T>
  T* SpawnEnemy(T* prefab, Vec2 position) {
    return Keep(Take(prefab, enemyContainer, position, "Add Enemy Null"), &GameSpawn::AddEnemy);
  }
  template <class T>
  T* SpawnBullet(T* prefab, Vec2 position) {
    return Keep(Take(prefab, bulletContainer, position), &GameSpawn::AddBullet);
  }
  template <class T>
  T* SpawnExplosion(T* prefab, Vec2 position) {
    return Keep(Take(prefab, bulletContainer, position), &GameSpawn::AddExplosion);
  }
  DummyBase* SpawnDummy(DummyBase* prefab, Vec2 position);
  TerrainBase* SpawnTerrain(TerrainBase* prefab, Vec2 position);
  Particles* SpawnEffectExplosion(Particles* effect, Vec2 position);
  // Scattered over a disc, one every `delta` seconds.
  void SpawnEffectExplosions(Particles* effect, Vec2 position, int number, float radius, float delta);
  // Among the enemies, but in no list and from no pool.
  template <class T>
  T* Instantiate(const char* name) {
    auto* made = new SceneObject(name);
    made->SetParent(enemyContainer);
    return made->Add<T>();
  }

  void DespawnEnemy(CharacterBase* enemy, bool deploy);
  void RemoveEnemy(CharacterBase* enemy, bool deploy);
  void RemoveEnemyFromList(CharacterBase* enemy);
  void DespawnUnit(UBase* unit, bool deploy);  // stays in the list: it comes back after the wave
  void RemoveUnit(UBase* unit, bool deploy);
  void RemoveDummy(DummyBase* unit, bool deploy);
  void DespawnTerrain(TerrainBase* terrain);
  void RemoveBullet(BulletBase* bullet);
  void DespawnExplosion(Explosioner* explosion);
  void DeSpawnEffectExplosion(Particles* effect);

  void DespawnAllMonster();
  void DeactiveAllUnit();
  void DeactiveAllDummy();
  void DespawnAllBullet();
  void DespawnAllEnemyBullet();
  void DespawnAllUnit();
  void RemoveAllUnit();
  void DespawnAllDummy();
  void DespawnAllEffectExplosion();
  void DespawnAllExplosion();
  void DeSpawnAll();
  void DespawnEndSeason() { isBlockSpawn = true; }
  void Destroy() { StopRoutines(); }

  void WhenStarted() override { Initialize(); }
  void Initialize();
  void StartWave();
  void EndWave(bool isWin);
  void ReturnUnits(bool isWin);  // some time later

  int EnemyCount() const { return static_cast<int>(enemies.size()); }
  int EnemyUsingCount() const;  // living ones
  int UnitCount();
  int UnitUsingCount();            // who can fight for the player
  int UnitUsingSlotCount();        // who takes a slot, as shown
  int UnitUsingNotForeignCount();  // the same, as tested when a unit is placed
  CharacterBase* GetRandomEnemy(bool isFake = false);
  CharacterBase* GetRandomUnitUsing(bool isFake = false);
  CharacterBase* GetUnitUsingHpLeast(bool isFake = false);
  CharacterBase* GetUnitUsingHpLeastNotMe(CharacterBase* me);
  CharacterBase* GetEnemyHpLeast(bool isFake = false);
  CharacterBase* GetUnitUsingConnectable(CharacterBase* owner, bool isFake);

 private:
  template <class T>
  T* Take(T* prefab, SceneObject* parent, Vec2 position, std::string_view complaint = {}) {
    if (isBlockSpawn) return nullptr;
    T* copy = prefab ? Pool::Spawn(prefab, parent, position) : nullptr;
    if (!copy && !complaint.empty()) Logs::LogError(std::string(complaint), /*forceLog=*/true);
    return copy;
  }
  template <class T, class Base>
  T* Keep(T* made, void (GameSpawn::*add)(Base*)) {
    if (made) (this->*add)(made);
    return made;
  }
  void AddUnit(UBase* unit);
  void AddEnemy(CharacterBase* enemy);
  void AddBullet(BulletBase* bullet);
  void AddExplosion(Explosioner* explosion);
  void AddDummy(DummyBase* made);
  void AddTerrain(TerrainBase* terrain);
  void AddEffect(Particles* effect);

  Routine Burst(Ref<Particles> effect, Vec2 position, int number, float radius, float delta);
  void ReSort();
  void ActionPreStartWave();
  void JumpAhead(UBase* unit);
  Routine IEActiveMonster();
  void PutToRest(UBase* unit);

  RoutineRef waking_;
};

}  // namespace Vastel
