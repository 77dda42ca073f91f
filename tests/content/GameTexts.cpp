/*
 * Gathers the English text of each translation key from enum names, from the C++ sources below
 * src, which regular expressions search, and from the JSON files of Datas, Prefabs and Scenes. The
 * constructor does this in that order, and `file_` has to be set before each read, as entries and
 * faults quote it. Texts with a key end in Add, which keeps the first one per key. ReadNode walks
 * the JSON and gives labels to ReadLabel, pairs of key and text to ReadKeyedFields and the fields
 * left over to ReadPlainField.
 */
#include "content/GameTexts.h"

#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>
#include <sstream>

#include "data/CardTypes.h"
#include "engine/content/Fields.h"
#include "framework/core/Vastel.h"
#include "framework/text/KeyLanguage.h"

namespace Vastel {

namespace {

// Fields of the data files that the code shows through `Translated`.
const std::set<std::string> kTranslatedFields = {
    "name",      "displayName", "description", "Name",       "Des",       "FullDes",   "EffectOnValue", "Signature",
    "enemyName", "bossName",    "abilityName", "abilityDes", "desLevel2", "desLevel3", "desLevel5"};

// The key of `title` stands in `keyTitle` or `titleKey`. These are named otherwise.
const std::multimap<std::string, std::string> kTextOfKeyField = {
    {"keyName", "displayName"},       {"keyName", "PackName"},           {"keyDes", "PackDes"},
    {"nameKey", "collectionName"},    {"nameKey", "synergyNameProgess"}, {"upgradeKey", "classUpgradeDes"},
    {"shortKey", "ShortDescription"}, {"fullKey", "FullDescription"}};

// Labels that read the same in every language.
const std::set<std::string> kUntranslated = {"IRONVALE", "SSR", "II", "III", "ENGLISH", "TIẾNG VIỆT"};

std::string ReadFile(const std::filesystem::path& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}

// Calls `found` with each match of `rest` right behind a `start`.
void ForEachMatch(const std::string& code, std::string_view start, const std::regex& rest, auto found) {
  // Goes on right behind `start`, not behind the match, so a call inside the arguments of another
  // is found too. `match_continuous` ties `rest` to that place; without it, a call with a variable
  // would take up a literal from further down.
  for (size_t at = 0; (at = code.find(start, at)) != code.npos;) {
    at += start.size();
    std::smatch match;
    if (std::regex_search(code.begin() + at, code.end(), match, rest, std::regex_constants::match_continuous))
      found(match);
  }
}

// What string literals in a row stand for.
std::string Joined(const std::string& literals) {
  // Takes out the quotes and blanks between neighbours, so "Hello " "you" becomes "Hello you".
  // Parsing that as JSON resolves escapes such as \n, and throws on those that JSON lacks, such as
  // \x41.
  static const std::regex seam(R"("\s+")");
  return Json::parse(std::regex_replace(literals, seam, "")).get<std::string>();
}

std::vector<std::string> TextsIn(const Json& value) {
  std::vector<std::string> texts;
  if (value.is_object()) return texts;
  for (const Json& one : value)  // a plain value is its own only item
    if (one.is_string()) texts.push_back(one);
  return texts;
}

// The name of the field whose key stands in `keyField`; empty when that is no key field.
std::string TextFieldOf(const std::string& keyField, const Json& record) {
  // "keyTitle" gives "Title" and "titleKey" gives "title"; the loop below tries the first letter
  // small, then as a capital. A bare "key" leaves an empty stem, which has to return before
  // `stem[0]` is written.
  std::string stem = keyField.starts_with("key") ? keyField.substr(3)
                     : keyField.ends_with("Key") ? keyField.substr(0, keyField.size() - 3)
                                                 : "";
  if (stem.empty()) return "";
  for (int initial : {std::tolower(stem[0]), std::toupper(stem[0])}) {
    stem[0] = static_cast<char>(initial);
    if (record.contains(stem)) return stem;
  }
  // Reached only when the record has neither spelling of the stem. One key field may go with
  // several texts: "keyName" means "displayName" if the record has it, otherwise "PackName".
  for (const auto& [key, text] : kTextOfKeyField)
    if (key == keyField && record.contains(text)) return text;
  return "";
}

}  // namespace

GameTexts::GameTexts() {
  ReadNames();
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    file_ = file.path();
    if (file.is_regular_file()) ReadCode(ReadFile(file));
  }
  for (const char* folder : {"Datas", "Prefabs", "Scenes"})
    for (const std::string& path : Assets::List(folder)) {
      file_ = path;
      if (!path.starts_with("Datas/Clips") && path != "Datas/LanguageSetting") ReadNode(Assets::ReadJson(path));
    }
}

void GameTexts::Add(std::string key, const std::string& english) {
  if (key.empty() || english.empty()) return;
  std::erase(key, ' ');
  const Entry& known = byKey.try_emplace(key, Entry{english, file_}).first->second;
  if (known.english != english)
    faults.push_back(Fmt("{0} is \"{1}\" in {2} and \"{3}\" in {4}", key, known.english, known.file, english, file_));
}

