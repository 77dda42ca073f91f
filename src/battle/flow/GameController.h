#pragma once
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "data/ItemClaim.h"
#include "data/zones/WaveInfo.h"
#include "engine/core/Object.h"

namespace Vastel {

class CardData;

// The rules of a battle that differ by mode: its crystals, slots and healing factors, and what it pays.
class GameController : public Component {
 public:
  static constexpr int kMostCrystals = 500;  // that a saved run may restore
  static constexpr int kMostSlots = 9;

  int crystal = 5;
  int maxSlot = 3;                     // units that may stand on the board
  float uhpReduce = 1;                 // factor of the units' healing
  float ehpReduce = 1;                 // of the enemies'
  std::vector<ItemClaim> zoneRewards;  // collected for the result screen
  int refreshCount = 1;                // crystals for the next reroll
  int crytalEndWave = 0;               // crystals that the wave just fought pays

  void WhenStarted() override;
  virtual void InitData();
  virtual void AwakeGame();
  virtual void EndSession();
  virtual void ResetData() {}
  virtual void StartWave() {}
  virtual void EndWave(bool isWin) {}
  virtual bool Rerollable();                            // also pays for the reroll
  virtual bool EnoughCoin(int value);                   // pays nothing; says so where crystals are missing
  virtual std::span<const Ref<CardData>> Team() const;  // whose units are recruited
  virtual bool Healable() { return true; }              // units are whole again after a wave
  virtual int GetBonusCrystal(bool isWin) { return crytalEndWave; }
  virtual void AddCoin(int value);
  virtual void ForceCrystal(int value);
  virtual void AddSlot();
  virtual void AddReward(ItemClaim reward) { zoneRewards.push_back(reward); }
  virtual bool Respawnable() { return true; }  // who died in a wave is there again after it

  // How the mode's battles differ besides; as for one without a zone.
  virtual int Lives() const { return 0; }           // 0: no wave can be lost
  virtual bool Revivable() const { return false; }  // the last life may be bought back
  virtual float FoeStrength() const { return 1; }   // of the zone
  virtual int Zone() const { return 0; }            // whose names and pictures the foes have
  virtual std::optional<GroundColors> Ground() const { return {}; }
  virtual int WaveCrystals(bool isWin) const { return 0; }  // of the wave just fought; asked before a loss costs a life
  virtual bool IsOver() const { return false; }             // no wave is left
  virtual std::string ResultScreen() const { return {}; }  // a popup's class; without one the player comes home at once

  void SetCrytalEndWave(int value) { crytalEndWave = value; }
  void SetUHpReduce(float value) { uhpReduce = value; }
  void SetEHpReduce(float value) { ehpReduce = value; }
  void SetMaxSlot(int value) { maxSlot = value; }
  void Active();
  void GetReward(bool isWin);  // the wave's crystals fly to the counter, then they are paid

 private:
  Routine CollectCrystals(bool isWin);
  void Fly(SceneObject* crystal);
  std::vector<LifeRef<SceneObject>> flying_;
};

}  // namespace Vastel
