#pragma once
#include <vector>

#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"
#include "shop/PackViews.h"

namespace Vastel {

class FooterTab;

// The stall of the cyber market, with a page for the packs and one for the advertisements.
class CyberMarketPopup : public TweenFrame {
 public:
  Ref<FooterTab> footerTab;
  Ref<SceneObject> cyberMarketGroup, adsMarketGroup;
  std::vector<Ref<PackRow>> dailyRows, adsRows;  // in the order of the rewards
  Ref<PackMilestones> progress;
  Ref<UITimeReset> timeEnd;

  void EventButtonDaily() { ShowPage(/*daily=*/true); }
  void EventButtonAds() { ShowPage(/*daily=*/false); }
  void UpdateUi();
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void ShowPage(bool daily);
  void ClaimMilestone(size_t milestone);
};

}  // namespace Vastel
