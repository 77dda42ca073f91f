#pragma once
#include <memory>
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "combat/fighter/TargetType.h"
#include "engine/core/Object.h"

// Spare parts: nothing uses them yet (docs/content.md).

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
  std::shared_ptr<HitInfor> hitInfor = std::make_shared<HitInfor>();
  float curLength = 0;

  virtual void Beaming(bool isHit) = 0;  // along its up axis
  virtual void Beaming(bool isHit, Vec2 directionShot) = 0;
  virtual void Beaming(bool isHit, CharacterBase* victim) = 0;  // at the one of SetTarget, unless `victim` is missing

  void SetEBase(CharacterBase* owner);
  void SetInfor(int damage, HitType type);
  void SetInfor(int damage, CharacterBase* causer, HitType type);
  void SetInfor(std::shared_ptr<HitInfor> hit) { hitInfor = std::move(hit); }
  static IStats GetStat(int dam, CharacterBase* causer);
  void SetTarget(CharacterBase* victim);
  void SetMaxLength(int length) { maxLength = length; }
  void SetRadiusSize(float value, bool reset) { size = reset ? value : size + value; }
  void SetPercentSize(float value) { percentSize = value < 0 ? 0 : value; }
  float GetRadiusSize() const { return size; }
  void SetAlphaLaser(float alpha);
  void SetAlphaLaser(bool active, float minValue, float maxValue) { SetAlphaLaser(active ? maxValue : minValue); }
  void UpdateLength(bool isMax);
  void StartBeam();
  void EndBeam();

 protected:
  void PlayMuzzleEffect();
  void PlayAt(Particles* effect, Vec2 position);
  void DrawLine(Vec2 end);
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
  void Beaming(bool isHit) override { Shine(isHit, object->Up()); }
  void Beaming(bool isHit, Vec2 directionShot) override;
  void Beaming(bool isHit, CharacterBase* victim) override;  // hurts as soon as the beam is at its full length

 private:
  bool Shine(bool isHit, Vec2 direction);  // true when it shows its hit effect
};

// Passes through up to eight bodies.
class PierceLaser : public Laser {
 public:
  static constexpr int kVictims = 8;
  void Beaming(bool isHit) override { Beaming(isHit, object->Up()); }
  void Beaming(bool isHit, Vec2 directionShot) override;
  void Beaming(bool, CharacterBase*) override {}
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
  void Flash(const Optional<Image>& stripe, Vec2 position, Vec2 scale);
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
  void SetActive(bool shown);
  void SetStartWidthMultiple(float factor);

 private:
  void AddStretch(Vec2 start, Vec2 end);
  float widthFactor = 1;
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
  std::vector<Ref<SceneObject>> lightningCircles;
  Optional<MiniLightningLine> lightningLine;
  float speed = 0, accelerationSpeed = 0;
  Vec2 direction;
  void Initalize();
  void Shoot(float speed, Vec2 direction, float acceleration);
  void EachStep() override;
};

}  // namespace Vastel
