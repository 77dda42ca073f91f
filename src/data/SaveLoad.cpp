#include "data/SaveLoad.h"

#include <algorithm>

#include "battle/flow/GameManager.h"
#include "data/Features.h"
#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "data/RM.h"
#include "data/SceneLoader.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/text/LanguageSystem.h"
#include "online/GameLogin.h"
#include "online/GameURL.h"
#include "online/PSave.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {
namespace {

// A part of the document and the feature that it belongs to. They are written in this order; some are loaded at
// another time, because they build on others.
struct Block {
  const char* key;
  const char* feature;
  int loadAt;
};
constexpr Block kBlocks[] = {
    {"td", "TutorialRS", 1},
    {"c", "CardCollectionData", 8},
    {"d7", "Daily7dData", 2},
    {"dl", "Daily28dData", 3},
    {"dmk", "DailyMissionData", 4},
    {"ww", "WeeklyMissionData", 5},
    {"cd", "ConquerorData", 6},
    {"ivt", "Inventory", 7},
    {"shop", "ShopData", 9},
    {"pl", "ProfileData", 10},
    {"p1", "GrowthPack01Data", 11},
    {"p2", "GrowthPack02Data", 12},
    {"p3", "PiggyBankData", 13},
    {"ed", "MoreEnergyData", 15},
    {"m2", "DailyModeData", 14},
    {"w2te", "WelcomeMissionData", 16},
    {"bp1", "BPData", 17},
    {"tws", "TowerModeData", 18},
    {"fpc", "FirstPurchaseData", 19},
    {"exc", "ExclusiveOfferData", 20},
    {"sqd", "SaveSquadData", 21},
    {"fek", "AfkEarningData", 22},
    {"dwm", "DWMPackData", 23},
    {"tce", "TechCoreData", 24},
    {"zrd", "ZoneRewardData", 25},
    {"mlc", "MonthlyClubData", 26},
    {"gfe", "GrowthFundExtraData", 27},
    {"cfd", "MonthlyConfigData", 28},
    {"dlc", "DailyChallengeData", 29},
    {"hns", "HonorShopData", 30},
    {"avdt", "AdvancedTrainingData", 31},
    {"avdm", "AdvancedTrainingMissionData", 32},
    {"cymk", "CyberMarketData", 33},
    {"gifc", "GiftCenterData", 34},
    {"pof", "PackOfferData", 35},
    {"coln", "CollectionData", 36},
    {"gcg", "GameConfig", 37},
};

constexpr int kSynergiesAt = 35;  // they have no part, and are counted before this one is loaded

std::string Print(const Json& part) { return part.dump(-1, ' ', false, Json::error_handler_t::replace); }

}  // namespace

void SaveLoad::Save() {
  bool forced = std::exchange(ForceSave, false);
  if (!loaded || !(forced || MaySave())) return;
  unwritten_ = WriteDocument();
  if (Use().files->Replace(GameURL::DataPath, unwritten_, GameURL::PreviousDataPath)) unwritten_.clear();
  if (PSave::PlayAsAccount && GameLogin::Initialized()) GameLogin::Instance()->UploadUserData();
}

void SaveNow() {
  SaveLoad::Instance()->ForceSave = true;
  SaveLoad::Instance()->Save();
}

bool SaveLoad::MaySave() const {
  bool fighting = GameManager::Initialized() && GameManager::Instance()->IsCombating;
  return Use().network->Reachable() && World::CurrentScene() >= static_cast<int>(SceneIndex::Home) && !fighting;
}

// Part by part: as one tree the whole document would be copied several times while it grows.
std::string SaveLoad::WriteDocument() const {
  std::string text;
  for (const Block& block : kBlocks) {
    text += text.empty() ? "{\"" : ",\"";
    text += block.key;
    text += "\":";
    auto unread = unread_.find(block.key);
    text += unread != unread_.end() ? unread->second : Print(Features::Instance()->Get(block.feature)->Save2Json());
  }
  return text + "}";
}

void SaveLoad::Load() {
  loaded = false;
  unread_.clear();
  unwritten_.clear();
  Json document = ReadDocument();
  std::vector<Block> blocks(std::begin(kBlocks), std::end(kBlocks));
  std::ranges::sort(blocks, {}, &Block::loadAt);
  for (const Block& block : blocks) {
    const Json& part = JK::Get(document, block.key);
    try {
      if (block.loadAt == kSynergiesAt) GameRS::Ins()->Synergy->LoadFJson();
      Features::Instance()->Get(block.feature)->LoadFJson(part);
    } catch (...) {
      ReportFailure(block.feature, nullptr);
      if (JK::Exist(part)) unread_[block.key] = Print(part);
    }
  }
  for (const Block& block : blocks)
    Callback<>(Features::Instance()->Get(block.feature), &Data::WhenAllLoaded).Try(block.feature);
  if (!Assets::TablesAreWhole()) KeepUnchanged(document);
  if (LanguageSystem::Initialized()) LanguageSystem::Instance()->LoadDataLocalLanguage();
  loaded = true;
}

// What a broken table does not know is missing from what was loaded, and would be from the next save.
void SaveLoad::KeepUnchanged(const Json& document) {
  if (document.empty()) return;
  LogError("the game's tables are damaged; the save stays as it is until they are mended");
  for (auto& [key, part] : document.items()) unread_[key] = Print(part);
}

Json SaveLoad::ReadDocument() {
  const std::string last = LoadStringLocalData();
  Json document = JK::Parse(last);
  if (document.is_object()) return document;
  if (!last.empty()) {
    LogError("the save is damaged; it is kept as {0}", GameURL::DamagedDataPath);
    Use().files->Replace(GameURL::DataPath, "", GameURL::DamagedDataPath);  // needs no room on the disk
  }
  Use().files->Delete(GameURL::DataPath);  // or the next save would keep it in place of the good one
  const std::string previous = HandleFile::ReadString(GameURL::PreviousDataPath);
  document = JK::Parse(previous);
  if (!document.is_object()) return {};
  LogWarning("the save before the last one is loaded");
  HandleFile::WriteString(GameURL::DataPath, previous);
  return document;
}

std::string SaveLoad::LoadStringLocalData() { return HandleFile::ReadString(GameURL::DataPath); }

std::string SaveLoad::NewestText() const { return loaded && !unwritten_.empty() ? unwritten_ : LoadStringLocalData(); }

bool SaveLoad::IsUnreadable() {
  const bool found = ReadDocument().is_object();
  return Use().files->Unreadable(GameURL::DataPath) || (!found && Use().files->Unreadable(GameURL::PreviousDataPath));
}

bool SaveLoad::IsSave(const Json& document) { return document.contains("td") || document.contains("ivt"); }

bool SaveLoad::SaveLocalData(const std::string& text) {
  if (!IsSave(JK::Parse(text))) return false;
  return text == LoadStringLocalData() || Use().files->Replace(GameURL::DataPath, text, GameURL::PreviousDataPath);
}

void SaveLoad::WhenAppPauses() {
  Save();
  scaleBeforePause_ = std::exchange(Time::scale, 0.0f);
}

void SaveLoad::WhenAppResumes() {
  Time::scale = scaleBeforePause_;
  After(1, this, {this, [] { RM::Instance()->GetRealTime1([] { GameRS::Ins()->Refresh(); }); }});
}

void SaveLoad::WhenAppLosesFocus() { Save(); }

void SaveLoad::WhenAppQuits() {
  Save();
  SingletonBindAlive::WhenAppQuits();
}

FIELDS(SaveLoad, Component)

}  // namespace Vastel
