#pragma once
#include "engine/Tween.h"
#include "engine/Visuals.h"
#include "framework/Singleton.h"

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
  Color validColor = Color::Hex(0x9be03a), invalidColor = Color::Hex(0xff5a4a);

  LifeRef<UBase> OriginUbase;  // the unit that is held
  bool CanCast = false;        // dragging works
  bool Moving = false;         // a unit is held: the view must not swipe
  Ref<TraySlotView> originTray, desTray;
  Ref<BackgroundHitBox> originBackground, oldBack, desBackground;
  CallbackList<> PointerUpAction;  // a held unit was let go

  void EachFrame() override;
  void ChangeCast(bool active);
  void StartWave();
  void EndWave();
  void Intro();
  void SetSepState(bool status);
  void Refresh();
  void ForceEquipView();  // puts a held unit back
  void InputSuccess();    // the board changed: tactics are applied anew, a moment later
  void RemoveTarget() { OriginUbase = nullptr; }

 private:
  void GetOrigin();
  void MoveView();
  void EquipView();
  void TurnFrameSelect(BackgroundHitBox* cell);
  void ShowSlotCount(int more);
  bool IsValid(BackgroundHitBox* cell);
  bool MaxSlot();
  void AnyToBoard();
  void AnyToTray();
  void OnNotDes();
  void OnPoiterUpAction();
  void BlinkSeparator();
  void Sell();
  void EndDrag();

  Vec2 downPos, upPos;
  float currentholdTime = 0;
  bool isDown = false, hold = false;
  Tween tweener;
};

}  // namespace Vastel
