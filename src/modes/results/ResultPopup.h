#pragma once
#include "battle/screens/IngameHUD.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

class FillAmountBase;

// The end of a battle, step by step: the title, how far the player came, the experience and the rewards. Each mode
// says what it pays.
class ResultPopup : public TweenFrame, public IBattleResult, public ListRows<Reward, RewardItem> {
 public:
  Ref<ButtonBase> homeButton;  // comes last, when all is saved
  Ref<SceneObject> winUI, loseUI;
  Ref<TransitionAnimation> winAnim, loseAnim;
  std::vector<Ref<Image>> heroes;  // the player's team
  Ref<CanvasGroup> reachZoneCanvas, levelCanvas;
  Ref<Text> reachWaveText, currentLevelText, percent;
  Ref<FillAmountBase> levelFill;
  Ref<ScrollView> scroll;

  bool isWin = false;
  int cw = 0;     // waves won
  int cz = 1;     // the zone, as shown
  int cDiff = 0;  // the difficulty that was played

  Frame* OnBack() override { return this; }
  void AddEvent() override;
  void SetStatus(bool won) override;
  virtual void UpdateUI(bool status);
  virtual void ReloadScene();

 protected:
  // The steps, in their order.
  virtual void OnWin();
  virtual void OnLose();
  virtual void ShowPopup();
  virtual Routine Showing();
  virtual void ShowTitle();
  virtual void ShowReachZone();
  virtual void UpdateLevel() { Start(CloseUp()); }
  virtual void CheckLevelUp(int expEarn);
  virtual void ShowLevelUpPopup(int expEarn);
  virtual void UpdateZoneReward() {}
  virtual void CaculatorCoin(bool isTut) {}
  virtual void CaculatorExp(bool isTut) {}
  virtual Routine CaculatorZoneReward();  // lists what the battle's controller has collected

 private:
  void ShowTeam();
  void ShowLevel();
  void ShowPercent();
  Routine CloseUp();
  void ArrangeRewards();
};

}  // namespace Vastel
