#pragma once
#include <cstdint>
#include <string>

// Of an error line: code broke down. The other errors only tell of bad input.
inline bool IsFailure(const std::string& line) { return line.find(" failed") != line.npos; }

// Each plays at random from a seed, prints its figures and answers how many cases went wrong.
int BrokenContent(uint32_t seed);
int DamagedSaves(uint32_t seed);
int FaultyServer(uint32_t seed);
int FirstHour(uint32_t seed);
int Monkeys(uint32_t seed);
int OddSaves(uint32_t seed);
int RandomBattles(uint32_t seed);
int PrintDifficulty(uint32_t seed);  // no case goes wrong here: it is for balancing
