#pragma once
#include "combat/fighter/HitInfor.h"
#include "engine/core/Callback.h"
#include "engine/core/Object.h"

namespace Vastel {

class CharacterBase;

// What a fighter can still take. All damage and healing ends here.
class CharacterHealth : public Component {
 public:
  Ref<CharacterBase> character;
  int currentHp = 0;                // may be below 0 for a moment while tactics are applied anew: ask IsDied for death
  int currentBarrier = 0;           // taken first, by amount
  bool isFirstHitDam = false;       // the first-hit hook has run in this life
  CallbackList<float> onHpChanged;  // RatioVitality
  CallbackList<float> onBarriered;  // BarrierRatioVitality

  virtual void Preload();
  virtual void Initialize();
  virtual void ForceInit() { Initialize(); }
  virtual void OnHpChanged(float value);
  virtual int GetFinalHp(int hp);  // of a heal, after the weather
  virtual void InvokeEffect(int hp, HitType hitType);

  void ChangeHp(int hp, HitType hitType);
  void ChangePercentHp(float ratio, HitType hitType, bool noti = false);
  void Burn(int ratio, HitType hitType);
  void OnMaxHpPreModify();
  void OnMaxHpAfterModify();
  void ChangeBarrier(int barrier);
  void ChangeMaxBarrier(int barrier);
  void RemoveBarrier();
  void ChangePercentBarrier(float ratio);
  float Ratio() const;
  int GetMaxVitality() const;
  float RatioVitality() const;         // the share of the bar that is HP
  float BarrierRatioVitality() const;  // where the barrier's part of the bar ends
  bool HasBarrier() const { return currentBarrier > 0; }
  void Refresh();  // full again, 0.2 s later
  void AddActionOnHPChanged(Callback<float> callback);
  void RemoveActionOnHPChanged(const Callback<float>& callback) { onHpChanged.Remove(callback); }
  void AddActionOnBarrierChanged(Callback<float> callback);
  void RemoveActionOnBarrierChanged(const Callback<float>& callback) { onBarriered.Remove(callback); }

 private:
  void TellBarrier();
  int preMax = 0;
};

}  // namespace Vastel