// The pattern wants one or more literals and then the closing bracket. GetKey("ok", "Yes") gives
// the key ok and the text Yes, while a call whose text is a variable, or has more arguments behind
// it, is passed over.
void GameTexts::ReadCode(const std::string& code) {
  static const std::string literals = R"rx(\s*("(?:[^"\\]|\\.|"\s+")*")\s*\))rx";
  static const std::regex text(literals), keyAndText(R"rx(\s*"([^"]+)",)rx" + literals);
  for (const char* call : {"GetKey(", "GetValue(", "return Text("})
    ForEachMatch(code, call, keyAndText, [this](const std::smatch& match) { Add(match[1], Joined(match[2])); });
  // The text serves as its own key: Translated("Tap here") is filed under "Taphere", since Add
  // takes out the blanks.
  ForEachMatch(code, "Translated(", text,
               [this](const std::smatch& match) { Add(Joined(match[1]), Joined(match[1])); });
}

// Those that no call spells out.
void GameTexts::ReadNames() {
  file_ = "the code";
  // Counts up from the first class to the last, so their values have to follow one another without
  // a gap, and a class added behind Commander needs this bound moved.
  for (auto one = CClass::Striker; one <= CClass::Commander; one = static_cast<CClass>(static_cast<int>(one) + 1))
    Add(KeyLanguage::GetKeyCClass(one), std::string(EnumName(one)));
  for (auto one = Faction::Modern; one <= Faction::Beast; one = static_cast<Faction>(static_cast<int>(one) + 1))
    Add(KeyLanguage::GetKeyFaction(one), std::string(EnumName(one)));
  Add("titlereward", "REWARDS");
}

void GameTexts::ReadNode(const Json& node) {
  if (node.is_object()) {
    ReadLabel(node);
    // These fields are settled; read again as plain fields, they would be filed under a second key
    // or reported.
    const std::vector<std::string> keyed = ReadKeyedFields(node);
    for (const auto& [field, value] : node.items())
      if (std::ranges::find(keyed, field) == keyed.end())
        for (const std::string& text : TextsIn(value)) ReadPlainField(field, text);
  }
  if (node.is_structured())
    for (const Json& inner : node) ReadNode(inner);
}

void GameTexts::ReadLabel(const Json& node) {
  static const std::regex word("[A-Za-z]{2}");
  static const std::regex unseen("Prefabs/Ui/|Cheat|Console");  // samples in shared pieces, and the developer's screens
  if (!node.contains("Text") || !node["Text"].is_object()) return;
  const std::string text = node["Text"].value("text", "");
  if (node.contains("LabelLanguages") && node["LabelLanguages"].is_object())
    return Add(node["LabelLanguages"].value("key", ""), text);
  // Two letters in a row make a word, so "10/20" and "x5" need no key, but "OK" does.
  if (std::regex_search(text, word) && !kUntranslated.contains(text) && !std::regex_search(file_, unseen))
    faults.push_back(Fmt("{0}: \"{1}\" has no LabelLanguages (leave it out if the code writes it)", file_, text));
}

std::vector<std::string> GameTexts::ReadKeyedFields(const Json& record) {
  if (record.contains("ZoneName")) {
    // The key is made from the index: zone 3 gives zone_name_3 and zone_des_3. ZoneDes has to be
    // there whenever ZoneName is, as `[]` on a const record must not meet a missing name.
    Add(Fmt("zone_name_{0}", record.value("zoneIndex", 0)), record["ZoneName"]);
    Add(Fmt("zone_des_{0}", record.value("zoneIndex", 0)), record["ZoneDes"]);
    return {"ZoneName", "ZoneDes"};
  }
  if (record.contains("unitName")) return {"unitName", "displayName"};  // units keep their names
  std::vector<std::string> keyed;
  for (const auto& [field, value] : record.items()) {
    const std::string textField = TextFieldOf(field, record);
    if (textField.empty()) continue;
    const std::vector<std::string> keys = TextsIn(value), texts = TextsIn(record[textField]);
    if (keys.size() != texts.size())
      faults.push_back(Fmt("{0}: {1} and {2} differ in length", file_, field, textField));
    // Pairs by position up to the shorter list: three keys and two texts file two entries beside
    // the fault.
    for (size_t i = 0; i < std::min(keys.size(), texts.size()); i++) Add(keys[i], texts[i]);
    keyed.push_back(textField);
  }
  return keyed;
}

void GameTexts::ReadPlainField(const std::string& field, const std::string& text) {
  // A letter, a blank and then a letter or a brace: "Deal {0}" counts as words, "Boss 2" does not.
  static const std::regex words("[A-Za-z] [A-Za-z{]");
  if (field == "Key") return;                                                        // of a record, never shown
  if (field == "text" || (field == "name" && !file_.starts_with("Datas/"))) return;  // of labels and objects
  if (kTranslatedFields.contains(field)) Add(text, text);
  else if (text.find(' ') != text.npos && std::regex_search(text, words))
    faults.push_back(Fmt("{0}: {1} \"{2}\" has no key", file_, field, text));
}

}  // namespace Vastel
