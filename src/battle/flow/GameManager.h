#pragma once
#include <vector>

#include "framework/core/Singleton.h"

namespace Vastel {

class BoardController;
class CollectionSystem;
class ConfigIngame;
class EnemySpawnMechanic;
class EnviromentSystem;
class GameController;
class GameCounter;
class GameSpawn;
class InputController;
class PassiveManager;
class ScrollBoard;
class SynergySystem;
class TacticSystem;

// Conducts one battle: its intro, each wave from the start to the next set-up, and its end. The five flags say how far
// it is; everything else in the battle reads them.
class GameManager : public SingletonBind<GameManager> {
 public:
  std::vector<Ref<EnemySpawnMechanic>> esmMode;     // one for each GameMode, named like it
  std::vector<Ref<GameController>> controllerMode;  // the same
  Ref<ConfigIngame> Config;
  Ref<BoardController> Board;
  Ref<ScrollBoard> Scroll;
  Ref<InputController> Input;
  Ref<PassiveManager> Passive;
  Ref<GameCounter> Counter;
  Ref<Vastel::GameSpawn> GameSpawn;
  Ref<EnviromentSystem> Enviroment;
  Ref<TacticSystem> Tactic;
  Ref<SynergySystem> Synergy;
  Ref<CollectionSystem> Collection;
  Ref<EnemySpawnMechanic> ESM;     // of this battle's mode
  Ref<GameController> controller;  // the same

  bool IsIntro = false;
  bool IsCombating = false;  // a wave is being fought
  bool Revived = false;      // the one revive of this battle is used
  bool Ending = false;       // won or lost: nothing is paid, saved or offered any more
  bool WaveEnding = false;   // the wave is decided, and the next set-up is not ready yet

  void OnAwake() override;
  void WhenStarted() override;
  void StartWave();
  void EndWave(bool isWin);
  virtual Routine ActiveInteraction(bool isWin);
  void ShowRevive();
  void OnRevive(bool isGem);
  void Win();
  void ShowLose();
  void EndSession();
  void Quit();  // home, without a result
  void ResetData();
  // A set-up is ready: the player may touch the board, and the run can be saved.
  bool Scrollable() const { return !IsIntro && !IsCombating && !WaveEnding && !Ending; }
  void ResumeGame();

 private:
  Routine Intro();
  Routine Respawn(bool isWin);
};

}  // namespace Vastel
