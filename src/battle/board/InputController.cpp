/*
 * Turns one finger into taps, drags, exchanges and sales of units. EachFrame leads a press through
 * GetOrigin, which notes the place and its unit, MoveView, which makes a drag of it, and
 * EquipView, which opens the info panel for a tap or passes the unit to Drop. A held unit is
 * released through OnPoiterUpAction, whether it was placed, sold or put back, and the state of the
 * drag is cleared there. Changes of the board have the tactics applied again through InputSuccess.
 */
#include "battle/board/InputController.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/DragBoards.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/GlossaryInfoPopup.h"
#include "combat/bars/HpbarBase.h"
#include "combat/effects/UEffect.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "engine/core/Triggers.h"
#include "engine/ui/Input.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundIG.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/UIHelper.h"
#include "tactics/TacticSystem.h"
#include "units/DummyBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

FIELDS(InputController, Component, infoBoard, separator, frameSelected, frame, validColor, invalidColor)

// ---- The finger

void InputController::WhenStarted() { separatorColor_ = separator->color; }

void InputController::EachFrame() {
  if (!CanCast || Time::scale <= 0 || !GameManager::Instance()->Scrollable()) return;
  const auto& touches = Input::Touches();
  if (touches.empty()) return ForceEquipView();  // input was switched off under the finger
  const Vec2 finger = Camera::Main()->ToWorld(touches[0].screen);
  if (touches[0].phase == Input::Phase::Began) infoBoard->Close();
  if (InputUtils::PointerDown()) GetOrigin(finger);
  if (OriginUbase) MoveView(finger);
  if (touches[0].phase == Input::Phase::Ended) EquipView(finger);
}

void InputController::GetOrigin(Vec2 finger) {
  // Puts back a unit that is still held before from_ is overwritten. It also clears pressed_,
  // which therefore has to be set after it.
  ForceEquipView();
  pressed_ = true;
  downPos_ = finger;
  held_ = 0;
  drags_ = false;
  from_ = Find(finger);
  OriginUbase = from_.tray ? from_.tray->target.get() : from_.cell ? from_.cell->GetU() : nullptr;
  // Without a unit pressed_ stays set, so that a tap can still open the panel for the cell.
  if (!OriginUbase) return;
  OriginUbase->TopMost(true);
  Moving = true;
}

void InputController::MoveView(Vec2 finger) {
  held_ += Time::delta;
  // Either limit is enough: a finger at rest lifts the unit after 0.2 s, one that has moved 0.15
  // units lifts it at once.
  const bool begins = !drags_ && (held_ >= holdTime || Distance(finger, downPos_) > kTapReach);
  if (begins) {
    drags_ = true;
    ShowDragBoards(true);
    SoundIG::Instance()->PlayEffect("pick");
  }
  if (!drags_) return;
  // With the finger at height 2 the unit hangs at 3.2, while the place to drop it is looked up at
  // 2.8.
  OriginUbase->object->SetPosition(finger + offset);
  OriginUbase->HpBar->LineConnect();
  TurnFrameSelect(Find(finger + offsetRaycast));
}

void InputController::EquipView(Vec2 finger) {
  // Only the distance counts here: a unit lifted by holding still for a second is a tap on release
  // and goes back. Without pressed_ a release is no tap, however near.
  const bool tapped = std::exchange(pressed_, false) && Distance(finger, downPos_) <= kTapReach;
  if (tapped) {
    const Spot spot = Find(finger);
    if (spot.cell) infoBoard->Open(WhoseCell(spot.cell, finger));
    if (spot.tray) infoBoard->Open(spot.tray);
  }
  if (tapped || !OriginUbase) ForceEquipView();
  else Drop(Find(finger + offsetRaycast));
}

// Where the enemies are looked at, the start button may lie on the tray.
InputController::Spot InputController::Find(Vec2 world) {
  const bool covered = Input::OverWidget(Camera::Main()->ToScreen(world));
  Triggers::AtPoint(world, found_);
  for (Collider* collider : found_) {
    // A covered slot ends the search with an empty spot, and a drop there puts the unit back.
    if (auto* tray = collider->Get<TraySlotView>()) return {covered ? nullptr : tray};
    if (auto* cell = collider->Get<BackgroundHitBox>()) return {nullptr, cell};
    if (collider->Get<SellBoardController>()) return {nullptr, nullptr, true};
  }
  return {};
}

