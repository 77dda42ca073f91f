#pragma once
#include "combat/fighter/HitInfor.h"
#include "engine/core/Object.h"
#include "engine/platform/Sound.h"
#include "framework/core/Countdowner.h"

namespace engine {
class ClipPlayer;
class Line;
class Particles;
}  // namespace engine

namespace Vastel {

class ImperialDrone;
class UBase;

// A unit that is followed by drones.
class IDroneImperial {
 public:
  virtual ~IDroneImperial() = default;
  virtual void AppendDrone(ImperialDrone* drone) = 0;
  virtual void DroneBuffBarrier() = 0;
  virtual void ReSortDrone() = 0;
};

// A drone's beam.
class ImperialDroneLink : public Component {
 public:
  float duration = 0.2f;  // seconds
  float maxWidth = 0.1f;
  Optional<Line> line;
  Optional<Particles> effect, muzzle;
  LifeRef<SceneObject> target;

  void Shot();
  virtual void UpdateLine();
  virtual void EndLink();

 private:
  Routine ShowBeam();
  Countdowner durationCd;
};

// A small drone that hovers around its unit and strikes with it.
class ImperialDrone : public Component {
 public:
  Optional<ImperialDroneLink> gun;
  Optional<ClipPlayer> anim;
  SoundClip sound;  // of a shot
  LifeRef<UBase> owner;
  HitInfor hit;
  bool IsDied = false;

  void WhenStarted() override;
  void SetOwner(UBase* unit);
  void Initialized() { IsDied = false; }
  void Active();
  void AttackTarget();
  void Died();

 private:
  void OnAnimEvent(Name clip, Name event);
  void Strike();
};

}  // namespace Vastel
