#pragma once
#include "engine/core/Object.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class BackgroundHitBox;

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
  Ref<BackgroundHitBox> Container;  // its cell
  virtual void Create() { Initialize(); }
  virtual void Active() {}    // the fight begins
  virtual void Deactive() {}  // the wave is over
};

}  // namespace Vastel
