#pragma once
#include <vector>

#include "framework/core/Singleton.h"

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
  Ref<SceneObject> sellBoard;
  Ref<SceneObject> cover;  // lies on the tray during a fight

  void OnAwake() override;
  bool Trayable() const { return FreeSlot() != nullptr; }
  bool None() const;
  bool IsFull() const { return !Trayable(); }
  void AddTarget(UBase* unit, bool isFullSlot);
  void AddPos(UBase* unit, int index);  // or to a free place when that one is taken; null empties it
  void RemoveTarget(UBase* unit);
  void Refresh();
  void ResetData();
  void SetClosed(bool closed);
  void Hide();                                // for a battle without recruits
  UBase* GetU() const;                        // the first one that waits, or null
  int GetRow(int uid) const;                  // the row that suits a card's class
  BackgroundHitBox* GetBacks(int row) const;  // a free cell there or near; null when the player's rows are full
  bool Fill(UBase* unit);
  void AutoFill();
  void AutoSetup();  // the first unit of the first battle

 private:
  TraySlotView* FreeSlot() const;
  bool PutOnBoard(UBase* unit);
  void Put(UBase* unit, BackgroundHitBox* cell);
};

}  // namespace Vastel
