/*
 * Holds the text table of the current language and switches it. A change reads the XML file into a
 * new table, replaces the old one only if that worked, updates the state in LanguageSystem and
 * then calls the registered labels, which look their texts up again.
 * LanguageSystem::ChangeLanguage also saves the choice and sends an event; LoadDataLocalLanguage
 * restores a saved choice. The sheet in LanguageSystem::data is a second store, which GetValue
 * asks before the table.
 */
#include "framework/text/Language.h"

#include <pugixml.hpp>

#include "engine/content/Fields.h"
#include "engine/draw/Fonts.h"
#include "engine/platform/Services.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/text/LabelLanguages.h"
#include "framework/text/LanguageSystem.h"
#include "framework/text/Translated.h"

namespace Vastel {

namespace {

constexpr const char* kLanguagePreference = "LanguageConfig";

// Replaced as a whole on a change, so a pointer to one of its texts must not be kept beyond that.
Language::Table table;
CallbackList<> labels;

std::string Replaced(std::string text, std::string_view mark, std::string_view with) {
  // Going on behind the inserted text keeps a replacement that contains the mark from being
  // replaced again. The mark must not be empty, or find would match without end.
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += with.size()) text.replace(at, mark.size(), with);
  return text;
}

// With the words of all elements in it.
std::string InnerText(pugi::xml_node node) {
  // In pugixml an element has no value of its own; its words sit in child nodes, hence the
  // recursion.
  std::string text = node.value();
  for (pugi::xml_node part : node) text += InnerText(part);
  return text;
}

// A comma with a blank behind it belongs to its text.
std::vector<std::string> CellsOf(const std::string& sheet) {
  std::vector<std::string> cells(1);
  for (size_t i = 0; i < sheet.size(); i++) {
    // "7,key,Hello, you" gives three cells, the last one "Hello, you". For a comma at the very
    // end, sheet[i + 1] reads the string's closing null character, which is allowed, and an empty
    // cell follows.
    if (sheet[i] == '\n' || (sheet[i] == ',' && sheet[i + 1] != ' ')) cells.emplace_back();
    else if (sheet[i] != '"') cells.back() += sheet[i];
  }
  return cells;
}

}  // namespace

std::string Language::GetKey(std::string_view key, std::string_view fallback) {
  if (key.empty() || !LanguageSystem::Initialized() || !LanguageSystem::Instance()->IsOn) return std::string(fallback);
  auto found = table.find(std::string(key));
  return found == table.end() ? std::string(key) : found->second;
}

std::string Translated(std::string_view english) {
  if (!LanguageSystem::Initialized() || !LanguageSystem::Instance()->IsOn) return std::string(english);
  std::string key(english);
  // ReadXML takes the blanks out of its keys, so the English words must lose theirs to match: "Max
  // Slot" is found as "MaxSlot".
  std::erase(key, ' ');
  const auto found = table.find(key);
  return found == table.end() ? std::string(english) : found->second;
}

std::optional<Language::Table> Language::ReadXML(const std::string& text) {
  pugi::xml_document document;
  if (!document.load_buffer(text.data(), text.size()) || !document.document_element()) return std::nullopt;
  Table read;
  for (pugi::xml_node item : document.document_element().children("item")) {
    // One item without the attribute rejects the whole file, while an empty key is only logged and
    // still stored.
    if (!item.attribute("key")) return std::nullopt;
    std::string key = item.attribute("key").value(), value = InnerText(item);
    std::erase(key, ' ');
    if (value.ends_with('\n')) value.resize(value.size() - (value.ends_with("\r\n") ? 2 : 1));
    if (key.empty()) LogWarning("NUll Key: {0}", value);
    // When a key stands twice, the later text wins. The log above has to come first, since key and
    // value are moved away here.
    read.insert_or_assign(std::move(key), std::move(value));
  }
  return read;
}

bool Language::LoadLanguageFile(Languages lang) {
  std::string file = Fmt("Languages/{0}.xml", EnumName(lang));
  std::optional<Table> read = ReadXML(Assets::Text(file));
  if (!read) {
    LogError("{0} is missing or broken; the language stays as it is", file);
    return false;
  }
  table = std::move(*read);
  return true;
}

