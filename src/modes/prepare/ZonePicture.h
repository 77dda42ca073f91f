#pragma once
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

struct ZoneData;

// A zone as paper layers in its colours: sky, sun, landmark and two hills.
class ZonePicture : public Component {
 public:
  Ref<Image> sky, dots, sun, land, hillBack, hillFront;
  virtual void Show(const ZoneData& zone);
};

}  // namespace Vastel
