/*
 * Connects up to four buttons to one and the same vibration when the panel starts.
 */
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/widgets/ButtonBase.h"

namespace Vastel {

// A panel for developers: each button shakes the device.
class TestVibrate : public Component {
 public:
  Optional<ButtonBase> vSelectionButton, vFailButton, vSuccessButton, vWarningButton;

  void WhenStarted() override {
    // Each button may be left out in the scene; a null one is skipped and the others still work.
    for (ButtonBase* button : {vSelectionButton.get(), vFailButton.get(), vSuccessButton.get(), vWarningButton.get()})
      if (button) button->AddEvent({this, &TestVibrate::Vibrate});
  }

 private:
  void Vibrate() { Use().device->Vibrate(); }
};

FIELDS(TestVibrate, Component, vSelectionButton, vFailButton, vSuccessButton, vWarningButton)

}  // namespace Vastel
