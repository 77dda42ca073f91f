#pragma once
#include "modes/results/ResultPopup.h"

namespace Vastel {

class ConquerorData;
struct ItemClaim;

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
  void UpdateLevel() override;
  void UpdateZoneReward() override;
  void CaculatorExp(bool isTut) override;
  Routine CaculatorZoneReward() override;

 private:
  int GetExp() const;
  void PayLoot();
  void Give(const ItemClaim& claim);
  void GiveRandom(const ItemClaim& claim);
  void AnnounceZone();
  int openZones_ = 0;  // index of the newest zone before this battle was won
};

}  // namespace Vastel
