#pragma once
#include <chrono>
#include <cstdio>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

// One figure on a line of its own: name value unit.
inline void Print(const std::string& name, double value, const char* unit) {
  std::printf("%s %.6g %s\n", name.c_str(), value, unit);
  std::fflush(stdout);
}

inline double Microseconds(const std::function<void()>& work) {
  auto start = std::chrono::steady_clock::now();
  work();
  return std::chrono::duration<double, std::micro>(std::chrono::steady_clock::now() - start).count();
}

// The median of some runs, each of so many rounds; microseconds for one round.
double Median(int runs, int rounds, const std::function<void()>& round);

void BenchStartup();
void BenchStartAtHome(const std::string& fullSave);
void PlayStart(std::string_view what);  // to its first frame or the home screen, then the process ends
void BenchEngine();
void BenchData(const std::string& fullSave);
void BenchScreens();
void BenchStillScreens();
void BenchBattleFrame();
void BenchLateBattle();
