#pragma once
#include "framework/core/Singleton.h"
#include "online/ads/AdsManager.h"

namespace Vastel {

// The game's one door to advertisements. Buttons go through `WatchAd`, which also knows of the club that removes them.
class EMAdManager : public SingletonBindAlive<EMAdManager> {
 public:
  Ref<AdsManager> adsManager;

  static bool Available() { return Use().network->Reachable(); }
  bool HasRewardAds() const { return adsManager->IsRewardBasedVideoLoaded(); }
  void ShowRewardAds(Callback<> onSuccessed, Callback<> onFailed);  // no answer unless `HasRewardAds`
  void ShowInterstitialAds(Callback<> onSuccessed);
  void ShowBanner() { adsManager->ShowBanner(); }
  void HideBanner() { adsManager->HideBanner(); }
};

}  // namespace Vastel
