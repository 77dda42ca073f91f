#pragma once
#include "engine/core/Callback.h"
#include "framework/core/Singleton.h"

namespace engine {
class Particles;
}

namespace Vastel {

// The effects that a battle scene shares.
class EffectManager : public SingletonBind<EffectManager> {
 public:
  Optional<Particles> healEffect;      // template
  Optional<Particles> upslot;          // stands in the scene
  Optional<SceneObject> CrytalEffect;  // template of a crystal that flies to the counter

  void WhenStarted() override;
  void PlayEffect(Particles* effect, Callback<> callback);  // calls back when its pictures are gone
  void ShowHealEffect(Vec2 position);
  void ShowEffectUpSlot();

 private:
  Routine IEPlayEffect(float time, Callback<> callback);
};

}  // namespace Vastel
