#pragma once
#include "units/UBase.h"
#include "units/UHealth.h"
#include "units/UStats.h"

namespace Vastel {

// A training dummy that a tactic puts on the board: it only stands there and draws the enemies' attacks.
class DummyBase : public UBase {
 public:
  int Level = 0;

  void Initialize() override;
  void EachFrame() override {}
  void Active() override;
  void SetRank(int rank) override;
  void SetHp(int baseHp, int multi);
  void SetLevel(int level) { Level = level; }

 private:
  void StayOnBoard();
};

class DummyStat : public UStats {
 public:
  int maxValue = 0;  // max HP
  void InitStat() override;
  void SetHp(int baseHp, int hpUp);
};

class DummyHealth : public UHealth {
 public:
  void ForceInit() override;
};

}  // namespace Vastel
