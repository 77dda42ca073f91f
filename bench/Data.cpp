// Saves and loads the document of a player who has everything.
#include <algorithm>
#include <filesystem>
#include <thread>

#include "Bench.h"
#include "data/ConstantRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/core/World.h"
#include "engine/platform/Game.h"
#include "engine/platform/Services.h"
#include "online/GameURL.h"

using namespace Vastel;

namespace {

// Saves in play lie apart: the disk has caught up before the next one.
double SaveInPlay() {
  std::vector<double> times;
  for (int i = 0; i < 21; i++) {
    std::this_thread::sleep_for(std::chrono::milliseconds(50));
    times.push_back(Microseconds(SaveNow));
  }
  std::ranges::sort(times);
  return times[times.size() / 2];
}

}  // namespace

void BenchData(const std::string& fullSave) {
  const auto folder = std::filesystem::temp_directory_path() / "ironvale-bench";
  Game game({.data = folder.string(), .window = false, .firstScene = -1});
  (new SceneObject("rm"))->Add<RM>();
  SaveLoad* save = (new SceneObject("save"))->Add<SaveLoad>();
  (new SceneObject("constants"))->Add<ConstantRS>();
  Use().files->Write(GameURL::DataPath, fullSave);
  save->Load();
  SaveNow();
  Print("save_size", SaveLoad::LoadStringLocalData().size() / 1024.0, "KiB");
  Print("save_ms", SaveInPlay() / 1000, "ms");
  Print("load_ms", Median(9, 5, [save] { save->Load(); }) / 1000, "ms");
  std::filesystem::remove_all(folder);
}
