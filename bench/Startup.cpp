// How long the game takes to be there: each start is a process of its own.
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "Bench.h"
#include "engine/core/Object.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Visuals.h"
#include "engine/platform/Game.h"
#include "engine/platform/Services.h"
#include "online/GameURL.h"
#include "play/Player.h"

using namespace engine;

namespace {

constexpr int kRuns = 9;

const std::string& DataFolder() {
  static const std::string folder = (std::filesystem::temp_directory_path() / "ironvale-bench").string();
  return folder;
}

struct Run {
  double milliseconds;
  double peakMemory;  // MiB
};

Run StartOnce(const char* what) {
  char* const arguments[] = {const_cast<char*>("bench"), const_cast<char*>(what), nullptr};
  rusage used{};
  const double time = Microseconds([&] {
    pid_t process;
    if (posix_spawn(&process, "/proc/self/exe", nullptr, nullptr, arguments, environ) == 0)
      wait4(process, nullptr, 0, &used);
  });
  return {time / 1000, used.ru_maxrss / 1024.0};
}

// The median of some starts, after one that warms the disk.
Run Start(const char* what) {
  StartOnce(what);
  std::vector<Run> runs;
  for (int i = 0; i < kRuns; i++) runs.push_back(StartOnce(what));
  std::ranges::sort(runs, {}, &Run::milliseconds);
  return runs[kRuns / 2];
}

}  // namespace

void PlayStart(std::string_view what) {
  const bool drawn = what == "drawn", home = what == "home";
  Game game({.data = DataFolder(), .window = false, .firstScene = home ? 0 : -1});
  if (home) Player(game).ReachHome();
  (new SceneObject("something"))->Add<Image>();
  game.Step();
  if (drawn) Painter(1080, 1920).DrawFrame();
  std::quick_exit(0);
}

// To be called first: the peak memory of a process begins at that of the one that started it.
void BenchStartup() {
  const Run empty = Start("empty");
  Print("startup_ms", empty.milliseconds, "ms");
  Print("empty_rss_mib", empty.peakMemory, "MiB");
  Print("startup_drawn_ms", Start("drawn").milliseconds, "ms");
}

void BenchStartAtHome(const std::string& fullSave) {
  LocalServices(DataFolder()).files->Write(Vastel::GameURL::DataPath, fullSave);
  Print("startup_home_ms", Start("home").milliseconds, "ms");
  std::filesystem::remove_all(DataFolder());
}
