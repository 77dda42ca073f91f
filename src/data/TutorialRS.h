#pragma once
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"

namespace Vastel {

// The order in which the features open.
enum class GameProgressStep {
  UnlockShop = 1,
  UnlockCard = 2,
  ShowRate = 5,
  UnlockDailyMission = 10,
  UnlockAfk = 15,
  UnlockTechcore = 20,
  ShowFirstPurchase = 25,
  UnlockSynergy = 30,
  UnlockBattlePass = 35,
  UnlockGiftCenter = 38,
  UnlockQuickRewardAfk = 40,
  UnlockWelcomeMission = 45,
  UnlockRookieReward = 50,
  Unlock30dReward = 55,
  ShowGrowthFund = 60,
  UnlockPiggyBank = 65,
  UnlockCyperMarket = 70,
  Done = 100
};

// One-time hints that were shown. They are only kept for the save.
struct ProgressSave {
  bool progress1 = false, progress2 = false, progress3 = false, progress4 = false, progress5 = false, progress6 = false,
       progress7 = false, progress8 = false, progressWeeklyClub = false, progressTechcore = false,
       progressOpenChest = false, progressOpenCardInfo = false;
  void Done();  // all of them
  void LoadFJson(const Json& node);
  Json Save2Json() const;
};

// How far a new player has come, and what everyone starts with.
class TutorialRS : public Data {
 public:
  std::vector<ItemClaim> beginnerGift;  // each entry gives one
  ProgressSave progress;
  bool IsIntro = false;
  bool IsTutGameDone = false;  // the scripted first battle
  int NumberPlayTime = 0;      // campaign battles started
  bool IsRated = false, Rateable = false;
  bool TechCoreTut = false, OpenChestTut = false, OpenCardInfo = false, QuickClaimAfk = false;
  bool Announcement1305 = false, Announcement1500 = false;  // shown
  GameProgressStep CurrentStep = GameProgressStep::UnlockShop;

  const std::vector<ItemClaim>& GetBegginerGift() const { return beginnerGift; }
  void RaiseStep(GameProgressStep step);                    // it never falls
  bool GuidesPlayer() const { return NumberPlayTime < 2; }  // hands show the way to the first levels and battles
  void LoadDefaultData();
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void SolveOldUser();  // opens what players had already when there were no steps
};

}  // namespace Vastel
