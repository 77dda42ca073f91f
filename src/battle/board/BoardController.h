#pragma once
#include <array>
#include <string>

#include "engine/draw/Visuals.h"
#include "framework/core/Singleton.h"

namespace Vastel {

class BackgroundHitBox;
class BreakLifeView;
class CharacterBase;
class SellBoardController;
class TopBoardController;

// The board: 11 rows from the player's end to the far one, 5 lanes from left to right.
class BoardController : public SingletonBind<BoardController> {
 public:
  static constexpr int MaxX = 11, MaxY = 5;  // rows and lanes; Constant names them the other way round

  Ref<SceneObject> container;  // of the 55 cells, row 0 first
  Optional<Text> txtSlot;
  Optional<BreakLifeView> breakLife;
  Optional<SellBoardController> SellBoard;
  Optional<TopBoardController> TopBoard;
  std::array<std::array<Ref<BackgroundHitBox>, MaxY>, MaxX> Grids;  // [row][lane]

  void OnAwake() override;
  void Init();
  BackgroundHitBox* Cell(int row, int lane) const;  // null outside the board
  BackgroundHitBox* FreeIn(int row) const;          // the free cell nearest to the middle; null when the row is full
  void StartWave();
  void ChangeBoardCollisionState(bool status);
  void EndWave();
  void UnEquipAll();
  void ResetData();
  void Refresh();
  void BreakLife(int index);
  void UpdateSlotValue(const std::string& value);

  CharacterBase* FindETarget(int sourceX, int sourceY);  // of a unit
  CharacterBase* FindUTarget(int sourceX, int sourceY);  // of an enemy
  // The next cell of a fighter on its way to its target; its own cell when it should stay.
  BackgroundHitBox* GetUDirectMove(CharacterBase* unit, CharacterBase* target);
  BackgroundHitBox* GetEDirectMove(CharacterBase* enemy, CharacterBase* target);
  // The same from cell to cell, for either side alike.
  BackgroundHitBox* GetUDirectMove(int oriX, int oriY, int desX, int desY);
  BackgroundHitBox* GetEDirectMove(int oriX, int oriY, int desX, int desY);
  BackgroundHitBox* GetFreePosAroundTarget(int x, int y);
  BackgroundHitBox* GetFreePosAroundTarget(int x, int y, int originX);  // in that row if possible
  BackgroundHitBox* GetEndPos(int posY);                                // where a stealth unit lands
};

}  // namespace Vastel
