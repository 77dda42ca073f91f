/*
 * Gives each test its own folder, engine and services, and judges the error lines when the test is
 * over. The constructor prepares folders and options, SetUp listens to the log and starts the
 * game, and TearDown compares what was logged with what was expected. The replaced operator new
 * feeds the counter that Allocations reads.
 */
#include "Support.h"

#include <filesystem>
#include <fstream>

#include "engine/content/Content.h"

namespace fs = std::filesystem;

#ifndef __SANITIZE_ADDRESS__  // it watches these itself
void* operator new(size_t size) {
  Allocations::all++;
  // malloc may answer null for a size of 0, which would look like a lack of memory here.
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void* operator new(size_t size, const std::nothrow_t&) noexcept { return std::malloc(size ? size : 1); }
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

// A xorshift: seed 1 gives 270369 first. A seed of 0 would give 0 forever.
uint32_t ScriptedRandom::Next() {
  seed ^= seed << 13;
  seed ^= seed >> 17;
  return seed ^= seed << 5;
}

int ScriptedRandom::Range(int from, int before) {
  // Once the scripted numbers run out, the base class answers. A scripted number is handed out as
  // it is, without a check against the range.
  if (next.empty()) return Random::Range(from, before);
  int value = static_cast<int>(next.front());
  next.pop_front();
  return value;
}

float ScriptedRandom::Range(float from, float to) {
  if (next.empty()) return Random::Range(from, to);
  float value = static_cast<float>(next.front());
  next.pop_front();
  return value;
}

EngineTest::EngineTest() {
  const auto* test = testing::UnitTest::GetInstance()->current_test_info();
  // The process id and the test's full name keep tests that run side by side out of each other's
  // folders.
  fs::path folder = fs::temp_directory_path() / ("ironvale-test-" + std::to_string(getpid())) /
                    (std::string(test->test_suite_name()) + "." + test->name());
  fs::remove_all(folder);
  dataFolder = (folder / "data").string();
  contentFolder = (folder / "content").string();
  fs::create_directories(dataFolder);
  options.data = dataFolder;
  options.window = false;
  options.firstScene = -1;
}

EngineTest::~EngineTest() {
  game.reset();
  // With an error code remove_all reports failure without throwing, which a destructor must not
  // do.
  std::error_code ignored;
  fs::remove_all(fs::path(dataFolder).parent_path(), ignored);
}

void EngineTest::SetUp() {
  stopListening_ = engine::ListenToLog([this](engine::LogLevel level, const std::string& line) {
    if (level == engine::LogLevel::Error) errors_.push_back(line);
  });
  StartGame();
}

void EngineTest::StartGame() {
  // The old game must end before the services are replaced, as it may still use them while it
  // closes.
  game.reset();
  engine::Use() = engine::LocalServices(dataFolder);
  engine::Use().clock = clock;
  engine::Use().random = random;
  game = std::make_unique<engine::Game>(options);
}

void EngineTest::TearDown() {
  // The game ends while the log is still heard, so errors from its shutdown count too.
  game.reset();
  stopListening_();
  // Each expected part uses up one line: two equal errors need two calls of Expect.
  for (const std::string& part : expected_) {
    auto found = std::find_if(errors_.begin(), errors_.end(), [&](auto& line) { return line.find(part) != line.npos; });
    if (found == errors_.end()) ADD_FAILURE() << "no error line said: " << part;
    else errors_.erase(found);
  }
  for (const std::string& line : errors_) ADD_FAILURE() << "unexpected error line: " << line;
}

void EngineTest::WriteContent(const std::string& path, const std::string& json) {
  fs::path file = fs::path(contentFolder) / (path + ".json");
  fs::create_directories(file.parent_path());
  std::ofstream(file) << json;
  if (engine::Assets::Folder() != contentFolder) engine::Assets::SetFolder(contentFolder);
}