bool Language::ChangeLanguage(Languages lang) {
  if (!LoadLanguageFile(lang)) return false;
  if (LanguageSystem::Initialized()) {
    // Type and IsOn must be set before labels() below, because the labels read IsOn while they
    // refresh.
    LanguageSystem::Instance()->Type = lang;
    LanguageSystem::Instance()->IsOn = lang != Languages::en;
  }
  const LanguageSetting* setting = LanguageSetting::Ins();
  const LangaugeContent* offered = setting ? setting->Find(lang) : nullptr;
  // A language that the settings don't list, or missing settings, count as not accented.
  accentedTitles = offered && offered->AccentedTitles;
  labels();
  return true;
}

const Language::Table& Language::GetLanguageDictionary() { return table; }

std::string Language::ReplaceString(int value, std::string text) {
  return Replaced(std::move(text), "{int}", std::to_string(value));
}

std::string Language::WithLineBreaks(std::string text) { return Replaced(std::move(text), "(n)", "\n"); }

// Label and method together identify the entry, so both functions have to name the same pair.
void Language::AddLableLanguage(LabelLanguages* label) { labels.AddOnce({label, &LabelLanguages::Refresh}); }
void Language::RemoveLaleLanguage(LabelLanguages* label) { labels.Remove({label, &LabelLanguages::Refresh}); }

const LangaugeContent* LanguageSetting::Find(Languages type) const {
  const auto found = std::ranges::find(langauges, type, &LangaugeContent::Type);
  return found == langauges.end() ? nullptr : &*found;
}
bool LanguageSetting::Contains(Languages type) const { return Find(type) && Find(type)->Active; }
Languages LanguageSetting::LanguageType() {
  return static_cast<Languages>(Use().preferences->GetInt(kLanguagePreference));
}
void LanguageSetting::SetLanguageType(Languages type) {
  // The choice is stored as a number. Values put in front of others in Languages would give stored
  // choices another meaning, so new ones belong at the end.
  Use().preferences->SetInt(kLanguagePreference, static_cast<int>(type));
}
bool LanguageSetting::OnDefaultLanguage() { return Use().preferences->Has(kLanguagePreference); }

void LanguageSystem::LoadDataLocalLanguage() {
  const LanguageSetting* setting = LanguageSetting::Ins();
  Languages chosen = LanguageSetting::OnDefaultLanguage() ? LanguageSetting::LanguageType() : Languages::en;
  // A stored language that is no longer offered gives way to English, which is not itself checked
  // against the settings.
  if (!setting || !setting->Contains(chosen)) chosen = Languages::en;
  // Calls Language directly, so the stored choice stays untouched and no ChangeLanguage event goes
  // out.
  Language::ChangeLanguage(chosen);
}

void LanguageSystem::ChangeLanguage(Languages type) {
  if (!Language::ChangeLanguage(type)) return;
  // Reached only after the file was read, so a language that can't be loaded is never stored.
  LanguageSetting::SetLanguageType(type);
  Dispatch(EventKey::ChangeLanguage);
}

std::string LanguageSystem::GetValue(std::string_view key, const std::string& defaultValue) {
  if (!Initialized()) return defaultValue;
  const LanguageSystem& system = *Instance();
  const auto row = system.languageData_.find(std::string(key));
  // The sheet's texts are picked by enum value: vn is 0, en 1, up to br with 4. Ja is 10, beyond
  // the five texts, and falls through to the XML table.
  const auto column = static_cast<size_t>(system.Type);
  // A row in the sheet answers whether or not IsOn is set, so English can come from here too.
  if (row != system.languageData_.end() && column < row->second.size()) return row->second[column];
  const auto found = table.find(std::string(key));
  return system.IsOn && found != table.end() ? found->second : defaultValue;
}

void LanguageSystem::SetData() {
  constexpr size_t kColumns = 7;  // a number, the key and five texts; the first row names them
  languageData_.clear();
  const std::vector<std::string> cells = CellsOf(data);
  // Starting at kColumns skips the row of names. Cells are counted without regard to line ends, so
  // a row with more or fewer than seven shifts those behind it. An incomplete last row, such as
  // the single empty cell after a final line break, is left out.
  for (size_t row = kColumns; row + kColumns <= cells.size(); row += kColumns) {
    const std::string* cell = &cells[row];
    // Takes the five cells behind the key. For a repeated key try_emplace keeps the first row,
    // unlike ReadXML, where the last one wins.
    if (!languageData_.try_emplace(cell[1], cell + 2, cell + kColumns).second)
      LogWarning("The key {0} stands twice in the sheet of texts", cell[1]);
  }
}

RECORD(LangaugeContent, Description, Type, Active, AccentedTitles)
FIELDS(LanguageSetting, DataAsset, langauges)
FIELDS(LanguageSystem, Component, data)

}  // namespace Vastel
