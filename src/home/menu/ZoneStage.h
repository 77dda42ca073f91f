#pragma once
#include <vector>

#include "modes/prepare/ZonePicture.h"

namespace Vastel {

// A zone's picture as a stage, with the player's team in front.
class ZoneStage : public ZonePicture {
 public:
  Ref<Image> head;                  // the darker top of the sky
  Optional<SceneObject> firstZone;  // what only the first zone has: a beam of light and who it catches
  std::vector<Ref<Image>> heroes;
  void WhenCreated() override;
  void Show(const ZoneData& zone) override;
};

}  // namespace Vastel
