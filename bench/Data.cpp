// Saves and loads the document of a player who has everything.
#include <algorithm>
#include <filesystem>
#include <thread>

#include "Bench.h"
#include "data/HandleFile.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "engine/Game.h"
#include "engine/Services.h"
#include "engine/World.h"

using namespace Vastel;

namespace {

void SaveNow() {
  SaveLoad::Instance()->ForceSave = true;
  SaveLoad::Instance()->Save();
}

// Every part is there; those of the cards and items are as long as they get, and so are the missions'.
std::string FullDocument() {
  std::string cards, items, missions;
  for (int i = 0; i < 35; i++) cards += R"({"lv":99,"r":4,"c":4,"ie":1,"o":1},)";
  for (int i = 1; i < 135; i++) items += Fmt(R"({"i":{0},"a":2000000000},)", i);
  for (int i = 0; i < 12; i++) missions += Fmt(R"({"i":{0},"pgr":120,"c":1,"d":300,"y":2024,"ktp":638515548000000000},)", i);
  std::string document = R"({"td":{"ct":10000,"stp":100},"c":{"p1":0,"e":0,"n":false,"i1":[100,101,102,103,106,108],"c":[)" +
                         cards + R"({"c":0}]},"ivt":{"its":[)" + items + R"({"i":1,"a":1}]})";
  for (const char* part : {"d7", "dl", "dmk", "ww", "shop", "pl", "p1", "p2", "p3", "ed", "m2", "w2te", "bp1", "tws", "fpc",
                           "exc", "fek", "dwm", "tce", "zrd", "mlc", "gfe", "cfd", "dlc", "hns", "avdt", "avdm", "cymk",
                           "gifc", "pof", "coln"})
    document += Fmt(R"(,"{0}":{"its":[{1}{"i":0}]})", part, missions);
  return document + "}";
}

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

void BenchData() {
  const auto folder = std::filesystem::temp_directory_path() / "ironvale-bench";
  Game game({.data = folder.string(), .window = false, .firstScene = -1});
  (new SceneObject("rm"))->Add<RM>();
  SaveLoad* save = (new SceneObject("save"))->Add<SaveLoad>();
  Use().files->Write(HandleFile::SaveFile, FullDocument());
  save->Load();
  SaveNow();
  Print("save_size", SaveLoad::LoadStringLocalData().size() / 1024.0, "KiB");
  Print("save_ms", SaveInPlay() / 1000, "ms");
  Print("load_ms", Median(9, 5, [save] { save->Load(); }) / 1000, "ms");
  std::filesystem::remove_all(folder);
}
