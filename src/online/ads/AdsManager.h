#pragma once
#include <vector>

#include "engine/core/Object.h"
#include "online/ads/AdMediation.h"

namespace Vastel {

// Keeps advertisements loaded at three sources, shows that of the first which has one, and asks again, ever more
// rarely, where loading fails.
class AdsManager : public Component {
 public:
  std::vector<float> delayRetryRequestAds{2, 60, 300, 600, 1200};  // seconds of game time
  bool useBanner = false, useInterstitial = false, useRewardAd = true;
  bool autoAdLoadingMode = true;  // those kinds are asked for by themselves

  void Init();
  void RequestBanner() { Request(AdKind::Banner); }
  void RequestInterstitial() { Request(AdKind::Interstitial); }
  void RequestRewardBasedVideo() { Request(AdKind::Rewarded); }
  bool IsRewardBasedVideoLoaded() const { return FirstWith(AdKind::Rewarded) != nullptr; }
  bool IsInterstitialLoaded() const { return !IsAdsRemoved() && FirstWith(AdKind::Interstitial); }
  // Neither is called when no advertisement is loaded.
  void ShowRewardBasedVideo(Callback<> onCompleted, Callback<> onIncompleted);
  void ShowInterstitial(Callback<> onClose);
  void ShowBanner();
  void HideBanner();
  void DestroyBanner();
  static bool IsAdsRemoved() { return Use().preferences->GetInt("AdsRemoved") != 0; }
  static void SetAdsRemoved(bool removed) { Use().preferences->SetInt("AdsRemoved", removed); }

  void WhenStarted() override { Init(); }
  void EachFrame() override;

 private:
  struct RetryQueueElement {
    float countdownRetryRequestAd;  // seconds
    AdMediationFramework* adMediation;
    AdKind kind;
  };
  void Request(AdKind kind);
  AdMediationFramework* FirstWith(AdKind kind) const;
  AdMediationFramework* ShowFirst(AdKind kind);
  void HandleCallback(AdsEventType event, AdMediationFramework* source);
  void RetryLater(AdMediationFramework* source, AdKind kind);
  Routine RequestFirstAds();
  Routine EndRewardAd(AdMediationFramework* source);

  std::vector<std::unique_ptr<AdMediationFramework>> adsMediations_;
  AdMediationFramework* adsMediationShowingBanner_ = nullptr;
  std::vector<RetryQueueElement> retryQueue_;
  Callback<> onRewardVideoCompleted_, onRewardVideoIncompleted_, onInterstitialClose_;
  bool rewardBasedVideoCompleted_ = false, autoAdStarted_ = false;
};

}  // namespace Vastel
