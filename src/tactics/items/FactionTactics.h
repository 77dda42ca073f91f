#pragma once
#include "engine/draw/Visuals.h"
#include "tactics/items/SwitchTactic.h"

namespace Vastel {

// ---- Modern: stronger rockets, crystals for them, explosions, and rockets with normal attacks.

class Tactic_20 : public SwitchTactic<&TacticSystem::MordenSetRocketMoreDamage> {};
class Tactic_21 : public SwitchTactic<&TacticSystem::ActiveModernCrystal> {};
class Tactic_22 : public SwitchTactic<&TacticSystem::ActiveModernExplosion> {};
class Tactic_23 : public SwitchTactic<&TacticSystem::ActiveModernShotRocketAtNormalAttack> {};

// ---- Future

// Its units attack faster while time stands still.
class Tactic_24 : public DelayedTactic {
 public:
  Optional<Particles> effect;  // template, on each of them at the pick

 private:
  void Act() override;
};

// Its units gain ability power with each time stop.
class Tactic_25 : public DelayedTactic {
 public:
  Optional<Particles> effect;

 private:
  void Act() override;
};

// Enemies lose health while time stands still.
class Tactic_26 : public TacticItemData {
 public:
  void Apply() override;

 private:
  void HurtEnemies();
};

// Its units heal every five seconds.
class Tactic_27 : public TacticItemData {
 public:
  void Apply() override;

 private:
  void HealUnits();
};

// ---- Raider: blasts that weaken, and barriers from the fallen.

class Tactic_29 : public SwitchTactic<&TacticSystem::ActiveRaiderDecreaseDamageEnemy> {};
class Tactic_31 : public SwitchTactic<&TacticSystem::ActiveRaiderBuffBarrierOnDied> {};

// Its units begin each wave with more health and ability power for every enemy that one of them has beaten.
class Tactic_30 : public TacticItemData {
 public:
  std::vector<int> apValue;  // percent for each enemy, by level

  void Apply() override;
  std::string GetDes() const override { return Fmt(GetDesValue1(), GetValue1(), Offered(apValue)); }
  std::string GetDesAtPause() const override { return Fmt(GetDesValue(), GetValue(), Held(apValue)); }

 private:
  void GrowUnits();
};

// ---- Imperial: drones that are inherited, hit harder, take mana, and strengthen their carrier.

class Tactic_32 : public SwitchTactic<&TacticSystem::ActiveDroneCorp> {};
class Tactic_33 : public SwitchTactic<&TacticSystem::ActiveImperialDroneAtk> {};
class Tactic_34 : public SwitchTactic<&TacticSystem::ActiveImperialDroneBurnMpTarget> {};
class Tactic_35 : public SwitchTactic<&TacticSystem::ActiveImperialMoreAtkPerDrone> {};

// ---- Beast

// The rage heals more and makes faster.
class Tactic_36 : public DelayedTactic {
 public:
  std::vector<int> aspdValue;  // percent, by level

  std::string GetDes() const override { return Fmt(GetDesValue1(), GetValue1(), Offered(aspdValue)); }
  std::string GetDesAtPause() const override { return Fmt(GetDesValue(), GetValue(), Held(aspdValue)); }

 private:
  void Act() override { TacticSystem::Instance()->ActiveBeastMoreHpAspd(GetValue(), Held(aspdValue)); }
};

// The rage makes stronger.
class Tactic_37 : public SwitchTactic<&TacticSystem::ActiveBeastMoreAttack> {};

}  // namespace Vastel
