#include "Bench.h"

int main() {
  BenchEngine();
  BenchData();
  BenchBattleFrame();
  return 0;
}
