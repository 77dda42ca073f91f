/*
 * Fills placeholders in texts and sends log lines to stderr and to the listeners. FormatList walks
 * the pattern and lets Insert replace what it understands; Plain writes a bare value, Shaped one
 * with a format. Log and the adding and ending of listeners share one lock.
 */
#include "engine/core/Log.h"

#include <charconv>
#include <cmath>
#include <cstdio>
#include <list>
#include <mutex>

namespace engine {
namespace {

// The sign does not count as a digit: -7 with 2 digits gives "-07".
std::string Padded(long long value, size_t digits) {
  std::string text = std::to_string(value < 0 ? -value : value);
  if (text.size() < digits) text.insert(0, digits - text.size(), '0');
  return value < 0 ? "-" + text : text;
}

std::string Fixed(double value, int decimals) {
  // The largest double has 309 digits before the point; with a sign, the point and at most 20
  // decimals it fits.
  char buffer[400];
  auto end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed, decimals).ptr;
  return {buffer, end};
}

std::string Plain(const FormatArg& arg) {
  if (arg.kind == FormatArg::Text) return std::string(arg.text);
  if (arg.kind == FormatArg::Whole) return std::to_string(arg.whole);
  char buffer[64];
  // A float is written as a float: 0.1f gives "0.1", while as a double it would show digits that
  // it never had.
  auto end = arg.kind == FormatArg::Single
                 ? std::to_chars(buffer, buffer + sizeof buffer, static_cast<float>(arg.number)).ptr
                 : std::to_chars(buffer, buffer + sizeof buffer, arg.number).ptr;
  return {buffer, end};
}

// "D2" and "00" fill up with zeros, "0" rounds, "0.0" keeps digits. False for anything else.
bool Shaped(const FormatArg& arg, std::string_view shape, std::string& out) {
  if (arg.kind == FormatArg::Text) return false;
  double value = arg.kind == FormatArg::Whole ? static_cast<double>(arg.whole) : arg.number;
  size_t digits = 0;
  if (shape[0] == 'D' || shape[0] == 'd') {
    for (char c : shape.substr(1)) {
      if (c < '0' || c > '9') return false;
      // Capped at every digit, so that a long number in content can neither overflow nor ask for a
      // huge text.
      digits = std::min<size_t>(digits * 10 + (c - '0'), 99);
    }
    out = Padded(arg.kind == FormatArg::Whole ? arg.whole : std::llround(value), digits);
    return true;
  }
  size_t dot = shape.find('.');
  std::string_view whole = shape.substr(0, dot), part = dot == shape.npos ? "" : shape.substr(dot + 1);
  if (whole.find_first_not_of('0') != whole.npos || part.find_first_not_of("0#") != part.npos) return false;
  // Whole numbers skip the way through double, which would round very large ones.
  if (part.empty() && arg.kind == FormatArg::Whole) {
    out = Padded(arg.whole, whole.size());
    return true;
  }
  out = Fixed(value, static_cast<int>(std::min<size_t>(part.size(), 20)));
  // Each '#' at the end drops one zero: 2.5 as "0.0#" is first "2.50", then "2.5". With "0.##", 3
  // loses both zeros and then its point.
  for (size_t i = part.size(); i > 0 && part[i - 1] == '#' && out.back() == '0'; i--) out.pop_back();
  if (out.back() == '.') out.pop_back();
  // Zeros go between sign and digits: -3.14 as "00.0" is "-3.1", has one digit before the point
  // and becomes "-03.1".
  size_t sign = out[0] == '-', length = std::min(out.find('.'), out.size()) - sign;
  if (length < whole.size()) out.insert(sign, whole.size() - length, '0');
  return true;
}

// Writes what stands between braces; false when it names nothing.
bool Insert(std::string_view placeholder, std::initializer_list<FormatArg> args, std::string& out) {
  size_t index = 0;
  auto [end, error] = std::from_chars(placeholder.data(), placeholder.data() + placeholder.size(), index);
  if (error != std::errc() || index >= args.size()) return false;
  const FormatArg& arg = args.begin()[index];
  std::string_view rest(end, placeholder.data() + placeholder.size() - end);
  if (rest.empty()) {
    out += Plain(arg);
    return true;
  }
  // Shaped overwrites its target and counts positions from the start, so it can't work on the text
  // gathered so far.
  std::string shaped;
  if (rest.size() < 2 || rest[0] != ':' || !Shaped(arg, rest.substr(1), shaped)) return false;
  out += shaped;
  return true;
}

struct Listener {
  std::function<void(LogLevel, const std::string&)> call;
};
// A list, because the function that ends a listener holds its iterator while others come and go.
std::list<Listener>& Listeners() {
  static auto* listeners = new std::list<Listener>;
  return *listeners;
}
// Recursive, so that a listener may itself log or end its listening during a call.
std::recursive_mutex logLock;

}  // namespace

std::string FormatList(std::string_view pattern, std::initializer_list<FormatArg> args) {
  std::string out;
  out.reserve(pattern.size() + 16);
  for (size_t i = 0; i < pattern.size();) {
    size_t close = pattern[i] == '{' ? pattern.find('}', i) : pattern.npos;
    if (close != pattern.npos && Insert(pattern.substr(i + 1, close - i - 1), args, out)) {
      i = close + 1;
    } else {
      // Only this one character is copied when nothing fits, so a later brace gets its own try:
      // "{{0}" with 5 gives "{5". Inserted values are not searched again.
      out += pattern[i++];
    }
  }
  return out;
}

void Log(LogLevel level, std::string_view text) {
  std::lock_guard lock(logLock);
  static const char* marks[] = {"", "warning: ", "error: "};
  std::fprintf(stderr, "%s%.*s\n", marks[static_cast<int>(level)], static_cast<int>(text.size()), text.data());
  std::string line(text);
  // Steps on before the call, so that a listener which ends itself does not take the loop's place
  // with it.
  for (auto it = Listeners().begin(); it != Listeners().end();) (it++)->call(level, line);
}

std::function<void()> ListenToLog(std::function<void(LogLevel, const std::string&)> listener) {
  std::lock_guard lock(logLock);
  auto place = Listeners().insert(Listeners().end(), {std::move(listener)});
  // To be called once at most, since the iterator is invalid after the erase.
  return [place] {
    std::lock_guard lock(logLock);
    Listeners().erase(place);
  };
}

}  // namespace engine
