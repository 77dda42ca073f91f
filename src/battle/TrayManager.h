#pragma once
#include <vector>

#include "framework/Singleton.h"

namespace Vastel {

class BackgroundHitBox;
class UBase;

// One place of the tray.
class TraySlotView : public Component {
 public:
  int Index = 0;
  bool IsEquiped = false;
  LifeRef<UBase> target;

  void SetTarget(UBase* unit);
  void Refresh();
  Vec2 GetInfoBoardPos() const;
};

// The bench below the board where bought units wait, and the automatic way from there onto the board.
class TrayManager : public SingletonBind<TrayManager> {
 public:
  std::vector<Ref<TraySlotView>> trays;
  bool isFullWhenAdd = false;  // the last unit found no place

  bool Trayable() const;
  bool None() const;
  bool IsFull() const { return !Trayable(); }
  void AddTarget(UBase* unit, bool isFullSlot);
  void AddPos(UBase* unit, int index);
  void RemoveTarget(UBase* unit);
  void Refresh();
  UBase* GetU();
  int GetRow(int uid);                  // the row that suits a card's class
  BackgroundHitBox* GetBacks(int row);  // a free cell there or near; null when the player's rows are full
  bool Fill(UBase* unit);
  void AutoFill();
  void AutoSetup();
  void ResetData();

 private:
  void PutOnBoard(UBase* unit, BackgroundHitBox* cell);
};

}  // namespace Vastel
