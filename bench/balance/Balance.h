#pragma once
#include <functional>
#include <type_traits>
#include <vector>

// How much is measured. Less than the default is quicker and less sure.
struct Effort {
  int seeds = 5;     // free players
  int days = 45;     // after which a free player gives up
  int battles = 24;  // for each unit, and for each try of a zone
  int processes = 1;
};

// Runs `job` for each number below `count`, each in a process of its own, which writes its answer into its part of
// `answers`. A job that does not come to its end ends the program.
void RunJobs(int count, int processes, void* answers, size_t sizeOfOne, const std::function<void(int, void*)>& job);

// The same for a job that returns its answer.
template <class Job, class Answer = std::invoke_result_t<Job, int>>
std::vector<Answer> RunJobs(int count, const Effort& effort, Job job) {
  static_assert(std::is_trivially_copyable_v<Answer>);
  std::vector<Answer> answers(count);
  RunJobs(count, effort.processes, answers.data(), sizeof(Answer),
          [&job](int i, void* answer) { new (answer) Answer(job(i)); });
  return answers;
}

double MedianOf(std::vector<double> values);

void PrintStarters(const Effort& effort);
void PrintFreePlayers(const Effort& effort);
void PrintUnitWorth(const Effort& effort);
void PrintZoneSteps(const Effort& effort);
