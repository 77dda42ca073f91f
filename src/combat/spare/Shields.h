#pragma once
#include "combat/fighter/ShieldManager.h"

// Spare parts: nothing uses them yet (docs/content.md).

namespace engine {
class Collider;
}

namespace Vastel {

class TransitionAnimation;

// The empire's kind: it counts its hits like the one of the tech core.
class ShieldImperial : public ShieldTechCore {};

// What is seen of a shield that a link gives.
class ShieldConnectable : public Component {
 public:
  CallbackList<> onConnect, onDeconnect;
  void Active() { object->SetActive(true); }
  void Deactive() { object->SetActive(false); }
  void AddActionOnConnect(Callback<> callback) { onConnect.Add(std::move(callback)); }
  void AddActionOnDeconnect(Callback<> callback) { onDeconnect.Add(std::move(callback)); }
};

// A shield that stands in front of somebody.
class Shield : public Component {
 public:
  Optional<Collider> shieldCollider;
  Optional<TransitionAnimation> showAnimation, hideAnimation;
  Optional<Particles> showEffect, hideEffect;
  void WhenStarted() override;
  virtual void TurnOn();
  virtual void TurnOff();
};

// One with hit points of its own.
class UShieldHP : public Shield, public IHitbox {
 public:
  LifeRef<UBase> owner;
  float currentHP = 0;
  void Initialize(UBase* owner, int hp);
  void TakeHit(const HitInfor& hit, Vec2 position) override;
  virtual void OnDied() {}
};

}  // namespace Vastel
