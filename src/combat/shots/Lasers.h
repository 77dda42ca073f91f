#pragma once
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "combat/fighter/TargetType.h"
#include "engine/core/Object.h"

namespace engine {
class Collider;
class Image;
class Line;
class Particles;
}  // namespace engine

namespace Vastel {

// A beam that grows. Its owner calls a beam step in every frame while it shines.
class Laser : public Component {
 public:
  LifeRef<CharacterBase> eBase;
  Optional<Line> laserLine;
  std::vector<TargetType> layerTarget;  // what can stop it
  float size = 0.2f, percentSize = 1;   // width and its factor
  int maxLength = 20;                   // world units
  float speed = 10;                     // growth a second
  Optional<Particles> hitEffect, muzzleEffect;
  bool showHitEffectEnd = false;  // also where nothing is hit
  LifeRef<CharacterBase> target;
  HitInfor hitInfor;
  float curLength = 0;

  void Beaming(bool isHit) { Beaming(isHit, object->Up()); }
  virtual void Beaming(bool isHit, Vec2 directionShot) = 0;

  void SetEBase(CharacterBase* owner);
  void SetInfor(int damage, HitType type);
  void SetInfor(const HitInfor& hit) { hitInfor = hit; }
  void SetTarget(CharacterBase* victim);
  void SetMaxLength(int length) { maxLength = length; }
  void SetRadiusSize(float value, bool reset) { size = reset ? value : size + value; }
  void SetPercentSize(float value) { percentSize = value < 0 ? 0 : value; }
  void SetAlphaLaser(float alpha);
  void UpdateLength(bool isMax);
  void StartBeam();
  void EndBeam();

 protected:
  void ShowMuzzle();
  void PlayAt(Particles* effect, Vec2 position);
  void DrawTo(Vec2 end);
  // The bodies along the beam, nearest first, and where it meets them.
  struct Met {
    Collider* body;
    Vec2 point;
  };
  const std::vector<Met>& Cast(Vec2 direction) const;
};

// Stops at the first body it meets.
class BasicLaser : public Laser {
 public:
  using Laser::Beaming;
  void Beaming(bool isHit, Vec2 directionShot) override;
  void BeamingAtTarget(bool isHit);  // hurts it as soon as the beam is long enough
};

// Passes through up to eight bodies.
class PierceLaser : public Laser {
 public:
  static constexpr int kVictims = 8;
  using Laser::Beaming;
  void Beaming(bool isHit, Vec2 directionShot) override;
};

// Flashes a stripe along a row or a lane of the board.
class LaserEffect : public Component {
 public:
  Optional<Image> horEffect, verEffect;  // templates
  void Preload();
  void PlayEffect(Vec2 point);
  void PlayHorizontalEffect(Vec2 point);
  void PlayVerticalEffect(Vec2 point);

 private:
  void Flash(const Optional<Image>& stripe, Vec2 position);
};

// A jagged line.
struct LightningBolt {
  Ref<Line> line;
  float segmentLength = 0.5f;       // world units for each jag
  Vec2 randomStrength{0.2f, 0.2f};  // how far they stray
  float startWidth = 0.1f;

  void DrawLightning(Vec2 start, Vec2 end);
  void DrawLightning(const std::vector<Vec2>& corners);
  void Clear();

 private:
  void AddStretch(Vec2 start, Vec2 end);
};

// Lightning between two points.
class LightningLineBolt : public Component {
 public:
  std::vector<LightningBolt> lightningBolts;
  Ref<SceneObject> startPoint, endPoint;
  void SetStartPoint(SceneObject* point) { startPoint = point; }
  void SetEndPoint(SceneObject* point) { endPoint = point; }
  void Draw();
  void Draw(Vec2 start, Vec2 end, bool autoClear);
};

// Lightning that flickers: drawn anew in each frame.
class MiniLightningLine : public Component {
 public:
  Ref<LightningLineBolt> lineBolt;
  void EachFrame() override;
};

// Carries a flickering line along a straight flight.
class LineLightningBullet : public Component {
 public:
  Optional<MiniLightningLine> lightningLine;
  float speed = 0, accelerationSpeed = 0;
  Vec2 direction;
  void Initalize();
  void Shoot(float speed, Vec2 direction, float acceleration);
  void EachStep() override;
};

}  // namespace Vastel
