#pragma once
#include <string>
#include <vector>

#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/ItemStack.h"
#include "progression/profile/ProfileAvatarData.h"

namespace Vastel {

class LevelProcessData;
class RewardPopup;

// What each level of the player needs and pays.
class ExpProgressData : public DataAsset {
 public:
  std::vector<ItemClaim> rewards, specialRewards;  // every fifth level pays the special ones

  static int GetMaxExp(int level) { return 950 + 150 * std::max(level, 0); }
  const std::vector<ItemClaim>& GetReward(int level) const { return (level + 1) % 5 == 0 ? specialRewards : rewards; }
  void ClaimReward(int level) const;
};

// The player: a name, a level and the experience gathered for the next one.
class ProfileData : public Data {
 public:
  std::string pName;
  int currentLv = 0;  // from 0; screens show one more
  int ownedExp = 0;   // inside the current level
  int maxLevel = 99;
  Ref<ExpProgressData> expProgress;
  Ref<LevelProcessData> levelProcess;  // the gifts on the way through the zones
  ProfileAvatarData avatar;
  bool isBorn = false;  // has a name of its own

  void WhenLoaded() override;

  int GetMaxExpInLevel() const { return ExpProgressData::GetMaxExp(currentLv); }
  float GetRatio() const { return static_cast<float>(ownedExp) / GetMaxExpInLevel(); }
  std::string GetPercentText() const;  // of the level
  // What a campaign battle is worth; `zone` counts from 1.
  static int GetExpEarn(int wave, int zone, int maxZone, int diff);
  bool IsMaxLevel() const { return currentLv >= maxLevel; }
  void ForceLevelUp() { currentLv = std::min(currentLv + 1, maxLevel); }  // without experience or rewards
  void AddExp(int amount);                                                // announces a new level at once
  bool GainExp(int amount);  // leaves that to the caller; answers whether a level was gained
  bool UpgradeLevel();       // answers the same
  // What a level has paid; null where nothing can be shown.
  RewardPopup* ShowLevelReward(int level, Callback<> onClose) const;

  void SetName(const std::string& name);
  void ResetName();
  static std::string GuestName();  // of a player who has not chosen one

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void ShowLevelUp();
  void LevelUpSeen();
};

}  // namespace Vastel
