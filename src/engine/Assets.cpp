/*
 * Loads data assets from JSON below one folder and keeps them until Clear. GetAny looks in the
 * cache, parses the file and has Make create the object by its class name and fill its fields
 * through FileReading. A field that refers to another asset comes back through Reference, which
 * calls GetAny again, fetches a prototype or makes a nested asset on the spot. Loaded owns what
 * has a path and Inner owns the nested ones. Objects carry their line number under "#" so that
 * errors can name the place.
 */
#include <filesystem>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "engine/Reading.h"
#include "engine/Template.h"

namespace engine {
namespace {

std::string folder = "content";

// A null entry stands for a path whose loading failed.
std::unordered_map<std::string, DataAsset*>& Loaded() {
  static auto* assets = new std::unordered_map<std::string, DataAsset*>;
  return *assets;
}
std::vector<DataAsset*>& Inner() {  // assets that are written inside others
  static auto* assets = new std::vector<DataAsset*>;
  return *assets;
}

// Writes `"#":line` into each object.
std::string MarkLines(const std::string& text) {
  std::string marked;
  marked.reserve(text.size() + text.size() / 8);
  int line = 1;
  bool inText = false;
  for (size_t i = 0; i < text.size(); i++) {
    char c = text[i];
    marked += c;
    if (c == '\n') line++;
    if (inText) {
      // The escaped character is copied along with its backslash, so that \" does not end the
      // string.
      if (c == '\\' && i + 1 < text.size()) marked += text[++i];
      else if (c == '"') inText = false;
    } else if (c == '"') {
      inText = true;
    } else if (c == '{') {
      size_t next = text.find_first_not_of(" \t\r\n", i + 1);
      marked += "\"#\":" + std::to_string(line);
      // An empty object gets no comma, which would make it invalid JSON.
      if (next != text.npos && text[next] != '}') marked += ',';
    }
  }
  return marked;
}

// A missing, empty or broken file gives null JSON after an error in the log, so callers must check
// what they get.
Json Parse(const std::string& path, bool marked) {
  std::string text = Assets::Text(path + ".json");
  if (text.empty()) {
    LogError("{0}.json is missing or empty", path);
    return nullptr;
  }
  try {
    return Json::parse(marked ? MarkLines(text) : text);
  } catch (const Json::parse_error&) {
    try {
      return Json::parse(text);  // as it stands: this tells the right place
    } catch (const Json::parse_error& e) {
      // The parser's position may lie past the end when the text breaks off, hence the limit. The
      // line is one more than the line breaks before it.
      size_t end = std::min(e.byte, text.size());
      LogError("{0}.json, line {1}: {2}", path, 1 + std::count(text.begin(), text.begin() + end, '\n'), e.what());
      return nullptr;
    }
  }
}

DataAsset* Make(const std::string& path, const Json& json, std::type_index fallback, const std::string& key) {
  // The file's own "class" goes before the type that the caller expects.
  const TypeInfo* type = json.contains("class") && json["class"].is_string()
                             ? TypeInfo::Find(json["class"].get_ref<const std::string&>())
                             : TypeInfo::Find(fallback);
  if (!type || !type->make) {
    // As a last resort the end of the path is the class name: "Datas/Foes:Boss" tries Boss.
    // Without a separator the position wraps round to 0 and the whole path is used.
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
  // An empty key marks an asset written inside another; it cannot be found by path, so Inner keeps
  // it for Clear to delete.
  if (key.empty()) Inner().push_back(asset);
  else Loaded()[key] = asset;  // known before its fields are read: assets may refer to each other
  FileReading reading(path);
  reading.At(json);
  // An unknown name is reported and the other fields are still read. The cast matters because
  // ReadField takes a void*, which would otherwise hold the address of the DataAsset part.
  for (auto& [name, value] : json.items())
    if (name != "#" && name != "class" && !reading.ReadField(static_cast<Entity*>(asset), *type, name, value))
      reading.Wrong(value, Fmt("{0} has no field {1}", type->name, name));
  // An asset whose WhenLoaded throws is reported but stays loaded and is returned.
  try {
    asset->WhenLoaded();
  } catch (...) {
    ReportFailure(path.c_str(), nullptr);
  }
  return asset;
}

}  // namespace

Json ReadMarkedJson(const std::string& path) { return Parse(path, true); }

void FileReading::Wrong(const Json&, const std::string& what) {
  // The line is where the innermost object begun so far starts, not that of the value itself. The
  // path is cut at the colon, as an entry's name is not part of the file's.
  LogError("{0}.json, line {1}: {2}{3}{4}", path_.substr(0, path_.find(':')), line_, where_, where_.empty() ? "" : " ",
           what);
}

void FileReading::At(const Json& object) {
  if (object.is_object() && object.contains("#")) line_ = object["#"].get<int>();
}

Entity* FileReading::Reference(const Json& json, std::type_index type, bool (*fits)(Entity*)) {
  if (json.is_null()) return nullptr;
  Entity* found = nullptr;
  if (json.is_object()) {
    found = Make(path_, json, type, "");
  } else if (const std::string* text = json.get_ptr<const std::string*>()) {
    // Empty text means no reference, as null does, and is no error.
    if (text->empty()) return nullptr;
    const TypeInfo* wanted = TypeInfo::Find(type);
    bool template_ = text->starts_with("Prefabs/");
    // For a type that is not in the table void is passed on, so the class must come from the file
    // or from the path.
    if (!template_) found = Assets::GetAny(*text, wanted ? type : typeid(void));
    else if (SceneObject* prototype = Template::Prototype(*text)) {
      // The prototype itself is tried first, then its components in order; the first that fits is
      // taken.
      if (fits(prototype)) return prototype;
      for (Component* c : prototype->components())
        if (fits(c)) return c;
    }
  }
  // The cache does not look at types, so an asset loaded earlier under this path may be of another
  // one.
  if (found && fits(found)) return found;
  Wrong(json, Fmt("can't refer to {0}", json.is_string() ? json.get_ref<const std::string&>() : "this"));
  return nullptr;
}

bool FileReading::ReadField(void* object, const TypeInfo& type, const std::string& name, const Json& value) {
  const Field* field = type.FindField(name);
  if (!field) return false;
  std::string outer = where_;
  // Builds a dotted path for messages, such as "stats.hp" for hp inside stats, and takes it back
  // after the field.
  where_ += (where_.empty() ? "" : ".") + name;
  field->kind->read(field->at(object), value, *this, *field->kind);
  where_ = outer;
  return true;
}

void FileReading::ReadRecord(void* record, const TypeInfo& type, const Json& json) {
  if (!json.is_object()) return Wrong(json, "needs {...}");
  int outer = line_;
  At(json);
  for (auto& [name, value] : json.items())
    if (name != "#" && !ReadField(record, type, name, value)) Wrong(json, Fmt("has no field {0}", name));
  // Back to the outer object's line, so that errors in the fields after this record do not name
  // the record's.
  line_ = outer;
}

const std::string& Assets::Folder() { return folder; }

void Assets::SetFolder(std::string path) {
  // What is loaded came from the old folder and is dropped before the change.
  Clear();
  folder = std::move(path);
}

void Assets::Clear() {
  Template::Clear();
  // Pointers that GetAny or Reference gave out for these assets dangle from here on.
  for (auto& [path, asset] : Loaded()) delete asset;
  for (DataAsset* asset : Inner()) delete asset;
  Loaded().clear();
  Inner().clear();
}

std::string Assets::Text(std::string_view file) {
  // Binary mode keeps the bytes as they are in the file. One that cannot be opened gives an empty
  // text, the same as an empty file.
  std::ifstream in(folder + "/" + std::string(file), std::ios::binary);
  std::stringstream text;
  if (in) text << in.rdbuf();
  return text.str();
}

Json Assets::ReadJson(std::string_view path) { return Parse(std::string(path), false); }

bool Assets::Exists(std::string_view path) {
  // For a path with a colon only the file is checked, not whether it has that entry.
  return std::filesystem::is_regular_file(folder + "/" + std::string(path.substr(0, path.find(':'))) + ".json");
}

std::vector<std::string> Assets::List(std::string_view below) {
  std::vector<std::string> paths;
  std::error_code error;
  // With the error code, a missing folder gives an empty list instead of an exception.
  for (auto& entry : std::filesystem::recursive_directory_iterator(folder + "/" + std::string(below), error))
    if (entry.path().extension() == ".json")
      paths.push_back(std::filesystem::relative(entry.path(), folder).replace_extension().generic_string());
  // Directories are walked in no fixed order; sorting makes the result the same each time.
  std::sort(paths.begin(), paths.end());
  return paths;
}

DataAsset* Assets::GetAny(std::string_view path, std::type_index fallback) {
  std::string key(path);
  auto found = Loaded().find(key);
  if (found != Loaded().end()) return found->second;
  Loaded()[key] = nullptr;  // a broken file is reported once
  // "Datas/Foes:Boss" reads Datas/Foes.json and takes Boss from its "assets"; the cache still goes
  // by the full path.
  size_t colon = key.find(':');
  Json json = ReadMarkedJson(key.substr(0, colon));
  if (colon != key.npos && json.is_object()) {
    const std::string entry = key.substr(colon + 1);
    if (!json.contains("assets") || !json["assets"].contains(entry)) {
      LogError("{0}.json has no entry {1} in \"assets\"", key.substr(0, colon), entry);
      return nullptr;
    }
    // The entry lies inside json itself, so it is copied out before json is overwritten.
    json = Json(json["assets"][entry]);
  }
  return json.is_object() ? Make(key, json, fallback, key) : nullptr;
}

SceneObject* Assets::Template(std::string_view path) { return Template::Prototype(path); }

}  // namespace engine
