#pragma once
#include "framework/frames/TweenFrame.h"

namespace Vastel {

struct ItemStack;

// Explains where an item is earned, and leads there.
class GetMorePopup : public TweenFrame {
 public:
  Ref<Text> txtItemName, txtItemDes;
  Ref<Image> imgItemIcon;
  Ref<ButtonBase> btnGo, btnGoDailyMission, btnGoWeeklyMission, btnTechcoreGoHome;
  Ref<SceneObject> objectContentDefault, objectContentHonorToken, objectContentTechcore;

  void UpdateUI(int itemId, Callback<> onClose = {});  // `onClose` is kept for honor tokens only
  void AddEvent() override;

 private:
  void Close() { Hide(); }
  void Go();
  void GoDailyMission() { GoToMissions(/*daily=*/true); }
  void GoWeeklyMission() { GoToMissions(/*daily=*/false); }
  void GoToMissions(bool daily);
  void GotoZoneReward();
};

// After a refused payment: leads to where the price is found, if the player lacks it and nothing has opened over the
// screen that asked for it.
void OfferWhatIsShort(const ItemStack& price, Frame* screen);

}  // namespace Vastel
