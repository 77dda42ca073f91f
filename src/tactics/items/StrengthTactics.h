#pragma once
#include "tactics/items/UnitTactic.h"

namespace Vastel {

// Attack, some time into each wave.
class Tactic_03 : public TimedTactic {
  void Help(UBase& unit) override;
};
// Attack speed, in the same way.
class Tactic_04 : public TimedTactic {
  void Help(UBase& unit) override;
};

// Attack, ability power, attack speed and health, each for a part of the board.
class Tactic_080 : public RowTactic {
  void Help(UBase& unit) override;
};
class Tactic_090 : public RowTactic {
  void Help(UBase& unit) override;
};
class Tactic_010 : public RowTactic {
  void Help(UBase& unit) override;
};
class Tactic_011 : public RowTactic {
  void Help(UBase& unit) override;
};

// Common and rare units grow in everything that counts.
class Tactic_012 : public UnitTactic {
 public:
  bool first = false;  // just picked: it heals, too
  void Apply() override;
  std::string GetDes() const override { return GetDesAtPause(); }
  std::string GetDesAtPause() const override;

 protected:
  std::vector<UBase*> Helped() const override;
  void Help(UBase& unit) override;
  void HelpAll() override;
};

// A little more of all numbers for everyone.
class Tactic_15 : public UnitTactic {
 public:
  void Apply() override;

 protected:
  void Help(UBase& unit) override;
};

// Health for one faction.
class Tactic_38 : public UnitTactic {
 public:
  void Apply() override;

 protected:
  std::vector<UBase*> Helped() const override;
  void Help(UBase& unit) override;
};

}  // namespace Vastel
