/*
 * Holds the player's name, level and experience, and turns experience into levels and rewards.
 * GainExp adds to ownedExp and lets UpgradeLevel spend it level by level, claiming rewards on the
 * way; AddExp also shows the popup, which only displays what has been claimed already. Two
 * functions linked at the end give other code the level and a way to add experience.
 */
#include "progression/profile/ProfileData.h"

#include <cmath>
#include <nlohmann/json.hpp>

#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/core/RandomHelper.h"
#include "framework/frames/HudRoots.h"
#include "framework/frames/RewardPopups.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "modes/milestones/LevelProcessData.h"
#include "online/Tracking.h"

namespace Vastel {

FIELDS(ExpProgressData, DataAsset, rewards, specialRewards)
FIELDS(ProfileData, Data, maxLevel, expProgress, levelProcess, avatar)

void ExpProgressData::ClaimReward(int level) const {
  for (const ItemClaim& reward : GetReward(level)) reward.Claim();
}

void ProfileData::WhenLoaded() {
  SetKey("Profile");
  avatar.OfferAll();
  if (!isBorn) ResetName();
}

// At the highest level experience goes on adding up.
std::string ProfileData::GetPercentText() const {
  // Rounds to the nearest whole number, so 946 of 950 already reads 100%.
  return Fmt("{0}%", static_cast<int>(std::min(GetRatio(), 1.0f) * 100 + 0.5f));
}

// Each further zone adds 10% and each step of `diff` 35%, and 200 comes on top. Wave 10 in zone 3
// of 10 at `diff` 1 gives 1000 / 1 * 1.55 + 200 = 1750. `maxZone` divides, so it must be above 0.
int ProfileData::GetExpEarn(int wave, int zone, int maxZone, int diff) {
  float a = wave * 0.1f * 1000, b = maxZone * 0.1f, m = (zone - 1) * 0.1f + 1 + diff * 0.35f;
  return static_cast<int>(std::nearbyint(a / b * m + 200));
}

void ProfileData::AddExp(int amount) {
  if (GainExp(amount)) ShowLevelUp();
}

bool ProfileData::GainExp(int amount) {
  constexpr int64_t kMost = 2147483647;
  // Added in 64 bits, so that a huge gain stops at the largest int instead of overflowing, and a
  // loss stops at 0.
  ownedExp = static_cast<int>(std::clamp<int64_t>(int64_t{ownedExp} + amount, 0, kMost));
  const bool rose = UpgradeLevel();
  Dispatch(EventKey::ExpChanged);
  return rose;
}

bool ProfileData::UpgradeLevel() {
  int before = currentLv;
  while (!IsMaxLevel() && ownedExp >= GetMaxExpInLevel()) {
    // Has to come before currentLv++, since the need is read from the current level. From level 0
    // with 2500 experience, 950 and then 1100 are spent, which leaves 450 at level 2.
    ownedExp -= GetMaxExpInLevel();
    currentLv++;
    LogInfo("Tracking: System level up, new level: {0}", currentLv);
    Tracking::SimpleTrack("system_lv_up", "reachLv", currentLv);
    if (expProgress) expProgress->ClaimReward(currentLv);
  }
  return currentLv > before;
}

void ProfileData::ShowLevelUp() {
  // After a rise of several levels only the last one's rewards are shown, though UpgradeLevel has
  // claimed those of the others too.
  if (RewardPopup* popup = ShowLevelReward(currentLv, {}))
    popup->AddLevelSystemClose({this, &ProfileData::LevelUpSeen});
}

RewardPopup* ProfileData::ShowLevelReward(int level, Callback<> onClose) const {
  if (!expProgress) return nullptr;
  HUDLayer* screens = Links().battleScreens();
  if (!screens && SpecialHUD::HasInstance()) screens = SpecialHUD::Instance();
  const Ref<RewardPopup> popup = screens ? screens->Show<RewardPopup>() : nullptr;
  if (!popup) return nullptr;
  popup->UpdateUI(expProgress->GetReward(level), onClose);
  popup->SetTitle(Language::GetKey("uilevel_up", "LEVEL UP"));
  popup->SetBadge(std::to_string(level + 1));
  PlaySound("level_up");
  return popup.get();
}

void ProfileData::LevelUpSeen() {
  constexpr int kLevelOfStars = 10;
  if (UpgradeLevel()) ShowLevelUp();
  // Levels count from 0, so this is the one that screens show as 11.
  if (currentLv == kLevelOfStars) Above().starsOpened();
}

void ProfileData::SetName(const std::string& name) {
  pName = name;
  isBorn = true;
}

void ProfileData::ResetName() {
  isBorn = false;
  pName = GuestName();
}

std::string ProfileData::GuestName() { return "Guest" + Use().device->Id().substr(0, 5); }

void ProfileData::LoadFJson(const Json& node) {
  isBorn = true;
  currentLv = std::clamp(JK::Get(node, "cl", 0), 0, maxLevel);
  ownedExp = std::max(JK::Get(node, "oe", 0), 0);
  avatar.LoadFJson(JK::Get(node, "a"));
  if (levelProcess) levelProcess->LoadFJson(JK::Get(node, "lv"));
  // A save without a name gets a random guest number; with no save at all the name stays as it
  // was.
  if (JK::Exist(node)) pName = JK::Get(node, "yn", Fmt("Guest{0}", RandomHelper::Range(100000, 1000000)).c_str());
}

Json ProfileData::Save2Json() {
  Json block = {{"yn", pName}, {"cl", currentLv}, {"oe", ownedExp}};
  block["a"] = avatar.Save2Json();
  if (levelProcess) block["lv"] = levelProcess->Save2Json();
  return block;
}

// Runs during static initialization, perhaps before a profile exists. The functions therefore look
// up Profile when they are called, not here.
[[maybe_unused]] static const bool profileLinked = [] {
  Above().playerLevel = [] { return GameRS::Ins()->Profile->currentLv; };
  Above().addExp = [](int exp) { GameRS::Ins()->Profile->AddExp(exp); };
  return true;
}();

}  // namespace Vastel
