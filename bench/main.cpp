#include "Bench.h"

int main() {
  BenchEngine();
  BenchData();
  return 0;
}
