#pragma once
#include "framework/core/Vastel.h"

#include "engine/core/Callback.h"

namespace Vastel {

// The features that have an enciphered file of their own, and the reasons for a save.
enum class FeatureSave {
  Tutorial,
  Inventory,
  Profile,
  Shop,
  CardCollection,
  Conqueror,
  Techcore,
  Collection,
  Daily7d,
  Daily28d,
  DailyMission,
  WeeklyMission,
  GrowthFund,
  Piggy,
  Energy,
  CoinMode,
  Welcome,
  BattlePass,
  FirstPurchase,
  Exclusive,
  SaveSquad,
  Afk,
  DWMPack,
  ZoneReward,
  MonthlyPack,
  ConfigData,
  DaillyChallenge,
  HonorShop,
  AdvancedTraining,
  AdvancedTraningMission,
  CyberMarket,
  GiftCenter,
  PackOffer,
  Config
};

// For developers: writes and reads each feature separately, beside the save document.
class SaveSystem {
 public:
  static void SaveFeature(FeatureSave feature);
  static void LoadFeature(FeatureSave feature);
  static void LoadAll();
  static void SaveTest();
  static void WaitItem(Callback<> action);  // a failure ends only this action

  // For trying out how failures are told.
  static void Error();         // throws
  static void TestParallel();  // logs ten errors

  static inline bool loaded = false;  // nothing is written before everything was read
};

}  // namespace Vastel
