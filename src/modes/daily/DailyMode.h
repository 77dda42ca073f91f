#pragma once
#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "modes/WaveMode.h"

namespace Vastel {

// The daily mode's rules: more crystals to start with, and no discount on the first rerolls.
class DailyGameController : public WaveGameController {
 public:
  void AwakeGame() override;
  void InitData() override;
  void EndSession() override;
  int GetBonusCrystal(bool isWin) override;
  int WaveCrystals(bool isWin) const override;
  int Lives() const override { return 1; }
  float FoeStrength() const override;
  int Zone() const override;
  std::optional<GroundColors> Ground() const override;
  std::string ResultScreen() const override { return "DailyResultPopup"; }

 protected:
  bool CountWonWave() override;
  void AnnounceWin() override;
};

// Places the crates of the chosen difficulty.
class DailyModeSpawner : public WaveSpawner {
 public:
  void GenData() override;
  void SetData(bool tut) override;
  static int GetIndex(int id);  // of a card in the battle team; 0 for any other

 protected:
  bool IsWin() override;
  EBase* GetE(int id) override;
};

// The daily mode's battle screen.
class DailyModeGameUI : public GamePlayUI {
 protected:
  bool IsTacticDue() override;
};

// The daily mode's recruit board, which counts its waves.
class DailySetupBoard : public SetupBoard {
 public:
  void UpdateWaveText() override;
};

}  // namespace Vastel
