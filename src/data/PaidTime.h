#pragma once
#include <cstdint>

namespace Vastel {

// Time that pays the player by itself, as idle earnings do: no hour of it pays twice, whatever the clock shows.
struct PaidTime {
  int64_t until = 0;   // Unix seconds
  int64_t before = 0;  // the latest one until which it has ever paid: the clock may have gone back since

  int64_t Unpaid(int64_t now);  // seconds
  void Pay(int64_t now);
};

}  // namespace Vastel
