#pragma once
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "modes/WaveMode.h"

namespace Vastel {

class DailyNoticeReady;

// The tower's rules: each hall recruits once, and unless a challenge says otherwise, wounds and losses stay.
class TowerGameController : public WaveGameController {
 public:
  static constexpr int kHallCrystals = 100, kHallSlots = 3;

  // What an accepted challenge sets.
  bool healable = false, respawnable = false;
  int EnemyRankUp = 0, EliteCountUp = 0;  // more in every room

  static TowerGameController* Current();  // null outside a battle in the tower
  void AwakeGame() override;
  void InitData() override;
  void ResetData() override;
  void StartWave() override;
  void EndWave(bool isWin) override;
  void EndSession() override;
  std::span<const Ref<CardData>> Team() const override;
  bool Healable() override { return healable; }
  bool Respawnable() override { return respawnable; }
  int Zone() const override;
  std::optional<GroundColors> Ground() const override;
  std::string ResultScreen() const override { return "TowerResultPopup"; }

 protected:
  void PayWave(bool) override {}
  bool CountWonWave() override;
};

// Places a stage's rooms, and clears the board where a hall starts.
class TowerModeSpawner : public WaveSpawner {
 public:
  void GenData() override;
  void StartWave(bool tut, bool isWin) override;
  void SetData(bool tut) override;
  int GetCountEliteEnemy() override;
  void ApplyDebuff();  // the stage was ranked and its first room placed before the challenge was offered

 protected:
  bool IsWin() override;
  EBase* GetE(int id) override;
  EBase* GetB(int id) override;

 private:
  void SetUpHall();
  void RestoreSquad();
};

// The tower's battle screen.
class TowerModeGameUI : public GamePlayUI {
 protected:
  bool IsTacticDue() override;
};

// The tower's recruit board: it deals the hall's team, and only before the hall's first room.
class TowerSetupBoard : public SetupBoard {
 public:
  Ref<DailyNoticeReady> dailyNotice;

  void PlayIntro() override;
  void UpdateWaveText() override;
  void ForceResetCard(bool delay) override;
  void RefreshCard() override;
  void UpgradeSlot() override;
  void StartGame() override;
  void OpenHall();

 private:
  void CloseHall();
};

}  // namespace Vastel
