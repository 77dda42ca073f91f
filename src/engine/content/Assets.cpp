/*
 * Loads data assets from JSON files, keeps them by path and owns them until Clear. GetAny is the
 * way in: it parses a file, or picks an entry of a collection, and Make creates the object and
 * fills its fields through a FileReading, which comes back to GetAny or Make for references. While
 * parsing, objects get a hidden "#" member that tells their file and line, so that a mistake found
 * later can be logged with its place.
 */
#include <filesystem>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/content/Package.h"
#include "engine/content/Reading.h"
#include "engine/content/Template.h"

namespace engine {
namespace {

std::string folder = "content";
// Goes to false with the first mistake under Datas/ and stays there until Clear.
bool tablesAreWhole = true;

void NoteMistakeIn(const std::string& path) {
  if (path.starts_with("Datas/")) tablesAreWhole = false;
}

// Holds null for a path that failed to load, so a key being present doesn't mean there is an
// asset.
std::unordered_map<std::string, DataAsset*>& Loaded() {
  static auto* assets = new std::unordered_map<std::string, DataAsset*>;
  return *assets;
}
std::vector<DataAsset*>& Inner() {  // assets that are written inside others
  static auto* assets = new std::vector<DataAsset*>;
  return *assets;
}

// Files with many assets are read once.
std::unordered_map<std::string, Json>& Collections() {
  // References to the values of an unordered_map survive later insertions. EntryOf relies on it:
  // its pointer is still in use while nested references load further collections.
  static auto* files = new std::unordered_map<std::string, Json>;
  return *files;
}

// A mark counts the file in these steps, and the line from there.
constexpr int64_t kMarksOfFile = 1'000'000;
// Marks hold positions in this list, so entries are only appended, and Clear leaves them alone.
std::vector<std::string> markedFiles;

int64_t MarkOfFile(const std::string& path) {
  auto found = std::ranges::find(markedFiles, path);
  if (found == markedFiles.end()) found = markedFiles.insert(found, path);
  return (found - markedFiles.begin() + 1) * kMarksOfFile;
}

// The first line from `from` on that holds the key; `from` itself when none does.
int64_t LineOfKey(const std::string& text, int64_t from, const std::string& key) {
  std::istringstream lines(text);
  int64_t number = 1;
  for (std::string line; std::getline(lines, line); number++)
    if (number >= from && line.find('"' + key + "\":") != line.npos) return number;
  return from;
}

// Writes `"#":mark` into each object.
std::string MarkLines(const std::string& text, int64_t fileMark) {
  std::string marked;
  marked.reserve(text.size() + text.size() / 4);
  int64_t mark = fileMark + 1;
  bool inText = false;
  for (size_t i = 0; i < text.size(); i++) {
    char c = text[i];
    marked += c;
    if (c == '\n') mark++;
    if (inText) {
      // An escaped character is copied along with its backslash, so \" doesn't count as the end of
      // the text.
      if (c == '\\' && i + 1 < text.size()) marked += text[++i];
      else if (c == '"') inText = false;
    } else if (c == '"') {
      inText = true;
    } else if (c == '{') {
      size_t next = text.find_first_not_of(" \t\r\n", i + 1);
      marked += "\"#\":" + std::to_string(mark);
      if (next != text.npos && text[next] != '}') marked += ',';
    }
  }
  return marked;
}

Json Parse(const std::string& path, bool marked) {
  std::string text = Assets::Text(path + ".json");
  if (text.empty()) {
    LogError("{0}.json is missing or empty", path);
    return nullptr;
  }
  try {
    return Json::parse(marked ? MarkLines(text, MarkOfFile(path)) : text);
  } catch (const Json::parse_error&) {
    try {
      return Json::parse(text);  // as it stands: this tells the right place
    } catch (const Json::parse_error& e) {
      // At an unexpected end of input the reported position can lie behind the text, hence the
      // limit.
      size_t end = std::min(e.byte, text.size());
      LogError("{0}.json, line {1}: {2}", path, 1 + std::count(text.begin(), text.begin() + end, '\n'), e.what());
      return nullptr;
    }
  }
}

// The class comes from "class", or else from the fallback. If that gives nothing that can be made,
// the last part of the path is tried as a class name: "Cards" for "Datas/Cards". An empty key
// means an asset written inside another one, which only Inner owns.
DataAsset* Make(const std::string& path, const Json& json, std::type_index fallback, const std::string& key) {
  const TypeInfo* type = json.contains("class") && json["class"].is_string()
                             ? TypeInfo::Find(json["class"].get_ref<const std::string&>())
                             : TypeInfo::Find(fallback);
  if (!type || !type->make) {
    size_t slash = path.find_last_of("/:");
    type = TypeInfo::Find(std::string_view(path).substr(slash + 1));
  }
  Entity* made = type && type->make ? type->make() : nullptr;
  auto* asset = dynamic_cast<DataAsset*>(made);
  if (!asset) {
    delete made;
    LogError("{0}: its class is not known; name it in \"class\"", path);
    return nullptr;
  }
  asset->path = path;
  if (key.empty()) Inner().push_back(asset);
  else Loaded()[key] = asset;  // known before its fields are read: assets may refer to each other
  // Reading a field can load other assets, and in a circle these get a pointer to this one before
  // it is complete. WhenLoaded runs once its own fields are read; if it throws, the asset is kept
  // all the same.
  FileReading reading(path);
  for (auto& [name, value] : json.items()) {
    reading.At(json, name);
    if (name != "#" && name != "class" && !reading.ReadField(static_cast<Entity*>(asset), *type, name, value))
      reading.Wrong(value, Fmt("{0} has no field {1}", type->name, name));
  }
  try {
    asset->WhenLoaded();
  } catch (...) {
    ReportFailure(path.c_str(), nullptr);
  }
  return asset;
}

const Json& Collection(const std::string& path) {
  auto [known, isNew] = Collections().try_emplace(path);
  // A failed read is stored as null, so it is neither tried nor logged again before Clear.
  if (isNew) known->second = ReadMarkedJson(path);
  return known->second;
}

// "Datas/Cards:U01"; null with one log line.
const Json* EntryOf(const std::string& key) {
  const std::string path = key.substr(0, key.find(':')), name = key.substr(path.size() + 1);
  const Json& file = Collection(path);
  if (!file.is_object()) return nullptr;
  if (!file.contains("assets") || !file["assets"].contains(name)) {
    LogError("{0}.json has no entry {1} in \"assets\"", path, name);
    return nullptr;
  }
  const Json& entry = file["assets"][name];
  if (!entry.is_object()) LogError("{0}.json: its entry {1} needs {...}", path, name);
  return &entry;
}

}  // namespace

Json ReadMarkedJson(const std::string& path) {
  Json json = Parse(path, /*marked=*/true);
  // Null passes without a message here, since Parse has logged its own failures.
  if (json.is_object() || json.is_null()) return json;
  LogError("{0}.json, line 1: needs {...}", path);
  return nullptr;
}

std::string FileReading::Place() const {
  const size_t index = mark_ / kMarksOfFile - 1;
  if (index >= markedFiles.size()) return path_.substr(0, path_.find(':')) + ".json";
  const std::string file = markedFiles[index] + ".json";
  return Fmt("{0}, line {1}", file, LineOfKey(Assets::Text(file), mark_ % kMarksOfFile, key_));
}

void FileReading::Wrong(const Json&, const std::string& what) {
  NoteMistakeIn(path_);
  LogError("{0}: {1}{2}{3}", Place(), where_, where_.empty() ? "" : " ", what);
}

// An object without a mark leaves the previous one in force.
void FileReading::At(const Json& object, std::string_view key) {
  if (auto mark = object.find("#"); mark != object.end()) GetWhole(*mark, mark_);
  key_ = key;
}

// Null and an empty text mean "no reference" and are no mistake. An object is made on the spot as
// an inner asset, and other texts are paths. For a prefab, the prototype itself is tried first,
// then its components in order, and the first that fits is taken.
Entity* FileReading::Reference(const Json& json, std::type_index type, bool (*fits)(Entity*)) {
  if (json.is_null()) return nullptr;
  Entity* found = nullptr;
  if (json.is_object()) {
    found = Make(path_, json, type, "");
  } else if (const std::string* text = json.get_ptr<const std::string*>()) {
    if (text->empty()) return nullptr;
    const TypeInfo* wanted = TypeInfo::Find(type);
    bool template_ = text->starts_with("Prefabs/");
    if (!template_) found = Assets::GetAny(*text, wanted ? type : typeid(void));
    else if (SceneObject* prototype = Template::Prototype(*text)) {
      if (fits(prototype)) return prototype;
      for (Component* c : prototype->components())
        if (fits(c)) return c;
    }
  }
  if (found && fits(found)) return found;
  Wrong(json, Fmt("can't refer to {0}", json.is_string() ? json.get_ref<const std::string&>() : "this"));
  return nullptr;
}

// False only means that there is no such field, which the caller reports. A bad value is reported
// by the field's own reader, with the names joined by dots, as in "outer.inner".
bool FileReading::ReadField(void* object, const TypeInfo& type, const std::string& name, const Json& value) {
  const Field* field = type.FindField(name);
  if (!field) return false;
  std::string outer = where_;
  where_ += (where_.empty() ? "" : ".") + name;
  field->kind->read(field->at(object), value, *this, *field->kind);
  where_ = outer;
  return true;
}

void FileReading::ReadRecord(void* record, const TypeInfo& type, const Json& json) {
  if (!json.is_object()) return Wrong(json, "needs {...}");
  // At moves the mark and the key to this record. Without putting them back, a later mistake in
  // the enclosing object would be logged at the record's line.
  const std::pair outer{mark_, key_};
  for (auto& [name, value] : json.items()) {
    At(json, name);
    if (name != "#" && !ReadField(record, type, name, value)) Wrong(json, Fmt("has no field {0}", name));
  }
  std::tie(mark_, key_) = outer;
}

bool Assets::TablesAreWhole() { return tablesAreWhole; }

const std::string& Assets::Folder() { return folder; }

void Assets::SetFolder(std::string path) {
  Clear();
  folder = std::move(path);
}

// Deletes the assets, so pointers from GetAny must not be used afterwards.
void Assets::Clear() {
  Template::Clear();
  for (auto& [path, asset] : Loaded()) delete asset;
  for (DataAsset* asset : Inner()) delete asset;
  Loaded().clear();
  Inner().clear();
  Collections().clear();
  tablesAreWhole = true;
}

std::string Assets::Text(std::string_view file) { return ReadPackaged(folder + "/" + std::string(file)); }

// Parses the collection but makes none of its assets; the names can be handed to GetAny.
std::vector<std::string> Assets::Entries(const std::string& path) {
  std::vector<std::string> entries;
  const Json& file = Collection(path);
  if (file.is_object() && file.contains("assets"))
    for (const auto& [name, entry] : file["assets"].items())
      if (name != "#") entries.push_back(path + ":" + name);
  return entries;
}

Json Assets::ReadJson(std::string_view path) { return Parse(std::string(path), /*marked=*/false); }

// Looks only for the file: "Datas/Cards:U01" exists as soon as Cards.json does, with or without
// that entry.
bool Assets::Exists(std::string_view path) {
  return IsPackaged(folder + "/" + std::string(path.substr(0, path.find(':'))) + ".json");
}

// The paths are relative to the content folder and have no ending, as GetAny takes them. A missing
// directory gives an empty list, and sorting makes the result independent of the order in which
// the file system lists its files.
std::vector<std::string> Assets::List(std::string_view below) {
  std::vector<std::string> paths;
  std::error_code error;
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder + "/" + std::string(below), error))
    if (entry.path().extension() == ".json")
      paths.push_back(std::filesystem::relative(entry.path(), folder).replace_extension().generic_string());
  std::sort(paths.begin(), paths.end());
  return paths;
}

// The fallback class only counts on the first request for a path; later ones get the stored
// result, whatever they pass.
DataAsset* Assets::GetAny(std::string_view path, std::type_index fallback) {
  std::string key(path);
  auto found = Loaded().find(key);
  if (found != Loaded().end()) return found->second;
  Loaded()[key] = nullptr;  // a broken file is reported once
  const bool isEntry = key.find(':') != key.npos;
  const Json file = isEntry ? Json() : ReadMarkedJson(key);
  const Json* json = isEntry ? EntryOf(key) : &file;
  DataAsset* asset = json && json->is_object() ? Make(key, *json, fallback, key) : nullptr;
  if (!asset) NoteMistakeIn(key);
  return asset;
}

SceneObject* Assets::Template(std::string_view path) { return Template::Prototype(path); }

}  // namespace engine
