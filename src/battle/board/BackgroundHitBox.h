#pragma once
#include <vector>

#include "combat/fighter/CharacterBase.h"
#include "engine/draw/Visuals.h"

namespace engine {
class Collider;
}

namespace Vastel {

class EBase;
class TerrainBase;
class UBase;
enum class TerrainType;

// One cell of the board: what stands on it, its tile and its neighbours. Only SetOwner puts something onto the board.
class BackgroundHitBox : public Component {
 public:
  LifeRef<SceneObject> owner;               // a fighter, a dummy or a block; one that is not active no longer counts
  CharacterBase* fighter = nullptr;         // the owner as a fighter, while there is one: spares the search on it
  bool Locked = false;                      // a block stands here
  int PosX = 0;                             // row, 0 at the player's end
  int PosY = 0;                             // lane, 0 on the left
  std::vector<Ref<BackgroundHitBox>> Edge;  // its neighbours: up, down, right, left, then the diagonals alike
  TerrainType terrainType{};
  Optional<Image> guide;
  Ref<engine::Collider> Collider;

  void WhenCreated() override;
  void SetOwner(SceneObject* newOwner, bool force = false);
  bool Empty() const { return !Locked && !(owner && owner->IsActive()); }
  bool CanGetUnit() const;
  bool CanGetEnemy() const;
  bool CanGetTerrain() const;
  bool IsBlock() const;
  TerrainBase* GetTerrain() const;
  UBase* GetU() const;  // never one of the other side
  EBase* ForceGetE() const;
  CharacterBase* GetE(bool isFake) const;  // the opponent of an attacker
  void HitU(const HitInfor& hit);
  void HitE(const HitInfor& hit);
  void HitUStun(const HitInfor& hit, float stunTime);
  void HitEStun(const HitInfor& hit, float stunTime);
  void ActiveCollider(bool status);
  void Refresh();
  void UnEquip();
  void RemoveTerrain();  // takes what its tile does from the fighter; the tile stays
  void EndWave();
  void SetData(int row, int lane);
  void TurnGuide();
  void TurnOffGuide();
  Vec2 GetInfoBoardPos() const;  // where the board about its fighter opens
  Vec2 Place() const;            // its middle in the world

 private:
  template <class T>
  T* As() const {
    return dynamic_cast<T*>(owner ? fighter : nullptr);
  }
};

}  // namespace Vastel
