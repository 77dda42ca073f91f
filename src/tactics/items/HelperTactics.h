#pragma once
#include "tactics/TacticItemData.h"

namespace Vastel {

class BackgroundHitBox;
class CardData;
class DummyBase;
class UBase;

// A tactic that brings somebody to the board. Its value is their rank, counted from 1.
class HelperTactic : public TacticItemData {
 public:
  Optional<Particles> mergeEffect;  // template, when the helper grows

 protected:
  // A free cell, as far in front and in the middle as possible; null when the board is full.
  static BackgroundHitBox* GetBack();
  static bool InTeam(const CardData* card);  // that fights this battle
  static int GetLevel();                     // of a helper: that of the team
  void ShowGrowth(UBase* helper) const;
};

// A training dummy for the enemies to hit.
class Tactic_05 : public HelperTactic {
 public:
  int baseHp = 1500, hpUp = 200;  // at level 0, and more with each level
  Optional<DummyBase> dummy;      // template
  LifeRef<DummyBase> currentDummy;

  void Init() override;
  void Apply() override;
  std::string GetDes() const override;
  std::string GetDesAtPause() const override;
  int GetHp() const;  // of the dummy at the tactic's level

 private:
  void AddDummy();
};

// Lends one of the best units, one that is not in the team.
class Tactic_16 : public HelperTactic {
 public:
  LifeRef<UBase> ssrUnit;
  Ref<CardData> card;       // the unit that is lent
  bool appearable = false;  // in this battle

  void Init() override;
  bool Usable() const override { return appearable && HelperTactic::Usable(); }
  void Apply() override;
  void ReApply(int stack) override;
  void OnSelect() override;
  std::string GetDesAtPause() const override;

 private:
  bool Appearable() const;
  void RandomCardSSR();
  void ForceSetAppearable() { appearable = false; }
  void Action();
  void Lend();
  void FindCard();
  void Settle(UBase* unit);
  void SolveWhenReturnGame();
};

}  // namespace Vastel
