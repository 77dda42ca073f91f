/*
 * Sells units from a recruit card and shows what state the card is in. A tap runs through the
 * checks in `ChooseCard`, then pays, spawns the unit, hands it to the tray and leaves the card
 * spent until it is opened again. `buyable` changes at once while the looks follow with the
 * tweens, so the logic must read the flag and not the picture. Flips and purchases share
 * `scaleTween`, and both finish in `Land`.
 */
#include "battle/recruit/CardView.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "cards/techcore/TechCoreSystem.h"
#include "combat/effects/TextShowupManager.h"
#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/TutorialRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/frames/HUDManager.h"
#include "framework/sound/SoundIG.h"
#include "framework/widgets/ButtonBase.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(CardView, Component, unitIcon, cardIcon, factionIcon, cclassIcon, priceText, tag, effect, lockFrame, fxMerge,
       pointer)

namespace {

constexpr float kMove = 0.2f;  // seconds of each half of a flip or a purchase

}  // namespace

void CardView::WhenCreated() {
  board_ = GetInParents<SetupBoard>();
  group_ = Get<CanvasGroup>();
  chooseButton_ = Get<ButtonBase>();
  chooseButton_->AddEvent({this, &CardView::ChooseCard});
}

int CardView::GetUID() const { return data->uId; }
int CardView::GetCost() const { return data->price; }

// ---- Buying

void CardView::ChooseCard() {
  if (islockCard) return board_->ShowNoti(Constant::NotReachable());
  // Until the lessons allow any card, the front one has to go first; once it is spent the others
  // can be bought too.
  const CardView* first = board_->cards.front();
  const bool othersWait = !Lessons().BuyAnyCard && first != this && first->buyable;
  if (othersWait || !buyable || !GameManager::Instance()->Scrollable()) return;
  if (!RM::Instance()->PrefabRS->GetU(data->uId)) return;  // its file is broken: there is nothing to pay for
  if (!board_->controller->EnoughCoin(GetCost())) return;  // it says so
  if (TrayManager::Instance()->Trayable()) return Buy(/*isFullSlot=*/false);
  // Without room in the tray a purchase still works if an equal unit of rank 0 is there, because
  // the new one is merged into it.
  if (!MergeManager::Instance()->CanCombo(ConstantItemID::UnitOf(data->uId), 0))
    return board_->ShowNoti(Constant::FullSlot());
  HUDManager::IgnoreUserInput(true);
  After(0.3f, this, {this, [this, chosen = data] {
                       // Input comes back before the test, so it also returns when the purchase is
                       // dropped.
                       HUDManager::IgnoreUserInput(false);
                       if (data == chosen) Buy(/*isFullSlot=*/true);  // else new cards were dealt meanwhile
                     }});
}

void CardView::Buy(bool isFullSlot) {
  // This spends the card too, so `buyable` is already false when `CheckRefreshable` looks for
  // cards that remain.
  AddNewUnit(isFullSlot);
  GameCounter::Instance()->AddCrytalSpendBuyUnit(GetCost());
  for (CardView* card : board_->cards) card->CloseIntro();
  CheckRefreshable();
  SoundIG::Instance()->BuyUnit();
  Lessons().tell(LessonCue::Recruited);
}

void CardView::AddNewUnit(bool isFullSlot) {
  board_->controller->AddCoin(-GetCost());
  board_->gamePlay->SetCardSelected(this);
  CreateUnit(isFullSlot);
  CloseCard();
}

void CardView::CreateUnit(bool isFullSlot) {
  UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(data->uId), {});
  currentUnit = unit;
  if (!unit) return;
  unit->SetUsing(false);
  unit->SetFake(false, 0);
  RiseByChance(unit);
  // `Fill` is tried only with room in the tray and no equal of rank 0 in sight. `AddTarget` takes
  // the unit in the other cases, also when `Fill` refuses it.
  const bool meetsEqual = MergeManager::Instance()->CanCombo(unit->UId, 0);
  if (!isFullSlot && !meetsEqual && TrayManager::Instance()->Fill(unit)) return;
  TrayManager::Instance()->AddTarget(unit, isFullSlot);
}

void CardView::RiseByChance(UBase* unit) {
  // No rise with a full tray: the unit is there to merge with an equal of rank 0, and at rank 1 it
  // would no longer match.
  const bool rises = TechCoreSystem::Instance()->IsUpRankByRecruit() && !TrayManager::Instance()->IsFull();
  unit->SetRank(rises ? 1 : 0);
  if (!rises) return;
  // By the time this runs, `CreateUnit` has handed the unit to the tray.
  After(0.2f, unit, {unit, [unit] {
                       MergeManager::Instance()->TryMerge(unit, /*isFullSlot=*/false);
                       TextShowupManager::Instance()->ShowRankUp(unit->object->Position());
                     }});
}

void CardView::CheckRefreshable() {
  // The event goes out after both hints, because the button group answers it by deciding whether
  // the start button should pulse instead.
  if (!board_->CardViewRemain()) board_->EffectRefreshable();
  board_->EffectExpand();
  Dispatch(EventKey::UiEffectStart);
}

// ---- Dealt, open and spent

void CardView::SetData(CardData* card, bool isActive) {
  const bool first = !data;
  // The new data counts from here on, though a card that had a face before keeps showing it until
  // the middle of the flip.
  data = card;
  if (fxMerge) fxMerge->SetActive(false);
  object->SetActive(isActive);
  buyable = true;
  if (first) UpdateUI();  // nothing else to turn over from
  PlayAnim(/*gone=*/false, /*locked=*/false);
}

void CardView::OpenCard(bool force) {
  // An open card does not turn over again unless it is forced to.
  if (buyable && !force) return;
  buyable = true;
  PlayAnim(/*gone=*/false, /*locked=*/false);
}

