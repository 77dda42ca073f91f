/*
 * Puts together the services that the game reaches through Use(): clock, random numbers, files,
 * network, analytics and the device itself. LocalServices builds a set for one data folder, and
 * the parts that store something share its Files. Small ones are defined here, the others come
 * from LocalServices.h. Setting stands apart and reads a value from the environment or the
 * content.
 */
#include "engine/platform/Services.h"

#include <SDL.h>
#include <time.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <random>

#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/platform/LocalServices.h"

namespace engine {

// The upper end is left out, and an empty range answers `from` without drawing a number. The draw
// is scaled by 64-bit multiplication: for Range(1, 7) a draw of 2147483648 gives 2147483648 * 6 >>
// 32 = 3, so 4. Counting in 64 bits keeps even the full int range from overflowing.
int Random::Range(int from, int before) {
  if (before <= from) return from;
  uint64_t count = static_cast<int64_t>(before) - from;
  return static_cast<int>(from + static_cast<int64_t>(Next() * count >> 32));
}

// Unlike the whole-number version, this can reach `to`, since the largest draw divides to 1.
float Random::Range(float from, float to) { return from + (to - from) * (Next() / 4294967295.0f); }

// The environment wins over the Settings content, and that over the fallback. The key "server" is
// looked up as IRONVALE_SERVER; a variable that is set but empty still counts.
std::string Setting(std::string_view key, std::string_view fallback) {
  std::string variable = "IRONVALE_";
  for (char c : key) variable += static_cast<char>(std::toupper(static_cast<unsigned char>(c)));
  if (const char* value = std::getenv(variable.c_str())) return value;
  if (!Assets::Exists("Settings")) return std::string(fallback);
  Json settings = Assets::ReadJson("Settings");
  auto found = settings.find(key);
  if (found == settings.end()) return std::string(fallback);
  // Other values come back as JSON text, so 3 becomes "3" and true becomes "true".
  return found->is_string() ? found->get<std::string>() : found->dump();
}

namespace {

class DeviceClock : public Clock {
 public:
  int64_t UnixSeconds() override { return time(nullptr); }
  int BaseOffsetMinutes() override {
    tzset();
    // The system counts seconds west of UTC and without summer time, hence the minus: one hour
    // east is -3600 and gives 60.
    return static_cast<int>(-timezone / 60);
  }
  int LocalOffsetMinutes() override {
    time_t now = time(nullptr);
    tm local{};
    localtime_r(&now, &local);
    // Counts east of UTC and includes summer time, so it can differ from the base offset.
    return static_cast<int>(local.tm_gmtoff / 60);
  }
};

class Twister : public Random {
 public:
  explicit Twister(uint32_t seed) : numbers_(seed) {}
  uint32_t Next() override { return static_cast<uint32_t>(numbers_()); }

 private:
  std::mt19937 numbers_;
};

class LocalNetwork : public Network {
 public:
  bool Reachable() override { return true; }
};

// Keeps the events of this start in a file, for whoever wants to see what the game reports.
class AnalyticsLog : public Analytics {
 public:
  explicit AnalyticsLog(std::string file) : file_(std::move(file)) {}
  void Event(const std::string& name, const Values& values) override {
    Open() << name;
    for (auto& [key, value] : values) log_ << ' ' << key << '=' << ToText(value);
    log_ << std::endl;
  }
  void UserProperty(const std::string& name, const std::string& value) override {
    Open() << "player " << name << '=' << value << std::endl;
  }

 private:
  std::ofstream& Open() {
    // Opened at the first event, which empties the file of an earlier start.
    if (!log_.is_open()) log_.open(file_);
    return log_;
  }
  std::string file_;
  std::ofstream log_;
};

class Desktop : public Device {
 public:
  explicit Desktop(std::shared_ptr<Files> files) : files_(std::move(files)) {}
  // Belongs to the data folder, so that two of them play as two devices.
  std::string Id() override {
    std::string id = files_->Read("/device");
    // Anything shorter counts as no id, and a new one is made and stored.
    if (id.size() >= 7) return id;
    std::random_device random;
    id = Fmt("{0:D10}{1:D10}", random(), random());
    files_->Write("/device", id);
    return id;
  }
  std::string AppVersion() override { return "1.5.0"; }
  void OpenLink(const std::string& url) override { LogInfo("Link: {0}", url); }
  void Vibrate(Haptic) override {}  // a desktop can't
  // Queues the event that closing the window sends, so Run ends through its usual loop and World
  // still hears of the quit.
  void Quit() override {
    SDL_Event quit{};
    quit.type = SDL_QUIT;
    SDL_PushEvent(&quit);
  }

 private:
  std::shared_ptr<Files> files_;
};

std::string UsualDataFolder() {
  char* folder = SDL_GetPrefPath("Vastel", "Ironvale");
  // Copied before SDL's string is freed. Without a folder from SDL, "data" is relative to the
  // working directory.
  std::string result = folder ? folder : "data";
  SDL_free(folder);
  return result;
}

}  // namespace

std::shared_ptr<Random> SeededRandom(uint32_t seed) { return std::make_shared<Twister>(seed); }

// One set for the program, made empty at the first call. The reference lets Game replace or clear
// it as a whole.
Services& Use() {
  static Services services;
  return services;
}

std::string Analytics::ToText(const Value& value) {
  return std::visit([](const auto& held) { return Fmt("{0}", held); }, value);
}

Services LocalServices(const std::string& dataFolder) {
  std::string folder = dataFolder.empty() ? UsualDataFolder() : dataFolder;
  // Takes the error instead of an exception; a folder that exists already is none.
  std::error_code ignored;
  std::filesystem::create_directories(folder, ignored);
  Services s;
  s.clock = std::make_shared<DeviceClock>();
  // Seeded anew at each start; SeededRandom with a fixed seed repeats its numbers.
  s.random = SeededRandom(std::random_device()());
  s.files = LocalFiles(folder);
  s.preferences = LocalPreferences(s.files);
  s.http = LocalHttp();
  s.network = std::make_shared<LocalNetwork>();
  s.store = LocalStore();
  s.games = LocalGames(s.files);
  s.adKit = LocalAds();
  s.secondAds = LocalAds();
  s.remote = LocalRemoteValues(s.files);
  s.analytics = std::make_shared<AnalyticsLog>(folder + "/analytics.log");
  s.device = std::make_shared<Desktop>(s.files);
  return s;
}

}  // namespace engine