// A boss is larger than its cell and also answers for the free ones that it covers.
BackgroundHitBox* InputController::WhoseCell(BackgroundHitBox* cell, Vec2 finger) const {
  if (!cell->Empty()) return cell;
  for (CharacterBase* enemy : GameSpawn::Instance()->enemies) {
    const UEffect* looks = enemy->hitboxBase->eefect;
    if (looks && looks->figure && looks->figure->Bounds().Contains(looks->figure->object->ToLocal(finger)))
      return BoardController::Instance()->Cell(enemy->hitboxBase->PositionX, enemy->hitboxBase->PositionY);
  }
  return cell;
}

// ---- What the player sees meanwhile

void InputController::ShowDragBoards(bool status) {
  const auto board = BoardController::Instance();
  if (board->SellBoard) board->SellBoard->Active(status, OriginUbase);
  if (board->TopBoard) board->TopBoard->Active(status, OriginUbase);
}

void InputController::TurnFrameSelect(const Spot& spot) {
  if (!spot.cell) {
    if (!spot.tray && !spot.sells) return;
    frameSelected->SetActive(false);
    marked_ = nullptr;
    // A board unit over a free slot previews the count without it: 5/6 becomes 4/6.
    ShowSlotCount(spot.tray && !spot.tray->target && OriginUbase->isUsing ? -1 : 0);
    return;
  }
  // Otherwise the fade would start anew each frame.
  if (marked_ == spot.cell) return;
  marked_ = spot.cell;
  const bool valid = Accepts(spot.cell);
  frameSelected->SetActive(true);
  frameSelected->SetPosition(spot.cell->Place());
  frame->color = (valid ? validColor : invalidColor).WithAlpha(0);
  frameFade_.Kill();
  frameFade_ = Change(frame, &frame->color.a, valid ? 0.6f : 1, 0.2f);
  ShowSlotCount(valid && !spot.cell->GetU() && !OriginUbase->isUsing ? 1 : 0);
}

void InputController::ShowSlotCount(int more) {
  BoardController::Instance()->UpdateSlotValue(
      Fmt("{0}/{1}", GameSpawn::Instance()->UnitUsingSlotCount() + more, GameManager::Instance()->controller->maxSlot));
}

// Only for the preview; AnyToBoard runs its own checks on the drop.
bool InputController::Accepts(BackgroundHitBox* cell) {
  if (cell->IsBlock() || cell->PosX >= Constant::MaxH) return false;
  UBase* there = cell->GetU();
  return there ? there->IsBenchable : !MaxSlot();
}

// A unit on the board is already part of the count: at 6 of 6 it may still move, since 6 > 6 is
// false, while one from the tray is stopped by 6 >= 6.
bool InputController::MaxSlot() {
  const int taken = GameSpawn::Instance()->UnitUsingNotForeignCount();
  const int most = GameManager::Instance()->controller->maxSlot;
  return OriginUbase->isUsing ? taken > most : taken >= most;
}

// ---- Drops

void InputController::Drop(const Spot& to) {
  const bool sold = IsSell(to) && OriginUbase->IsSellable;
  // These calls carry out the move and do not just test it.
  const bool placed = (to.cell && AnyToBoard(to.cell)) || (to.tray && AnyToTray(to.tray));
  const bool deployed = placed && from_.tray && to.cell;
  if (sold) Sell();
  else SoundIG::Instance()->PlayEffect(placed ? "place" : "error");
  // Has to come before OnPoiterUpAction, which forgets the unit and the drag.
  if (!sold && !placed) OnNotDes();
  OnPoiterUpAction();
  if (deployed) Lessons().tell(LessonCue::Placed);
  if (sold || placed) Dispatch(EventKey::UiEffectStart);
}

bool InputController::IsSell(const Spot& spot) const {
  return spot.sells && Lessons().Sellable && RM::Instance()->mode != GameMode::Trial;
}

// False: the unit has to go back.
bool InputController::AnyToBoard(BackgroundHitBox* to) {
  UBase* there = to->GetU();
  // All refusals come before the first change, so OnNotDes finds the unit still tied to its old
  // place.
  if (to->IsBlock() || (there && !there->IsBenchable)) return false;
  // An exchange leaves the number of units on the board as it is, so only an empty cell needs a
  // free slot.
  if (!there && from_.tray && MaxSlot()) {
    Toast(Constant::MaxSlot());
    return false;
  }
  if (to->PosX >= Constant::MaxH) {
    BlinkSeparator();
    return false;
  }
  to->UnEquip();  // first, or it would take from the other unit what an equal tile has just given it
  // On its own cell the unit is exchanged with itself: the cell was cleared above and simply takes
  // it back.
  LeaveFor(there);
  to->SetOwner(OriginUbase->object);
  OriginUbase->SetUsing(true);
  InputSuccess();
  return true;
}

