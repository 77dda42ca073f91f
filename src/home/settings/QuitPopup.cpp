/*
 * Closes the game on confirmation, while the cancel button and a tap beside the popup both just
 * hide it.
 */
#include "engine/content/Fields.h"
#include "engine/platform/Services.h"
#include "framework/frames/HUDManager.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Asks before the back key closes the game.
class QuitPopup : public TweenFrame {
 public:
  Ref<ButtonBase> btnCancel, btnConfirm;

  void AddEvent() override {
    btnCancel->AddEvent({this, &QuitPopup::Cancel});
    tap2Hide->AddEvent({this, &QuitPopup::Cancel});
    btnConfirm->AddEvent({this, &QuitPopup::Quiting});
  }

 private:
  void Cancel() { Hide(); }
  void Quiting() {
    // Input is blocked first, so no further tap is handled while the application shuts down.
    HUDManager::IgnoreUserInput(true);
    Use().device->Quit();
  }
};

FIELDS(QuitPopup, TweenFrame, btnCancel, btnConfirm)

}  // namespace Vastel
