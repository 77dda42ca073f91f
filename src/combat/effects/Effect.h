#pragma once
#include <string>

#include "engine/core/Callback.h"
#include "framework/core/Countdowner.h"

namespace Vastel {

class CharacterBase;
class ObjectBase;

// What a thing on the board does to a fighter. Two of the same id are the same effect.
class Effect {
 public:
  Effect(CharacterBase* victim, ObjectBase* causer);
  Effect(const Effect&) = delete;
  virtual ~Effect() = default;

  std::string id;
  LifeRef<CharacterBase> victim;
  LifeRef<ObjectBase> causer;

  virtual void EffectTo() = 0;
  virtual void RemoveFrom() = 0;
  virtual void Destroy() = 0;
  virtual void Updating(float deltaTime) = 0;
  bool operator==(const Effect& other) const { return id == other.id; }
};

// One that takes itself back when its time is over, at every update until its owner drops it.
class CountdownEffect : public Effect {
 public:
  CountdownEffect(CharacterBase* victim, ObjectBase* causer, float duration);

  float effectDuration;  // seconds
  CallbackList<> onTimeOut;
  Countdowner effectCountdowner;

  virtual void AddTime(float seconds) { effectCountdowner.Addtime(seconds); }
  virtual void Reset() { effectCountdowner.StartCd(effectDuration); }
  void ListenOnComplete(Callback<> callback) { onTimeOut.Add(std::move(callback)); }
  void Destroy() override { onTimeOut.Clear(); }
  void Updating(float deltaTime) override;
};

}  // namespace Vastel
