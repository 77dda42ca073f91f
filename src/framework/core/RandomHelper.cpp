/*
 * Draws points and lists without repeats, all by way of Range.
 */
#include "framework/core/RandomHelper.h"

#include <numeric>

#include "engine/content/Fields.h"

namespace Vastel {

Vec2 RandomHelper::InsideCircle(float radius) {
  // Area grows with the square of the radius: for radius 10 a draw of 0.25 gives 5, and that inner
  // circle holds a quarter of the area.
  const float away = radius * std::sqrt(Range(0.0f, 1.0f));
  return Rotate({away, 0}, Range(0.0f, 360.0f));
}

// Here count is the bound and value the number of draws: (2, 5) gives two of 0 to 4.
std::vector<int> RandomHelper::RandomListInList(int value, int count) {
  std::vector<int> numbers(std::max(count, 0));
  std::iota(numbers.begin(), numbers.end(), 0);
  return RandomListInList(std::move(numbers), value);
}

std::vector<int> RandomHelper::RandomListInList(std::vector<int> values, int count) {
  std::vector<int> drawn;
  // Asking for 5 out of 3 gives all 3, in drawn order.
  while (static_cast<int>(drawn.size()) < count && !values.empty()) {
    auto at = values.begin() + Range(0, static_cast<int>(values.size()));
    drawn.push_back(*at);
    values.erase(at);
  }
  return drawn;
}

RECORD(RangeIntValue, startValue, endValue)
RECORD(RangeFloatValue, startValue, endValue)

}  // namespace Vastel
