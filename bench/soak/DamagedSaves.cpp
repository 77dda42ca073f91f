// Loads saves that were cut off or changed at random places. Nothing may fail, and what is no save any more may cost
// the player no more than the last change.
#include <nlohmann/json.hpp>
#include <random>

#include "../Bench.h"
#include "../FullSave.h"
#include "Diary.h"
#include "Soak.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "engine/core/World.h"
#include "engine/platform/Game.h"
#include "engine/platform/Services.h"
#include "online/GameURL.h"
#include "play/Outside.h"

using namespace Vastel;

namespace {

constexpr int kEditsOfBlock = 60;
constexpr int kCutEvery = 250;  // bytes

// Stores the game with the given play count as a mark and answers the text as it was really
// stored.
std::string Save(int plays) {
  GameRS::Ins()->Tut->NumberPlayTime = plays;
  SaveNow();
  return SaveLoad::LoadStringLocalData();
}

// What the player would miss first.
std::string Progress(const std::string& save) {
  // Unreadable text yields a value that is no object instead of an exception. A missing block
  // reads as null, so the empty answer stands only for text that is no JSON object.
  Json document = Json::parse(save, nullptr, false);
  if (!document.is_object()) return "";
  return document["td"].dump() + document["c"].dump() + document["ivt"].dump();
}

std::string Edited(std::string text, std::mt19937& random) {
  const std::string_view pieces[] = {"",     "-1",   "null",  "{}", "[]",
                                     "\"\"", "true", "1e308", ",",  "99999999999999999999"};
  for (int edits = 1 + random() % 3; edits > 0; edits--) {
    // Length 0 inserts, 1 to 3 overwrite, and a place at the very end appends.
    const size_t at = random() % (text.size() + 1), length = random() % 4;
    text.replace(at, length, pieces[random() % std::size(pieces)]);
  }
  return text;
}

}  // namespace

int DamagedSaves(uint32_t seed) {
  const FullSave full(seed);
  const auto outside = std::make_shared<Outside>(seed);
  outside->Surround();
  Game game({.window = false, .firstScene = -1});
  RM* rm = (new SceneObject("rm"))->Add<RM>();
  rm->RealTime = DateTime::FromSeconds(Use().clock->UnixSeconds());  // else each load is another day and pays its gifts
  (new SceneObject("constants"))->Add<ConstantRS>();
  SaveLoad* save = (new SceneObject("save"))->Add<SaveLoad>();
  int cases = 0, losses = 0;
  auto stopListening = ListenToLog([&losses](LogLevel level, const std::string& line) {
    // A load can be counted here and again by its progress, so the losses may exceed the cases.
    if (level == LogLevel::Error && IsFailure(line)) losses++;
  });

  Use().files->Write(GameURL::DataPath, full.text);
  save->Load();
  const std::string before = Save(1), last = Save(2);
  auto load = [&](const std::string& damaged) {
    // The Save below overwrites the stored data, so both files are laid out anew for each case.
    Use().files->Write(GameURL::PreviousDataPath, before);
    Use().files->Write(GameURL::DataPath, damaged);
    save->Load();
    cases++;
    std::string now = Save(GameRS::Ins()->Tut->NumberPlayTime);
    bool stillASave = Json::parse(damaged, nullptr, false).is_object();
    // Damage that still parses as an object need only leave some progress; anything else must
    // bring back exactly that of `before`.
    if (stillASave ? Progress(now).empty() : Progress(now) != Progress(before)) losses++;
  };
  for (size_t length = 0; length < last.size(); length += kCutEvery) load(last.substr(0, length));
  std::mt19937 random(seed);
  const Json whole = Json::parse(full.text);
  for (const auto& [key, block] : whole.items()) {
    const std::string text = block.dump();
    // The 3 are two quotes and the colon: for the key ivt the value begins 3 + 3 = 6 characters
    // on. The save must be written just as dump() writes it, or the block is not found.
    const size_t at = full.text.find(Fmt("\"{0}\":{1}", key, text)) + key.size() + 3;
    // Each edit starts from the full text again, so the damages do not pile up.
    for (int i = 0; i < kEditsOfBlock; i++) load(std::string(full.text).replace(at, text.size(), Edited(text, random)));
  }

  stopListening();
  Print("save_damage_blocks", whole.size(), "blocks");
  Print("save_damage_played_blocks", full.playedBlocks, "blocks");
  Print("save_damage_cases", cases, "cases");
  Print("save_damage_losses", losses, "cases");
  return losses;
}
