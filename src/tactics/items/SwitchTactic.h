#pragma once
#include "engine/core/Tween.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"

namespace Vastel {

// A tactic that acts a second after its pick, which has raised its level by then.
class DelayedTactic : public TacticItemData {
 public:
  void Apply() override {
    TacticItemData::Apply();
    After(1, TacticSystem::Instance(), {this, &DelayedTactic::Act});
  }

 protected:
  virtual void Act() = 0;
};

// One that hands its value to the battle's tactics, where fighters and factions read it.
template <void (TacticSystem::*Set)(int)>
class SwitchTactic : public DelayedTactic {
  void Act() override { (TacticSystem::Instance().get()->*Set)(GetValue()); }
};

}  // namespace Vastel
