#pragma once
#include "engine/content/Content.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class CharacterStatusEffect;
class FBFEffect;
class PEffect;
class TacticBounceBullet;

// The effect templates that all fighters share. Its pools are filled when it is loaded.
class EffectCache : public DataAsset {
 public:
  Optional<FBFEffect> StunEffect;
  Optional<PEffect> Stun;
  Optional<PEffect> PreAbi;     // before a skill
  Optional<SceneObject> Click;  // where the player taps
  Optional<SceneObject> Silent;
  Optional<CharacterStatusEffect> StatusEffect;
  Optional<TacticBounceBullet> Bouncing;

  void WhenLoaded() override;
};

}  // namespace Vastel
