#pragma once
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <string>

#include "data/Data.h"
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

// All features that remember something, by the name of their class.
class Features : public Singleton<Features> {
 public:
  Data* Get(const std::string& className);

 private:
  std::map<std::string, std::unique_ptr<RawBlockData>> notBuilt_;
};

}  // namespace Vastel
