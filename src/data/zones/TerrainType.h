#pragma once

namespace Vastel {

// What lies on a cell. A block stands in the way; the others act on whoever stands on them.
enum class TerrainType {
  None,
  Block,
  LandMine,
  WindTile,
  SandTile,
  SpikeTrap,
  MudTile,
  IceTile,
  ElectricTile,
  FlameTile,
  RadiationTile,
  CurseTile
};

}  // namespace Vastel
