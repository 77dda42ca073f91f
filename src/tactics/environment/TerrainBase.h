#pragma once

#include "data/zones/TerrainType.h"
#include "engine/core/Object.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BackgroundHitBox;
class TerrainItemData;

// A thing on the battlefield that is no fighter. It can be the causer of a hit.
class ObjectBase : public Component {
 public:
  bool isInitialized = false;

  virtual void PreloadIngame() {}
  virtual void Initialize() { isInitialized = true; }
  virtual void Destroy() { isInitialized = false; }
};

// A tile that was laid on a cell.
class TerrainBase : public ObjectBase {
 public:
  TerrainType Type = TerrainType::None;
  Ref<BackgroundHitBox> Container;  // its cell
  Optional<Image> Icon;
  Ref<TerrainItemData> Data;

  virtual void Create();
  virtual void SetIcon();
  virtual void Active() {}    // the fight begins
  virtual void Deactive() {}  // the wave is over
};

}  // namespace Vastel
