/*
 * Leads a new player through the first battle by scripted lessons. Follow receives cues from the
 * battle and, depending on currentStep, starts, repeats or advances a lesson; ShowStep maps a step
 * to its code. Lessons that take time are routines, of which Play keeps one at a time in lesson_.
 * Shared gates in Lessons() hold back parts of the game until their lesson opens them, and Finish
 * opens them all and stores that the tutorial is done. A small popup lets the player skip the rest
 * by winning the battle.
 */
#include "home/tutorial/GameTutorialSystem.h"

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/DragBoards.h"
#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/flow/SaveSquadData.h"
#include "battle/flow/TimeManager.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/IgSetupButtonGroupEffect.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "combat/bars/HpbarUBase.h"
#include "data/GameRS.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/Transitions.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "modes/story/StoryMode.h"
#include "tactics/offer/TacticPopup.h"
#include "units/UBase.h"

namespace Vastel {

FIELDS(GameTutorialSystem, Component, lessons, hint, hand, s1WelcomeBoard, s3BlackBoard, s3CoolBoard, binGroup,
       welcomeText1, welcomeText2, btnCloseWelcomeBoard, btnCloseCoolBoard, btnMoveBin, mergeSparks, sellArea, bin,
       skip)
FIELDS(SkipTutorialPopup, Component, btnSkip, btnCancel, btnConfirm, group)

namespace {

constexpr float kBoardTime = 0.3f;  // seconds in which a board fades or a unit travels

std::string NewUnitsText() { return Language::GetKey("tut_newunits", " New units have arrived. \n Recruit them!"); }
std::string DragAgainText() { return Language::GetKey("tut_dragagain", "Drag Units on board to play"); }

// The cast leaves units with another kind of bar untouched.
void MarkAsLesson(UBase* unit, bool marked) {
  if (auto* bar = dynamic_cast<HpbarUBase*>(unit->HpBar.get())) bar->IsTutorial = marked;
}

}  // namespace

// ---- Its life

void GameTutorialSystem::OnAwake() {
  // Sets IsDone along with the other gates, and the check below relies on that. With the tutorial
  // done, the object switches itself off before it takes over the cues.
  SetGates(GameRS::Ins()->Tut->IsTutGameDone);
  Lessons().PreviewNotiable = false;
  if (Lessons().IsDone) return object->SetActive(false);
  Lessons().tell = {this, &GameTutorialSystem::Follow};
  SoundManager::SetAutoDeploy(false);
  btnCloseWelcomeBoard->AddEvent({this, &GameTutorialSystem::CloseStep1});
  btnCloseCoolBoard->AddEvent({this, &GameTutorialSystem::CloseCoolBoard});
  // The routine is made at the tap, so it begins from the state of that moment.
  btnMoveBin->AddEvent({this, [this] { Play(UnlockDismiss()); }});
}

// Started outside of Play, so that the welcome, which Play starts, does not stop it.
void GameTutorialSystem::WhenStarted() { Start(LayOutCards()); }

void GameTutorialSystem::WhenDestroyed() {
  // The gates are shared, so a battle left halfway must not leave them shut.
  SetGates(true);
  SingletonBind::WhenDestroyed();
}

// Moves all the gates together. Lessons open single ones earlier: Mergeable in ShowMerge,
// CardSpawnable after the first wave, BuyAnyCard once a slot was added.
void GameTutorialSystem::SetGates(bool open) {
  LessonGates& gates = Lessons();
  gates.IsDone = gates.ForceSpawn = gates.CardSpawnable = gates.BuyAnyCard = gates.Mergeable = gates.Sellable = open;
  gates.RefreshAvailable = gates.ExpendAvailable = gates.Previewable = open;
}

void GameTutorialSystem::EachFrame() {
  const GameManager* battle = GameManager::Instance();
  if (battle->Ending) return object->SetActive(false);
  // The lessons vanish during the battle's intro and whenever a frame lies on top, then come back
  // by themselves.
  lessons->SetActive(!battle->IsIntro && !IngameHUD::Instance()->GetFrameOnTop());
  // The sell board can move or be absent, so its place is copied every frame while it exists. The
  // hint and the bin's flight use that copy.
  if (const SellBoardController* area = BoardController::Instance()->SellBoard)
    sellArea->SetPosition(area->object->Position());
  hint->object->SetPosition(sellArea->Position());
}

// Null when another kind of board is current. The lessons use the result directly, so they need a
// StorySetupBoard.
StorySetupBoard* GameTutorialSystem::Setup() { return dynamic_cast<StorySetupBoard*>(SetupBoard::Current()); }

// Stops the lesson in progress first. A routine that leads to Play itself must therefore empty
// lesson_ beforehand, as AwaitSetUp does.
void GameTutorialSystem::Play(Routine lesson) {
  lesson_.Stop();
  lesson_ = Start(std::move(lesson));
}

void GameTutorialSystem::Follow(LessonCue cue) {
  if (Lessons().IsDone || !IsLive()) return;
  using enum Tutorial1Step;
  switch (cue) {
    case LessonCue::BattleBegun: return ShowStep(Step1);
    case LessonCue::Recruited:
      // Each recruit repeats the step, which points at the next card or moves on by itself when
      // there is none.
      if (currentStep <= Step2) return ShowStep(Step2);
      if (currentStep == Step5 || currentStep == Step7) ShowStep(currentStep);
      return;
    case LessonCue::Placed:
      if (currentStep == Step4) return ShowStep4();
      if (currentStep != Step5) return;
      // At most one of these two acts: the first needs the slot lesson to be Expanded, the second
      // needs it to be Due.
      S5CheckFullSlot();
      return PlayS5SlotEffect();
    case LessonCue::SlotAdded:
      if (currentStep == Step5) ShowS5AfterExpend();
      return;
    case LessonCue::Rerolled:
      if (currentStep == Step7) ShowS7AfterRefresh();
      return;
    case LessonCue::WaveBegun: return HideS4StartGameBoard();
    case LessonCue::WaveEnded: return EndWave();
    case LessonCue::TacticChosen: return ShowStep(Step7);
  }
}

void GameTutorialSystem::ShowStep(Tutorial1Step step) {
  currentStep = step;
  switch (step) {
    case Tutorial1Step::Step1: return Play(Welcome());
    case Tutorial1Step::Step2: return ShowStep2();
    case Tutorial1Step::Step3: return Play(ShowMerge());
    case Tutorial1Step::Step4: return ShowStep4();
    case Tutorial1Step::Step5: return ShowStep5();
    case Tutorial1Step::Step7: return ShowStep7();
    case Tutorial1Step::Step8: return Play(S8OpenSellBoard());
    default: return;
  }
}

// ---- What several lessons ask for

// False: there is none left that the player could take.
bool GameTutorialSystem::PointAtRecruit(const std::string& text) {
  // A full tray counts as nothing left to recruit, even if a card could be paid for.
  if (TrayManager::Instance()->IsFull()) return false;
  for (CardView* card : Setup()->cards) {
    // Takes the first card that can be paid: with 3 crystals a card for 4 is passed over and one
    // for 3 is pointed at.
    if (!card->buyable || card->GetCost() > Setup()->controller->crystal) continue;
    hint->Say(text);
    hand->PointAt(card->object, LessonHand::Side::Below);
    return true;
  }
  return false;
}

// Until the tray is empty or the board is full; then the wave can start.
void GameTutorialSystem::AskToPlace(const std::string& text) {
  constexpr int kRow = 2;
  InputController::Instance()->ChangeCast(true);
  const UBase* waiting = TrayManager::Instance()->GetU();
  // With 3 slots and 3 units in use the start is offered even though a unit still waits in the
  // tray.
  if (!waiting || GameSpawn::Instance()->UnitUsingCount() >= Setup()->controller->maxSlot) {
    Setup()->buttonEffect->ActiveStartCombat(/*state=*/true, /*attach=*/true);
    return AskToStart();
  }
  hint->Say(text);
  hand->ShowDrag(waiting->object->parent(), TrayManager::Instance()->GetBacks(kRow)->object);
}

void GameTutorialSystem::AskToStart() {
  hint->Say(Language::GetKey("tut_start", "Start your battle"));
  hand->PointAt(Setup()->startGameButton->object, LessonHand::Side::Left);
}

void GameTutorialSystem::ClearHint() {
  hint->Hide();
  hand->Hide();
}

// ---- The first wave: welcome, recruit, merge, place

Routine GameTutorialSystem::LayOutCards() {
  while (GameManager::Instance()->IsIntro) co_await NextFrame();
  Setup()->buttonEffect->DisableAllButton();
  // A fixed first set of cards, so that the merge lesson finds the units it expects.
  Setup()->ForceSetCardData(0);
  for (CardView* card : Setup()->cards) card->TurnCanvas(true);
  // Units cannot be dragged until AskToPlace turns this on again.
  InputController::Instance()->ChangeCast(false);
}

Routine GameTutorialSystem::Welcome() {
  // Input stays blocked until both texts are out, and the close button appears only then, so the
  // welcome cannot be closed early.
  HUDManager::IgnoreUserInput(true);
  btnCloseWelcomeBoard->object->SetActive(false);
  s1WelcomeBoard->Show();
  welcomeText1->visible = welcomeText2->visible = 0;
  co_await WaitReal(kBoardTime);
  RichTextReveal::DoText(welcomeText1, kBoardTime);
  co_await Wait(kBoardTime);
  RichTextReveal::DoText(welcomeText2, 2 * kBoardTime);
  co_await Wait(2 * kBoardTime);
  welcomeText1->visible = welcomeText2->visible = -1;
  btnCloseWelcomeBoard->object->SetActive(true);
  HUDManager::IgnoreUserInput(false);
}

void GameTutorialSystem::CloseStep1() {
  s1WelcomeBoard->Hide();
  ShowStep(Tutorial1Step::Step2);
}

void GameTutorialSystem::ShowStep2() {
  if (PointAtRecruit(Language::GetKey("tut_recruit", "Tap to recruit Units!"))) return;
  // Nothing more can be recruited, so the lesson goes straight on to the merge.
  ClearHint();
  ShowStep(Tutorial1Step::Step3);
}

// The last two recruits are equal. They rise over a veil and meet.
Routine GameTutorialSystem::ShowMerge() {
  constexpr Vec2 kMeeting{3.36f, -1}, kApart{2, 0};  // world units
  constexpr float kLarge = 2, kArrival = 0.6f, kRush = 0.2f;
  HUDManager::IgnoreUserInput(true);
  skip->object->SetActive(false);
  co_await Wait(kArrival);
  s3BlackBoard->Show();
  // Relies on the first card set and the order of recruiting: the places 1 and 2 of the tray must
  // be filled with the equal pair by now.
  const LifeRef<UBase> absorbed = TrayManager::Instance()->trays.at(1)->target;
  merged_ = TrayManager::Instance()->trays.at(2)->target;
  // Kept because the unit is enlarged below; ReturnMerged scales it back to this.
  unitScale_ = merged_->object->local.scale;
  for (UBase* unit : {absorbed.get(), merged_.get()}) {
    unit->TopMostest();
    // From the meeting point at x 3.36 they first stand 2 units to each side, at 1.36 and 5.36.
    Move(unit->object, unit == absorbed ? kMeeting - kApart : kMeeting + kApart, kBoardTime);
    Scale(unit->object, unitScale_ * kLarge, kBoardTime);
  }
  co_await Wait(kBoardTime + 0.5f);
  for (UBase* unit : {absorbed.get(), merged_.get()}) Move(unit->object, kMeeting, kRush).With(Ease::InBack);
  // One frame longer than the rush, so both have arrived before they fuse.
  co_await Wait(kRush + Time::delta);

  MarkAsLesson(merged_, true);
  // Shut since OnAwake; it has to be open for the fusion that is forced next.
  Lessons().Mergeable = true;
  absorbed->object->local.scale = unitScale_;  // it goes back to its pool
  MergeManager::Instance()->ForceFuseWhenFullSlot(absorbed);
  s3CoolBoard->Show();
  s3CoolBoard->object->SetPosition(kMeeting);
  mergeSparks->Play();
  // The tray calls its units back to their places while the merge plays.
  for (float time = 0; time < 1; time += Time::delta) {
    merged_->TopMostest();
    merged_->object->SetPosition(kMeeting);
    co_await NextFrame();
  }
  // The way on appears only after the second in which the merged unit is held in place.
  btnCloseCoolBoard->object->SetActive(true);
  HUDManager::IgnoreUserInput(false);
}

void GameTutorialSystem::CloseCoolBoard() {
  HUDManager::IgnoreUserInput(true);
  s3BlackBoard->Hide();
  Play(ReturnMerged());
}

Routine GameTutorialSystem::ReturnMerged() {
  // Local zero is the origin of its parent, so the unit goes home wherever that stands.
  MoveLocal(merged_->object, {}, kBoardTime);
  Scale(merged_->object, unitScale_, kBoardTime);
  co_await Wait(kBoardTime);
  // Undoes the mark and the raised drawing order from ShowMerge before the unit is used for the
  // next lesson.
  MarkAsLesson(merged_, false);
  merged_->TopMost(false);
  skip->object->SetActive(true);
  ShowStep(Tutorial1Step::Step4);
}

void GameTutorialSystem::ShowStep4() { AskToPlace(Language::GetKey("tut_drag", "Drag Units on board to play!")); }

void GameTutorialSystem::HideS4StartGameBoard() {
  ClearHint();
  // ShowS7AfterRefresh has set Step8 before the third wave starts, so from that wave on the
  // buttons stay as they are.
  if (currentStep < Tutorial1Step::Step8) Setup()->buttonEffect->DisableAllButton();
}

// ---- Between the waves

void GameTutorialSystem::EndWave() {
  // Still at Step4 means that the first wave has just ended; from here on cards may appear.
  if (currentStep == Tutorial1Step::Step4) Lessons().CardSpawnable = true;
  Play(AwaitSetUp());
}

// The lesson before the third wave waits for the choice of a tactic instead.
Routine GameTutorialSystem::AwaitSetUp() {
  co_await NextFrame();
  // The second fixed set is laid out while the wave is still ending, before Step5 looks for a card
  // to point at.
  if (currentStep == Tutorial1Step::Step4) Setup()->ForceSetCardData(1);
  while (GameManager::Instance()->WaveEnding) co_await NextFrame();
  // The Step8 branch calls Play, which would otherwise stop this very routine.
  lesson_ = {};
  if (currentStep == Tutorial1Step::Step4) ShowStep(Tutorial1Step::Step5);
  else if (currentStep == Tutorial1Step::Step8) ShowStep(Tutorial1Step::Step8);
  else if (!IngameHUD::Instance()->ContainsActiveFrame<TacticPopup>()) AskToPlace(DragAgainText());  // one was lost
}

// ---- The second wave: a full board, and one slot more

void GameTutorialSystem::ShowStep5() {
  // Recruiting later in this step sends the same cue, which must not restart the lesson once the
  // slots ran out.
  if (slots_ != SlotLesson::Due) return;
  Setup()->buttonEffect->DisableAllButton();
  if (!PointAtRecruit(NewUnitsText())) AskToPlace(DragAgainText());
}

void GameTutorialSystem::S5CheckFullSlot() {
  if (slots_ == SlotLesson::Expanded) AskToPlace(DragAgainText());
}

// Who exchanges two units has the same slots left as before.
void GameTutorialSystem::PlayS5SlotEffect() {
  if (slots_ != SlotLesson::Due) return;
  // With 3 slots, a second unit placed asks for one more, and the third starts the lesson about
  // the missing slot.
  if (GameSpawn::Instance()->UnitUsingCount() < Setup()->controller->maxSlot) AskToPlace(DragAgainText());
  else Play(ShowNoSlot());
}

Routine GameTutorialSystem::ShowNoSlot() {
  constexpr float kReading = 2.5f;  // seconds
  // Set at once, so another placed unit does not start this a second time.
  slots_ = SlotLesson::NoSlotLeft;
  hand->Hide();
  // Nothing can be dragged until a slot is added and AskToPlace allows it again.
  InputController::Instance()->ChangeCast(false);
  GameSpawn::Instance()->ship->Step5PlayEffect();
  hint->Say(Language::GetKey("tut_noslot", "Oops! No slot left on board..."));
  HUDManager::IgnoreUserInput(true);
  co_await WaitReal(kReading);
  GameSpawn::Instance()->ship->Step5StopEffect();
  hint->Say(Language::GetKey("tut_expand", "Use Crystal to expand"));
  Setup()->buttonEffect->PlayStep5ExpandEffect();
  hand->PointAt(Setup()->upgradeSlotButton->object, LessonHand::Side::Below);
}

void GameTutorialSystem::ShowS5AfterExpend() {
  // Later expansions in the same step change nothing.
  if (slots_ == SlotLesson::Expanded) return;
  slots_ = SlotLesson::Expanded;
  Lessons().BuyAnyCard = true;
  Setup()->buttonEffect->DisableAllButton();
  AskToPlace(DragAgainText());
}

// ---- The third wave: other recruits

void GameTutorialSystem::ShowStep7() {
  Setup()->buttonEffect->DisableAllButton();
  if (PointAtRecruit(NewUnitsText())) return;
  // Here refreshCount acts as the price: with 1 crystal against 2 the refresh is skipped and
  // treated as done, or the player would be stuck.
  if (Setup()->controller->crystal < Setup()->controller->refreshCount) return ShowS7AfterRefresh();
  hint->Say(Language::GetKey("tut_refresh", "Use Crystal to refresh Card set"));
  Setup()->buttonEffect->PlayStep7RefreshEffect();
  // All the buttons were disabled above, so refreshing is the one thing offered.
  Setup()->buttonEffect->ActiveRefresh();
  hand->PointAt(Setup()->rerollButton->object, LessonHand::Side::Below);
}

void GameTutorialSystem::ShowS7AfterRefresh() {
  // Set directly, since ShowStep would open the selling lesson now. That waits for the end of the
  // wave, when AwaitSetUp finds Step8. It also makes the cue of a further reroll do nothing.
  currentStep = Tutorial1Step::Step8;
  Setup()->buttonEffect->ShowAll();
  Setup()->buttonEffect->StopStep7RefreshEffect();
  InputController::Instance()->ChangeCast(true);
  AskToStart();
}

// ---- After it: selling

Routine GameTutorialSystem::S8OpenSellBoard() {
  constexpr float kGrow = 0.5f;  // seconds
  skip->object->SetActive(false);
  binGroup->Say(Language::GetKey("tut_dismiss", " Drag units to bottom \n to dismiss them"));
  bin->local.scale = {};
  Scale(bin, 1, kGrow).With(Ease::OutBack);
  // The bin has grown after half a second; the button that lets the player go on follows at one
  // second.
  co_await WaitReal(1);
  btnMoveBin->object->SetActive(true);
}

Routine GameTutorialSystem::UnlockDismiss() {
  constexpr float kSink = 1;  // seconds
  // Hidden first, so a second tap cannot restart the flight of the bin.
  btnMoveBin->object->SetActive(false);
  Move(bin, sellArea->Position(), kSink).With(Ease::InBack);
  co_await Wait(kSink);
  PlaySound("sell");
  Scale(bin, 0, kBoardTime);
  binGroup->Hide();
  co_await Wait(kBoardTime);
  Finish();
}

void GameTutorialSystem::Finish() {
  // OnAwake reads this flag, so with it set the gates begin open and the lessons stay off.
  GameRS::Ins()->Tut->IsTutGameDone = true;
  // Also sets IsDone, after which Follow ignores every cue.
  SetGates(true);
  Lessons().PreviewNotiable = true;
  currentStep = Tutorial1Step::Step9;
  ScrollBoard::Instance()->Active();
  InputController::Instance()->ChangeCast(true);
  Setup()->SetStatePreview(true);
  Setup()->UpdateEffectCard();  // from now on the cards tell what merges
  GamePlayUI::Current()->ActivePause();
  GameRS::Ins()->SaveSquad->SaveTeam();
  // Undoes what OnAwake switched off for the time of the lessons.
  SoundManager::SetAutoDeploy(true);
  object->SetActive(false);
}

// ---- SkipTutorialPopup

void SkipTutorialPopup::WhenCreated() {
  btnSkip->AddEvent({this, &SkipTutorialPopup::Ask});
  btnCancel->AddEvent({this, &SkipTutorialPopup::Cancel});
  btnConfirm->AddEvent({this, &SkipTutorialPopup::Confirm});
}

// The battle stands still, or its next popup would come over the question.
void SkipTutorialPopup::Ask() {
  TimeManager::Instance()->SetTimeScale(0, /*saveOri=*/false);
  group->Show();
}

void SkipTutorialPopup::Cancel() {
  // Undoes the time scale of 0 that Ask has set.
  GameManager::Instance()->ResumeGame();
  group->Hide();
}

// The end of the battle marks the tutorial as done and turns auto-deploy on.
void SkipTutorialPopup::Confirm() {
  // Both are disabled, so the choice can be neither repeated nor taken back.
  btnCancel->interactable = btnConfirm->interactable = false;
  // Ask stopped the time, and it has to run again before the win is played out.
  GameManager::Instance()->ResumeGame();
  GameManager::Instance()->Win();
}

}  // namespace Vastel
