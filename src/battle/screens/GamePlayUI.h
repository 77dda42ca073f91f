#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class ButtonBase;
class CardView;
class CheatPopup;
class CombatTimer;
class EndWaveAnimation;
class GameManager;
class SetupBoard;
class ShipHitEffect;
class WeatherBoardInfo;

// The battle screen: decides when a wave is won or lost, and leads from one wave to the next set-up. Each mode has its
// own.
class GamePlayUI : public Component {
 public:
  Optional<ButtonBase> pauseGameButton;
  Ref<CombatTimer> timer;
  Ref<SetupBoard> setup;
  Optional<WeatherBoardInfo> weather;
  Optional<SceneObject> header;  // pause and weather: they come with the intro
  Ref<EndWaveAnimation> endWaveAnim;
  Optional<ShipHitEffect> shipHit;
  Optional<ButtonBase> openCheat;  // for developers
  Optional<CheatPopup> cheat;
  bool IsBoardUp = false;  // the view shows the recruit board
  Ref<GameManager> manager;
  Ref<CardView> cardSelected;  // bought last

  static GamePlayUI* Current();  // of this battle; null while one is played without a screen

  virtual void AddListener();
  virtual void RemoveListener();
  virtual void Active();
  virtual void PlayIntro();
  virtual void UpdateUI();
  virtual void IEStartGame();
  virtual void EndWave();
  virtual void ShowTactic();
  virtual void PauseGame();
  virtual void CheckEndGame();
  virtual Routine ShowEndWaveStatus(bool isWinWave, float time, bool isTimeOut);
  virtual void OnSwipeUp();
  virtual void OnSwipeDown();

  void WhenDestroyed() override;
  void UpdateUISlot(bool force);
  void SetCardSelected(CardView* card);
  void ForceEndwave();   // lost
  void ForceNextwave();  // won
  void ActivePause();
  void SetCheatStatus(bool status);

 protected:
  virtual bool IsTacticDue();                     // before the wave that comes next
  virtual float BannerTime() const { return 0; }  // seconds that the banner has to itself before the wave is settled
  virtual void SettleWave(bool isWinWave);        // the base's lives and the crystals

 private:
  void OpenCheat();
  bool DecideWave();  // false: it is decided already, or the battle is over
};

}  // namespace Vastel
