#pragma once
#include "enemies/EBase.h"
#include "enemies/EStats.h"

namespace engine {
class Text;
}

namespace Vastel {

struct BossInfoData;

// A large enemy with a name, which no head shot fells.
class BBase : public EBase {
 public:
  Optional<Text> title;  // shows its name

  void Initialize() override;
  void DispatchEvent() override;
  virtual BossInfoData Record() const;
};

// A boss's numbers come from a table of their own.
class BStats : public EStats {
 public:
  void InitStat() override;
};

}  // namespace Vastel
