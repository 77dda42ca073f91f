#pragma once

namespace Vastel {

// What a unit's card says about it.
enum class CardRarity { N, R, SR, SSR, None };
enum class Faction { Modern, Future, Raider, Imperial, Steampunk, Cyberpunk, Highborn, Mutation, Space, Beast, None };
enum class CClass {
  Striker,
  Sniper,
  Vanguard,
  Ranger,
  Stealth,
  Medic,
  Saboteur,
  Stationary,
  Scout,
  Energize,
  Commander,
  None
};

}  // namespace Vastel
