// Lets monkeys loose on the whole game: new and rich ones, players and developers. Each has a seed of its own, which
// says what it is; given as the soak's seed, it plays first.
#include <sys/mman.h>

#include <set>
#include <span>

#include "../Bench.h"
#include "../FullSave.h"
#include "../Processes.h"
#include "Soak.h"
#include "engine/core/Log.h"
#include "play/Monkey.h"

using namespace engine;

namespace {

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

struct Troop {
  int monkeys;
  int seconds;  // of the game, for each
  std::function<void(Monkey&, uint32_t seed)> prepare;
  bool (*counts)(const std::string& errorLine);
};

void Live(const Troop& troop, uint32_t seed, Diary& diary) {
  setenv("IRONVALE_DEVELOPER", seed & 2 ? "on" : "off", /*overwrite=*/1);
  std::set<std::string> reported;
  auto fault = [&](int& count, const std::string& what) {
    count++;
    if (reported.insert(what).second) diary.Report(seed, what);
  };
  auto stopListening = ListenToLog([&](LogLevel level, const std::string& line) {
    if (level == LogLevel::Error && troop.counts(line)) fault(diary.errors, line);
  });
  {
    Monkey monkey(seed);
    std::set<std::string> seen;
    monkey.onStep = [&](const std::string& step) {
      diary.Note(step);
      for (const std::string& screen : Monkey::OpenScreens()) seen.insert(screen);
    };
    monkey.onDeadEnd = [&](const std::string& what) { fault(diary.deadEnds, what); };
    troop.prepare(monkey, seed);
    monkey.Play(troop.seconds);
    diary.seconds = monkey.Seconds();
    std::string words;
    for (const std::string& screen : seen) words += " " + screen;
    LogInfo("the monkey of seed {0} saw{1}", seed, words);
  }
  stopListening();
}

// Answers the sums of their diaries.
Diary LetLoose(const Troop& troop, uint32_t seed) {
  const size_t size = troop.monkeys * sizeof(Diary);
  auto* diaries = static_cast<Diary*>(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  auto live = [&](int i) {
    Live(troop, seed + i, diaries[i]);
    return true;
  };
  Diary all{};
  for (int i : FailingApart(troop.monkeys, kMostRealSeconds, live)) {
    diaries[i].Report(seed + i, "the game crashed or hung");
    all.errors++;
  }
  for (const Diary& diary : std::span(diaries, troop.monkeys)) {
    all.seconds += diary.seconds;
    all.errors += diary.errors;
    all.deadEnds += diary.deadEnds;
  }
  munmap(diaries, size);
  return all;
}

// Some of its numbers become ones that no play gives.
void MakeOdd(Json& value, std::mt19937& dice) {
  constexpr int kOneIn = 12;
  constexpr int64_t kOdd[] = {-1, 0, 1, 7, 99, 1000000, INT32_MAX, INT32_MIN, INT64_MAX};
  if (value.is_number() && dice() % kOneIn == 0) value = kOdd[dice() % std::size(kOdd)];
  if (!value.is_structured()) return;
  for (Json& inner : value) MakeOdd(inner, dice);
}

}  // namespace

int Monkeys(uint32_t seed) {
  auto everyOtherIsRich = [](Monkey& monkey, uint32_t own) {
    if (own & 1) monkey.GetRich();
  };
  auto every = [](const std::string&) { return true; };
  const Diary all = LetLoose({.monkeys = 16, .seconds = 7200, .prepare = everyOtherIsRich, .counts = every}, seed);
  Print("monkey_hours", all.seconds / 3600, "h");
  Print("monkey_errors", all.errors, "errors");
  Print("monkey_dead_ends", all.deadEnds, "cases");
  return all.errors + all.deadEnds;
}

// What loads must also be fit to play with.
int OddSaves(uint32_t seed) {
  const FullSave full(/*seed=*/1);
  auto takeOddSave = [&full](Monkey& monkey, uint32_t own) {
    std::mt19937 dice(own);
    Json save = Json::parse(full.text);
    MakeOdd(save, dice);
    monkey.TakeOver(save.dump());
  };
  const Troop troop{.monkeys = 24, .seconds = 900, .prepare = takeOddSave, .counts = IsFailure};
  const Diary all = LetLoose(troop, seed);
  Print("odd_save_cases", troop.monkeys, "cases");
  Print("odd_save_failures", all.errors + all.deadEnds, "cases");
  return all.errors + all.deadEnds;
}
