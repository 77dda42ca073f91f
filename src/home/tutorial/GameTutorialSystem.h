#pragma once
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
  // The gates. Outside of the first battle all are open.
  static inline bool IsDone = true;
  static inline bool ForceSpawn = true;                                // recruits are dealt by chance
  static inline bool CardSpawnable = true;                             // and again
  static inline bool BuyAnyCard = true;                                // not only the first one
  static inline bool Mergeable = true;                                 // equal units merge
  static inline bool Sellable = true;                                  // units can be sold
  static inline bool RefreshAvailable = true, ExpendAvailable = true;  // rerolls and more slots
  static inline bool Previewable = true;                               // the player may look at the enemies
  static inline bool PreviewNotiable = false;                          // and has not done so yet
  static inline Tutorial1Step currentStep = Tutorial1Step::Step1;

  // What the battle tells the script. They do nothing where none runs.
  static void ShowStep(Tutorial1Step step);
  static void S5CheckFullSlot();
  static void PlayS5SlotEffect();
  static void HideS4StartGameBoard();
  static void ShowS5AfterExpend();
  static void ShowS7AfterRefresh();
  static void EndWave();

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

  static GameTutorialSystem* Running();
  static void SetGates(bool open);
  static StorySetupBoard* Setup();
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
  Routine AwaitSetUp();
  void ShowStep5();
  Routine ShowNoSlot();
  void ShowStep7();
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
