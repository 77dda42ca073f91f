#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/widgets/ButtonBase.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace Vastel {

// A panel for developers: each button shakes the device in its own pattern.
class TestVibrate : public Component {
 public:
  Optional<ButtonBase> vSelectionButton, vFailButton, vSuccessButton, vWarningButton;

  void WhenStarted() override {
    Bind(vSelectionButton, Device::Haptic::Selection);
    Bind(vFailButton, Device::Haptic::Failure);
    Bind(vSuccessButton, Device::Haptic::Success);
    Bind(vWarningButton, Device::Haptic::Warning);
  }

 private:
  void Bind(ButtonBase* button, Device::Haptic pattern) {
    if (button) button->AddEvent({this, [pattern] { Use().device->Vibrate(pattern); }});
  }
};

FIELDS(TestVibrate, Component, vSelectionButton, vFailButton, vSuccessButton, vWarningButton)

}  // namespace Vastel
