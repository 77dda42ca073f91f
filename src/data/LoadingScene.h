#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// Shows the logo at the start, then the login scene.
class LoadingScene : public Component {
 public:
  Ref<Image> logo;
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void ShowLogo();
  Routine Logo();
};

}  // namespace Vastel
