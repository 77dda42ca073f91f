/*
 * Runs the recruit phase around a wave: it deals the cards, sells rerolls and slots, and starts
 * the fight. Crystals, reroll count and slot limit live in the GameController, so a purchase
 * changes that first and the labels and button effects are then repainted from it. A
 * CoinIngameChanged event takes the same repaint path, down to the prices and the cards. AddEvent
 * fetches `controller`, so it has to run before purchases and price updates; the few methods that
 * test it for null can run earlier.
 */
#include "battle/recruit/SetupBoard.h"

#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/Lessons.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/IgSetupButtonGroupEffect.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "combat/effects/EffectManager.h"
#include "data/CardCollectionData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/sound/SoundIG.h"
#include "framework/text/Language.h"
#include "framework/widgets/ButtonBase.h"
#include "framework/widgets/NotificationUI.h"

namespace Vastel {

FIELDS(SetupBoard, Component, cards, buttonEffect, board, offer, btnPreview, viewIcon, gold, previewPos, recruitPos,
       coinRemainText, currentWaveText, slotText, upgradeSlotPrice, moreGold, refreshPrice, startGameButton,
       rerollButton, upgradeSlotButton, setupCanvasGroup, moveTime, validColor, invalidColor)

namespace {
ZoneData& CurrentZone() {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // IsZoneTut is called for its side effect: its result is dropped, and `cz` is dereferenced right
  // after, so the call has to leave a zone there.
  if (!campaign->cz) campaign->IsZoneTut();
  return *campaign->cz;
}
}  // namespace

// ---- The battle screen binds it

SetupBoard* SetupBoard::Current() {
  GamePlayUI* screen = GamePlayUI::Current();
  return screen ? screen->setup.get() : nullptr;
}

void SetupBoard::Init(GamePlayUI* screen) { gamePlay = screen; }

void SetupBoard::AddEvent() {
  controller = GameManager::Instance()->controller;
  // UpdateUISlot writes the slot text through BoardController, which therefore needs this label
  // first.
  BoardController::Instance()->txtSlot = slotText;
  startGameButton->AddListener({this, &SetupBoard::StartGame});
  rerollButton->AddListener({this, &SetupBoard::RefreshCard});
  upgradeSlotButton->AddListener({this, &SetupBoard::UpgradeSlot});
  btnPreview->AddListener({this, &SetupBoard::ForceSwipeChange});
  EventDispatcher::Instance()->AddListener(EventKey::CoinIngameChanged, {this, &SetupBoard::OnCoinChanged});
}

void SetupBoard::RemoveEvent() {
  // Has to name the same object and method as AddEvent did, so that the dispatcher can find the
  // listener.
  EventDispatcher::Instance()->RemoveListener(EventKey::CoinIngameChanged, {this, &SetupBoard::OnCoinChanged});
}

void SetupBoard::Active(bool status) {
  object->SetActive(status);
  buyable = true;
}

void SetupBoard::PlayIntro() {
  Active(true);
  setupCanvasGroup->blocksTouch = true;
  Change(setupCanvasGroup, &setupCanvasGroup->alpha, 1, 2).Real();
  UpdateWaveText();
  // The cards are dealt half a second in, while the two-second fade is still running.
  After(0.5f, this, {this, [this] {
                       // A story battle that is not to be saved skips the deal, which would
                       // overwrite the cards it restores. When SaveTeamable is set the deal does
                       // take place, and SaveTeam runs after it with the new cards already laid
                       // out.
                       const bool restored =
                           RM::Instance()->Mode() == GameMode::Story && !SaveTeamable;  // brings its own cards
                       if (!restored) ForceRefresh(/*delay=*/false);
                       PlayCardIntro();
                       if (SaveTeamable) GameRS::Ins()->SaveSquad->SaveTeam();
                     }});
}

void SetupBoard::PlayCardIntro() {
  // A lesson can hold back the cards' animation, but the play button is enabled either way.
  if (Lessons().CardSpawnable)
    for (CardView* card : cards) card->PlayIntro();
  EnablePlayButton(true);
}

// ---- What it shows

void SetupBoard::UpdateUI() {
  UpdateWaveText();
  UpdateUICoinText(kNoChange);
  UpdateUpslotState();
}

void SetupBoard::UpdateWaveText() { ShowWave(CurrentZone().currentWave, CurrentZone().Waves()); }

void SetupBoard::ShowWave(int won, int waves) {
  // `won` counts finished waves, so the one to come is one higher: 4 of 20 reads "5/20". After the
  // last win the cap keeps it at "20/20" instead of "21/20".
  currentWaveText->text = Fmt("{0}/{1}", std::min(won + 1, waves), waves);
}

void SetupBoard::UpdateRefreshPrice() {
  // The reroll count is itself the price, so each reroll makes the next one a crystal dearer. At a
  // count of 3 the label reads "3" and turns to the valid colour from 3 crystals up; at 0 it shows
  // the word for free.
  const int price = controller->refreshCount;
  const bool affordable = controller->crystal >= price;
  refreshPrice->text = price <= 0 ? Language::GetKey("uigameplay_free", "Free") : Fmt("{0}", price);
  refreshPrice->color = affordable ? validColor : invalidColor;
  buttonEffect->SetStateRefresh(affordable);
}

// The 10 stands in until AddEvent has fetched the controller.
void SetupBoard::UpdateCoinValue() { coinRemainText->text = Fmt("{0}", controller ? controller->crystal : 10); }

// Shows 0 used slots whatever stands on the board; UpdateUISlot puts in the real count. The 3 is
// the limit shown while there is no controller.
void SetupBoard::UpdateUpslotState() { slotText->text = Fmt("0/{0}", controller ? controller->maxSlot : 3); }

void SetupBoard::UpdateUISlot() {
  BoardController::Instance()->UpdateSlotValue(
      Fmt("{0}/{1}", GameSpawn::Instance()->UnitUsingSlotCount(), controller->maxSlot));
  UpdatePriceSlot();
  EffectExpand();
}

void SetupBoard::UpdatePriceSlot() {
  const int price = ConstantRS::Instance()->GetSlotCost();
  const bool affordable = controller->crystal >= price;
  upgradeSlotPrice->text = Fmt("{0}", price);
  upgradeSlotPrice->color = affordable ? validColor : invalidColor;
  // The price colour depends on crystals alone, but the button effect also needs a unit worth a
  // slot, the same condition that BuySlot checks.
  buttonEffect->SetStateExpand(affordable && MergeManager::Instance()->Upslotable());
}

void SetupBoard::UpdateInfoAfterChooseTactic() {
  UpdateRefreshPrice();
  UpdateUISlot();
}

void SetupBoard::ForceUpdateUpgradeButton() {
  upgradeSlotButton->object->SetActive(controller->maxSlot < ConstantRS::Instance()->GetMaxUpSlot());
}

void SetupBoard::OnCoinChanged(int change) { UpdateUICoinText(change); }

void SetupBoard::UpdateUICoinText(int change) {
  if (change != kNoChange) ShowCoinChange(change);
  UpdateCoinValue();
  // Without a controller the counter can still show its fallback, but prices and cards would
  // dereference null.
  if (!controller) return;
  UpdateRefreshPrice();
  UpdatePriceSlot();
  UpdateEffectCard();
}

void SetupBoard::ShowCoinChange(int change) {
  constexpr float kRise = 100;  // design px
  // The running tweens must be finished before `home` is read below. A position taken halfway up
  // would become the new resting place, and the label would climb a little with every quick
  // change.
  rise_.Complete();
  fade_.Complete();
  // A negative number brings its own sign, so 5 reads "+5" and -3 reads "-3".
  moreGold->text = Fmt(change > 0 ? "+{0}" : "{0}", change);
  // Setting the whole colour also brings back the alpha that the previous fade took to 0.
  moreGold->color = change > 0 ? Palette::Lime : Palette::Hot;
  SceneObject* label = moreGold->object;
  const Vec2 home = label->local.position;
  label->SetActive(true);
  rise_ = MoveLocal(label, home + Vec2{0, kRise}, 0.5f).Then({label, [label, home] {
                                                                label->SetActive(false);
                                                                label->local.position = home;
                                                              }});
  // Ends a tenth of a second before the rise, so the label is already invisible when it is hidden
  // and put back.
  fade_ = Change(moreGold, &moreGold->color.a, 0, 0.4f).With(Ease::InBack);
}

void SetupBoard::EffectExpand() {
  // The hint to expand needs both a board with no slot left and a waiting unit that could use a
  // new one; otherwise a running hint is stopped.
  const bool full = GameSpawn::Instance()->UnitUsingSlotCount() >= controller->maxSlot;
  if (full && MergeManager::Instance()->HasUnitDifferentNotUsing()) buttonEffect->EffectExpendable();
  else buttonEffect->KillExpand();
}

void SetupBoard::EffectRefreshable() { buttonEffect->EffectRefeshable(); }

void SetupBoard::ShowNoti(const std::string& text) { Toast(text); }

void SetupBoard::ShowWarning() { ShowNoti(Language::GetKey("noti_notavailable", "Not available!")); }

// ---- The cards on offer

void SetupBoard::ForceRefresh(bool delay) {
  // The lock lasts half a second and is also what RefreshCard tests, so it holds off both
  // purchases and another reroll while the new cards appear.
  for (CardView* card : cards) card->LockCard(true);
  buttonEffect->KillRefresh();
  ForceResetCard(delay);
  UpdateRefreshPrice();
  UpdatePriceSlot();
  After(0.5f, this, {this, [this] {
                       for (CardView* card : cards) card->LockCard(false);
                     }});
}

void SetupBoard::ForceResetCard(bool delay) {
  if (delay) After(2, this, {this, &SetupBoard::Deal});
  else Deal();
}

void SetupBoard::Deal() {
  for (CardView* card : cards) card->SetData(GameRS::Ins()->Cards->GetRandomCard(), /*isActive=*/true);
}

// A second tap would pay for new cards before the first ones could be seen.
void SetupBoard::RefreshCard() {
  // The first card can speak for all, because ForceRefresh locks and unlocks them together. The
  // list must not be empty.
  if (cards.front()->islockCard) return;
  // Rerollable does the reroll as well as the test, so it must come second: outside the recruit
  // phase nothing may be paid. The message then appears just for a refused reroll.
  if (GameManager::Instance()->Scrollable() && !Rerollable()) ShowNoti(Constant::NotEnoughCrystal());
}

bool SetupBoard::Rerollable() {
  if (!controller->Rerollable()) return false;
  // The count has to rise before the repaint, so that the label shows the next price: after a
  // reroll at 2 it reads 3. On a refusal above, nothing here has changed yet.
  controller->refreshCount++;
  UpdateUICoinText(kNoChange);
  GameCounter::Instance()->AddRefreshCount();
  ForceRefresh(/*delay=*/false);
  SoundIG::Instance()->Refresh();
  OnReroll();
  return true;
}

int SetupBoard::CountOnOffer() const {
  return static_cast<int>(std::count_if(cards.begin(), cards.end(),
                                        [](CardView* card) { return card->buyable && card->object->IsActive(); }));
}

void SetupBoard::ReUpdateCardView() {
  for (CardView* card : cards) card->UpdateUI();
}

void SetupBoard::UpdateEffectCard() {
  for (CardView* card : cards) {
    card->ShowWhetherAffordable();
    card->EffectMergeable();
  }
}

void SetupBoard::EndMerge() {
  // A finished merge changes which units are held, so the cards are checked again for what they
  // could merge with.
  EnablePlayButton(true);
  UpdateEffectCard();
  Dispatch(EventKey::UiEffectStart);
}

// ---- More slots

void SetupBoard::UpgradeSlot() {
  BuySlot();
  // Runs after a refused purchase too, which does no harm since it just derives the button's
  // visibility from the current limit.
  ForceUpdateUpgradeButton();
}

void SetupBoard::BuySlot() {
  if (!GameManager::Instance()->Scrollable()) return;
  if (!MergeManager::Instance()->Upslotable())
    return ShowNoti(Language::GetKey("noti_needoneunit", "Need at least 1 Unit"));
  if (controller->maxSlot >= ConstantRS::Instance()->GetMaxUpSlot()) return ShowNoti(Constant::MaxSlot());
  // Read once, so that the amount checked is the amount paid even if AddSlot changes the cost.
  // Nothing is altered until all the tests have passed.
  const int price = ConstantRS::Instance()->GetSlotCost();
  if (!controller->EnoughCoin(price)) return;  // it says so
  controller->AddCoin(-price);
  controller->AddSlot();
  UpdateUISlot();
  if (EffectManager::Initialized()) EffectManager::Instance()->ShowEffectUpSlot();
  SoundIG::Instance()->UpgradeSlot();
  OnUpSlot();
}

// ---- The wave

void SetupBoard::EnablePlayButton(bool status) {
  startGameButton->SetState(status, /*setAlpha=*/false);
  // Until the lessons are done, the board's input is left as it is, whatever the button's state.
  if (Lessons().IsDone) InputController::Instance()->ChangeCast(status);
}

// A second tap would place the units anew.
void SetupBoard::StartGame() {
  if (starting_.Running() || !GameManager::Instance()->Scrollable()) return;
  // Tested before AutoFill, so units waiting in the tray don't count: at least one must already
  // stand on the board.
  if (GameSpawn::Instance()->UnitUsingCount() == 0) return ShowNoti(Constant::DragToBoard());
  InputController::Instance()->ForceEquipView();
  TrayManager::Instance()->AutoFill();
  InvokeStartGame();
}

// Keeps the routine's handle, which StartGame tests. At 0.5 the routine waits 0.5 + 0.5 + 1 = 2
// seconds, and taps are ignored for that long.
void SetupBoard::InvokeStartGame() { starting_ = Start(IEStartGame(0.5f)); }

Routine SetupBoard::IEStartGame(float time) {
  startGameButton->SetState(false, /*setAlpha=*/false);
  btnPreview->object->SetActive(false);
  buttonEffect->KillAllTween();
  // Repeated here for callers that come through InvokeStartGame without passing StartGame.
  InputController::Instance()->ForceEquipView();
  InputController::Instance()->SetSepState(false);
  Dispatch(EventKey::StartWave);
  OnStartWave();
  SoundIG::Instance()->CombatField();
  SoundIG::Instance()->PlayEffect("wave_start");
  co_await Wait(time);
  GameManager::Instance()->StartWave();
  co_await Wait(time);
  gamePlay->IEStartGame();
  co_await Wait(2 * time);
  startGameButton->SetState(true, /*setAlpha=*/false);
}

void SetupBoard::EndWave() {
  UpdateWaveText();
  // The lesson state is read when the two seconds are over, not when the wave ends.
  After(2, this, {this, [this] { btnPreview->object->SetActive(Lessons().Previewable); }});
}

// ---- Where it stands

void SetupBoard::ForceSwipeChange() {
  if (ScrollBoard::Instance()->Swipeable()) ScrollBoard::Instance()->ForceSwipeChange();
}

void SetupBoard::OnSwipeDown() {
  const bool fight = GameManager::Instance()->IsCombating;
  // Outside a fight just the offer folds, by 406, and the board stays. During one the board sinks
  // by another 660 as well.
  Slide(kFold, fight ? kAway : 0, previewPos);
  viewIcon->flipY = true;
}

void SetupBoard::OnSwipeUp() {
  Slide(0, 0, recruitPos);
  viewIcon->flipY = false;
}

void SetupBoard::Slide(float folded, float away, SceneObject* counter) {
  const Curve& curve = ConstantRS::Instance()->MoveCurve;
  // A swipe back may come while the last one still moves, and two tweens must not pull at the same
  // part. The targets are absolute, with 0 as the resting height, so repeated calls don't add up.
  for (SceneObject* part : {offer.get(), board.get(), gold.get()}) KillTweens(part);
  MoveLocalY(offer, -folded, moveTime).With(curve);
  MoveLocalY(board, -away, moveTime).With(curve);
  MoveLocal(gold, counter->local.position, moveTime).With(curve);
  Scale(gold, counter->local.scale, moveTime).With(curve);
}

}  // namespace Vastel
