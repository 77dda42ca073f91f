#pragma once
#include <sched.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <functional>
#include <limits>
#include <map>
#include <vector>

inline int mostCores = std::numeric_limits<int>::max();  // for who leaves some to others

inline int Cores() {
  cpu_set_t cores;
  return std::min(mostCores, sched_getaffinity(0, sizeof cores, &cores) == 0 ? CPU_COUNT(&cores) : 1);
}

// Runs `job` for each number below `count`, each in a process of its own and one on each core. Answers the numbers
// for which it answered false, crashed or took more than `mostSeconds` of the processor, however busy the machine is.
inline std::vector<int> FailingApart(int count, int mostSeconds, const std::function<bool(int)>& job) {
  std::map<pid_t, int> running;
  std::vector<int> failed;
  auto awaitOne = [&] {
    int status = 0;
    const auto ended = running.extract(wait(&status));
    if (ended && status != 0) failed.push_back(ended.mapped());
  };
  std::fflush(stdout);
  for (int i = 0; i < count; i++) {
    if (std::ssize(running) >= Cores()) awaitOne();
    if (const pid_t process = fork(); process != 0) {
      running[process] = i;
      continue;
    }
    const rlimit time{static_cast<rlim_t>(mostSeconds), static_cast<rlim_t>(mostSeconds)};
    setrlimit(RLIMIT_CPU, &time);
    const bool done = job(i);
    std::fflush(stdout);
    _exit(done ? 0 : 1);
  }
  while (!running.empty()) awaitOne();
  return failed;
}
