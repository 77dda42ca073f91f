/*
 * Turns seconds into short texts, fills labels with translated patterns and shortens large
 * amounts. The time formats share one helper and differ only in the patterns they give it for
 * days, hours and minutes.
 */
#include "framework/core/Extension.h"

#include "framework/text/LanguageSystem.h"

namespace Vastel {

namespace {

struct Span {
  long long days, hours, minutes, seconds;
  // Each part is what the larger units leave over: 93784 seconds are 1 day, 2 hours, 3 minutes and
  // 4 seconds.
  explicit Span(long long total)
      : days(total / 86400), hours(total / 3600 % 24), minutes(total / 60 % 60), seconds(total % 60) {}
};

// The first of three patterns whose unit is there: {0} days, {1} hours, {2} minutes, {3} seconds. Times are rounded to
// the millisecond before they are cut to whole seconds.
std::string Format(double time, const char* withDays, const char* withHours, const char* withMinutes) {
  // Written as a negation so that NaN ends here too, along with zero and negative times.
  if (!(time > 0)) return "00:00";
  // 59.9996 becomes 60000 ms and so 60 seconds, while 59.9 is cut to 59. The upper bound keeps the
  // product within long long.
  Span s(std::llround(std::min(time, 1e14) * 1000) / 1000);
  return Fmt(s.days > 0 ? withDays : s.hours > 0 ? withHours : withMinutes, s.days, s.hours, s.minutes, s.seconds);
}

}  // namespace

std::string Extension::TimeFormat(double time) {
  return Format(time, "{0}d {1:D2}h", "{1:D2}:{2:D2}:{3:D2}", "{2:D2}:{3:D2}");
}
std::string Extension::TimeFormat1(double time) {
  return Format(time, "{0}d {1:D2}h", "{1:D2}h {2:D2}m", "{2:D2}:{3:D2}");
}
std::string Extension::TimeFormat2(double time) {
  return Format(time, "{0}d {1}h", "{1:D2}h {2:D2}m", "{2:D2}:{3:D2}");
}
std::string Extension::TimeFormat3(double time) {
  return Format(time, "{0}d {1}h", "{1:D2}:{2:D2}:{3:D2}", "{2:D2}:{3:D2}");
}
std::string Extension::TimeFormat4(double time) {
  return Format(time, "{0}d {1:D2}h {2:D2}m", "{1:D2}h {2:D2}m {3:D2}s", "{2:D2}m {3:D2}s");
}
std::string Extension::TimeFormat5(double time) { return Format(time, "{0}d {1}h", "{1:D2}:{2:D2}", "{2:D2}:{3:D2}"); }
std::string Extension::FormatTimes(long long tick) {
  // Converted before abs, because the lowest long long has no positive counterpart.
  return Format(std::abs(static_cast<double>(tick)), "{0}d:{1:D2}h", "{1:D2}h:{2:D2}m", "{2:D2}:{3:D2}");
}
void Extension::FormatTimes(Text* txt, long long tick, std::string_view des) {
  txt->text = std::string(des) + FormatTimes(tick);
}

void Extension::SetLocalize(Text* text, std::string_view key, FormatArg para, const std::string& defaultValue) {
  const std::string pattern = Localized(key, "");
  // The default is shown as it is; para is not put into it.
  text->text = pattern.empty() ? defaultValue : FormatList(pattern, {para});
}

std::string Extension::Localized(std::string_view key, const std::string& fallback) {
  return LanguageSystem::GetValue(key, fallback);
}

std::string CurrencyExtension::ToCompact(int value) {
  // Negative amounts also leave here, uncut.
  if (value <= 1000) return std::to_string(value);
  bool millions = value >= 1000000;
  // The tenth is cut, not rounded: 1590 / 100 is 15, whose last digit gives 1.5K. A tenth of 0 is
  // dropped, so 1001 gives 1K.
  int unit = millions ? 1000000 : 1000, tenth = value / (unit / 10) % 10;
  return std::to_string(value / unit) + (tenth ? "." + std::to_string(tenth) : "") + (millions ? "M" : "K");
}

}  // namespace Vastel
