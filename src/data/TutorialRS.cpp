/*
 * Holds how far a player has come through the tutorial, the unlock steps and the one-time hints,
 * and carries it to and from JSON. Loading resets to the defaults, overwrites them from the
 * document, then lets SolveOldUser fill in what can be inferred from the battle count. LoadFJson
 * and Save2Json share their key names, so a key has to change in both. During play RaiseStep moves
 * CurrentStep and tells listeners, while loading sets it without an event. A static initializer
 * also makes the back key depend on OpenCardInfo.
 */
#include "data/TutorialRS.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "online/PSave.h"

namespace Vastel {
namespace {

// Ties a JSON key to a member, so that Done, LoadFJson and Save2Json walk one table. A hint
// without a row there is neither saved nor loaded.
struct Hint {
  const char* key;
  bool ProgressSave::*shown;
  bool anyNumber = false;  // but 0 says that it was shown; else only 1 does
};
constexpr Hint kHints[] = {
    {"p1", &ProgressSave::progress1},
    {"p2", &ProgressSave::progress2},
    {"p3", &ProgressSave::progress3},
    {"p4", &ProgressSave::progress4},
    {"p5", &ProgressSave::progress5},
    {"p6", &ProgressSave::progress6},
    {"p7", &ProgressSave::progress7},
    {"p8", &ProgressSave::progress8},
    {"ww", &ProgressSave::progressWeeklyClub, true},
    {"tce", &ProgressSave::progressTechcore, true},
    {"cst", &ProgressSave::progressOpenChest, true},
    {"c", &ProgressSave::progressOpenCardInfo, true},
};

}  // namespace

void ProgressSave::Done() {
  for (const Hint& hint : kHints) this->*hint.shown = true;
}

void ProgressSave::LoadFJson(const Json& node) {
  for (const Hint& hint : kHints) {
    // A saved 2 marks "ww" as shown but leaves "p1" unshown.
    int saved = JK::Get(node, hint.key, 0);
    this->*hint.shown = hint.anyNumber ? saved != 0 : saved == 1;
  }
}

Json ProgressSave::Save2Json() const {
  Json node = Json::object();
  // Only shown hints are written, and as 1, which both readings in LoadFJson accept.
  for (const Hint& hint : kHints)
    if (this->*hint.shown) node[hint.key] = 1;
  return node;
}

void TutorialRS::RaiseStep(GameProgressStep step) {
  // An equal step returns too, so the event goes out only after a real change, with CurrentStep
  // already new.
  if (CurrentStep >= step) return;
  CurrentStep = step;
  Dispatch(EventKey::ProgressChanged);
}

void TutorialRS::LoadDefaultData() {
  progress = {};
  IsIntro = IsTutGameDone = TechCoreTut = OpenChestTut = OpenCardInfo = QuickClaimAfk = false;
  IsRated = Rateable = false;
  Announcement1305 = Announcement1500 = true;  // news of an update are none to a new player
  NumberPlayTime = 0;
  CurrentStep = GameProgressStep::UnlockShop;
}

void TutorialRS::LoadFJson(const Json& node) {
  constexpr int kMostPlays = 10000;
  LoadDefaultData();
  if (!JK::Exist(node)) return;
  IsIntro = JK::Get(node, "ito", false);
  IsTutGameDone = JK::Get(node, "i2", false);
  TechCoreTut = JK::Get(node, "tce", false);
  OpenChestTut = JK::Get(node, "cst", false);
  OpenCardInfo = JK::Get(node, "c", false);
  // A nested object, so its "p1" and "p3" don't collide with the outer keys of the same name.
  progress.LoadFJson(JK::Get(node, "pgr"));
  // Needs `progress` loaded first, because its fifth hint also turns this on.
  QuickClaimAfk = JK::Get(node, "p3", false) || progress.progress5;
  IsRated = JK::Get(node, "r", false);
  Rateable = JK::Get(node, "p1", false);
  NumberPlayTime = std::clamp(JK::Get(node, "ct", 0), 0, kMostPlays);
  Announcement1305 = JK::Get(node, "q1", 0) == 1;
  Announcement1500 = JK::Get(node, "q2", 0) == 1;
  constexpr int kFirst = static_cast<int>(GameProgressStep::UnlockShop),
                kLast = static_cast<int>(GameProgressStep::Done);
  CurrentStep = static_cast<GameProgressStep>(std::clamp(JK::Get(node, "stp", kFirst), kFirst, kLast));
  // Save2Json writes "q1" whatever its value, so a document that came from it clears this flag.
  PSave::IsNewPlayer = !node.contains("q1");
  SolveOldUser();
}

void TutorialRS::SolveOldUser() {
  using enum GameProgressStep;
  // Battles without the intro: the save is older than the tutorial, and no announcement may take anything from it.
  if (NumberPlayTime > 0 && !IsIntro) IsIntro = IsTutGameDone = Announcement1305 = Announcement1500 = true;
  // Only a save with battles that still stands on the first step is moved on.
  if (CurrentStep != UnlockShop || NumberPlayTime == 0) return;
  constexpr GameProgressStep kByBattles[] = {UnlockTechcore, UnlockSynergy, UnlockBattlePass, ShowGrowthFund, Done};
  // One battle gives UnlockTechcore, three give UnlockBattlePass, five or more give Done. The
  // count is at least 1 here, so the index can't fall below 0.
  CurrentStep = kByBattles[std::min(NumberPlayTime, 5) - 1];
  OpenChestTut = OpenCardInfo = true;
  TechCoreTut |= CurrentStep > UnlockTechcore;
  // True from the fourth battle on; with fewer, the loaded value stays.
  QuickClaimAfk |= CurrentStep > UnlockBattlePass;
}

Json TutorialRS::Save2Json() {
  Json node = Json::object();
  if (IsIntro) node["ito"] = 1;
  if (IsTutGameDone) node["i2"] = true;
  if (TechCoreTut) node["tce"] = true;
  node["ct"] = NumberPlayTime;
  node["r"] = IsRated;
  node["p1"] = Rateable;
  node["cst"] = OpenChestTut ? 1 : 0;
  node["c"] = OpenCardInfo ? 1 : 0;
  node["p3"] = QuickClaimAfk ? 1 : 0;
  node["q1"] = Announcement1305 ? 1 : 0;
  node["q2"] = Announcement1500 ? 1 : 0;
  // The enum's number is what is stored, so renumbering the steps would change the meaning of
  // existing saves.
  node["stp"] = static_cast<int>(CurrentStep);
  node["pgr"] = progress.Save2Json();
  return node;
}

FIELDS(TutorialRS, Data, beginnerGift)

[[maybe_unused]] static const bool backKeyLinked = (
    Links().backKeyWorks = []() -> bool { return GameRS::Ins()->Tut->OpenCardInfo; }, true);

}  // namespace Vastel
