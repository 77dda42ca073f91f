#pragma once
#include <array>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A range of whole numbers in content, both ends included.
struct RangeIntValue {
  int startValue = 0, endValue = 0;
  int GetRandomValue() const { return Use().random->Range(startValue, endValue + 1); }
};

struct RangeFloatValue {
  float startValue = 0, endValue = 0;
  float GetRandomValue() const { return Use().random->Range(startValue, endValue); }
  float GetRatioValue(float ratio) const { return Lerp(startValue, endValue, std::clamp(ratio, 0.0f, 1.0f)); }
};

// A record that takes part in a draw by percentages.
template <class T>
concept IPercentable = requires(const T& record) {
  int{record.GetPercent()};
};

// Everything in the game that is left to chance. Collections are vectors and arrays; the element of an empty one is an
// empty value.
struct RandomHelper {
  static int Range(int from, int before) { return Use().random->Range(from, before); }
  static float Range(float from, float to) { return Use().random->Range(from, to); }

  static bool RandomWithProbability(int percent) { return Range(1, 101) <= percent; }
  static bool RandomWithPercent(float percent) { return Range(0.0f, 100.0f) <= percent; }
  static bool IsTrueOrFalse() { return Range(0.0f, 1.0f) < 0.5f; }
  static float RandomChoose(float a, float b) { return IsTrueOrFalse() ? a : b; }
  static int RandomInRange(const RangeIntValue& range) { return range.GetRandomValue(); }
  static float RandomInRange(const RangeFloatValue& range) { return range.GetRandomValue(); }

  static Vec2 InsideCircle(float radius);  // every point as likely as any other

  // The index that a draw of 1 to 100 falls on when the percentages are laid end to end; -1 beyond them.
  static int RandomWithPercent(const std::vector<int>& percentages) {
    return Draw(percentages, [](int percent) { return percent; });
  }
  // The same for records; null beyond them.
  template <IPercentable T>
  static const T* RandomWithPercent(const std::vector<T>& entries) {
    int i = Draw(entries, [](const T& entry) { return entry.GetPercent(); });
    return i < 0 ? nullptr : &entries[i];
  }

  template <class C>
  static typename C::value_type RandomInCollection(const C& collection) {
    int index;
    return RandomInCollection(collection, index);
  }
  template <class C>
  static typename C::value_type RandomInCollection(const C& collection, int& index) {
    index = 0;
    if (collection.empty()) return {};
    index = Range(0, static_cast<int>(collection.size()));
    return collection[index];
  }
  // A cell of a table: first its row is drawn, then its place in the row.
  template <class T>
  static T RandomInCollection(const std::vector<std::vector<T>>& table) {
    int row;
    return RandomInCollection(RandomInCollection(table, row));
  }
  // One of the first `maxLength`.
  template <class C>
  static typename C::value_type RandomInCollection(int maxLength, const C& collection) {
    int count = std::min(maxLength, static_cast<int>(collection.size()));
    if (count <= 0) return {};
    return collection[Range(0, count)];
  }
  // Several, in the order of their draws. Without duplicates it tries hard, but does not promise, to draw each only
  // once; nothing when there are too few.
  template <class C>
  static std::vector<typename C::value_type> RandomInCollection(const C& collection, int number, bool duplicate) {
    int count = static_cast<int>(collection.size());
    if (count < (duplicate ? std::min(number, 1) : number)) {
      LogError("Can't Random Collection because out of range");
      return {};
    }
    std::vector<int> drawn;
    std::vector<typename C::value_type> result;
    for (int i = 0; i < number; i++) {
      int index = Range(0, count);
      auto known = [&] { return std::find(drawn.begin(), drawn.end(), index) != drawn.end(); };
      for (int redraws = count + 5; !duplicate && redraws > 0 && known(); redraws--) index = Range(0, count);
      drawn.push_back(index);
      result.push_back(collection[index]);
    }
    return result;
  }

  // So many different numbers below `count`.
  static std::vector<int> RandomListInList(int value, int count);
  // So many elements, each at most once.
  static std::vector<int> RandomListInList(std::vector<int> values, int count);

  template <class C>
  static void Shuffle(C& collection) {
    for (int n = static_cast<int>(collection.size()); n > 1;) {
      int k = Range(0, n--);
      std::swap(collection[k], collection[n]);
    }
  }
  // Both in the same way, as far as the second one reaches.
  template <class A, class B>
  static void Shuffle(A& first, B& second) {
    for (int n = static_cast<int>(std::min(first.size(), second.size())); n > 1;) {
      int k = Range(0, n--);
      std::swap(first[k], first[n]);
      std::swap(second[k], second[n]);
    }
  }

  static bool CompareDistance(Vec2 pos1, Vec2 pos2, float distance) {
    return (pos1 - pos2).LengthSquared() < distance * distance;
  }

 private:
  template <class C, class F>
  static int Draw(const C& entries, F percentOf) {
    int draw = Range(1, 101), sum = 0;
    for (size_t i = 0; i < entries.size(); i++)
      if ((sum += percentOf(entries[i])) >= draw) return static_cast<int>(i);
    return -1;
  }
};

}  // namespace Vastel
