#include "engine/content/Fields.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Keeps its object when the scene changes.
class DontDestroyOnLoad : public Component {
 public:
  void WhenCreated() override { object->KeepAlive(); }
};

FIELDS(DontDestroyOnLoad, Component)

}  // namespace Vastel
