#include "Bench.h"

// Without a word: all figures. With one: a start that the first of them measures.
int main(int count, char** arguments) {
  if (count > 1) PlayStart(arguments[1]);
  BenchStartup();
  BenchEngine();
  BenchData();
  BenchBattleFrame();
  BenchLateBattle();
}
