#pragma once
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// The nodes that the player has opened in the tech core, by what they cost. For now none.
class TechCoreData : public DataAsset {
 public:
  int GetNode1Count() const { return 0; }
  int GetNode5Count() const { return 0; }
  int GetNode10Count() const { return 0; }
};

}  // namespace Vastel
