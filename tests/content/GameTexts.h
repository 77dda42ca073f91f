#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/content/Content.h"

namespace Vastel {

// Every text that wants a translation, gathered from the code, the layouts and the data files.
class GameTexts {
 public:
  struct Entry {
    std::string english, file;
  };
  std::map<std::string, Entry> byKey;  // keys without their blanks, as the language files are read
  std::vector<std::string> faults;     // words without a key, and keys with two English texts

  GameTexts();

 private:
  void Add(std::string key, const std::string& english);
  void ReadCode(const std::string& code);
  void ReadNames();
  void ReadNode(const engine::Json& node);
  void ReadLabel(const engine::Json& node);
  std::vector<std::string> ReadKeyedFields(const engine::Json& record);  // answers their names
  void ReadPlainField(const std::string& field, const std::string& text);

  std::string file_;  // being read
};

}  // namespace Vastel
