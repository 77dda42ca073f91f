#pragma once
#include <sys/mman.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <type_traits>
#include <vector>

#include "../Processes.h"

// How much is measured. Less than the default is quicker and less sure.
struct Effort {
  int seeds = 5;     // free players
  int days = 45;     // after which a free player gives up
  int battles = 24;  // for each unit, and for each try of a zone
};

// What `job` answers for each number below `count`, each in a process of its own. One that fails ends the program.
template <class Job, class Answer = std::invoke_result_t<Job, int>>
std::vector<Answer> RunJobs(int count, Job job) {
  static_assert(std::is_trivially_copyable_v<Answer>);
  constexpr int kMostSeconds = 3600;
  const size_t size = count * sizeof(Answer);
  auto* shared = static_cast<Answer*>(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  const std::vector<int> failed = FailingApart(count, kMostSeconds, [&](int i) {
    shared[i] = job(i);
    return true;
  });
  if (!failed.empty()) {
    std::printf("job %d did not come to its end\n", failed.front());
    std::exit(1);
  }
  const std::vector<Answer> answers(shared, shared + count);
  munmap(shared, size);
  return answers;
}

inline double MedianOf(std::vector<double> values) {
  std::ranges::sort(values);
  return (values.at((values.size() - 1) / 2) + values.at(values.size() / 2)) / 2;
}

void PrintStarters(const Effort& effort);
void PrintFreePlayers(const Effort& effort);
void PrintUnitWorth(const Effort& effort);
void PrintTacticWorth(const Effort& effort);
void PrintSynergyWorth(const Effort& effort);
void PrintNodeWorth(const Effort& effort);
void PrintClassWorth(const Effort& effort);
void PrintZoneSteps(const Effort& effort);
void PrintAdvisedPower(const Effort& effort);
