#pragma once
#include <concepts>
#include <string>

#include "engine/core/Log.h"
#include "engine/core/Math.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Texts for times and amounts, and small steps that many screens share. Times are in seconds.
struct Extension {
  static std::string TimeFormat(double time);      // 3d 04h   01:02:03     15:07
  static std::string TimeFormat1(double time);     // 3d 04h   01h 02m      15:07
  static std::string TimeFormat2(double time);     // 3d 4h    01h 02m      15:07
  static std::string TimeFormat3(double time);     // 3d 4h    01:02:03     15:07
  static std::string TimeFormat4(double time);     // 3d 04h 05m  01h 02m 03s  15m 07s
  static std::string TimeFormat5(double time);     // 3d 4h    01:02        15:07
  static std::string FormatTimes(long long tick);  // 3d:04h   01h:02m   15:07, whatever its sign
  static void FormatTimes(Text* txt, long long tick, std::string_view des = {});

  // The label's text in the chosen language, with numbers or a text for {0} and {1}.
  static void SetLocalize(Text* text, std::string_view key) { text->text = Localized(key, text->text); }
  static void SetLocalize(Text* text, std::string_view key, FormatArg para) {
    text->text = FormatList(Localized(key, text->text), {para});
  }
  static void SetLocalize(Text* text, std::string_view key, int para1, int para2) {
    text->text = Fmt(Localized(key, text->text), para1, para2);
  }
  // The same with a finished text for the languages that lack the key.
  static void SetLocalize(Text* text, std::string_view key, FormatArg para, const std::string& defaultValue);
  static void SetLocalize(Text* text, std::string_view key, const std::string& defaultValue,
                          std::same_as<bool> auto force) {
    text->text = Localized(key, defaultValue);
  }

  static std::vector<int> Copy(std::vector<int> source) { return source; }

  // The result, if the list has an element at that index; else nothing.
  template <class List, class T>
  static T Action(const List& source, int index, T result) {
    return index < std::ssize(source) ? result : T{};
  }
  template <class List, class T>
  static T Action(const List& source, T result) {
    return Action(source, 0, result);
  }
  static int Distance(int x1, int y1, int x2, int y2) {  // in cells; a diagonal step counts as one
    return std::max(std::abs(x1 - x2), std::abs(y1 - y2));
  }
  // Degrees that turn something at the start towards the end.
  static float PointRotation(Vec2 posStart, Vec2 posEnd, float bonus = 0) {
    Vec2 way = posEnd - posStart;
    return std::atan2(way.y, way.x) * kDegrees + bonus;
  }

 private:
  static std::string Localized(std::string_view key, const std::string& fallback);
};

struct CurrencyExtension {
  static std::string ToCompact(int value);  // 1000, 1K, 1.5K, 999.9K, 12.3M
};

}  // namespace Vastel
