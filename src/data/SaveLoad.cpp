/*
 * Gathers the features' parts into one JSON document, stores it and reads it back. Save builds the
 * text and hands it to Store; what the disk refuses stays in unwritten_, which StoreAgain tries
 * again. Load gives each block its part. Parts that no block knows, or that fail to load, stay as
 * text in unread_ and are written back unchanged. While loaded is false, Save writes nothing.
 */
#include "data/SaveLoad.h"

#include <algorithm>

#include "data/DataLinks.h"
#include "data/Features.h"
#include "data/GameRS.h"
#include "data/HandleFile.h"
#include "data/JsonKey.h"
#include "data/Purchase.h"
#include "data/RM.h"
#include "data/SceneLoader.h"
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/text/LanguageSystem.h"
#include "framework/widgets/NotificationUI.h"
#include "online/GameURL.h"

namespace Vastel {
namespace {

std::string Print(const Json& part) { return part.dump(-1, ' ', false, Json::error_handler_t::replace); }

// Where a feature fails, its part stays as it was saved last.
std::string PartOf(const Block& block) {
  try {
    return Print(block.Owner()->Save2Json());
  } catch (...) {
    ReportFailure(block.feature, nullptr);
    // The newest text may still be waiting for the disk, so it is asked for rather than the file.
    return Print(JK::Get(JK::Parse(SaveLoad::Instance()->NewestText()), block.key));
  }
}

}  // namespace

void SaveLoad::Save() {
  Dispatch(EventKey::ProgressChanged);
  // The flag is taken back at once: it covers one call, even if that call writes nothing because
  // no save is loaded.
  bool forced = std::exchange(ForceSave, false);
  if (!loaded || !(forced || MaySave())) return;
  unwritten_ = WriteDocument();
  Store();
  // One loop is enough, since it stores whatever unwritten_ holds by then, also the text of later
  // saves.
  if (!Obstacle().empty() && !storing_.Running()) storing_ = Start(StoreAgain());
  Above().saved();
}

void SaveLoad::Store() {
  // Cleared only on success, so an empty unwritten_ means that nothing waits for the disk.
  if (Use().files->Replace(GameURL::DataPath, unwritten_, GameURL::PreviousDataPath)) unwritten_.clear();
}

std::string SaveLoad::Obstacle() const {
  if (isFrozen_) return Language::GetKey("noti_filesdamaged", "Can't save! Game files are damaged.");
  return unwritten_.empty() ? "" : Language::GetKey("noti_notsaved", "Can't save! Is this device full?");
}

// The game goes on meanwhile, but its player must know that it may be for nothing.
Routine SaveLoad::StoreAgain() {
  constexpr float kRest = 5;  // seconds
  while (loaded && !Obstacle().empty()) {
    Toast(Obstacle());
    co_await WaitReal(kRest);
    // Asked again, because a save or a load may have changed both during the wait. A frozen save
    // with nothing unwritten only repeats the message.
    if (loaded && !unwritten_.empty()) Store();
  }
}

void SaveNow() {
  SaveLoad::Instance()->ForceSave = true;
  SaveLoad::Instance()->Save();
}

bool SaveLoad::MaySave() const {
  return Use().network->Reachable() && World::CurrentScene() >= static_cast<int>(SceneIndex::Home) &&
         !Links().isCombating();
}

// Part by part: as one tree the whole document would be copied several times while it grows.
std::string SaveLoad::WriteDocument() const {
  std::string text;
  const auto append = [&text](const std::string& key, const std::string& part) {
    // The first part opens the brace and later ones follow a comma. Two parts give {"a":1,"b":2
    // and the return adds the closing brace.
    text += text.empty() ? "{" : ",";
    text += Print(key) + ":" + part;
  };
  // This copy is used up: extract takes out each part that has a block, so the last loop appends
  // just the rest and no key is written twice.
  std::map<std::string, std::string> unread = unread_;
  for (const Block& block : Block::InWriteOrder()) {
    const auto kept = unread.extract(block.key);
    append(block.key, kept ? kept.mapped() : PartOf(block));
  }
  for (const auto& [key, part] : unread) append(key, part);
  return text + "}";
}

void SaveLoad::Load() {
  loaded = false;
  unread_.clear();
  unwritten_.clear();
  isFrozen_ = false;
  Json document = ReadDocument();
  const std::vector<Block> blocks = Block::InLoadOrder();
  for (const auto& [key, part] : document.items())
    if (std::ranges::find(blocks, key, &Block::key) == blocks.end()) unread_[key] = Print(part);
  for (const Block& block : blocks) {
    const Json& part = JK::Get(document, block.key);
    try {
      // Inside the try, so that a failing count is charged to this block and doesn't end the whole
      // load.
      if (block.calls & Block::AfterSynergies) Above().countSynergies();
      block.Owner()->LoadFJson(part);
    } catch (...) {
      ReportFailure(block.feature, nullptr);
      // The old text is kept if there was any, and the next save repeats it. If the part was
      // missing and the owner exists, nothing is kept, so the owner's own state is written next
      // time.
      if (JK::Exist(part) || !block.Owner()) unread_[block.key] = Print(part);
    }
  }
  // A second pass, because an owner may look at others here and all blocks must have had their
  // turn first.
  for (const Block& block : blocks) Callback<>(block.Owner().get(), &Data::WhenAllLoaded).Try(block.feature);
  if (!Assets::TablesAreWhole()) KeepUnchanged(document);
  if (LanguageSystem::Initialized()) LanguageSystem::Instance()->LoadDataLocalLanguage();
  loaded = true;
  // Must follow the line above, or the queue of paid orders would be left untouched.
  GrantPaidPurchases();
}

// What a broken table does not know is missing from what was loaded, and would be from the next save.
void SaveLoad::KeepUnchanged(const Json& document) {
  // A new player has no progress to protect, so nothing is frozen.
  if (document.empty()) return;
  LogError("the game's tables are damaged; the save stays as it is until they are mended");
  // WriteDocument prefers these texts to the owners, so later saves repeat the old parts.
  for (auto& [key, part] : document.items()) unread_[key] = Print(part);
  isFrozen_ = true;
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
  // Neither file holds a document. The result is null, and the blocks load as for a new player.
  if (!document.is_object()) return {};
  LogWarning("the save before the last one is loaded");
  HandleFile::WriteString(GameURL::DataPath, previous);
  return document;
}

std::string SaveLoad::LoadStringLocalData() { return HandleFile::ReadString(GameURL::DataPath); }

std::string SaveLoad::NewestText() const { return loaded && !unwritten_.empty() ? unwritten_ : LoadStringLocalData(); }

bool SaveLoad::IsUnreadable() {
  const bool found = ReadDocument().is_object();
  // The older file matters only when no document was found at all.
  return Use().files->Unreadable(GameURL::DataPath) || (!found && Use().files->Unreadable(GameURL::PreviousDataPath));
}

bool SaveLoad::IsSave(const Json& document) { return document.contains("td") || document.contains("ivt"); }

bool SaveLoad::SaveLocalData(const std::string& text) {
  if (!IsSave(JK::Parse(text))) return false;
  // A text that is already stored counts as a success without a write, so the previous file isn't
  // replaced by a copy of the same save.
  return text == LoadStringLocalData() || Use().files->Replace(GameURL::DataPath, text, GameURL::PreviousDataPath);
}

void SaveLoad::WhenAppPauses() {
  Save();
  scaleBeforePause_ = std::exchange(Time::scale, 0.0f);
}

void SaveLoad::WhenAppResumes() {
  Time::scale = scaleBeforePause_;
  // GetRealTime1 calls back in either case, so the refresh also comes without a network.
  After(1, this, {this, [] { RM::Instance()->GetRealTime1([] { GameRS::Ins()->Refresh(); }); }});
}

void SaveLoad::WhenAppLosesFocus() { Save(); }

void SaveLoad::WhenAppQuits() {
  Save();
  SingletonBindAlive::WhenAppQuits();
}

FIELDS(SaveLoad, Component)

}  // namespace Vastel
