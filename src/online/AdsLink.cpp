// Rewarded advertisements of the first provider that has one.
#include "data/GameRS.h"
#include "engine/Services.h"
#include "engine/World.h"
#include "framework/GameLinks.h"
#include "progression/MonthlyConfigData.h"

namespace Vastel {
namespace {

// Reports may come from any thread.
void ShowAd(Callback<> watched, Callback<> failed) {
  if (Use().ads.empty()) return failed();
  std::shared_ptr<AdProvider> provider = Use().ads.front();
  provider->Load([=](AdProvider::Report loaded) {
    if (loaded != AdProvider::Report::Loaded) return World::Queue([failed] { failed(); });
    provider->Show([=](AdProvider::Report report) {
      if (report == AdProvider::Report::Earned) World::Queue([watched] { watched(); });
      else if (report == AdProvider::Report::ShowFailed) World::Queue([failed] { failed(); });
    });
  });
}

[[maybe_unused]] const bool linked = [] {
  Links().adsFree = [] { return GameRS::Ins()->ConfigData->adsFree; };
  Links().showAd = ShowAd;
  return true;
}();

}  // namespace
}  // namespace Vastel
