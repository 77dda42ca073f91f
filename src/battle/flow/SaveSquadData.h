#pragma once
#include <vector>

#include "data/Data.h"
#include "data/zones/WaveInfo.h"
#include "engine/core/Tween.h"

namespace Vastel {

// The campaign battle that runs, kept so that it can go on after the game was closed. There is one from the payment to
// the verdict, and it goes on from the last set-up that was ready.
class SaveSquadData : public Data {
 public:
  struct IngameInfo {
    int currentWave = 0, currentZone = 0, currentDiff = 0, currentLife = 0;
    void ApplyZoneIndex();
    void ApplyWave();
  };
  struct UnitInTray {
    int Id = 0, Rank = 0, TrayIndex = 0;
  };
  // The units of a battle with their places.
  struct UnitSave {
    std::vector<LevelEnemyInfo> usingTeam;  // on the board
    std::vector<UnitInTray> teamTray;
    int maxSlot = 0, crystal = 0;

    void Capture();      // from the battle that runs
    void Apply() const;  // into it
    void LoadUnits(const Json& board, const Json& tray);
    Json SaveBoard() const;
    Json SaveTray() const;
  };
  struct CardSave {
    int Card1 = 0, Card2 = 0, Card3 = 0;  // on offer; 0: none
  };
  struct TacticSave {
    bool Choice = false;       // an offer was open
    bool ChoiceFirst = false;  // one was taken
    bool BonusUnit = false;    // the tech core's units were given
    bool Reviveable = false;   // the revive is used
    std::vector<int> tactics, stack;
    std::vector<int> gifts;  // tactics whose payment was still on its way
  };

  bool Saved = false;
  bool Applyale = false;  // goes into the next campaign battle; only loading sets it
  IngameInfo info;
  UnitSave unit;
  CardSave card;
  TacticSave tactic;
  std::vector<int> counted;  // for the missions, which hear of it at the verdict

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
  TacticSave& Marks();  // `tactic` in the campaign; a blank that nothing keeps in other modes
  void Begin();         // a battle of the chosen zone is paid for
  void SaveTeam();      // the set-up that is ready; nothing during a fight
  void AddRevive();     // to the set-up that is fought once more
  void Resume();        // the zone; ApplyTeam follows with its first wave
  void ApplyTeam();
  bool IsApplying() const { return applying_.Exists(); }  // ApplyTeam takes a moment
  void ClearSave();                                       // it is over
  void LoadDefaultData() { ClearTeam(); }
  void ClearTeam();

 private:
  void ApplyNow();
  void ApplyCards();
  void ApplyTactics();

  Tween applying_;
  TacticSave blank_;
};

}  // namespace Vastel
