/*
 * Runs each job in a forked process of its own and brings the answers back through shared memory,
 * one slot per job.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <cstring>

#include "Balance.h"

namespace {

void AwaitJob() {
  int status = 0;
  // Only exit status 0 counts as done; anything else ends the whole run.
  if (wait(&status) > 0 && status == 0) return;
  std::printf("a job did not come to its end\n");
  while (wait(&status) > 0) continue;
  std::exit(1);
}

}  // namespace

void RunJobs(int count, int processes, void* answers, size_t sizeOfOne, const std::function<void(int, void*)>& job) {
  const size_t size = count * sizeOfOne;
  auto* shared = static_cast<char*>(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
  int running = 0;
  for (int i = 0; i < count; i++, running++) {
    for (; running >= processes; running--) AwaitJob();
    if (fork() != 0) continue;
    job(i, shared + i * sizeOfOne);
    // Without this the child would go on with the loop and fork jobs itself.
    _exit(0);
  }
  for (; running > 0; running--) AwaitJob();
  std::memcpy(answers, shared, size);
  munmap(shared, size);
}

double MedianOf(std::vector<double> values) {
  std::ranges::sort(values);
  // Four values average indexes 1 and 2, five take index 2 twice; no values make at() throw.
  return (values.at((values.size() - 1) / 2) + values.at(values.size() / 2)) / 2;
}
