#pragma once
// How files become objects. Not for the game.
#include <string>

#include "engine/content/Fields.h"

namespace engine {

// Reads a JSON file. Each object in it carries a mark of the file and the line on which it begins under the key "#",
// for messages. Null with one log line when the file is missing or broken.
Json ReadMarkedJson(const std::string& path);

// The common part of reading data assets and templates: records, references to other files, messages.
class FileReading : public Reading {
 public:
  explicit FileReading(std::string path) : path_(std::move(path)) {}
  void Wrong(const Json& at, const std::string& what) override;
  Entity* Reference(const Json& json, std::type_index type, bool (*fits)(Entity*)) override;
  void ReadRecord(void* record, const TypeInfo& type, const Json& json) override;
  // Reads one field by its name; false when the class has none of that name.
  bool ReadField(void* object, const TypeInfo& type, const std::string& name, const Json& value);
  void At(const Json& object, std::string_view key = {});  // what is read from now on

 protected:
  std::string Place() const;  // "Prefabs/Ui/Button.json, line 4"

  std::string path_;
  std::string where_;  // "btnYes.Text.size", as far as known

 private:
  int64_t mark_ = 0;  // of the object that is read; it may come from a shared piece
  std::string key_;
};

}  // namespace engine
