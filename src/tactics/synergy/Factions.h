#pragma once
#include "combat/fighter/HitInfor.h"
#include "tactics/synergy/SynergyData.h"

namespace Vastel {

class BackgroundHitBox;
class UBase;

// What one faction's synergy does in a battle, by a record that outlives it.
template <class Record>
class FactionBase : public Component {
 public:
  const Record* model = nullptr;
  int current = -1;  // its tier in this battle, -1: none

  void InitData(const Record& record) {
    model = &record;
    current = record.currentStack;
  }
};

// Fires barrages of rockets and counts them for the tactic that pays for them.
class FactionMorden : public FactionBase<SynergyModernData> {
 public:
  int crytalCount = 0;  // rockets that are not paid yet

  void Apply(UBase* unit, CharacterBase* target);
  int GetCrystal();  // takes the rockets that it pays for

 private:
  using Targets = std::array<LifeRef<CharacterBase>, 12>;  // of the first rockets; further ones go to the last

  static Targets DrawTargets(int rockets);
  Routine Barrage(LifeRef<UBase> unit);
  void Hit(CharacterBase* target);

  HitInfor hit_, hitExplosion_;  // of the latest barrage; they hold for all rockets in the air
};

// Stops the time for all but its own units.
class FactionFuture : public FactionBase<SynergyFutureData> {
 public:
  void Apply();  // after a wait

 private:
  void StopTime();
  Routine WhileTimeStands();
  void TimeGoesOn();

  std::shared_ptr<StatModifier> tacticAspd_ = StatModifier::Make(0, StatModType::PercentAdd);
  std::shared_ptr<StatModifier> tacticAp_ = StatModifier::Make(0, StatModType::PercentAdd);
};

// Blasts the enemies around a unit that falls.
class FactionRaider : public FactionBase<SynergyRaiderData> {
 public:
  void Apply(UBase* owner);

 private:
  void Weaken(const BackgroundHitBox& cell);
};

// Gives a carrier its drones.
class FactionImperial : public FactionBase<SynergyImperialData> {
 public:
  void Apply(UBase* owner);
};

// Enrages a wounded unit.
class FactionBeast : public FactionBase<SynergyBeastData> {
 public:
  void Apply(UBase* owner);

 private:
  Routine Strengthen(LifeRef<UBase> owner);

  std::shared_ptr<StatModifier> attackStat_ = StatModifier::Make(0, StatModType::PercentAdd);
};

}  // namespace Vastel
