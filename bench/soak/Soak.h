#pragma once
#include <cstdint>

// Each plays at random from a seed, prints its figures and answers how many cases went wrong.
int DamagedSaves(uint32_t seed);
