#include "engine/content/Fields.h"
#include "online/Tracking.h"

namespace Vastel {

// Starts the services that shall be ready before anybody needs them.
class Bootstrap : public Component {
 public:
  bool preloadAnalytics = true;

  void WhenCreated() override { object->KeepAlive(); }
  void WhenStarted() override {
    if (preloadAnalytics) Tracking::Preload();
  }
};

FIELDS(Bootstrap, Component, preloadAnalytics)

}  // namespace Vastel
