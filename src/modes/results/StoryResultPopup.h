#pragma once
#include "modes/results/ResultPopup.h"

namespace Vastel {

class ConquerorData;

// The end of a campaign battle. It pays for every wave that was won, and announces a new zone.
class StoryResultPopup : public ResultPopup {
 public:
  Ref<ConquerorData> model;
  Ref<SceneObject> newZone;
  Ref<Image> newZoneIcon;
  Ref<Text> newZoneName;

  void SetStatus(bool won) override;
  void UpdateUI(bool status) override;

 protected:
  void CaculatorExp(bool isTut) override;
  void CaculatorCoin(bool isTut) override;
  void UpdateZoneReward() override;

 private:
  void AnnounceZone();
  int openZones_ = 0;  // index of the newest zone before this battle was won
};

}  // namespace Vastel
