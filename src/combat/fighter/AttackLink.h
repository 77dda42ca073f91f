#pragma once
#include "combat/fighter/AttackComponent.h"

namespace engine {
class Line;
class Particles;
}  // namespace engine

namespace Vastel {

// A beam that ties a fighter to its target: one hit with attack damage at once, then ticks of ability damage while it
// lasts. The base is UAttackComponent or EAttackComponent; AttackLink.cpp builds it for both.
template <class Base>
class AttackLink : public Base {
 public:
  HitType hitType = HitType::Skill;
  float percentDamage = 1;
  float duration = 1, deltaShot = 0.5f;  // seconds: of the beam, between two ticks
  float maxWidth = 0.2f;
  float speed = 20;                    // growth in world units a second
  Optional<Line> line;                 // its points lie in the world
  Optional<Particles> effect, muzzle;  // at the target, at the fighter
  bool appearing = false;
  HitInfor hit;
  Countdowner durationCd, deltaShotCd;

  void EndAttack() override;
  void Unbinding() override;
  void Shot() override;
  void OnStartPlayAnim() override;
  virtual void SetHitInfo();
  virtual void TakeHit();
  virtual void DeltaShot();
  virtual void PlayEffect();
  virtual void UpdateLine();  // draws it to the target
  virtual void EndLink();
  virtual Routine IELink();  // the beam grows until it reaches the target
  void PlayLine();

 protected:
  virtual CharacterBase* FarEnd() const { return this->character->Target; }
  virtual bool Lasts() const;
  virtual void PlayTickSound();
  void DrawLine(float length);  // towards the far end, at most up to it
  void Arrive();                // the beam reached it
  void Hide();

 private:
  Routine IEAttack();
};

}  // namespace Vastel