bool InputController::AnyToTray(TraySlotView* to) {
  if (!OriginUbase->IsBenchable) return false;
  if (from_.cell) InputSuccess();
  LeaveFor(to->target);
  to->SetTarget(OriginUbase);
  return true;
}

// The place that the held unit came from takes the one it is exchanged for, or becomes free.
void InputController::LeaveFor(UBase* other) {
  if (from_.tray) {
    from_.tray->SetTarget(other);
  } else if (other) {
    from_.cell->SetOwner(other->object);
    other->SetUsing(true);
  } else {
    from_.cell->UnEquip();
  }
}

void InputController::OnNotDes() {
  // The local position is relative to the place the unit came from, which has not let go of it, so
  // zero brings it back.
  OriginUbase->object->local.position = {};
  if (drags_) OriginUbase->Appear(OriginUbase->hitboxBase->PositionX, OriginUbase->hitboxBase->PositionY);
}

void InputController::OnPoiterUpAction() {
  // After a sale the unit may be gone; Sell has therefore undone these two itself.
  if (OriginUbase) {
    OriginUbase->HpBar->LineDisConnect();
    OriginUbase->TopMost(false);
  }
  Moving = false;
  if (drags_) ShowDragBoards(false);
  frameSelected->SetActive(false);
  marked_ = nullptr;
  // Moving is already false for the listeners, but the unit is still known; Refresh forgets it at
  // the end.
  PointerUpAction();
  drags_ = false;
  Refresh();
}

void InputController::ForceEquipView() {
  pressed_ = false;
  if (!Moving) return;
  // The unit can vanish while it is held; then only the state is cleared.
  if (OriginUbase) OnNotDes();
  OnPoiterUpAction();
}

void InputController::Refresh() {
  RemoveTarget();
  TrayManager::Instance()->Refresh();
  if (SetupBoard* board = SetupBoard::Current()) board->gamePlay->UpdateUISlot(/*force=*/false);
}

void InputController::BlinkSeparator() {
  // A second blink replaces the first. The colour restored at the end is the one noted in
  // WhenStarted, so a blink cut short leaves no trace.
  KillTweens(separator->object);
  separator->color = invalidColor;
  Change(separator, &separator->color.a, 0.3f, 0.2f).Repeat(5, Loop::Yoyo).Then({this, [this] {
                                                                                   separator->color = separatorColor_;
                                                                                 }});
}

void InputController::Sell() {
  UBase* unit = OriginUbase;
  if (unit->isUsing) InputSuccess();
  GameManager::Instance()->controller->AddCoin(SellBoardController::GetSellValue(unit));
  unit->HpBar->LineDisConnect();
  unit->TopMost(false);
  MergeManager::Instance()->RemoveUnit(unit);
  SoundIG::Instance()->Sell();
  GameCounter::Instance()->AddSellUnitCount();
  if (SetupBoard* board = SetupBoard::Current()) board->UpdateEffectCard();
}

// ---- The course of a battle

// A unit in the hand would hang there when dragging ends.
void InputController::ChangeCast(bool active) {
  if (!active) ForceEquipView();
  // Dragging stays off in combat even if asked for, so IsCombating has to be cleared before
  // EndWave is called.
  CanCast = active && !GameManager::Instance()->IsCombating && !GameManager::Instance()->Ending;
}

void InputController::Intro() { Change(separator, &separator->color.a, separatorColor_.a, 0.5f); }

void InputController::SetSepState(bool status) { separator->object->SetActive(status); }

void InputController::StartWave() {
  ChangeCast(false);
  infoBoard->Close();
  SetSepState(false);
  TrayManager::Instance()->SetClosed(true);
}

void InputController::EndWave() {
  ForceEquipView();
  ChangeCast(GameRS::Ins()->Tut->IsTutGameDone);
  SetSepState(true);
  TrayManager::Instance()->SetClosed(false);
  Refresh();
}

// AnyToTray and Sell call this before the unit has moved; 0.3 s later the board is in its new
// state.
void InputController::InputSuccess() { After(0.3f, this, {this, &InputController::ApplyTactics}); }

void InputController::ApplyTactics() {
  const auto tactics = TacticSystem::Instance();
  if (!tactics->HasAlways()) return;
  auto forget = [](UBase* unit) {
    if (!unit) return;
    unit->Stat->RemoveStatFromExternalFactors();
    unit->Health->Refresh();
  };
  // What the last run gave is taken from the units and dummies first, so that the tactics do not
  // come on top of it.
  for (UBase* unit : GameSpawn::Instance()->units) forget(unit);
  for (UBase* dummy : GameSpawn::Instance()->dummy) forget(dummy);
  tactics->OnRemoveStatFromExternalFactors();
  tactics->InvokeActionAlways();
}

}  // namespace Vastel
