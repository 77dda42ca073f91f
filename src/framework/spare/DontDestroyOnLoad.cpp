#include "engine/content/Fields.h"
#include "framework/core/Vastel.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// Keeps its object when the scene changes.
class DontDestroyOnLoad : public Component {
 public:
  void WhenCreated() override { object->KeepAlive(); }
};

FIELDS(DontDestroyOnLoad, Component)

}  // namespace Vastel
