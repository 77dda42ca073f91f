// What no table of cases thinks of: ./test --soak [seed] [part]
#include <cctype>
#include <cstdio>
#include <cstdlib>
#include <random>
#include <string_view>

#include "Soak.h"

namespace {

// The parts are played in this order, and each gets the same seed.
constexpr struct {
  std::string_view name;
  int (*play)(uint32_t seed);
} kParts[] = {{"content", BrokenContent}, {"saves", DamagedSaves}, {"server", FaultyServer}, {"battles", RandomBattles},
              {"keeping", Keeping},       {"monkey", Monkeys},     {"odd-saves", OddSaves},  {"firsthour", FirstHour}};

}  // namespace

int main(int count, char** arguments) {
  uint32_t seed = std::random_device{}();
  std::string_view only;
  for (int i = 1; i < count; i++) {
    // A leading digit makes an argument the seed, so "42 keeping" plays one part with seed 42; of
    // several seeds or names the last counts.
    if (std::isdigit(*arguments[i])) seed = std::strtoul(arguments[i], nullptr, 10);
    else only = arguments[i];
  }
  int played = 0, wrong = 0;
  for (const auto& part : kParts) {
    if (!only.empty() && only != part.name) continue;
    played++;
    wrong += part.play(seed);
  }
  // An unknown name plays nothing, which counts as a failure.
  if (!played)
    for (const auto& part : kParts) std::printf("there is a part \"%s\"\n", part.name.data());
  if (wrong) std::printf("failed_seed %u seed\n", seed);
  // Gives 0 or 1 and not the count: where an exit code keeps only 8 bits, 256 faults would read as
  // success.
  return wrong || !played;
}
