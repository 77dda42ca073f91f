#pragma once
#include "framework/frames/HUD.h"

namespace Vastel {

class RewardPopup;
class RewardCardPopup;

// The five panels between which the toolbar switches. They stand in the home scene; reach one by its class:
// HUD<HomeHUD>::Instance()->GetFrame<ShopPanel>().
class HomeHUD : public HUD<HomeHUD> {
 public:
  Optional<Frame> Shop, Card, Home, TechCore, Collection;
  Optional<SceneObject> Overlay;  // the toolbar shows and hides it
  void SaveTest();                // for developers
  void LoadTest();

  void WhenCreated() override;
  void Back() override;
};

// The popups of the home and battle scenes. Those that must open at once are made when the scene starts.
class PopupHUD : public HUD<PopupHUD> {
 public:
  Ref<Frame> CardInfo, Prepare, Progress;
  void WhenStarted() override;
  void Back() override;
  // For buttons that only open a popup.
  void DailyChallenge() { ShowNamed("DailyChallenge"); }
  void WealyPopup() { ShowNamed("UiMonthlyClup"); }
  void PromotedDrive() { ShowNamed("PromotedChestAvailable"); }
  void AdvancedTraining();
  void DWMPacksPopup() { ShowNamed("DWMPacksPopup"); }
  void CyberMarketPopup() { ShowNamed("CyberMarketPopup"); }
  void GiftCenter() { ShowNamed("GiftCenter"); }
};

// Sequences that nothing may interrupt.
class SpecialHUD : public HUD<SpecialHUD> {};

// Rewards and the currency bar, over everything else.
class TopMostHUD : public HUD<TopMostHUD> {
 public:
  Optional<RewardPopup> Reward;
  Optional<RewardCardPopup> RewardCard;
  Optional<SceneObject> Currency;
  void WhenCreated() override;
  void Back() override;
};

}  // namespace Vastel
