// What the framework asks about the home scene.
#include "framework/GameLinks.h"
#include "framework/HudRoots.h"
#include "home/HomePanel.h"

namespace Vastel {
namespace {

[[maybe_unused]] const bool linked = [] {
  Links().showHomePanel = [] { HomeHUD::Instance()->Show<HomePanel>(); };
  return true;
}();

}  // namespace
}  // namespace Vastel
