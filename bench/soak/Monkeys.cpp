// Lets monkeys loose on the whole game: new and rich ones, players and developers. Each has a seed of its own, which
// says what it is; given as the soak's seed, it plays first.
#include <sys/mman.h>

#include <set>
#include <span>

#include "../Bench.h"
#include "../Processes.h"
#include "Soak.h"
#include "engine/core/Log.h"
#include "play/Monkey.h"

using namespace engine;

namespace {

constexpr int kMonkeys = 16, kSecondsEach = 7200;  // of the game
constexpr int kMostRealSeconds = 1800;

// What one monkey did. It lies in memory that outlasts a crash of its process.
struct Diary {
  static constexpr int kKept = 12;
  double seconds;
  int errors, deadEnds, steps;
  char lastSteps[kKept][200];

  void Note(const std::string& step) {
    std::snprintf(lastSteps[steps++ % kKept], sizeof *lastSteps, "%s", step.c_str());
  }
  void Report(uint32_t seed, const std::string& fault) const {
    std::string text = Fmt("# monkey of seed {0}: {1}\n", seed, fault);
    for (int i = std::max(0, steps - kKept); i < steps; i++) text += Fmt("#   {0}\n", lastSteps[i % kKept]);
    std::fputs(text.c_str(), stdout);
    std::fflush(stdout);
  }
};

void Live(uint32_t seed, Diary& diary) {
  const bool rich = seed & 1, developer = seed & 2;
  setenv("IRONVALE_DEVELOPER", developer ? "on" : "off", /*overwrite=*/1);
  std::set<std::string> reported;
  auto fault = [&](int& count, const std::string& what) {
    count++;
    if (reported.insert(what).second) diary.Report(seed, what);
  };
  auto stopListening = ListenToLog([&](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error) fault(diary.errors, line);
  });
  {
    Monkey monkey(seed);
    std::set<std::string> seen;
    monkey.onStep = [&](const std::string& step) {
      diary.Note(step);
      for (const std::string& screen : Monkey::OpenScreens()) seen.insert(screen);
    };
    monkey.onDeadEnd = [&](const std::string& what) { fault(diary.deadEnds, what); };
    if (rich) monkey.GetRich();
    monkey.Play(kSecondsEach);
    diary.seconds = monkey.Seconds();
    std::string words;
    for (const std::string& screen : seen) words += " " + screen;
    LogInfo("the monkey of seed {0} saw{1}", seed, words);
  }
  stopListening();
}

}  // namespace

int Monkeys(uint32_t seed) {
  constexpr size_t kSize = kMonkeys * sizeof(Diary);
  auto* diaries = static_cast<Diary*>(mmap(nullptr, kSize, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  auto live = [&](int i) {
    Live(seed + i, diaries[i]);
    return true;
  };
  Diary all{};
  for (int i : FailingApart(kMonkeys, kMostRealSeconds, live)) {
    diaries[i].Report(seed + i, "the game crashed or hung");
    all.errors++;
  }
  for (const Diary& diary : std::span(diaries, kMonkeys)) {
    all.seconds += diary.seconds;
    all.errors += diary.errors;
    all.deadEnds += diary.deadEnds;
  }
  munmap(diaries, kSize);
  Print("monkey_hours", all.seconds / 3600, "h");
  Print("monkey_errors", all.errors, "errors");
  Print("monkey_dead_ends", all.deadEnds, "cases");
  return all.errors + all.deadEnds;
}
