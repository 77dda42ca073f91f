#pragma once

#include <string>
#include <vector>

#include "data/ItemClaim.h"
#include "framework/frames/RewardPopups.h"
#include "framework/frames/TweenFrame.h"
#include "framework/widgets/ButtonBase.h"
#include "progression/UnitPortrait.h"

namespace Vastel {

// What a calendar says about one day.
struct CalendarDay {
  enum class State { Coming, Due, Taken, Missed };

  std::string name;
  ItemClaim reward;
  State state = State::Coming;
};

// The cell of such a day.
class CalendarDayView : public ItemView<CalendarDay> {
 public:
  Ref<Text> dayText;
  Ref<RewardItem> cell;
  Ref<SceneObject> tick;
  Optional<UnitPortrait> hero;  // of a day that brings a unit

  void UpdateUI() override;
};

// What both calendars have: a line that says whether something waits, and the button that takes it.
class CalendarPopup : public TweenFrame {
 public:
  Ref<Text> des, tomorrow;  // the second one in the button's place, while nothing waits
  Ref<ButtonBase> claimButton;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;

 protected:
  virtual bool Claim() = 0;
  virtual void UpdateUI() = 0;
  void Say(bool claimable, const std::string& text);

 private:
  void OnClaim();
};

// The first seven days.
class Daily7dPopup : public CalendarPopup {
 public:
  std::vector<Ref<CalendarDayView>> days;

  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  bool Claim() override;
  void UpdateUI() override;
};

// The sheet of this month.
class Daily28dPopup : public CalendarPopup, public ListRows<CalendarDay, CalendarDayView> {
 public:
  Ref<Text> packName;
  Ref<Text> today, month;  // on the torn-off leaf
  Ref<RewardItem> todaysReward;

  void OnHide(Callback<> onCompleted, bool instant) override;

 protected:
  bool Claim() override;
  void UpdateUI() override;
};

}  // namespace Vastel
