#pragma once
#include <array>

#include "battle/recruit/SetupBoard.h"
#include "battle/screens/GamePlayUI.h"
#include "modes/WaveMode.h"

namespace Vastel {

class ConquerorData;

// The campaign's rules: what a wave pays, and what happens after the last one.
class StoryGameController : public WaveGameController {
 public:
  Ref<ConquerorData> conqueror;
  void AwakeGame() override;
  void EndSession() override;
  int GetBonusCrystal(bool isWin) override;
  int WaveCrystals(bool isWin) const override;
  int Lives() const override;
  bool Revivable() const override;
  float FoeStrength() const override;
  int Zone() const override;
  std::optional<GroundColors> Ground() const override;
  bool IsOver() const override;
  std::string ResultScreen() const override { return "StoryResultPopup"; }

 protected:
  bool CountWonWave() override;
  void Win() override;
};

// Places the waves of the campaign's chosen zone.
class ZoneSpawner : public WaveSpawner {
 public:
  Ref<ConquerorData> conquerorData;

  void Active() override;
  void GenData() override;
  void SetData(bool tut) override;
  int GetCountEliteEnemy() override;

 protected:
  bool IsWin() override;
  EBase* GetE(int id) override;
  bool BossesBecomeElites() override;
};

// The same for the campaign itself, which may go on with a saved run.
class StoryModeSpawner : public ZoneSpawner {
 public:
  bool saved = false;  // a saved run's zone and wave are applied, or there is none
  bool apply = false;  // so is its team

  void Active() override;
  void GenData() override;
  void Spawn(bool isWin) override;
};

// The campaign's battle screen.
class StoryModeGameUI : public GamePlayUI {
 public:
  Optional<ButtonBase> btnNextWave;
  void AddListener() override;
  void PlayIntro() override;
  void NextWave();

 protected:
  float BannerTime() const override { return 0.5f; }
};

// The campaign's recruit board, which also leads through the first battle.
class StorySetupBoard : public SetupBoard {
 public:
  // Cards of the team that the first battle deals, by the group that its step asks for.
  static constexpr std::array<int, 7> c1Value{2, 2, 1, 1, 1, 2, 5}, c2Value{0, 1, 2, 4, 3, 4, 5},
      c3Value{0, 3, 3, 4, 4, 0, 1};

  Optional<Particles> previewEffect;  // around the view button
  Optional<SceneObject> previewNoti;  // the dot on it, until it is used first

  void AddEvent() override;
  void ForceResetCard(bool delay) override;
  void ForceSwipeChange() override;
  void OnReroll() override;
  void OnUpSlot() override;
  void OnStartWave() override;
  void EndWave() override;
  void SetStatePreview(bool state);
  void EffectPreview();
  void ForceSetCardData(int index);
  void TurnOffNoti();
};

}  // namespace Vastel
