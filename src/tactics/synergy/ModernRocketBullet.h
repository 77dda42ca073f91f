#pragma once
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

// A rocket of the Modern faction. It flies in a bow to where its target stood at the launch.
class ModernRocketBullet : public Component {
 public:
  Optional<Particles> destroyEffect;  // template
  Ease curve = Ease::InQuad;

  void Shot1(Vec2 target, float time, Callback<> onCompleted, bool left);

 private:
  void Arrive();

  Callback<> onCompleted_;
};

}  // namespace Vastel
