/*
 * Runs games of the soak in processes of their own and adds up what their diaries report. The
 * diaries lie in shared memory, so the notes and faults of a game reach the parent even when it
 * crashes. While a game plays, the error lines that count become faults; a crash or hang is added
 * afterwards by the parent.
 */
#include "Diary.h"

#include <sys/mman.h>

#include <algorithm>
#include <cstdio>
#include <set>
#include <span>

#include "../Processes.h"
#include "engine/core/Log.h"

using namespace engine;

void Diary::Note(const std::string& step) {
  std::snprintf(lastSteps[steps++ % kKept], sizeof *lastSteps, "%s", step.c_str());
}

void Diary::Fault(const std::string& what) {
  static std::set<std::string> told;
  faults++;
  std::string text = Fmt("# {0} of seed {1}: {2}\n", player, seed, what);
  if (!told.insert(text).second) return;
  // With 15 steps noted and kKept at 12 this lists steps 3 to 14, oldest first, as slot i % 12
  // still holds step i.
  for (int i = std::max(0, steps - kKept); i < steps; i++) text += Fmt("#   {0}\n", lastSteps[i % kKept]);
  std::fputs(text.c_str(), stdout);
  std::fflush(stdout);
}

Diary PlayApart(const Games& games, uint32_t seed) {
  constexpr int kMostSeconds = 3600;
  const size_t size = games.count * sizeof(Diary);
  auto* diaries = static_cast<Diary*>(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  for (int i = 0; i < games.count; i++) {
    diaries[i].player = games.player;
    diaries[i].seed = seed + i;
  }
  auto play = [&](int i) {
    Diary& diary = diaries[i];
    auto stopListening = ListenToLog([&](LogLevel level, const std::string& line) {
      if (level == LogLevel::Error && games.counts(line)) diary.Fault(line);
    });
    games.play(diary);
    stopListening();
    return true;
  };
  for (int i : FailingApart(games.count, kMostSeconds, play)) diaries[i].Fault("the game crashed or hung");
  Diary all{};
  for (const Diary& diary : std::span(diaries, games.count)) {
    all.seconds += diary.seconds;
    all.faults += diary.faults;
  }
  munmap(diaries, size);
  return all;
}
