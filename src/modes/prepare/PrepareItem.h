#pragma once
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class RewardRow;
class ZonePicture;

// What waits in a zone: its boss and enemies before its landmark, how far the player came, and its loot.
class PrepareItem : public Component {
 public:
  Ref<ZonePicture> zoneBg;
  Ref<Image> bossIcon;
  std::vector<Ref<Image>> eIcon;
  Ref<Text> waveReachText;
  Ref<SceneObject> lockFrame;
  Ref<RewardRow> loot;

  void UpdateUI(int zone);  // on its chosen difficulty
  void UpdateUILoot(int zone, int diff);
};

}  // namespace Vastel
