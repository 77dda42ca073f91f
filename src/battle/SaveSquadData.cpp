/*
 * Turns the state of a run into JSON with short keys and back again. Loading clears everything
 * first, then fills in what the document has, with defaults for missing values, and drops units
 * that fail the range checks. The keys in Save2Json and LoadFJson must stay in step, or a saved
 * value comes back as its default.
 */
#include "battle/SaveSquadData.h"

#include <nlohmann/json.hpp>

#include "data/JsonKey.h"
#include "engine/Fields.h"
#include "framework/Constant.h"

namespace Vastel {
namespace {

// The document may come from outside: what stands on no cell is left out.
bool Fits(int id, int rank) { return id >= 0 && id < 100 && rank >= 0 && rank <= Constant::MaxRank; }
bool Fits(const LevelEnemyInfo& unit) {
  // PosX is the row and is checked against MaxY, PosY is the lane and is checked against MaxX.
  return Fits(unit.Id, unit.Rank) && unit.PosX >= 0 && unit.PosX < Constant::MaxY && unit.PosY >= 0 &&
         unit.PosY < Constant::MaxX;
}

}  // namespace

Json SaveSquadData::Save2Json() {
  // An empty object has no "st", so loading it leaves Saved false.
  if (!Saved) return Json::object();
  Json board = Json::array(), tray = Json::array();
  for (const LevelEnemyInfo& u : unit.usingTeam) board.push_back(u.Save2Json());
  for (const UnitInTray& u : unit.teamTray) tray.push_back({{"i", u.Id}, {"r", u.Rank}, {"c", u.TrayIndex}});
  return {
      {"st", true},
      {"i", {{"p1", info.currentWave}, {"p2", info.currentZone}, {"p3", info.currentDiff}, {"p4", info.currentLife}}},
      {"c", {{"p1", card.Card1}, {"p2", card.Card2}, {"p3", card.Card3}}},
      {"u", {{"c1", unit.maxSlot}, {"cn", unit.crystal}, {"i1", board}, {"h1", tray}}},
      {"ab",
       {{"p1", tactic.tactics},
        {"p2", tactic.stack},
        {"p3", tactic.Choice},
        {"q3", tactic.ChoiceFirst},
        {"q4", tactic.BonusUnit},
        {"q5", tactic.Reviveable}}},
  };
}

void SaveSquadData::LoadFJson(const Json& node) {
  ClearSave();
  if (!JK::Exist(node)) return;
  // One stored flag sets both, so a loaded run can be applied at once.
  Saved = Applyale = JK::Get(node, "st", false);

  const Json& i = JK::Get(node, "i");
  info = {JK::Get(i, "p1", 0), JK::Get(i, "p2", 0), JK::Get(i, "p3", 0), JK::Get(i, "p4", 0)};
  const Json& c = JK::Get(node, "c");
  card = {JK::Get(c, "p1", 0), JK::Get(c, "p2", 0), JK::Get(c, "p3", 0)};

  const Json& u = JK::Get(node, "u");
  if (!u.is_null()) {
    // These defaults hold when "u" is there but lacks the value; without "u" the cleared unit data
    // stays.
    unit.maxSlot = JK::Get(u, "c1", 3);
    unit.crystal = JK::Get(u, "cn", 5);
    for (const Json& entry : JK::List(u, "i1")) {
      LevelEnemyInfo onBoard;
      onBoard.LoadJson(entry);
      if (Fits(onBoard)) unit.usingTeam.push_back(onBoard);
    }
    for (const Json& entry : JK::List(u, "h1")) {
      UnitInTray inTray{JK::Get(entry, "i", 0), JK::Get(entry, "r", 0), JK::Get(entry, "c", 0)};
      if (Fits(inTray.Id, inTray.Rank) && inTray.TrayIndex >= 0) unit.teamTray.push_back(inTray);
    }
  }

  const Json& ab = JK::Get(node, "ab");
  tactic.Choice = JK::Get(ab, "p3", false);
  tactic.ChoiceFirst = JK::Get(ab, "q3", false);
  tactic.BonusUnit = JK::Get(ab, "q4", false);
  tactic.Reviveable = JK::Get(ab, "q5", false);
  const Json& taken = JK::List(ab, "p1");
  for (size_t k = 0; k < taken.size(); k++) {
    tactic.tactics.push_back(JK::At(taken, k, 0));
    // Both lists grow together, so an index fits both. Tactics [7, 4] with stacks [2] give stacks
    // [2, 0].
    tactic.stack.push_back(JK::At(JK::List(ab, "p2"), k, 0));
  }
}

// Turning it on sets Saved alone. Turning it off also drops Applyale and the choice, but keeps the
// team and the tactics.
void SaveSquadData::SetSave(bool status) {
  Saved = status;
  if (status) return;
  Applyale = false;
  tactic.Choice = false;
}

void SaveSquadData::ClearSave() {
  ClearTeam();
  tactic.tactics.clear();
  tactic.stack.clear();
}

// Leaves the lists of tactics and stacks as they are; ClearSave empties those too.
void SaveSquadData::ClearTeam() {
  Saved = Applyale = false;
  info = {};
  unit = {};
  card = {};
  tactic.Choice = tactic.ChoiceFirst = tactic.BonusUnit = tactic.Reviveable = false;
}

FIELDS(SaveSquadData, Data)

}  // namespace Vastel
