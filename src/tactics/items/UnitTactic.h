#pragma once
#include <memory>

#include "framework/core/Stat.h"
#include "tactics/TacticItemData.h"

namespace Vastel {

class CharacterBase;
class UBase;

std::shared_ptr<StatModifier> TacticBonus(float share);  // ends with the next change of the board
void HealPercent(CharacterBase& fighter, int percent);   // of its max HP
void HurtAllEnemies(int percent);                        // the same

// A tactic that helps the player's units on the board.
class UnitTactic : public TacticItemData {
 public:
  Optional<Particles> effect;  // template, on everyone it helps

 protected:
  virtual std::vector<UBase*> Helped() const;
  virtual void Help(UBase& unit) = 0;
  virtual void HelpAll();
  std::shared_ptr<StatModifier> Bonus() const;  // its value in percent
};

// One that helps who stands in some of the player's rows.
class RowTactic : public UnitTactic {
 public:
  int s_row = 0, e_row = 3;  // 0 is the last one
  void Apply() override;

 protected:
  std::vector<UBase*> Helped() const override;
};

// One that helps at a moment of every wave.
class TimedTactic : public UnitTactic {
 public:
  int time = 10;  // seconds of the fight
  void Apply() override;
};

}  // namespace Vastel
