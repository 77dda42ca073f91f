// Breaks one file of the content at a time: the game must live through a start and a wave.
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <random>

#include "../Bench.h"
#include "../Processes.h"
#include "Soak.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "play/Outside.h"
#include "play/Player.h"

using namespace engine;
namespace fs = std::filesystem;

namespace {

std::string CutShort(const std::string& text, std::mt19937& dice) {
  return text.substr(0, dice() % text.find_last_of("}]"));
}

// One value, anywhere, becomes something of another kind.
std::string WithWrongValue(const std::string& text, std::mt19937& dice) {
  Json whole = Json::parse(text);
  Json* value = &whole;
  do value = &*std::next(value->begin(), dice() % value->size());
  while (value->is_structured() && !value->empty() && dice() % 4);
  *value = value->is_string() ? Json(7) : Json("seven");
  return whole.dump(1);
}

struct Case {
  std::string path, text;  // of the broken file
};

// The content as links to the real files, but for the broken one.
void PlayWith(const Case& broken, uint32_t seed) {
  const auto outside = std::make_shared<Outside>(seed);
  const fs::path folder = outside->Folder(), content = folder / "content";
  for (const auto& file : fs::recursive_directory_iterator("content")) {
    fs::create_directories(folder / file.path().parent_path());
    if (file.path() == "content/" + broken.path + ".json") std::ofstream(folder / file) << broken.text;
    else if (file.is_regular_file()) fs::create_symlink(fs::absolute(file), folder / file);
  }
  try {
    outside->Surround();
    Game game({.content = content.string(), .window = false});
    Player player(game);
    if (player.ReachHome() && player.EnterBattle()) {
      player.SetUp();
      player.Fight();
    }
  } catch (const std::exception&) {
    // The player looked for something that the broken file should have brought.
  }
}

}  // namespace

int BrokenContent(uint32_t seed) {
  constexpr int kMostSeconds = 120;
  std::mt19937 dice(seed);
  std::vector<Case> cases;
  Assets::SetFolder("content");
  for (const std::string& path : Assets::List("")) {
    const std::string text = Assets::Text(path + ".json");
    if (Json::parse(text).empty()) continue;
    cases.push_back({path, CutShort(text, dice)});
    cases.push_back({path, WithWrongValue(text, dice)});
  }
  const std::vector<int> crashes = FailingApart(std::ssize(cases), kMostSeconds, [&](int i) {
    PlayWith(cases[i], seed + i);
    return true;
  });
  for (int i : crashes) LogError("the game does not survive {0} as {1}", cases[i].path, cases[i].text);
  Print("broken_content_cases", cases.size(), "cases");
  Print("broken_content_crashes", crashes.size(), "cases");
  return static_cast<int>(crashes.size());
}
