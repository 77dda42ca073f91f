#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/core/Callback.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class LabelLanguages;

// A value's name is also the name of its file in content/Languages.
enum class Languages { vn, en, fr, ru, br, ca, ge, sp, po, In, Ja, Ko, cn };

// The texts of the chosen language. The code and the layouts carry the English ones themselves, as fallbacks.
class Language {
 public:
  using Table = std::unordered_map<std::string, std::string>;

  // In English the fallback. In another language its text, or the key where the file lacks it. A text
  // without a key is the same in all.
  static std::string GetKey(std::string_view key, std::string_view fallback);
  // Makes a language's table the current one. Without a sound file it answers false and the old table stays.
  static bool LoadLanguageFile(Languages lang);
  // The same, and tells every label.
  static bool ChangeLanguage(Languages lang);
  // <language><item key="noti_maxslot">Plus de place !</item>...</language>; empty when it is not of this form.
  static std::optional<Table> ReadXML(const std::string& text);
  static const Table& GetLanguageDictionary();
  // "{int}" in the text becomes the number.
  static std::string ReplaceString(int value, std::string text);
  // "(n)" in the text begins a new line.
  static std::string WithLineBreaks(std::string text);

  static void AddLableLanguage(LabelLanguages* label);
  static void RemoveLaleLanguage(LabelLanguages* label);
};

}  // namespace Vastel
