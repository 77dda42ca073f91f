#pragma once
#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "engine/core/Object.h"

namespace engine {

using Json = nlohmann::ordered_json;  // keeps the order of keys and whole 64-bit numbers

// What content can name: the classes that FIELDS registered, their bases and their fields.
struct Field;
struct TypeInfo {
  const char* name;
  std::type_index type;
  const std::type_index* base;  // null at the top
  Entity* (*make)();            // null for records and abstract classes
  uint16_t hooks;
  std::vector<Field> fields;

  const TypeInfo* Base() const;
  const Field* FindField(std::string_view name) const;  // its own or a base's, or null

  static const TypeInfo* Find(std::string_view name);
  static const TypeInfo* Find(std::type_index type);
  static const std::vector<const TypeInfo*>& All();
};

// One shared object for each path: tables, prices, odds, reward lists. Its content stays as loaded; what changes in
// play is separate state.
class DataAsset : public Entity {
 public:
  virtual void WhenLoaded() {}  // once, when all its fields are read
  std::string path;             // "Datas/Inventory"; an asset written inside another one carries that one's path
};

// Everything the game loads by path. "Datas/Inventory" is content/Datas/Inventory.json; "Datas/Cards:U01" is the entry
// U01 in the "assets" of content/Datas/Cards.json. Each is loaded at first use and kept.
class Assets {
 public:
  // A data asset, or null with one log line. The file may name its class in "class"; else it is T.
  template <class T>
  static T* Get(std::string_view path) {
    return dynamic_cast<T*>(GetAny(path, typeid(T)));
  }
  static DataAsset* GetAny(std::string_view path, std::type_index fallback);
  // The prototype of a template: one inactive object that copies are made from with Instantiate. Null with one log
  // line when there is none.
  static SceneObject* Template(std::string_view path);
  template <class T>
  static T* Template(std::string_view path) {
    SceneObject* prototype = Template(path);
    return prototype ? prototype->Get<T>() : nullptr;
  }
  static bool Exists(std::string_view path);       // a JSON file of that path
  static std::string Text(std::string_view file);  // any file below content/, empty when missing: "Languages/en.xml"
  static std::vector<std::string> Entries(const std::string& path);  // of such a file: "Datas/Cards:U01" and so on
  static Json ReadJson(std::string_view path);                    // null with a log line when it is missing or broken
  static std::vector<std::string> List(std::string_view folder);  // paths of all JSON files below it, sorted
  static bool TablesAreWhole();               // nothing that was read from Datas/ so far had a mistake
  static const std::string& Folder();         // where content/ lies
  static void SetFolder(std::string folder);  // also forgets everything loaded
  static void Clear();                        // forgets everything loaded
};

}  // namespace engine
