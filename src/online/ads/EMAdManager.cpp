/*
 * Connects the game's links for advertisements to the manager that shows them. A caller of showAd
 * gets an ad only if a rewarded one is loaded, and the failure callback otherwise.
 */
#include "online/ads/EMAdManager.h"

#include "data/GameRS.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "progression/energy/MonthlyConfigData.h"

namespace Vastel {

FIELDS(EMAdManager, Component, adsManager)

namespace {

bool IsAdLoaded() { return EMAdManager::Initialized() && EMAdManager::Instance()->HasRewardAds(); }

// This runs during static initialization, so it only stores functions; the game's data and the
// manager are looked up when a link is called.
[[maybe_unused]] const bool adsLinked = [] {
  Links().adsFree = [] { return GameRS::Ins()->ConfigData->adsFree; };
  Links().adReady = [] { return Links().adsFree() || IsAdLoaded(); };
  Links().showAd = [](Callback<> watched, Callback<> failed) {
    if (IsAdLoaded()) EMAdManager::Instance()->ShowRewardAds(watched, failed);
    else failed();
  };
  return true;
}();

}  // namespace

void EMAdManager::ShowRewardAds(Callback<> onSuccessed, Callback<> onFailed) {
  if (!Available()) return onFailed();
  // The event goes out before the caller's own callback.
  const Callback<> watched(this, [onSuccessed] {
    Dispatch(EventKey::OnWatchRewardAdSuccess);
    onSuccessed();
  });
  adsManager->ShowRewardBasedVideo(watched, onFailed);
}

void EMAdManager::ShowInterstitialAds(Callback<> onSuccessed) {
  if (Available()) adsManager->ShowInterstitial(onSuccessed);
}

}  // namespace Vastel
