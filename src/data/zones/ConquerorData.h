#pragma once
#include <vector>

#include "data/zones/ZoneData.h"

namespace Vastel {

// The campaign: its zones, the one that is chosen and the newest one that is open.
class ConquerorData : public Data {
 public:
  std::vector<ZoneData> Zones;  // in play order
  ZoneData* cz = nullptr;       // the chosen one, one of `Zones`
  int CZ = 0;                   // its index
  int UZ = 0;                   // index of the newest open one
  bool IsNewZone = false;       // not announced yet

  void WhenLoaded() override { LoadDefaultData(); }
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
  void LoadDefaultData();

  int CW() const { return cz ? cz->currentWave : 0; }
  int UW() const { return Zones.at(UZ).highestWave; }
  bool Clear(int zone) const { return zone < UZ || (zone == UZ && UW() == Zones.at(UZ).Waves()); }
  bool IsWin() const { return cz && cz->currentWave >= cz->Waves(); }  // every wave of this battle
  void IsZoneTut();                                                    // sets `cz` where it is missing
  void SetCZ();
  void SetCurrentZoneIndex(int zone);
  void SetMaxCurrentZone();  // chooses the newest open one
  void SetCurrentWave(int wave);
  void SetCurrentWave(bool inc);  // the next wave, or none
  ConquerorLevelInfo* GetCurrentLevel();
  void UnlockNextZone();
  bool IsOpenable(int zone, int difficulty) const;
  int GetDefaultDiffMode(int zone) const;  // what a screen offers first
  void ChooseDefaultDiffMode();            // in the chosen zone, for a battle that doesn't ask
  static int GetBasicCrystal(int wave) { return (wave + 1) / 5 + 8; }
  bool CheckRewardUnlockable(int index, ZoneRewardMode mode, int target) const;
  bool ZoneNewNotiale() const;
  bool GetPrefNewNoti(int current) const;
  bool GetNextNewNoti(int current) const;

 private:
  int GetPreWinMax(int zone) const;
  bool HasNewNoti(int from, int before) const;
  void ResolveOldData();
  std::string unknown_;  // the block that a newer version of the game with more zones has saved
};

}  // namespace Vastel
