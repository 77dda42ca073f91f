#pragma once
#include <vector>

#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

struct ZoneData;

// A zone as a stage of paper layers: sky, sun, landmark and two hills, with the player's team in front.
class ZoneStage : public Component {
 public:
  Ref<Image> sky, head, dots, sun, land, hillBack, hillFront;
  Optional<SceneObject> firstZone;  // what only the first zone has: a beam of light and who it catches
  std::vector<Ref<Image>> heroes;
  void WhenCreated() override;
  void Show(const ZoneData& zone);
};

}  // namespace Vastel
