/*
 * Reads JSON without throwing on missing keys or wrong kinds. The getters fetch a value through
 * Child, which answers null when there is none, and numbers are then converted by Whole and, for
 * 32 bits, Int. What is returned by reference lies in the given node or in a shared constant, so
 * the node has to outlive it.
 */
#include "data/JsonKey.h"

#include <cmath>
#include <limits>
#include <nlohmann/json.hpp>

namespace Vastel {
namespace {

// These live as long as the program, because the getters hand out references to them.
const Json kNothing;
const Json kEmptyList = Json::array();

const Json& Child(const Json& node, const char* key) {
  if (!node.is_object()) return kNothing;
  auto found = node.find(key);
  return found == node.end() ? kNothing : *found;
}

// Any number, whole: 6.4e17 too. Numbers that are too large answer the largest.
int64_t Whole(const Json& value, int64_t fallback) {
  constexpr auto kMost = std::numeric_limits<int64_t>::max();
  if (value.is_boolean()) return value.get<bool>();
  // Must come before the next check, which also accepts unsigned numbers and would turn such a
  // large one negative.
  if (value.is_number_unsigned() && value.get<uint64_t>() > static_cast<uint64_t>(kMost)) return kMost;
  if (value.is_number_integer()) return value.get<int64_t>();
  if (!value.is_number_float()) return fallback;
  double number = value.get<double>();
  if (std::isnan(number)) return fallback;
  // Converting a number outside the range of int64_t is undefined. The bound lies just below that
  // range's end, about 9.22e18, and catches infinity too.
  if (std::abs(number) >= 9.2e18) return number > 0 ? kMost : -kMost;
  // Cuts the fraction off: 2.9 gives 2 and -2.9 gives -2.
  return static_cast<int64_t>(number);
}

int Int(const Json& value, int fallback) {
  constexpr int64_t kMost = std::numeric_limits<int>::max();
  // The lower bound is the smallest int, and 3000000000 becomes 2147483647.
  return static_cast<int>(std::clamp(Whole(value, fallback), -kMost - 1, kMost));
}

}  // namespace

// Nothing of ours lies as deep as what is left out here, and copying it would overflow the stack. Nor
// has anything of ours as many values: the time to read them grows with their square.
Json JK::Parse(const std::string& text, const Json& ifBroken) {
  constexpr int kDeepest = 32, kMostValues = 12000;
  // Counted before any parsing is done. Commas inside strings count as well.
  if (std::ranges::count(text, ',') > kMostValues) return ifBroken;
  // Answering false makes the parser drop that value and keep the rest of the document.
  auto shallow = [](int depth, Json::parse_event_t, Json&) { return depth < kDeepest; };
  // The last argument turns exceptions off: broken text gives a discarded value instead.
  Json parsed = Json::parse(text, shallow, false);
  if (parsed.is_discarded()) return ifBroken;
  return parsed;
}

Json JK::Parse(const std::string& text) { return Parse(text, kNothing); }

bool JK::Exist(const Json& node) {
  if (node.is_null()) return false;
  if (node.is_object()) return !node.empty();
  // Numbers, booleans and lists exist, even 0, false and an empty list.
  return !node.is_string() || !node.get_ref<const std::string&>().empty();
}

int JK::Get(const Json& node, const char* key, int fallback) { return Int(Child(node, key), fallback); }

int64_t JK::GetLong(const Json& node, const char* key, int64_t fallback) { return Whole(Child(node, key), fallback); }

// The fallback passes through as 1 or 0. A fraction is cut first, so 0.5 reads as false.
bool JK::Get(const Json& node, const char* key, bool fallback) { return Whole(Child(node, key), fallback) != 0; }

std::string JK::Get(const Json& node, const char* key, const char* fallback) {
  const Json& value = Child(node, key);
  return value.is_string() ? value.get<std::string>() : fallback;
}

const Json& JK::Get(const Json& node, const char* key) {
  const Json& value = Child(node, key);
  return value.is_object() ? value : kNothing;
}

const Json& JK::List(const Json& node, const char* key) {
  const Json& value = Child(node, key);
  return value.is_array() ? value : kEmptyList;
}

int JK::At(const Json& list, size_t index, int fallback) {
  return list.is_array() && index < list.size() ? Int(list[index], fallback) : fallback;
}

}  // namespace Vastel
