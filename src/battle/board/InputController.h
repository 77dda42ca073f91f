#pragma once
#include <vector>

#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Singleton.h"

namespace engine {
class Collider;
}

namespace Vastel {

class BackgroundHitBox;
class GlossaryInfoPopup;
class TraySlotView;
class UBase;

// Drags units between the tray, the board and the sell area while a wave is being set up.
class InputController : public SingletonBind<InputController> {
 public:
  static constexpr float holdTime = 0.2f;        // seconds: longer is a drag
  static constexpr float kTapReach = 0.1f;       // world units: farther is a drag
  static constexpr Vec2 offset{0, 1.2f};         // of the dragged unit from the finger
  static constexpr Vec2 offsetRaycast{0, 0.8f};  // of the place where it is dropped

  Ref<GlossaryInfoPopup> infoBoard;
  Ref<Image> separator;            // between the player's rows and the enemy's
  Ref<SceneObject> frameSelected;  // marks the cell under the dragged unit
  Ref<Image> frame;
  Color validColor = Color::Hex(0x9be03a), invalidColor = Palette::Hot;

  LifeRef<UBase> OriginUbase;      // the unit that is held
  bool CanCast = false;            // dragging works
  bool Moving = false;             // a unit is held: the view must not swipe
  CallbackList<> PointerUpAction;  // a held unit was let go

  void WhenStarted() override;
  void EachFrame() override;
  void ChangeCast(bool active);
  void StartWave();
  void EndWave();
  void Intro();
  void SetSepState(bool status);
  void Refresh();
  void RemoveTarget() { OriginUbase = nullptr; }
  void ForceEquipView();  // puts a held unit back
  void InputSuccess();    // the board changed: tactics are applied anew, a moment later

 private:
  // What lies at a point: a place for units, or where they are sold.
  struct Spot {
    Ref<TraySlotView> tray;
    Ref<BackgroundHitBox> cell;
    bool sells = false;
  };
  Spot Find(Vec2 world);
  BackgroundHitBox* WhoseCell(BackgroundHitBox* cell, Vec2 finger) const;

  void GetOrigin(Vec2 finger);  // it goes down
  void MoveView(Vec2 finger);   // holds a unit
  void EquipView(Vec2 finger);  // lets go
  void Drop(const Spot& to);
  bool IsSell(const Spot& spot) const;
  void TurnFrameSelect(const Spot& spot);
  void ShowSlotCount(int more);
  bool Accepts(BackgroundHitBox* cell);
  bool MaxSlot();
  bool AnyToBoard(BackgroundHitBox* to);
  bool AnyToTray(TraySlotView* to);
  void LeaveFor(UBase* other);
  void OnNotDes();          // the held unit goes back
  void OnPoiterUpAction();  // the hand is empty again
  void ShowDragBoards(bool status);
  void BlinkSeparator();
  void Sell();
  void ApplyTactics();

  Spot from_;
  Ref<BackgroundHitBox> marked_;  // the cell that the frame stands on
  bool pressed_ = false;          // the finger went down on the board, not on a widget over it
  Vec2 downPos_;
  float held_ = 0;      // seconds
  bool drags_ = false;  // the press is no tap any more
  Color separatorColor_;
  Tween frameFade_;
  std::vector<Collider*> found_;
};

}  // namespace Vastel
