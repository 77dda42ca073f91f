#pragma once
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

// Shows the logo at the start, then the login scene.
class LoadingScene : public Component {
 public:
  Ref<Image> logo;
  void WhenStarted() override;

 private:
  void ShowLogo();
  Routine Logo();
};

}  // namespace Vastel
