#pragma once
#include "data/views/PriceButton.h"
#include "data/views/RewardRow.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

struct Club;

// The membership card of a club: what it brings, and the button that buys it or takes today's reward.
class ClubCard : public Component {
 public:
  Ref<RewardRow> purchaseRewards, dailyReward;
  Ref<SceneObject> offer, member;  // its foot before and after the purchase
  Ref<PriceButton> btnJoin;
  Ref<ButtonBase> btnClaim;
  Ref<Text> textClaim, textTimeLeft;
  Ref<SceneObject> claimed;
  Ref<ButtonBase> buttonFrameInfo, buttonCloseFrameInfo;
  Ref<SceneObject> transformInfo;  // the bubble that explains its effects

  void WhenStarted() override;
  void Show(Club& club);
  void StopCountTime() { counting_.Stop(); }

 private:
  void UpdateUI();
  Routine CountTime();
  void EndMembership();  // if a server's date says so
  void Join();
  void Claim();
  void OpenInfo();
  void CloseInfo();

  Club* club_ = nullptr;  // part of a data asset, which outlives every screen
  RoutineRef counting_;
  Tween bubble_;
};

// The screen of the two weekly clubs.
class UiMonthlyClup : public TweenFrame {
 public:
  Ref<ClubCard> elite, champion;

  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
};

}  // namespace Vastel
