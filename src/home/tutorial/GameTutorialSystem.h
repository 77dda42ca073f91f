#pragma once
#include "battle/flow/Lessons.h"
#include "framework/core/Singleton.h"
#include "framework/widgets/ButtonBase.h"
#include "home/tutorial/LessonViews.h"

namespace Vastel {

class SkipTutorialPopup;
class StorySetupBoard;
class UBase;

// Welcome, recruit, merge, place, more slots, (none), reroll, sell; then the player is free.
enum class Tutorial1Step { Step1, Step2, Step3, Step4, Step5, Step6, Step7, Step8, Step9, Step10 };

// The script of the first battle: it teaches one thing after the other, and opens each for the battle to use.
class GameTutorialSystem : public SingletonBind<GameTutorialSystem> {
 public:
  Tutorial1Step currentStep = Tutorial1Step::Step1;
  Ref<SceneObject> lessons;  // all that it shows; away while a popup is open
  Ref<LessonBoard> hint;     // one line, on the sell area that is not in use yet
  Ref<LessonHand> hand;
  Ref<LessonBoard> s1WelcomeBoard, s3BlackBoard, s3CoolBoard, binGroup;
  Ref<Text> welcomeText1, welcomeText2;
  Ref<ButtonBase> btnCloseWelcomeBoard, btnCloseCoolBoard, btnMoveBin;
  Ref<Particles> mergeSparks;
  Ref<SceneObject> sellArea, bin;  // the hole in the last lesson's veil, and the unit that sinks into it
  Ref<SkipTutorialPopup> skip;

  void OnAwake() override;
  void WhenStarted() override;
  void EachFrame() override;
  void WhenDestroyed() override;

 private:
  enum class SlotLesson { Due, NoSlotLeft, Expanded };

  static void SetGates(bool open);
  static StorySetupBoard* Setup();
  void Follow(LessonCue cue);
  void ShowStep(Tutorial1Step step);
  void Play(Routine lesson);  // in place of the one that plays
  bool PointAtRecruit(const std::string& text);
  void AskToPlace(const std::string& text);
  void AskToStart();
  void ClearHint();

  Routine LayOutCards();
  Routine Welcome();
  void CloseStep1();
  void ShowStep2();
  Routine ShowMerge();
  void CloseCoolBoard();
  Routine ReturnMerged();
  void ShowStep4();
  void HideS4StartGameBoard();
  void EndWave();
  Routine AwaitSetUp();
  void ShowStep5();
  void S5CheckFullSlot();
  void PlayS5SlotEffect();
  Routine ShowNoSlot();
  void ShowS5AfterExpend();
  void ShowStep7();
  void ShowS7AfterRefresh();
  Routine S8OpenSellBoard();
  Routine UnlockDismiss();
  void Finish();

  RoutineRef lesson_;
  SlotLesson slots_ = SlotLesson::Due;
  LifeRef<UBase> merged_;
  Vec2 unitScale_;  // at rest
};

// Offers to leave the first battle, as its winner.
class SkipTutorialPopup : public Component {
 public:
  Ref<ButtonBase> btnSkip, btnCancel, btnConfirm;
  Ref<LessonBoard> group;

  void WhenCreated() override;

 private:
  void Ask();
  void Cancel();
  void Confirm();
};

}  // namespace Vastel
