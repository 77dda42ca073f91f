/*
 * Reads the files below src line by line and holds their quoted includes against MayInclude, which
 * compares rooms, the first folder of a path.
 */
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "Support.h"

namespace {

// As the table in docs/engine.md has it; both are paths below src.
bool MayInclude(const std::string& file, const std::string& included) {
  static const std::set<std::string> kOfOnline{"GameURL.h", "PSave.h", "RemoteSystem.h", "Tracking.h"},
      kWiderInData{"PrefabRS.cpp", "CardData.cpp", "ZoneData.cpp"};
  const auto roomOf = [](const std::string& path) { return path.substr(0, path.find('/')); };
  const auto nameOf = [](const std::string& path) { return path.substr(path.rfind('/') + 1); };
  const std::string from = roomOf(file), to = roomOf(included);
  // Comes before the check for the same room, so a spare folder is closed even to its own room's
  // other files.
  if (included.find("/spare/") != included.npos && file.find("/spare/") == file.npos) return false;
  if (from == to || to == "engine") return true;
  if (from == "engine" || from == "framework" || to == "home") return false;
  if (from != "data" || to == "framework" || kWiderInData.contains(nameOf(file))) return true;
  // What is left are files of data: for them online/PSave.h passes, while a header of battle
  // fails.
  return to == "online" && kOfOnline.contains(nameOf(included));
}

}  // namespace

TEST(RoomsTest, EachRoomIncludesOnlyWhatItMay) {
  const std::regex include(R"re(^#include "(\w+/.+)")re");
  int seen = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator("src")) {
    const std::string file = std::filesystem::relative(entry.path(), "src").string();
    std::ifstream text(entry.path());
    std::smatch found;
    // Files right in src have no room and are not read.
    for (std::string line; file.find('/') != file.npos && entry.is_regular_file() && std::getline(text, line);) {
      if (!line.starts_with("#include") || !std::regex_search(line, found, include)) continue;
      seen++;
      EXPECT_TRUE(MayInclude(file, found[1])) << file << " includes " << found[1];
    }
  }
  // Without a floor, a walk that finds no includes would pass.
  EXPECT_GT(seen, 1000);
}
