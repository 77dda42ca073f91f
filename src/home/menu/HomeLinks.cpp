// What the framework asks about the home scene.
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "home/menu/HomePanel.h"

namespace Vastel {
namespace {

[[maybe_unused]] const bool linked = [] {
  Links().showHomePanel = [] { HomeHUD::Instance()->Show<HomePanel>(); };
  return true;
}();

}  // namespace
}  // namespace Vastel
