/*
 * Keeps the campaign's zones, with CZ as the chosen one, UZ as the newest open one and cz as a
 * pointer to the chosen record. Wave changes go to cz; a win goes through UnlockNextZone, which
 * may open a difficulty and a zone. The screens ask which difficulties, rewards and notices are
 * open, answered from each zone and the wins of the one before it. Loading clamps the indices to
 * the zones at hand, and saving carries along entries for zones beyond them.
 */
#include "data/zones/ConquerorData.h"

#include <nlohmann/json.hpp>

#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/TutorialRS.h"
#include "engine/content/Fields.h"
#include "online/RemoteSystem.h"

namespace Vastel {

FIELDS(ConquerorData, Data, Zones)

void ConquerorData::LoadDefaultData() {
  SetKey("ConquerorData");
  IsNewZone = false;
  CZ = UZ = 0;
  unknown_.clear();
  for (ZoneData& zone : Zones) zone.LoadData(nullptr);
  SetCZ();
}

// ---- Which zone

void ConquerorData::IsZoneTut() {
  // Makes sure cz is set before it is used; it stays null when there are no zones.
  if (!cz) SetCZ();
}

// cz points into Zones, so it must be set again whenever CZ changes or the vector is rebuilt.
void ConquerorData::SetCZ() { cz = Zones.empty() ? nullptr : &Zones.at(CZ); }

void ConquerorData::SetCurrentZoneIndex(int zone) {
  if (zone < 0 || zone > UZ) return;
  CZ = zone;
  SetCZ();
}

void ConquerorData::SetMaxCurrentZone() {
  // The inner maximum keeps UZ at 0 when Zones is empty.
  UZ = std::min(UZ, std::max(static_cast<int>(Zones.size()) - 1, 0));
  SetCurrentZoneIndex(UZ);
}

void ConquerorData::SetCurrentWave(int wave) {
  IsZoneTut();
  if (cz) cz->SetCurrentWave(wave, /*noHigh=*/false);
}

void ConquerorData::SetCurrentWave(bool inc) {
  IsZoneTut();
  if (cz) cz->SetCurrentWave(inc);
}

ConquerorLevelInfo* ConquerorData::GetCurrentLevel() {
  IsZoneTut();
  return cz ? cz->CurrentLevel() : nullptr;
}

// A won battle opens the zone's next difficulty, and on the newest zone the next zone.
void ConquerorData::UnlockNextZone() {
  Zones.at(CZ).OpenNextDiffMode();
  int last = static_cast<int>(Zones.size()) - 1;
  // Replaying an older zone, or winning the last one, opens no further zone.
  if (CZ != UZ || UZ >= last) return;
  // Has to run before UZ rises, as it reports the zone just won.
  if (RemoteSystem::Initialized()) RemoteSystem::Instance()->power.UploadPower(0, UZ, Zones.at(UZ).cDiffMode - 1);
  IsNewZone = true;
  UZ++;
  Zones.at(UZ).SetCurrentDiffMode(0);
  Zones.at(UZ).notiEasy = true;
  // UZ is already raised here, so these are the third, fifth and seventh zones.
  if (UZ == 2 || UZ == 4 || UZ == 6) GameRS::Ins()->Tut->Rateable = true;
}

// ---- What the screens ask

// Before the first zone everything counts as won.
int ConquerorData::GetPreWinMax(int zone) const { return zone == 0 ? 5 : Zones.at(zone - 1).winMax; }

bool ConquerorData::IsOpenable(int zone, int difficulty) const {
  // The order must match the difficulty numbers 0 to 2; `at` throws for any other.
  constexpr std::array kTests{&ZoneData::EasyOpenable, &ZoneData::NormalOpenable, &ZoneData::HardOpenable};
  return (Zones.at(zone).*kTests.at(difficulty))(GetPreWinMax(zone), zone <= UZ);
}

// The highest one that is open, unless the zone before was not won on it yet.
int ConquerorData::GetDefaultDiffMode(int zone) const {
  const ZoneData& shown = Zones.at(zone);
  // Counts as 1 in the subtraction. With uDiffMode 1 and winMax below 3, a zone before with winMax
  // 1 gives 0, and one with winMax 2 leaves 1.
  const bool ahead = shown.winMax < 3 && GetPreWinMax(zone) <= shown.uDiffMode;
  return std::max(shown.uDiffMode - ahead, 0);
}

// A win may have chosen the zone's next difficulty before the zone ahead of it was won on that one.
void ConquerorData::ChooseDefaultDiffMode() { Zones.at(CZ).SetCurrentDiffMode(GetDefaultDiffMode(CZ)); }

bool ConquerorData::CheckRewardUnlockable(int index, ZoneRewardMode mode, int target) const {
  const ZoneData& zone = Zones.at(index);
  return index <= UZ && zone.uDiffMode >= static_cast<int>(mode) && zone.GetHighestWave(mode) >= target;
}

bool ConquerorData::HasNewNoti(int from, int before) const {
  // `before` is left out: 2 and 5 check zones 2, 3 and 4.
  for (int i = std::max(from, 0); i < before; i++) {
    const ZoneData& zone = Zones.at(i);
    const bool isNew[] = {zone.notiEasy, zone.notiNormal, zone.notiHard};
    // A notice counts only if its difficulty can be opened too.
    for (int difficulty = 0; difficulty < std::ssize(isNew); difficulty++)
      if (isNew[difficulty] && IsOpenable(i, difficulty)) return true;
  }
  return false;
}

bool ConquerorData::ZoneNewNotiale() const { return HasNewNoti(0, UZ + 1); }
bool ConquerorData::GetPrefNewNoti(int current) const { return HasNewNoti(0, current); }
bool ConquerorData::GetNextNewNoti(int current) const { return HasNewNoti(current + 1, UZ); }

// ---- The save document

void ConquerorData::LoadFJson(const Json& node) {
  LoadDefaultData();
  if (!JK::Exist(node) || Zones.empty()) return;
  // UZ comes first because CZ is clamped to it. The check above makes sure that the upper bound
  // isn't negative.
  UZ = std::clamp(JK::Get(node, "uz", 0), 0, static_cast<int>(Zones.size()) - 1);
  CZ = std::clamp(JK::Get(node, "cz", 0), 0, UZ);
  IsNewZone = JK::Get(node, "n", false);
  SetCZ();
  const Json &waves = JK::List(node, "c"), &highest = JK::List(node, "hw"), &zones = JK::List(node, "lv");
  for (size_t i = 0; i < std::min(waves.size(), Zones.size()); i++) {
    // A zone without an entry in "lv" loads from a null document.
    Zones.at(i).LoadData(i < zones.size() ? zones[i] : Json());
    Zones.at(i).SetCurrentWave(JK::At(waves, i, 0), /*noHigh=*/true);
    Zones.at(i).SetHighestWave(std::max(JK::At(highest, i, 0), 0), /*forceEasy=*/true);
    Zones.at(i).UnlockModeOldUserData();
  }
  // A save with more zones than exist here is kept whole as text, so that Save2Json can give the
  // surplus back.
  if (waves.size() <= Zones.size()) ResolveOldData();
  else unknown_ = node.dump();
}

// The newest zone was won, but the next one did not open yet.
void ConquerorData::ResolveOldData() {
  if (UZ + 1 < static_cast<int>(Zones.size()) && Zones.at(UZ).IsClear()) UZ++;
}

Json ConquerorData::Save2Json() {
  Json waves = Json::array(), highest = Json::array(), zones = Json::array();
  // The three lists run in step with Zones, so reordering the zones would hand progress to the
  // wrong one.
  for (const ZoneData& zone : Zones) {
    waves.push_back(zone.currentWave);
    highest.push_back(zone.highestWave);
    zones.push_back(zone.SaveData());
  }
  const Json newer = JK::Parse(unknown_);
  // Loading clamped UZ, so the higher saved number is kept: with five zones UZ is at most 4, yet a
  // saved 6 is written again.
  const int newest = std::max(UZ, JK::Get(newer, "uz", 0));
  Json block = {{"uz", newest}, {"cz", CZ}, {"c", waves}, {"hw", highest}, {"lv", zones}, {"n", IsNewZone}};
  // With five zones and seven saved entries, 5 and 6 are copied over, while the first five come
  // from the current state.
  for (const char* list : {"c", "hw", "lv"})
    for (size_t i = Zones.size(); i < JK::List(newer, list).size(); i++) block[list].push_back(newer[list][i]);
  return block;
}

}  // namespace Vastel
