#pragma once
#include <vector>

#include "framework/core/Singleton.h"
#include "framework/text/Language.h"

namespace Vastel {

// A language that the game offers, or will offer.
struct LangaugeContent {
  std::string Description;
  Languages Type = Languages::en;
  bool Active = false;
  bool AccentedTitles = false;  // its titles need more accents than the title face has
};

// Which languages there are, and which one the player chose on this device.
class LanguageSetting : public DataAsset {
 public:
  std::vector<LangaugeContent> langauges;

  static LanguageSetting* Ins() { return Assets::Get<LanguageSetting>("Datas/LanguageSetting"); }
  const std::vector<LangaugeContent>& LangugesData() const { return langauges; }
  const LangaugeContent* Find(Languages type) const;
  bool Contains(Languages type) const;  // it is offered now
  static Languages LanguageType();
  static void SetLanguageType(Languages type);
  static bool OnDefaultLanguage();  // the player has chosen one
  static Languages GetLanguageSytem() { return Languages::en; }
};

// The language in use.
class LanguageSystem : public SingletonBindAlive<LanguageSystem> {
 public:
  Languages Type = Languages::en;
  bool IsOn = false;  // texts are looked up; in English the game's own are shown
  std::string data;   // a sheet of further texts, separated by commas; none counts before SetData

  static Languages GetLanguageSytem() { return LanguageSetting::GetLanguageSytem(); }
  Languages CurrentLanguage() const { return Type; }
  // The player's choice of an earlier start, when it is still offered.
  void LoadDataLocalLanguage();
  // Remembers it and tells everybody. Stays with the old language when the new one has no sound file.
  void ChangeLanguage(Languages type);
  // The text of a key, or the default where the language has none.
  static std::string GetValue(std::string_view key, const std::string& defaultValue);
  void SetData();

 private:
  std::unordered_map<std::string, std::vector<std::string>> languageData_;  // the sheet's texts, by language
};

}  // namespace Vastel
