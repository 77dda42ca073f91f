#pragma once

namespace Vastel {

enum class Tutorial1Step { Step1, Step2, Step3, Step4, Step5, Step6, Step7, Step8, Step9, Step10 };

// What the scripted first battle has opened so far. Until there is a script everything is open.
struct GameTutorialSystem {
  static inline bool IsDone = true;
  static inline bool ForceSpawn = true;                                // recruits are dealt by chance
  static inline bool CardSpawnable = true;                             // and again
  static inline bool BuyAnyCard = true;                                // not only the first one
  static inline bool Mergeable = true;                                 // equal units merge
  static inline bool Sellable = true;                                  // units can be sold
  static inline bool RefreshAvailable = true, ExpendAvailable = true;  // rerolls and more slots
  static inline bool Previewable = true;                               // the player may look at the enemies
  static inline bool PreviewNotiable = false;                          // and has not done so yet

  // What the battle tells the script.
  static inline Tutorial1Step currentStep = Tutorial1Step::Step1;
  static void ShowStep(Tutorial1Step step) {}
  static void S5CheckFullSlot() {}
  static void PlayS5SlotEffect() {}
  static void HideS4StartGameBoard() {}
  static void ShowS5AfterExpend() {}
  static void ShowS7AfterRefresh() {}
  static void EndWave() {}
};

// The tutorial that lies over the screens. Until there is one, none of its actions is due.
struct TutorialSystem {
  static inline int current = 0;
  static bool InvokeTutAction(int index) { return false; }
};

}  // namespace Vastel
