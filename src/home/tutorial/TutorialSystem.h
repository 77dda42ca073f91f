#pragma once
#include <string>
#include <vector>

#include "battle/flow/Lessons.h"
#include "engine/core/Tween.h"
#include "framework/core/Singleton.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

enum class TutorialKey { Tutorial_1, Tutorial_2, Tutorial_3, Tutorial_0, Tutorial_Techcore, None };

// One step of an overlay tutorial.
struct TutorialDescriptInfor {
  bool IsPause = false;                 // the game stands still meanwhile
  bool Tap2Close = false;               // a tap anywhere closes it
  bool Tap2Next = false;                // closing it shows the next one
  bool Interactable = false;            // it catches taps; else they pass through to the game
  bool NeedTarget = false;              // `Target` is raised above the overlay, as soon as there is one
  float TimeActiveBoard = 0;            // real seconds before it shows
  float AutoNextTime = 0;               // above 0: real seconds after which the next one takes its place
  Ref<SceneObject> Target;              // assigned while the game runs
  std::vector<Ref<SceneObject>> Boxes;  // the same: where the view's boxes go
};

// The steps of one tutorial, in their order.
struct TutorialInfor {
  std::string Key;
  std::vector<TutorialDescriptInfor> DescriptInfor;
};

// All overlay tutorials, by TutorialKey.
class TutorialRegister : public DataAsset {
 public:
  std::vector<TutorialInfor> Infors;
};

// What a step looks like.
class TutorialStep : public Component {
 public:
  std::vector<Ref<SceneObject>> boxes;
  bool changePosY = false;  // the boxes follow only the height of their objects

  virtual void Open(const TutorialDescriptInfor& description);
  virtual void Close();
  void Dismiss();  // gives way to another step, without what closing brings
  void UpdateBoxPos(const std::vector<Ref<SceneObject>>& objects);
  void AddOnClose(Callback<> action) { onClosed_ = std::move(action); }

 private:
  bool open_ = false, showsNext_ = false;
  Callback<> onClosed_;
  Tween fade_, autoNext_;
};

// Two boxes of which the second takes the first one's place.
class TutStep16 : public Component {
 public:
  Ref<SceneObject> box1, box2;
  void Active();
};

// The overlay with one view for each step: it catches taps, pauses the game and raises a step's target above itself.
class TutorialUI : public Component {
 public:
  Ref<ButtonBase> screenButton;
  std::vector<Ref<TutorialStep>> steps;
  Optional<TutStep16> tut16;

  void WhenCreated() override;
  TutorialStep* ShowUI(const TutorialDescriptInfor& description, int index);  // null: the step has no view
  void HideUI() { InvokeTutAction(preIndex_); }
  void InvokeTutAction(int index);  // closes that view
  void Dismiss();                   // the view that is open
  void Interactable(bool catchesTaps);
  void Raise(SceneObject* target);
  void RemoveCanvas();

 private:
  TutorialStep* Step(int index) const;
  void Pause(bool paused);

  int preIndex_ = -1;  // of the view that was opened last
  float timeScaleCache_ = 1;
  Ref<Canvas> raised_;
};

// Runs a tutorial of hints that lie over the battle scene, step by step.
class TutorialSystem : public SingletonBind<TutorialSystem> {
 public:
  Ref<TutorialRegister> tutData;
  Ref<TutorialUI> ui;

  // These two also answer in a battle without overlay.
  static int Current() { return Lessons().hint; }
  static bool InvokeTutAction(int index);  // the player did what that step asks for; false: it is not its turn

  void ShowTut(TutorialKey key, int index);
  void ShowNext(Callback<> onClosed = {});  // past the last step, `onClosed` runs at once
  void UpCurrent() { Lessons().hint++; }
  void AssignTarget(TutorialKey key, int index, SceneObject* target);
  void AssignBox(TutorialKey key, int index, std::vector<Ref<SceneObject>> objects);

  void OnAwake() override;
  void WhenDestroyed() override;

 private:
  TutorialDescriptInfor* Description(TutorialKey key, int index) const;
  void ShowCurrent(Callback<> onClosed);
  Routine Show(Callback<> onClosed);
  void UpdateUI();
  void LockInputUntilShown();
  void EnemiesShown();

  TutorialKey key_ = TutorialKey::None;
  bool hasShownEnemies_ = false;
  RoutineRef showing_;
  Tween lock_;  // of the input, at some steps
};

}  // namespace Vastel
