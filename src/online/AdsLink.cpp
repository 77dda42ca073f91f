// Rewarded advertisements of the first provider that has one.
#include "data/GameRS.h"
#include "engine/core/World.h"
#include "engine/platform/Services.h"
#include "framework/core/GameLinks.h"
#include "progression/energy/MonthlyConfigData.h"

namespace Vastel {
namespace {

// Reports may come from any thread.
void ShowAd(Callback<> watched, Callback<> failed) {
  if (Use().ads.empty()) return failed();
  std::shared_ptr<AdProvider> provider = Use().ads.front();
  provider->Load([=](AdProvider::Report loaded) {
    if (loaded != AdProvider::Report::Loaded) return World::Queue([failed] { failed(); });
    auto earned = std::make_shared<bool>(false);
    provider->Show([=](AdProvider::Report report) {
      if (*earned) return;  // closing it is no news then
      *earned = report == AdProvider::Report::Earned;
      World::Queue([answer = *earned ? watched : failed] { answer(); });
    });
  });
}

[[maybe_unused]] const bool linked = [] {
  Links().adsFree = [] { return GameRS::Ins()->ConfigData->adsFree; };
  Links().adReady = [] { return Links().adsFree() || !Use().ads.empty(); };
  Links().showAd = ShowAd;
  return true;
}();

}  // namespace
}  // namespace Vastel
