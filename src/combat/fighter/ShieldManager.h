#pragma once
#include <vector>

#include "combat/fighter/HitInfor.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

class UBase;

// One segment of the row that shows how many hits a shield still swallows.
class ShieldTurnItem : public Component {
 public:
  Ref<Image> icon, childIcon;  // the segment and its lit part
  void UpdateUI(const Sprite& picture);
};

// Swallows a number of hits, then heals its unit.
class ShieldTurnController : public Component {
 public:
  LifeRef<UBase> uBase;
  Optional<SceneObject> barrier;
  std::vector<Ref<ShieldTurnItem>> BlockAttackParent;  // the segments, the end cap last
  Optional<ShieldTurnItem> Item;                       // template
  Optional<Image> Container;                           // frame of the row
  Sprite start, mid;
  int turnCount = 0;  // hits left
  int maxTurn = 0;    // the most it ever had: width of the row
  int hpHeal = 0;

  void Apply(int turn, UBase* unit, int hpHeal);
  void CancelApply();
  bool HitDame();
  bool IsShield() const { return turnCount > 0; }

 private:
  void SpawnBlockAttackParent(int count);
  void SetPosition();
  void ShieldActive();
};

// Swallows a number of hits, without more ado.
class ShieldTechCore : public Component {
 public:
  int turn = 0;
  void TurnOn(int maxTurn);
  void TurnOff();
  bool HitDamage();
};

// What is seen of a vanguard's barrier.
class ShieldVanguard : public Component {
 public:
  Optional<Particles> shieldEffect;
  void TurnOn();
  void TurnOff();
};

// The shields of a fighter that swallow whole hits. (Damage by amount is the barrier of its health.)
class ShieldManager : public Component {
 public:
  Optional<ShieldTechCore> shieldTechcore;
  Optional<ShieldTurnController> turn;
  Optional<ShieldVanguard> shieldVanguard;

  virtual void Initialize() {}
  virtual void SetUsing(bool status);
  virtual void TurnOnConnect(int turnCount, UBase* unit, int hpHeal);
  virtual void TurnOffConnect();
  virtual bool Apply();  // a hit comes: true when it is swallowed
  virtual void TurnOnShieldTechCore(int life);
  virtual void TurnOffShieldTechCore();
  virtual void Unbinding() { TurnOffShieldTechCore(); }
};

// What one enemy puts around another.
class IEnemiesShield {
 public:
  virtual ~IEnemiesShield() = default;
  virtual bool IgnoreDamage() = 0;
  virtual void ForceDestroy() = 0;
};

// The enemies' kind: at most one shield, given by another enemy.
class EnemiesShield : public ShieldManager {
 public:
  IEnemiesShield* enemiesShield = nullptr;  // takes itself away before it ends
  void SetUsing(bool) override {}
  void TurnOnConnect(int, UBase*, int) override {}
  void TurnOffConnect() override {}
  bool Apply() override;
  void TurnOnShieldTechCore(int) override {}
  void TurnOffShieldTechCore() override {}
  void Unbinding() override { AddInterfaceShield(nullptr); }
  virtual void ResetShield() { enemiesShield = nullptr; }
  void AddInterfaceShield(IEnemiesShield* shield);
};

}  // namespace Vastel
