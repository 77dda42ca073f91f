// Breaks one file of the content at a time: the game must live through a start and a wave.
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <random>
#include <thread>

#include "../Bench.h"
#include "Soak.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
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

fs::path FolderOf(pid_t process) { return fs::temp_directory_path() / Fmt("ironvale-content-{0}", process); }

// The content as links to the real files, but for the broken one.
[[noreturn]] void PlayWith(const std::string& path, const std::string& broken) {
  constexpr int kMostSeconds = 120;
  alarm(kMostSeconds);
  const fs::path folder = FolderOf(getpid());
  const fs::path content = folder / "content";
  for (const auto& file : fs::recursive_directory_iterator("content")) {
    fs::create_directories(folder / file.path().parent_path());
    if (file.path() == "content/" + path + ".json") std::ofstream(folder / file) << broken;
    else if (file.is_regular_file()) fs::create_symlink(fs::absolute(file), folder / file);
  }
  try {
    Game game({.content = content.string(), .data = (folder / "data").string(), .window = false});
    Player player(game);
    if (player.ReachHome() && player.EnterBattle()) {
      player.SetUp();
      player.Fight();
    }
  } catch (const std::exception&) {
    // The player looked for something that the broken file should have brought.
  }
  _exit(0);
}

}  // namespace

int BrokenContent(uint32_t seed) {
  std::mt19937 dice(seed);
  std::map<pid_t, std::string> playing;
  int cases = 0, crashes = 0;
  auto waitForOne = [&] {
    int status = 0;
    const auto ended = playing.extract(wait(&status));
    fs::remove_all(FolderOf(ended.key()));
    if (status == 0) return;
    crashes++;
    std::fprintf(stderr, "the game does not survive %s\n", ended.mapped().c_str());
  };
  Assets::SetFolder("content");
  for (const std::string& path : Assets::List("")) {
    const std::string text = Assets::Text(path + ".json");
    if (Json::parse(text).empty()) continue;
    for (const std::string& broken : {CutShort(text, dice), WithWrongValue(text, dice)}) {
      if (playing.size() >= std::thread::hardware_concurrency()) waitForOne();
      const pid_t process = fork();
      if (process == 0) PlayWith(path, broken);
      playing[process] = path + " as " + broken;
      cases++;
    }
  }
  while (!playing.empty()) waitForOne();
  Print("broken_content_cases", cases, "cases");
  Print("broken_content_crashes", crashes, "cases");
  return crashes;
}
