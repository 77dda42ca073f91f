#pragma once

#include <memory>

#include "combat/fighter/HitInfor.h"
#include "engine/core/Triggers.h"
#include "framework/core/Countdowner.h"
#include "tactics/environment/TerrainBase.h"

namespace Vastel {

// A block: it owns its cell, so nobody gets through.
class Tr01 : public TerrainBase {
 public:
  Sprite barrierTowerMode;

  void SetIcon() override;
};

// A mine: it goes off once, under whoever comes first.
class Tr02 : public TerrainBase, public TouchListener {
 public:
  HitInfor hitInfo;

  void TouchBegins(Collider& other) override;
};

// A tile that changes a fighter for as long as it stands on it in a fight.
class TouchTile : public TerrainBase, public TouchListener {
 public:
  void Initialize() override;
  void Active() override;
  void Deactive() override;
  void TouchBegins(Collider& other) override;
  void TouchEnds(Collider& other) override;

 protected:
  virtual void Affect(CharacterBase& fighter, bool on) = 0;

  std::shared_ptr<StatModifier> up_ = StatModifier::Make(0, StatModType::PercentAdd);  // as strong as its kind
  std::shared_ptr<StatModifier> down_ = up_->Clone();                                  // the opposite
};

// Wind: attack speed.
class Tr03 : public TouchTile {
 protected:
  void Affect(CharacterBase& fighter, bool on) override;
};

// Sand: enemies and Raiders dodge better, other units worse.
class Tr04 : public TouchTile {
 protected:
  void Affect(CharacterBase& fighter, bool on) override;
};

// Mud: walking speed.
class Tr06 : public TouchTile {
 protected:
  void Affect(CharacterBase& fighter, bool on) override;
};

// Ice: more mana.
class Tr07 : public TouchTile {
 protected:
  void Affect(CharacterBase& fighter, bool on) override;
};

// Spikes: they come up every five seconds and hurt the unit on them.
class Tr05 : public TerrainBase {
 public:
  void EachFrame() override;

 private:
  Countdowner cd;
};

// A curse: every second it drains the unit on it, or feeds the enemy.
class Tr11 : public TerrainBase {
 public:
  void Initialize() override;
  void Active() override { active = true; }
  void Deactive() override { active = false; }
  void EachFrame() override;

 private:
  bool active = false;
  Countdowner cd;
};

}  // namespace Vastel
