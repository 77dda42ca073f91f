#pragma once
#include "tactics/TacticItemData.h"

namespace Vastel {

class UBase;

// Pays once, a moment after each pick. A run that was saved in between pays when it goes on.
class GiftTactic : public TacticItemData {
 public:
  void Apply() override;
  void ReApply(int stack) override;
  void OnSelect() override { step = 0; }

 protected:
  virtual void Action() = 0;
  void GiveAfter(float seconds, Callback<> gift);
};

// Crystals.
class Tactic_01 : public GiftTactic {
 public:
  Optional<SceneObject> effect;  // template of a flying crystal
  float radius = 160;            // design px: of the circle in which they start
  std::string GetDesAtPause() const override;

 private:
  void Action() override;
  void FlyCrystals();
};

// Raises the rank of random units.
class Tactic_17 : public GiftTactic {
 public:
  Optional<Particles> mergeEffect;  // template
  std::string GetDesAtPause() const override;

 private:
  void Action() override;
  UBase* Choose() const;
  void RankUp();
};

}  // namespace Vastel
