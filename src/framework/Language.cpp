/*
 * Reads a language file into one table and answers lookups from it. A switch by the player runs
 * through LanguageSystem::ChangeLanguage into Language::ChangeLanguage, which replaces the table,
 * updates LanguageSystem and then calls the registered labels. Only when that succeeds is the
 * choice stored and the event sent. English turns translation off, so lookups then return the
 * fallback of the caller.
 */
#include "framework/Language.h"

#include <pugixml.hpp>

#include "engine/Fields.h"
#include "engine/Services.h"
#include "framework/EventDispatcher.h"
#include "framework/EventKey.h"
#include "framework/LabelLanguages.h"
#include "framework/LanguageSystem.h"

namespace Vastel {

namespace {

constexpr const char* kLanguagePreference = "LanguageConfig";

Language::Table table;
CallbackList<> labels;

// <language><item key="noti_maxslot">Plus de place !</item>...</language>
bool ReadXML(const std::string& text, Language::Table& into) {
  pugi::xml_document document;
  if (!document.load_buffer(text.data(), text.size()) || !document.document_element()) return false;
  for (pugi::xml_node item : document.document_element().children("item")) {
    std::string key = item.attribute("key").value(), value = item.text().get();
    // Keys are stored without spaces, so a lookup must spell them without spaces too.
    std::erase(key, ' ');
    if (value.ends_with('\n')) value.pop_back();
    if (key.empty()) LogWarning("NUll Key: {0}", value);
    // When a key comes twice, the later value wins.
    into.insert_or_assign(std::move(key), std::move(value));
  }
  return true;
}

}  // namespace

// With translation on, a key that is not in the table comes back itself and so shows up on the
// screen; the fallback serves only while translation is off.
std::string Language::GetKey(std::string_view key, std::string_view fallback) {
  if (!LanguageSystem::Initialized() || !LanguageSystem::Instance()->IsOn) return std::string(fallback);
  auto found = table.find(std::string(key));
  return found == table.end() ? std::string(key) : found->second;
}

bool Language::LoadLanguageFile(Languages lang) {
  std::string file = Fmt("Languages/{0}.xml", EnumName(lang));
  // Read into a table of its own, so that a file that fails halfway cannot damage the one in use.
  Table read;
  if (!ReadXML(Assets::Text(file), read)) {
    LogError("{0} is missing or broken; the language stays as it is", file);
    return false;
  }
  table = std::move(read);
  return true;
}

bool Language::ChangeLanguage(Languages lang) {
  if (!LoadLanguageFile(lang)) return false;
  // This comes before the labels are called, because SetText and GetKey read IsOn.
  if (LanguageSystem::Initialized()) {
    LanguageSystem::Instance()->Type = lang;
    LanguageSystem::Instance()->IsOn = lang != Languages::en;
  }
  labels();
  return true;
}

const Language::Table& Language::GetLanguageDictionary() { return table; }

std::string Language::ReplaceString(int value, std::string text) {
  const std::string mark = "{int}", number = std::to_string(value);
  // Going on behind the number keeps inserted text from being searched again: 5 and "{int}/{int}"
  // give "5/5".
  for (size_t at = 0; (at = text.find(mark, at)) != text.npos; at += number.size())
    text.replace(at, mark.size(), number);
  return text;
}

void Language::AddLableLanguage(LabelLanguages* label) { labels.AddOnce({label, &LabelLanguages::Refresh}); }
// Names the same label and method as AddLableLanguage, since that pair is what identifies the
// entry.
void Language::RemoveLaleLanguage(LabelLanguages* label) { labels.Remove({label, &LabelLanguages::Refresh}); }

bool LanguageSetting::Contains(Languages type) const {
  return std::any_of(langauges.begin(), langauges.end(),
                     [=](const LangaugeContent& offered) { return offered.Type == type && offered.Active; });
}
Languages LanguageSetting::LanguageType() {
  return static_cast<Languages>(Use().preferences->GetInt(kLanguagePreference));
}
void LanguageSetting::SetLanguageType(Languages type) {
  Use().preferences->SetInt(kLanguagePreference, static_cast<int>(type));
}
// True once a choice has been stored, whichever language it is.
bool LanguageSetting::OnDefaultLanguage() { return Use().preferences->Has(kLanguagePreference); }

void LanguageSystem::LoadDataLocalLanguage() {
  const LanguageSetting* setting = LanguageSetting::Ins();
  Languages chosen = LanguageSetting::OnDefaultLanguage() ? LanguageSetting::LanguageType() : Languages::en;
  // A stored language that is no longer offered or active falls back to English, as does a missing
  // setting.
  if (!setting || !setting->Contains(chosen)) chosen = Languages::en;
  // Calls Language directly: loading at the start neither stores a preference nor sends the event.
  Language::ChangeLanguage(chosen);
}

void LanguageSystem::ChangeLanguage(Languages type) {
  // A language whose file fails is not stored, so the next start does not pick it.
  if (!Language::ChangeLanguage(type)) return;
  LanguageSetting::SetLanguageType(type);
  EventDispatcher::Instance()->Dispatch(EventKey::ChangeLanguage);
}

// Unlike GetKey, this gives the default for a missing key, not the key itself.
std::string LanguageSystem::GetValue(std::string_view key, const std::string& defaultValue) {
  auto found = table.find(std::string(key));
  bool translated = Initialized() && Instance()->IsOn && found != table.end();
  return translated ? found->second : defaultValue;
}

RECORD(LangaugeContent, Description, Type, Active)
FIELDS(LanguageSetting, DataAsset, langauges)
FIELDS(LanguageSystem, Component)

}  // namespace Vastel
