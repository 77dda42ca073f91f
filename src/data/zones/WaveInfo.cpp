/*
 * Turns fighter placements to and from JSON under short keys, with 0 as the fallback for each
 * number, and names the fields of the placement, tile and colour records.
 */
#include "data/zones/WaveInfo.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/content/Fields.h"

namespace Vastel {

Json LevelEnemyInfo::Save2Json() const { return {{"i", Id}, {"r", Rank}, {"i1", PosX}, {"i2", PosY}}; }

void LevelEnemyInfo::LoadJson(const Json& node) {
  Id = JK::Get(node, "i", 0);
  Rank = JK::Get(node, "r", 0);
  PosX = JK::Get(node, "i1", 0);
  PosY = JK::Get(node, "i2", 0);
}

RECORD(LevelEnemyInfo, Id, Rank, PosX, PosY)
RECORD(TerrainWaveInfo, Id, PosX, PosY)
RECORD(GroundColors, night, moon, day)

}  // namespace Vastel
