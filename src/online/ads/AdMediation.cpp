/*
 * Puts each advertisement network behind the same small interface. A request opens a provider from
 * the network into the slot for its kind and starts its load; what the provider reports passes
 * through Reporter, which turns it into an event for the listener. The subclasses differ in their
 * unit ids, in whether revenue is tracked and in when they announce that they are initialized.
 * Initialization has to come before the first request, because the reporter copies the listener
 * when the request is made.
 */
#include "online/ads/AdMediation.h"

#include <optional>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "online/Tracking.h"

namespace Vastel {
namespace {

// The ids are settings of the deployment, such as "rewardAdUnitIdAndroid" and "engineGameIdIos".
struct AdsConfig {
  static bool IsIos() { return Setting("Platform", "android") == "ios"; }
  static std::string Id(const std::string& name) { return Setting(name + (IsIos() ? "Ios" : "Android")); }
  static std::string Id(AdKind kind, const char* family) {
    constexpr const char* kNames[] = {"banner", "interstitial", "rewardAd"};
    // The kind indexes the names, so their order must match that of AdKind. A banner of the family
    // "Mediation" on Android reads the setting "bannerMediationAndroid".
    return Id(std::string(kNames[static_cast<size_t>(kind)]) + family);
  }
};

// One that fails to show counts as closed: whoever waits for it goes on, and a new one is fetched.
std::optional<AdsEventType> EventOf(AdKind kind, AdProvider::Report report) {
  using enum AdsEventType;
  const bool banner = kind == AdKind::Banner, rewarded = kind == AdKind::Rewarded;
  if (report == AdProvider::Report::Loaded)
    return banner ? BannerLoaded : rewarded ? RewardAdLoaded : InterstitialLoaded;
  if (report == AdProvider::Report::LoadFailed)
    return banner ? BannerFailedToLoad : rewarded ? RewardAdFailedToLoad : InterstitialFailedToLoad;
  if (report == AdProvider::Report::Earned) return rewarded ? std::optional(RewardAdEarned) : std::nullopt;
  // A banner has no event for its end, so its remaining reports are dropped.
  if (banner) return std::nullopt;
  return rewarded ? RewardAdClosed : InterstitialClosed;
}

}  // namespace

// ---- What all have in common

void AdMediationFramework::Request(AdKind kind) {
  // A banner may still be on screen, so it is hidden before its slot is filled again.
  if (kind == AdKind::Banner) DestroyBanner();
  const auto ad = SlotOf(kind).ad = network_->Open(kind, UnitId(kind));
  // The handler is attached before the load starts, so it is in place for whatever the ad earns.
  CountRevenue(kind, *ad);
  ad->Load(Reporter(kind));
}

bool AdMediationFramework::IsLoaded(AdKind kind) const {
  const auto& ad = slots_[static_cast<size_t>(kind)].ad;
  return ad && ad->Loaded();
}

void AdMediationFramework::Show(AdKind kind) {
  // A rewarded ad that is missing is requested instead, for a later try; for the other kinds
  // nothing happens.
  if (IsLoaded(kind)) SlotOf(kind).ad->Show(Reporter(kind));
  else if (kind == AdKind::Rewarded) Request(kind);
}

void AdMediationFramework::HideBanner() {
  if (const auto& banner = SlotOf(AdKind::Banner).ad) banner->Hide();
}

void AdMediationFramework::DestroyBanner() {
  HideBanner();
  SlotOf(AdKind::Banner).ad = nullptr;
}

// It runs on the network's thread, so it reads nothing of this object.
std::function<void(AdProvider::Report)> AdMediationFramework::Reporter(AdKind kind) {
  // The listener is copied here, so ads already requested keep reporting to it.
  return [tell = OnAdCallback, source = this, kind](AdProvider::Report report) {
    if (const auto event = EventOf(kind, report)) tell(*event, source);
  };
}

// ---- The advertising kit

void AdMediationSdk::Initialization(Listener onAdCallback) {
  AdMediationFramework::Initialization(std::move(onAdCallback));
  // The listener must be stored first, as this event goes out through it at once, without waiting
  // for the network.
  OnAdCallback(AdsEventType::OnSDKInitialized, this);
}

std::string AdMediationSdk::UnitId(AdKind kind) const { return AdsConfig::Id(kind, "UnitId"); }

void AdMediationSdk::CountRevenue(AdKind kind, AdProvider& ad) const {
  if (kind == AdKind::Banner) return;
  const auto track = kind == AdKind::Rewarded ? Tracking::RewardAdsPaidEvent : Tracking::InterstitialAdsPaidEvent;
  ad.onPaid = [track, unit = UnitId(kind)](const AdRevenue& revenue) {
    // Tracking is handed to the World's queue with its own copies of the unit and the revenue, so
    // it does not run inside the network's call.
    World::Queue([track, unit, revenue] { track(unit, revenue); });
  };
}

AdMediationSdkMed::AdMediationSdkMed(std::shared_ptr<AdNetwork> network) : AdMediationSdk(std::move(network)) {
  network_->Start(/*gameId=*/"", [](bool) {});  // its units may be asked for at once
}

std::string AdMediationSdkMed::UnitId(AdKind kind) const { return AdsConfig::Id(kind, "Mediation"); }

// ---- The second network

void AdMediationEngine::Initialization(Listener onAdCallback) {
  AdMediationFramework::Initialization(std::move(onAdCallback));
  network_->Start(AdsConfig::Id("engineGameId"), [tell = OnAdCallback, source = this](bool started) {
    // Until this event AdsManager leaves the source out of its requests.
    if (started) tell(AdsEventType::OnSDKInitialized, source);
    else World::Queue([] { LogWarning("The second network of advertisements did not start"); });
  });
}

std::string AdMediationEngine::UnitId(AdKind kind) const {
  constexpr const char* kPlacements[] = {"Banner_", "Interstitial_", "Rewarded_"};
  return std::string(kPlacements[static_cast<size_t>(kind)]) + (AdsConfig::IsIos() ? "iOS" : "Android");
}

}  // namespace Vastel
