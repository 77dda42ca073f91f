#include "Bench.h"

int main() {
  BenchEngine();
  return 0;
}
