/*
 * Runs several advertisement sources as one. Their reports reach HandleCallback through the
 * World's queue; they mark a source as initialized, reset or schedule its retries, and end a
 * showing. EachFrame counts the scheduled retries down and repeats the request at the source that
 * failed. The callbacks of whoever shows an ad are kept as members until the ad closes, one set
 * for each kind, and the source is then asked for the next ad.
 */
#include "online/ads/AdsManager.h"

#include "engine/content/Fields.h"
#include "engine/core/Time.h"
#include "engine/core/World.h"
#include "framework/debug/Logs.h"

namespace Vastel {

FIELDS(AdsManager, Component, delayRetryRequestAds, useBanner, useInterstitial, useRewardAd, autoAdLoadingMode)

void AdsManager::Init() {
  // Init can be called before WhenStarted calls it too; the sources must not be added twice.
  if (!adsMediations_.empty()) return;
  // This order is the preference in showing, since FirstWith takes the first source with a loaded
  // ad.
  adsMediations_.push_back(std::make_unique<AdMediationSdkMed>(Use().adKit));
  adsMediations_.push_back(std::make_unique<AdMediationSdk>(Use().adKit));
  adsMediations_.push_back(std::make_unique<AdMediationEngine>(Use().secondAds));
  const auto onAdCallback = [self = Ref<AdsManager>(this)](AdsEventType event, AdMediationFramework* source) {
    // Reports may come from another thread, so they are queued. The Ref is tested only when the
    // queued call runs; the manager owns the sources, so while it lives the source pointer is
    // valid too.
    World::Queue([self, event, source] {
      if (self) self->HandleCallback(event, source);
    });
  };
  for (const auto& source : adsMediations_) source->Initialization(onAdCallback);
}

// ---- Loading

Routine AdsManager::RequestFirstAds() {
  constexpr float kAfterStart = 3, kForNetwork = 10;  // seconds
  co_await Wait(kAfterStart);
  // Without a connection the first requests go out after 3 + 10 = 13 seconds, whether or not it
  // has come back by then.
  if (!Use().network->Reachable()) {
    co_await Wait(kForNetwork);
  }
  if (useBanner) RequestBanner();
  if (useInterstitial) RequestInterstitial();
  if (useRewardAd) RequestRewardBasedVideo();
}

void AdsManager::Request(AdKind kind) {
  constexpr const char* kNames[] = {"Banner", "Interstitial", "RewardBasedVideo"};
  Logs::Log(Fmt("-Ad Manager: Request {0}", kNames[static_cast<size_t>(kind)]));
  for (size_t i = adsMediations_.size(); i-- > 0;)
    if (adsMediations_[i]->isSDKInitialized) adsMediations_[i]->Request(kind);
}

void AdsManager::RetryLater(AdMediationFramework* source, AdKind kind) {
  int& retries = source->RetryIndex(kind);
  // With the default delays the first failure waits 2 seconds, the second 60 and the fifth 1200; a
  // sixth in a row schedules nothing. A successful load sets the index back to 0.
  if (retries < std::ssize(delayRetryRequestAds))
    retryQueue_.push_back({delayRetryRequestAds[retries++], source, kind});
}

void AdsManager::EachFrame() {
  // Going backwards, an erased entry shifts only entries that were already visited in this frame.
  for (size_t i = retryQueue_.size(); i-- > 0;) {
    RetryQueueElement& retry = retryQueue_[i];
    retry.countdownRetryRequestAd -= Time::delta;
    if (retry.countdownRetryRequestAd > 0) continue;
    retry.adMediation->Request(retry.kind);
    retryQueue_.erase(retryQueue_.begin() + i);
  }
}

// ---- Showing

AdMediationFramework* AdsManager::FirstWith(AdKind kind) const {
  for (const auto& source : adsMediations_)
    if (source->IsLoaded(kind)) return source.get();
  return nullptr;
}

AdMediationFramework* AdsManager::ShowFirst(AdKind kind) {
  constexpr const char* kNames[] = {"Banner", "Interstitial", "Reward based video ad"};
  AdMediationFramework* source = FirstWith(kind);
  if (source) source->Show(kind);
  else LogInfo("-Ad Manager: {0} is not ready yet", kNames[static_cast<size_t>(kind)]);
  return source;
}

void AdsManager::ShowRewardBasedVideo(Callback<> onCompleted, Callback<> onIncompleted) {
  // A reward noted earlier must not count for this showing. The callbacks are stored before the ad
  // is shown, as its end is answered through them.
  rewardBasedVideoCompleted_ = false;
  onRewardVideoCompleted_ = std::move(onCompleted);
  onRewardVideoIncompleted_ = std::move(onIncompleted);
  ShowFirst(AdKind::Rewarded);
}

void AdsManager::ShowInterstitial(Callback<> onClose) {
  onInterstitialClose_ = std::move(onClose);
  ShowFirst(AdKind::Interstitial);
}

void AdsManager::ShowBanner() {
  if (IsAdsRemoved()) return;
  // The source is remembered so that hiding and destroying reach the banner that was shown; if
  // none is loaded, the earlier source stays remembered.
  if (AdMediationFramework* source = ShowFirst(AdKind::Banner)) adsMediationShowingBanner_ = source;
}

void AdsManager::HideBanner() {
  if (adsMediationShowingBanner_) return adsMediationShowingBanner_->HideBanner();
  for (const auto& source : adsMediations_) source->HideBanner();
}

void AdsManager::DestroyBanner() {
  if (adsMediationShowingBanner_) adsMediationShowingBanner_->DestroyBanner();
}

// ---- What the sources report

void AdsManager::HandleCallback(AdsEventType event, AdMediationFramework* source) {
  using enum AdsEventType;
  switch (event) {
    case OnSDKInitialized:
      source->isSDKInitialized = true;
      // The first source to be initialized starts the automatic loading, and the exchange keeps
      // the later ones from starting it again.
      if (autoAdLoadingMode && !std::exchange(autoAdStarted_, true)) Start(RequestFirstAds());
      break;
    case BannerFailedToLoad: RetryLater(source, AdKind::Banner); break;
    case InterstitialFailedToLoad: RetryLater(source, AdKind::Interstitial); break;
    case RewardAdFailedToLoad: RetryLater(source, AdKind::Rewarded); break;
    case BannerLoaded: source->RetryIndex(AdKind::Banner) = 0; break;
    case InterstitialLoaded: source->RetryIndex(AdKind::Interstitial) = 0; break;
    case RewardAdLoaded: source->RetryIndex(AdKind::Rewarded) = 0; break;
    case InterstitialClosed:
      // The member is emptied before the callback runs, so a callback that shows another
      // interstitial does not lose the one it has just stored.
      std::exchange(onInterstitialClose_, {}).Try("end of an advertisement");
      source->Request(AdKind::Interstitial);
      break;
    case RewardAdClosed: Start(EndRewardAd(source)); break;
    // The reward is only noted here; EndRewardAd gives the answer once the ad has closed.
    case RewardAdEarned: rewardBasedVideoCompleted_ = true; break;
  }
}

// Some networks report the reward just after the end.
Routine AdsManager::EndRewardAd(AdMediationFramework* source) {
  co_await NextFrame();
  const bool earned = std::exchange(rewardBasedVideoCompleted_, false);
  const Callback<> answer = earned ? onRewardVideoCompleted_ : onRewardVideoIncompleted_;
  // Both are cleared before the answer is given, so the answer may start a new showing with
  // callbacks of its own.
  onRewardVideoCompleted_ = onRewardVideoIncompleted_ = {};
  Logs::Log(Fmt("---Ad Manager Callback: reward ad closed; {0}", earned ? " revoke OnSuccess" : " revoke OnFailed"));
  answer.Try("end of an advertisement");
  source->Request(AdKind::Rewarded);
}

}  // namespace Vastel
