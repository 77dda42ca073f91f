/*
 * Shows and hides the sell area and the info strip while a unit is dragged. Active stores the unit
 * and its card, then hands over to the PlayAnim of the board in question, which fades its group
 * and fills it from these two fields. Both boards register with BoardController when they start,
 * and InputController reaches them there. In Trial mode neither of them fades in.
 */
#include "battle/board/DragBoards.h"

#include "battle/board/BoardController.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/Lessons.h"
#include "cards/CardNames.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "engine/core/Tween.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Translated.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(DragBoard, Component, group, duration)
FIELDS(SellBoardController, DragBoard, rows, arrow, sellValue)
FIELDS(TopBoardController, DragBoard, unitAnim, disc, imgClass, txtClass, txtRange, txtSigns)

void DragBoard::Active(bool status, UBase* unit) {
  // A repeated status changes nothing, and a dummy opens neither board.
  if (status == currentStatus || (unit && unit->isDummy)) return;
  currentStatus = status;
  ubase = unit;
  card = unit ? unit->data.get() : nullptr;
  PlayAnim(status);
}

void DragBoard::Fade(bool status) {
  // A fade-out still running would switch the group off at its end, even though it has just been
  // shown again.
  KillTweens(group->object);
  group->object->SetActive(true);
  Tween fade = Change(group, &group->alpha, status, duration).Real(status);
  if (!status) fade.Then({group.get(), [group = group.get()] { group->object->SetActive(false); }});
}

// ---- Selling

void SellBoardController::WhenStarted() { BoardController::Instance()->SellBoard = this; }

// PlayAnim relies on the zero for null: when it hides the area, the unit may be gone.
int SellBoardController::GetSellValue(UBase* unit) {
  if (!unit) return 0;
  const int price =
      CardCollectionData::GetPrice(ConstantItemID::CardOf(unit->UId), GameManager::Instance()->controller->Team());
  return ConstantRS::Instance()->GetSellCost(price, unit->Rank);
}

void SellBoardController::PlayAnim(bool status) {
  // Ahead of the checks below, so the row marks can appear even while selling is not possible.
  if (SoundManager::GuideEnable()) ShowHints(status);
  if (!Lessons().Sellable || RM::Instance()->mode == GameMode::Trial) return;
  const int value = GetSellValue(ubase);
  if (status) sellValue->text = Fmt(value == 0 ? "{0}" : "+{0}", value);
  Fade(status);
  EventDispatcher::Instance()->Dispatch(status ? EventKey::UiIgPointerDown : EventKey::UiIgPointerUp);
}

void SellBoardController::ShowHints(bool status) {
  arrow->SetActive(status && !ubase->isUsing);
  for (Image* mark : rows) {
    SceneObject* place = mark->object;
    // Stops the endless pulse. The scale is set back to 1 below, as the pulse may have stopped
    // anywhere down to 0.6.
    KillTweens(place);
    place->SetActive(status && card);
    if (!status || !card) continue;
    place->SetPosition({place->Position().x, ConstantRS::Instance()->GetRow(card->Cclass()) * Constant::Cell});
    place->local.scale = {1, 1};
    Scale(place, 0.6f, 0.5f).With(Ease::Linear).Repeat(-1, Loop::Yoyo);
  }
}

// ---- The strip

void TopBoardController::WhenStarted() { BoardController::Instance()->TopBoard = this; }

void TopBoardController::PlayAnim(bool status) {
  if (RM::Instance()->mode == GameMode::Trial) return;
  Fade(status);
  // On hiding, the old picture and texts stay while the strip fades out.
  if (!status || !card) return;
  unitAnim->sprite = card->unitData->IconIg;
  disc->color = ConstantRS::Instance()->Rarity->GetFactionInfo(card->Faction()).color;
  imgClass->sprite = ConstantRS::Instance()->Rarity->GetCClass(card->Cclass());
  txtClass->text = ClassName(card->Cclass());
  txtRange->text = Fmt("{0}", ubase->GetAttackRange());
  txtSigns->text.clear();
  for (const std::string& sign : card->Signature)
    txtSigns->text += (txtSigns->text.empty() ? "" : " · ") + Translated(sign);
}

}  // namespace Vastel
