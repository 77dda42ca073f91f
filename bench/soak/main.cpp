// What no table of cases thinks of: ./test --soak [seed]
#include <cstdio>
#include <cstdlib>
#include <random>

#include "Soak.h"

int main(int count, char** arguments) {
  uint32_t seed = count > 1 ? std::strtoul(arguments[1], nullptr, 10) : std::random_device{}();
  int wrong = BrokenContent(seed) + DamagedSaves(seed) + FaultyServer(seed) + RandomBattles(seed);
  PrintDifficulty(seed);
  if (wrong) std::printf("failed_seed %u seed\n", seed);
  return wrong != 0;
}
