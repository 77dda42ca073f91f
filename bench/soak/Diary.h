#pragma once
#include <cstdint>
#include <functional>
#include <string>

// What one game of the soak did. It lies in memory that outlasts a crash of its process.
struct Diary {
  static constexpr int kKept = 12;
  const char* player;  // "monkey"
  uint32_t seed;
  double seconds;  // of the game
  int faults, steps;
  char lastSteps[kKept][200];

  void Note(const std::string& step);
  void Fault(const std::string& what);  // told once, with the steps that led there
};

// Lets so many games play, each in a process of its own and with a seed of its own; given as the soak's seed, it plays
// first. An error line is a fault where `counts` says so. Answers the sums of their diaries.
struct Games {
  const char* player;
  int count;
  bool (*counts)(const std::string& errorLine);
  std::function<void(Diary&)> play;
};
Diary PlayApart(const Games& games, uint32_t seed);

inline bool IsAnError(const std::string&) { return true; }
// Code broke down. The other errors only tell of bad input.
inline bool IsFailure(const std::string& errorLine) { return errorLine.find(" failed") != errorLine.npos; }
