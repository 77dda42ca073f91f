#pragma once
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <span>
#include <string>

#include "data/Data.h"
#include "data/SaveSystem.h"
#include "framework/core/Singleton.h"

namespace Vastel {

// A feature that is not built yet: its part of the save is kept as it is.
class RawBlockData : public Data {
 public:
  void LoadFJson(const Json& node) override { node_ = node.is_null() ? Json::object() : node; }
  Json Save2Json() override { return node_; }

 private:
  Json node_ = Json::object();
};

// A part of the save document, and the feature that it belongs to.
struct Block {
  enum Call { None = 0, Reloaded = 1, Refreshed = 2 };  // by GameRS::Reload, by GameRS::Refresh

  const char* key;
  const char* feature;              // its class
  int loadAt;                       // from 1: some are loaded later than they are written, because they build on others
  std::optional<FeatureSave> file;  // the developers' one
  int calls = None;

  Data* Owner() const;
  static std::span<const Block> InWriteOrder();
  static std::vector<Block> InLoadOrder();
};

// All features that remember something, by the name of their class.
class Features : public Singleton<Features> {
 public:
  Data* Get(const std::string& className);

 private:
  std::map<std::string, std::unique_ptr<RawBlockData>> notBuilt_;
};

}  // namespace Vastel
