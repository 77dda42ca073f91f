#pragma once
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "data/GameRS.h"
#include "modes/WaveMode.h"

namespace Vastel {

class UBase;

// Lets the player watch a card's unit fight, for nothing. The home screen goes back to `from` afterwards.
void StartTrial(int cardId, TrialPosition from = TrialPosition::CardInfo);

// The trial's rules: nothing is earned and nothing can be bought.
class TrialGameController : public GameController {
 public:
  void AwakeGame() override;
  void InitData() override {}
  bool Rerollable() override { return false; }
};

// Places the unit that is tried with two companions, and three enemies for each wave, all at one rank.
class TrialModeSpawner : public EnemySpawnMechanic {
 public:
  LifeRef<CharacterBase> e1, e2, e3;
  LifeRef<UBase> currentUnit, u1, u2;
  int currentRank = 0;

  void SpawnEnemy() override;
  void SpawnBoss() override {}
  void SpawnObstacle() override {}
  bool RankUpable() const;
  bool RankDownable() const { return currentRank > 0; }
  void RankUp();
  void RankDown();

 private:
  UBase* PlaceUnit(int id, int row, int lane);
  EBase* PlaceEnemy(int id, int row, int lane);
  std::vector<CharacterBase*> Fighters() const;  // those of the six that are there
};

// The trial's battle screen: tells the unit's ability, and has the switches for the next wave.
class TrialModeGameUI : public GamePlayUI {
 public:
  Ref<CanvasGroup> cgMain, cgBot, cgLevelSetting;
  Ref<Image> imgAbilityIcon, imgLine;  // the line sweeps over the board
  Ref<Text> txtAbilityName, txtAbilityDes, txtUnitName, txtRank;
  Ref<ButtonBase> btnPlay, btnExit, btnImmortal, btnRankup, btnRankdown, btnSkipWave;
  Ref<SceneObject> goImmortalOn, goImmortalOff;
  Ref<TrialModeSpawner> spawner;

  void AddListener() override;
  void UpdateUI() override;
  void PlayIntro() override;
  void EndWave() override;
  void ShowLevelSetting(bool isOn);

 protected:
  bool IsTacticDue() override { return false; }
  void SettleWave(bool) override;

 private:
  void ShowAbility();
  void LineMove();
  void EventButtonPlay();
  void EventButtonHome();
  void ChangeImmortal();
  void ChangeRankUp();
  void ChangeRankDown();
  void ShowSwitches();
  void SkipWave() { ForceEndwave(); }
  Tween skipComing_;
};

// The trial's recruit board: it stays out of sight and only starts the waves.
class TrialSetupBoard : public SetupBoard {
 public:
  void PlayIntro() override { Active(true); }
  void UpdateWaveText() override {}
  void ForceRefresh(bool) override {}
  void EndWave() override {}
  void RefreshCard() override { ShowWarning(); }
  void UpgradeSlot() override { ShowWarning(); }
  void StartGame() override;
};

}  // namespace Vastel
