#pragma once
#include <array>
#include <functional>
#include <memory>
#include <string>

#include "engine/platform/Services.h"
#include "framework/core/Vastel.h"

namespace Vastel {

enum class AdsEventType {
  OnSDKInitialized,
  BannerFailedToLoad,
  InterstitialFailedToLoad,
  RewardAdFailedToLoad,
  BannerLoaded,
  InterstitialLoaded,
  RewardAdLoaded,
  InterstitialClosed,
  RewardAdClosed,
  RewardAdEarned
};

// One source of advertisements: it keeps at most one of each kind and reports, from any thread, what becomes of them.
class AdMediationFramework {
 public:
  using Listener = std::function<void(AdsEventType, AdMediationFramework*)>;
  bool isSDKInitialized = false;

  explicit AdMediationFramework(std::shared_ptr<AdNetwork> network) : network_(std::move(network)) {}
  virtual ~AdMediationFramework() = default;
  virtual void Initialization(Listener onAdCallback) { OnAdCallback = std::move(onAdCallback); }
  void Request(AdKind kind);
  bool IsLoaded(AdKind kind) const;
  void Show(AdKind kind);
  void HideBanner();
  void DestroyBanner();
  int& RetryIndex(AdKind kind) { return SlotOf(kind).retryIndex; }

 protected:
  virtual std::string UnitId(AdKind kind) const = 0;
  virtual void CountRevenue(AdKind kind, AdProvider& ad) const {}
  Listener OnAdCallback;
  std::shared_ptr<AdNetwork> network_;

 private:
  struct Slot {
    std::shared_ptr<AdProvider> ad;
    int retryIndex = 0;  // retries since it last loaded
  };
  Slot& SlotOf(AdKind kind) { return slots_[static_cast<size_t>(kind)]; }
  std::function<void(AdProvider::Report)> Reporter(AdKind kind);
  std::array<Slot, 3> slots_;
};

// The plain units of the advertising kit.
class AdMediationSdk : public AdMediationFramework {
 public:
  using AdMediationFramework::AdMediationFramework;
  void Initialization(Listener onAdCallback) override;

 protected:
  std::string UnitId(AdKind kind) const override;
  void CountRevenue(AdKind kind, AdProvider& ad) const override;
};

// The kit's mediated units. It starts the kit for both.
class AdMediationSdkMed : public AdMediationSdk {
 public:
  explicit AdMediationSdkMed(std::shared_ptr<AdNetwork> network);

 protected:
  std::string UnitId(AdKind kind) const override;
};

// The second network, which takes a while to start.
class AdMediationEngine : public AdMediationFramework {
 public:
  using AdMediationFramework::AdMediationFramework;
  void Initialization(Listener onAdCallback) override;

 protected:
  std::string UnitId(AdKind kind) const override;
};

}  // namespace Vastel
