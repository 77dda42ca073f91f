#pragma once
#include <memory>

#include "tactics/synergy/ImperialDrone.h"
#include "units/UBase.h"

namespace Vastel {

struct StatModifier;

// A unit that drones follow while the Imperials stand together. They strike whenever it does, and a tactic lets another
// carrier inherit them.
class DroneCarrier : public UBase, public IDroneImperial {
 public:
  Optional<SceneObject> droneContainer;
  std::vector<Ref<ImperialDrone>> drones;  // in the order of their formation
  std::shared_ptr<StatModifier> atkPerDrone;

  void Active() override;
  void OnNormalAttack() override;
  void Died() override;
  void Unbinding() override;
  void AppendDrone(ImperialDrone* drone) override;
  void DroneBuffBarrier() override;
  void ReSortDrone() override;
  void GenDrone();  // puts them in their formation at once
  void DroneAttack();
  void DroneStop();

 private:
  void RefreshAttackBonus();
  bool PassDronesOn();
};

}  // namespace Vastel
