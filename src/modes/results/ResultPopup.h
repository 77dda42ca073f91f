#pragma once
#include "battle/screens/IngameHUD.h"
#include "data/ItemClaim.h"
#include "framework/frames/RewardPopups.h"

namespace Vastel {

class FillAmountBase;

// The end of a battle. All is paid and saved at once, then played back step by step: the title, how far the player
// came, the experience and the rewards. Each mode says what it pays.
class ResultPopup : public TweenFrame, public IBattleResult, public ListRows<Reward, RewardItem> {
 public:
  Ref<RewardItem> crowdedPrefab;  // the cell when there are many: without a name
  Ref<ButtonBase> homeButton;     // comes last
  Ref<SceneObject> winUI, loseUI;
  Ref<TransitionAnimation> winAnim, loseAnim;
  std::vector<Ref<Figure>> heroes;  // the player's team
  Ref<CanvasGroup> reachZoneCanvas, levelCanvas;
  Ref<Text> reachWaveText, currentLevelText, percent;
  Ref<FillAmountBase> levelFill;
  Ref<ScrollView> scroll;
  float titleTime = 2, rewardTime = 2;  // seconds that the title and the rewards have to themselves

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
  // What the battle pays: a mode names it here with EarnExp and Earn, and notes whatever else is to be saved with it.
  virtual void CaculatorExp(bool isTut) {}
  virtual void CaculatorCoin(bool isTut) {}
  void EarnExp(int amount);
  void Earn(const ItemClaim& claim) { earned_.push_back(claim); }  // random items are drawn, empty claims dropped

  // The steps that show it, in their order.
  virtual void OnWin();
  virtual void OnLose();
  virtual void ShowPopup();
  virtual Routine Showing();
  virtual void ShowTitle();
  virtual void ShowReachZone();
  virtual void UpdateLevel() { CheckLevelUp(); }
  virtual void CheckLevelUp();
  virtual void ShowLevelUpPopup();
  virtual void UpdateZoneReward() { Start(CaculatorZoneReward()); }
  virtual Routine CaculatorZoneReward();  // lists what the battle's controller has collected

 private:
  void Pay();
  void ShowTeam();
  void ShowLevel();
  void ShowPercent();
  Routine CloseUp();
  void ArrangeRewards();

  std::vector<ItemClaim> earned_;
  int shownLevel_ = 0;          // follows the profile's, one popup at a time
  bool followsRewards_ = true;  // until a finger moves the list
};

}  // namespace Vastel
