#pragma once
#include <cstdint>

// Each plays at random from a seed, prints its figures and answers how many cases went wrong.
int BrokenContent(uint32_t seed);
int DamagedSaves(uint32_t seed);
int FaultyServer(uint32_t seed);
int FirstHour(uint32_t seed);
int Keeping(uint32_t seed);
int Monkeys(uint32_t seed);
int OddSaves(uint32_t seed);
int RandomBattles(uint32_t seed);
