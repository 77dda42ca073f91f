#pragma once
#include "tactics/TacticItemData.h"

namespace Vastel {

class UBase;

// Crystals, paid at once.
class Tactic_01 : public TacticItemData {
 public:
  Optional<SceneObject> effect;  // template of a flying crystal
  float radius = 160;            // design px: of the circle in which they start
  void Apply() override;
  void ReApply(int stack) override { Restore(stack); }
  void OnSelect() override { step = 0; }
  std::string GetDesAtPause() const override;

 private:
  void FlyCrystals();
};

// Raises the rank of random units, at once.
class Tactic_17 : public TacticItemData {
 public:
  Optional<Particles> mergeEffect;  // template
  void Apply() override;
  void ReApply(int stack) override { Restore(stack); }
  void OnSelect() override { step = 0; }
  std::string GetDesAtPause() const override;

 private:
  void Action();
  UBase* Choose() const;
  void RankUp();
};

}  // namespace Vastel