void CardView::ResetCard() {
  currentUnit = nullptr;
  object->SetActive(true);
  OpenCard(/*force=*/false);
  // The merge glow is worked out again once the card has faded in.
  Change(group_, &group_->alpha, 1, 0.5f).Then({this, &CardView::EffectMergeable});
}

void CardView::PlayIntro() {
  constexpr float kHop = 45;  // design px
  ResetCard();
  if (!pointer) return;
  pointer->SetActive(true);
  MoveLocalY(pointer, kHop, 0.5f).Relative().With(Ease::Linear).Repeat(-1, Loop::Yoyo);
}

void CardView::CloseIntro() {
  if (!pointer) return;
  // The hop repeats without end, so hiding the hand alone would leave its tween running.
  KillTweens(pointer);
  pointer->SetActive(false);
}

void CardView::CloseCard() {
  if (buyable) ForceClose();
}

void CardView::ForceClose() {
  buyable = false;
  BuyAnim();
  EffectMergeable();
}

void CardView::LockCard() {
  // This lock leaves `islockCard` and `buyable` as they are; it works through the disabled button,
  // while the flip swaps the unit for the padlock.
  PlayAnim(/*gone=*/true, /*locked=*/true);
  chooseButton_->SetState(false, /*setAlpha=*/false);
}

void CardView::Unlock() {
  // Nothing turns over here, so the frame, the unit's scale and the button are each put back by
  // hand.
  if (lockFrame) lockFrame->SetActive(false);
  unitIcon->object->local.scale = {1, 1};
  chooseButton_->SetState(true, /*setAlpha=*/false);
}

// ---- Looks

void CardView::TurnCanvas(bool status) { Change(group_, &group_->alpha, status, kMove).Real(); }

void CardView::UpdateUI() {
  if (!data) return;
  const CardRarityData& signs = *ConstantRS::Instance()->Rarity;
  unitIcon->sprite = data->unitData->IconIg;
  factionIcon->sprite = signs.GetFaction(data->Faction());
  cclassIcon->sprite = signs.GetCClass(data->Cclass());
  priceText->text = Fmt("{0}", data->price);
  Paint();
}

// A card has the colours of its faction; one that is too dear is dull, a spent one empty and quiet.
void CardView::Paint() {
  constexpr Color kSpent = Color::Hex(0x3d3183);
  const FactionInfo& faction = ConstantRS::Instance()->Rarity->GetFactionInfo(data->Faction());
  // A price equal to the crystal is still affordable: with 3 crystal a card for 3 keeps its
  // colours and one for 4 turns dull.
  const bool tooDear = board_->controller && board_->controller->crystal < GetCost();
  // Spent goes before too dear. A card that is too dear moves 65% of the way from its faction's
  // colour to the spent one.
  const Color ground = !buyable ? kSpent : tooDear ? Lerp(faction.color, kSpent, 0.65f) : faction.color;
  Need<Image>()->color = ground;
  cardIcon->color = Lerp(ground, Color{}, !buyable ? 0.06f : tooDear ? 0.2f : 0.35f);
  factionIcon->color = cclassIcon->color = faction.deep.WithAlpha(buyable ? 1 : 0);
  priceText->color = tooDear ? Palette::Hot : Palette::Paper;
  tag->SetActive(buyable);
}

// A card that turns over is painted when it lands.
void CardView::ShowWhetherAffordable() {
  if (data && !scaleTween.Exists()) Paint();
}

// A bought one of the same kind would merge with it.
void CardView::EffectMergeable() {
  if (!fxMerge || !data || !GameRS::Ins()->Tut->IsTutGameDone) return;
  // Two equal cards on offer vouch for each other only while both are unsold; after that an owned
  // equal of rank 0 is needed.
  fxMerge->SetActive(buyable && board_->buyable && board_->controller->crystal >= GetCost() &&
                     (SameOnOffer() || MergeManager::Instance()->CanCombo(ConstantItemID::UnitOf(data->uId), 0)));
}

bool CardView::SameOnOffer() const {
  return std::any_of(board_->cards.begin(), board_->cards.end(),
                     [this](CardView* other) { return other != this && other->buyable && other->data == data; });
}

void CardView::PlayAnim(bool gone, bool locked) {
  // A flip can cut into a purchase or another flip, so both tweens stop and the card starts from
  // full size. The unit's scale is set right in the middle of the flip.
  scaleTween.Kill();
  unitTween.Kill();
  object->local.scale = {1, 1};
  scaleTween = Scale(object, Vec2{0, 1.1f}, kMove)
                   .With(Ease::Linear)
                   .Then({this, [this, gone, locked] {
                            // The card has no width at this moment, so the change of face is not
                            // seen.
                            UpdateUI();
                            unitIcon->object->local.scale = gone ? Vec2{} : Vec2{1, 1};
                            if (lockFrame) lockFrame->SetActive(locked);
                            // The second half takes over the same handle, so a later `Kill` stops
                            // the card on its way back as well.
                            scaleTween = Scale(object, 1, kMove).With(Ease::OutBack).Then({this, &CardView::Land});
                          }});
}

void CardView::BuyAnim() {
  scaleTween.Kill();
  unitTween.Kill();
  // The unit shrinks away while the card swells; `buyable` is false by now, so the `Paint` at the
  // peak draws a spent card.
  unitTween = Scale(unitIcon->object, 0, kMove);
  scaleTween = Scale(object, 1.06f, kMove).Then({this, [this] {
                                                   Paint();
                                                   scaleTween = Scale(object, 1, kMove).Then({this, &CardView::Land});
                                                 }});
}

void CardView::Land() {
  if (effect) effect->Play();
  Paint();
  board_->UpdateEffectCard();
}

}  // namespace Vastel
