#pragma once
// Not for the game.
#include <set>
#include <string>

#include "engine/content/Reading.h"

namespace engine {

inline bool IsComponent(const std::string& key) { return key[0] >= 'A' && key[0] <= 'Z'; }

// Reads the JSON tree of a template and puts the trees of shared pieces in place of their names.
class TreeReader : public FileReading {
 public:
  using FileReading::FileReading;
  Json ReadTree(const std::string& path);  // less what has the wrong shape; null when it can't be read
  Json Expand(Json node);
  static void Forget();  // the shared pieces that were read

 private:
  void DropMisfits(Json& node);
  void Repeat(Json& child, Json& children);
  void AddStandIns(Json& node, const std::string& component);
  const Json* Piece(const std::string& path);
  Json TakeShared(Json node);

  std::set<std::string> open_;  // shared pieces being put in, to notice one that uses itself
};

}  // namespace engine
