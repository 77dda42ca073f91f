// Lets monkeys loose on the whole game: new and rich ones, players and developers. The seed of each says what it is.
#include <set>

#include "../Bench.h"
#include "../FullSave.h"
#include "Diary.h"
#include "Soak.h"
#include "engine/core/Log.h"
#include "play/Monkey.h"

using namespace engine;

namespace {

void Live(Diary& diary, int seconds, const std::function<void(Monkey&)>& prepare) {
  setenv("IRONVALE_DEVELOPER", diary.seed & 2 ? "on" : "off", /*overwrite=*/1);
  Monkey monkey(diary.seed);
  std::set<std::string> seen;
  monkey.onStep = [&](const std::string& step) {
    diary.Note(step);
    for (const std::string& screen : Monkey::OpenScreens()) seen.insert(screen);
  };
  monkey.onDeadEnd = [&](const std::string& what) { diary.Fault(what); };
  prepare(monkey);
  monkey.Play(seconds);
  diary.seconds = monkey.Seconds();
  std::string words;
  for (const std::string& screen : seen) words += " " + screen;
  LogInfo("the monkey of seed {0} saw{1}", diary.seed, words);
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
  auto play = [](Diary& diary) {
    Live(diary, /*seconds=*/7200, [&diary](Monkey& monkey) {
      if (diary.seed & 1) monkey.GetRich();
    });
  };
  const Diary all = PlayApart({"monkey", /*count=*/16, IsAnError, play}, seed);
  Print("monkey_hours", all.seconds / 3600, "h");
  Print("monkey_faults", all.faults, "faults");
  return all.faults;
}

// What loads must also be fit to play with.
int OddSaves(uint32_t seed) {
  constexpr int kCases = 24;
  const FullSave full(/*seed=*/1);
  auto play = [&full](Diary& diary) {
    Live(diary, /*seconds=*/900, [&](Monkey& monkey) {
      std::mt19937 dice(diary.seed);
      Json save = Json::parse(full.text);
      MakeOdd(save, dice);
      monkey.TakeOver(save.dump());
    });
  };
  const Diary all = PlayApart({"monkey with an odd save", kCases, IsFailure, play}, seed);
  Print("odd_save_cases", kCases, "cases");
  Print("odd_save_faults", all.faults, "faults");
  return all.faults;
}
