#pragma once
#include "engine/content/Content.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CardPoster;

// Remembers, for this device, the day on which the promotion was last thought of.
class AnnouncementData : public DataAsset {
 public:
  static constexpr const char* promoted = "crrentPromoted";  // preference: a day of the month
  bool promotedChestActived = false;                         // today is used up

  bool OnShowPromoted();  // true for the day's first question, if that comes before noon
  void ResetAnnouncementData();
};

// The poster that announces the promoted unit.
class PromotedChestAvailable : public TweenFrame {
 public:
  Ref<Text> day, TextNameOnTitle, txtDes;
  Ref<SceneObject> hurryUp;
  Ref<UITimeReset> timeRemain;
  Ref<CardPoster> unit;
  Ref<ButtonBase> btnDetail, btnGoToPromoted;

  void SpecialTrigger(Callback<> onCompleted) override;
  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  static int GetRemainTime();  // days, with today

 private:
  void UpdateUI();
  void ShowDetail();
  void GoToPromoted();
};

}  // namespace Vastel
