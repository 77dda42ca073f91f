#pragma once
#include "units/ClassUnits.h"
#include "units/SummonSkill.h"

namespace Vastel {

class U16ChildBase;

// Henna, a hen with a bow.
class U15Base : public RangerUnit {};

// Calls chicks to its side. Later calls heal those that live and replace the others.
class U15Skill : public SummonSkill {
 public:
  Optional<U16ChildBase> childPrefab;
  int numberChild = 1, numberChildLevel5 = 2;
  std::vector<LifeRef<U16ChildBase>> u16s;  // empty entries: dead, or without a free cell

  void Preload() override;
  void OnAttackTypeChange() override { ReachEverywhere(); }
  void Shot() override;
  void Unbinding() override;

 private:
  U16ChildBase* SpawnChild();
};

}  // namespace Vastel
