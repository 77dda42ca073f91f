#pragma once
#include <optional>
#include <span>
#include <vector>

#include "data/Data.h"
#include "data/SaveSystem.h"

namespace Vastel {

// A part of the save document, and the feature that it belongs to.
struct Block {
  // By GameRS::Reload, by GameRS::Refresh; loaded when the synergies, which are not saved, have been counted.
  enum Call { None = 0, Reloaded = 1, Refreshed = 2, AfterSynergies = 4 };

  const char* key;
  const char* feature;              // its class
  int loadAt;                       // from 0: some are loaded later than they are written, because they build on others
  std::optional<FeatureSave> file;  // the developers' one
  int calls = None;

  Ref<Data> Owner() const;  // empty when its file is broken
  static std::span<const Block> InWriteOrder();
  static std::vector<Block> InLoadOrder();
};

}  // namespace Vastel
