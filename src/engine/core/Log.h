#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine {

// Texts with {0}, {1} placeholders, also from content. Unknown or broken placeholders stay as text; it never throws.
// {0:D2} and {0:00} fill up with zeros, {0:0} rounds to a whole number, {0:0.0} to one digit.
struct FormatArg {
  FormatArg(int v) : whole(v), kind(Whole) {}
  FormatArg(long v) : whole(v), kind(Whole) {}
  FormatArg(long long v) : whole(v), kind(Whole) {}
  FormatArg(unsigned v) : whole(v), kind(Whole) {}
  FormatArg(size_t v) : whole(static_cast<long long>(v)), kind(Whole) {}
  FormatArg(float v) : number(v), kind(Single) {}
  FormatArg(double v) : number(v), kind(Double) {}
  FormatArg(std::string_view v) : text(v), kind(Text) {}
  FormatArg(const std::string& v) : text(v), kind(Text) {}
  FormatArg(const char* v) : text(v ? v : ""), kind(Text) {}
  enum Kind { Whole, Single, Double, Text };
  long long whole = 0;
  double number = 0;
  std::string_view text;
  Kind kind;
};
std::string FormatList(std::string_view pattern, std::initializer_list<FormatArg> args);
template <class... Args>
std::string Fmt(std::string_view pattern, const Args&... args) {
  return FormatList(pattern, {FormatArg(args)...});
}

enum class LogLevel { Info, Warning, Error };
void Log(LogLevel level, std::string_view text);
template <class... Args>
void LogInfo(std::string_view pattern, const Args&... args) {
  Log(LogLevel::Info, Fmt(pattern, args...));
}
template <class... Args>
void LogWarning(std::string_view pattern, const Args&... args) {
  Log(LogLevel::Warning, Fmt(pattern, args...));
}
template <class... Args>
void LogError(std::string_view pattern, const Args&... args) {
  Log(LogLevel::Error, Fmt(pattern, args...));
}
// Everyone who wants to see each line: the console on the device, the tests. Answers a function that ends it.
std::function<void()> ListenToLog(std::function<void(LogLevel, const std::string&)> listener);

}  // namespace engine
