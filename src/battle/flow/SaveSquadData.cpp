/*
 * Carries a campaign run over a restart. SaveTeam copies the battle into plain values between
 * waves, and Save2Json and LoadFJson turn these into a document and back. After loading, Resume
 * sets the zone, and ApplyTeam puts the team, counters, cards and tactics back into the new battle
 * after a short delay. Saved says that there is a run, while Applyale says that it was loaded and
 * still waits to be put back, which happens once.
 */
#include "battle/flow/SaveSquadData.h"

#include <nlohmann/json.hpp>

#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameCounter.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/DataLinks.h"
#include "data/GameRS.h"
#include "data/JsonKey.h"
#include "data/PrefabRS.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "data/TutorialRS.h"
#include "data/zones/ConquerorData.h"
#include "data/zones/TerrainType.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"
#include "framework/frames/HUDManager.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/environment/TerrainBase.h"
#include "units/UBase.h"

namespace Vastel {
namespace {

// The document may come from outside: what stands on no cell is left out.
bool Fits(int id, int rank) { return id >= 0 && id < 100 && rank >= 0 && rank <= Constant::MaxRank; }
// Both positions start at 0 and must stay below their limit, whereas the highest rank is itself
// allowed. Apply looks up its cell with these numbers and tests them no more.
bool Fits(const LevelEnemyInfo& unit) {
  return Fits(unit.Id, unit.Rank) && unit.PosX >= 0 && unit.PosX < Constant::MaxY && unit.PosY >= 0 &&
         unit.PosY < Constant::MaxX;
}

}  // namespace

Json SaveSquadData::UnitSave::SaveBoard() const {
  Json board = Json::array();
  for (const LevelEnemyInfo& u : usingTeam) board.push_back(u.Save2Json());
  return board;
}

Json SaveSquadData::UnitSave::SaveTray() const {
  Json tray = Json::array();
  for (const UnitInTray& u : teamTray) tray.push_back({{"i", u.Id}, {"r", u.Rank}, {"c", u.TrayIndex}});
  return tray;
}

// Adds to the lists without emptying them, so the caller clears first, as LoadFJson does. A
// missing number reads as 0: a tray entry without "c" goes to slot 0.
void SaveSquadData::UnitSave::LoadUnits(const Json& board, const Json& tray) {
  for (const Json& entry : board) {
    LevelEnemyInfo onBoard;
    onBoard.LoadJson(entry);
    if (Fits(onBoard)) usingTeam.push_back(onBoard);
  }
  for (const Json& entry : tray) {
    UnitInTray inTray{JK::Get(entry, "i", 0), JK::Get(entry, "r", 0), JK::Get(entry, "c", 0)};
    if (Fits(inTray.Id, inTray.Rank) && inTray.TrayIndex >= 0) teamTray.push_back(inTray);
  }
}

Json SaveSquadData::Save2Json() {
  // A run that is not there becomes an empty object, in which LoadFJson finds no "st" and so
  // leaves Saved false.
  if (!Saved) return Json::object();
  Json node = {
      {"st", true},
      {"i", {{"p1", info.currentWave}, {"p2", info.currentZone}, {"p3", info.currentDiff}, {"p4", info.currentLife}}},
      {"c", {{"p1", card.Card1}, {"p2", card.Card2}, {"p3", card.Card3}}},
      {"u", {{"c1", unit.maxSlot}, {"cn", unit.crystal}, {"i1", unit.SaveBoard()}, {"h1", unit.SaveTray()}}},
      {"ab",
       {{"p1", tactic.tactics},
        {"p2", tactic.stack},
        {"p3", tactic.Choice},
        {"q3", tactic.ChoiceFirst},
        {"q4", tactic.BonusUnit},
        {"q5", tactic.Reviveable}}},
      {"n", counted},
  };
  // Written only when there are gifts; LoadFJson takes a missing "g" for none.
  if (!tactic.gifts.empty()) node["g"] = tactic.gifts;
  return node;
}

void SaveSquadData::LoadFJson(const Json& node) {
  // Comes before the test, so that a missing document also leaves an empty save and not the values
  // from before.
  ClearSave();
  if (!JK::Exist(node)) return;
  Saved = Applyale = JK::Get(node, "st", false);

  const Json& i = JK::Get(node, "i");
  info = {JK::Get(i, "p1", 0), JK::Get(i, "p2", 0), JK::Get(i, "p3", 0), JK::Get(i, "p4", 0)};
  const Json& c = JK::Get(node, "c");
  card = {JK::Get(c, "p1", 0), JK::Get(c, "p2", 0), JK::Get(c, "p3", 0)};

  const Json& u = JK::Get(node, "u");
  // Without this node the team stays as cleared. The defaults of 3 slots and 5 crystals count only
  // when the node is there but lacks the number.
  if (!u.is_null()) {
    unit.maxSlot = JK::Get(u, "c1", 3);
    unit.crystal = JK::Get(u, "cn", 5);
    unit.LoadUnits(JK::List(u, "i1"), JK::List(u, "h1"));
  }

  const Json& ab = JK::Get(node, "ab");
  tactic.Choice = JK::Get(ab, "p3", false);
  tactic.ChoiceFirst = JK::Get(ab, "q3", false);
  tactic.BonusUnit = JK::Get(ab, "q4", false);
  tactic.Reviveable = JK::Get(ab, "q5", false);
  const Json& taken = JK::List(ab, "p1");
  for (size_t k = 0; k < taken.size(); k++) {
    tactic.tactics.push_back(JK::At(taken, k, 0));
    // One value for each tactic, 0 if the document has none, so that both lists stay equally long
    // and index k means the same tactic in each.
    tactic.stack.push_back(JK::At(JK::List(ab, "p2"), k, 0));
  }
  const Json& n = JK::List(node, "n");
  for (size_t k = 0; k < n.size(); k++) counted.push_back(JK::At(n, k, 0));
  const Json& g = JK::List(node, "g");
  for (size_t k = 0; k < g.size(); k++) tactic.gifts.push_back(JK::At(g, k, 0));
}

void SaveSquadData::ClearSave() {
  ClearTeam();
  tactic.tactics.clear();
  tactic.stack.clear();
  tactic.gifts.clear();
}

// Resets the marks of the tactics but keeps the lists of those taken. ClearSave empties these as
// well.
void SaveSquadData::ClearTeam() {
  Saved = Applyale = false;
  info = {};
  unit = {};
  card = {};
  counted.clear();
  tactic.Choice = tactic.ChoiceFirst = tactic.BonusUnit = tactic.Reviveable = false;
}

FIELDS(SaveSquadData, Data)

// ---- The battle's side: what it gives, and takes back after a restart

namespace {

// Other modes, and a player still in the tutorial, neither write a run nor get one back.
bool IsCampaign() { return RM::Instance()->mode == GameMode::Story && GameRS::Ins()->Tut->IsTutGameDone; }

int CardOn(const SetupBoard& board, size_t place) {
  // An empty or missing place is saved as 0.
  return place < board.cards.size() && board.cards[place]->data ? board.cards[place]->data->uId : 0;
}

// Null when the unit has no template.
UBase* Restore(int id, int rank, bool onBoard) {
  // The position is only a start: the caller sets the unit on its cell or its tray slot. Null also
  // comes back while spawning is blocked.
  UBase* unit = GameSpawn::Instance()->SpawnUnit(RM::Instance()->PrefabRS->GetU(id), {});
  if (!unit) return nullptr;
  unit->SetRank(rank);
  unit->SetFake(false, 0);
  unit->SetUsing(onBoard);
  return unit;
}

void RemoveTile(BackgroundHitBox* cell) {
  const auto& tiles = GameSpawn::Instance()->trs;
  auto tile = std::ranges::find_if(tiles, [cell](TerrainBase* each) { return each && each->Container == cell; });
  if (tile != tiles.end()) GameSpawn::Instance()->DespawnTerrain(*tile);
  // Set even if no tile was found, so the cell never keeps a type without its tile.
  cell->terrainType = TerrainType::None;
}

}  // namespace

void SaveSquadData::UnitSave::Capture() {
  // The whole struct is replaced below, which also empties the two lists before they are filled.
  const GameController* controller = GameManager::Instance()->controller;
  *this = {{}, {}, controller->maxSlot, controller->crystal};
  for (const auto& u : GameSpawn::Instance()->units)
    if (u && u->isUsing && !u->IsNoninteractive)
      usingTeam.push_back({u->UId, u->Rank, u->hitboxBase->PositionX, u->hitboxBase->PositionY});
  // Waiting units are read from the slots and not from the list of units, because the number of
  // the slot is needed to put them back in the same place.
  if (TrayManager::Initialized())
    for (const auto& slot : TrayManager::Instance()->trays)
      if (UBase* waiting = slot->target) teamTray.push_back({waiting->UId, waiting->Rank, slot->Index});
}

SaveSquadData::TacticSave& SaveSquadData::Marks() {
  // Blanked on each call, so outside of the story a caller may set marks as usual, but they are
  // gone the next time and never reach the save.
  blank_ = {};
  return RM::Instance()->mode == GameMode::Story ? tactic : blank_;
}

void SaveSquadData::Begin() {
  ClearSave();
  Saved = true;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // Wave and life are not named and start at their defaults. Applyale stays false after ClearSave,
  // so ApplyTeam leaves a new run alone.
  info = {.currentZone = campaign->CZ, .currentDiff = campaign->cz->cDiffMode};
}

void SaveSquadData::SaveTeam() {
  // Scrollable() holds only between waves, when the units are back from the fight and their
  // positions are those the player chose.
  if (!IsCampaign() || !GameManager::Instance()->Scrollable()) return;
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  Saved = true;
  info = {campaign->cz->currentWave, campaign->CZ, campaign->cz->cDiffMode, GameSpawn::Instance()->ship->life};

  unit.Capture();
  counted = GameCounter::Instance()->Save();

  // Without the screen the cards and tactics keep the values of the last save.
  if (GamePlayUI* screen = GamePlayUI::Current()) {
    card = {CardOn(*screen->setup, 0), CardOn(*screen->setup, 1), CardOn(*screen->setup, 2)};
    tactic.tactics.clear();
    tactic.stack.clear();
    tactic.gifts.clear();
    for (const auto& taken : TacticSystem::Instance()->tacticUsing) {
      tactic.tactics.push_back(taken->Id);
      tactic.stack.push_back(taken->curStack);
      if (taken->isGiving) tactic.gifts.push_back(taken->Id);
    }
  }
  SaveNow();
}

// Changes the last save and not the battle: the team stays as it was set up before the lost wave.
// With 12 crystals saved and a bonus of 5, the run goes on with 17.
void SaveSquadData::AddRevive() {
  const GameManager* battle = GameManager::Instance();
  info.currentLife = battle->GameSpawn->ship->life;
  unit.crystal += battle->controller->GetBonusCrystal(/*isWin=*/false);
  // Despite its name, true means that the revive is used up: ApplyTactics copies it into Revived.
  tactic.Reviveable = true;
}

// A battle that was closed before its first set-up begins anew.
void SaveSquadData::Resume() {
  // Before Begin, which reads zone and difficulty from the campaign: a run begun anew thus stays
  // in the zone that was saved.
  info.ApplyZoneIndex();
  if (unit.maxSlot == 0) Begin();
}

void SaveSquadData::IngameInfo::ApplyZoneIndex() {
  ConquerorData* campaign = GameRS::Ins()->Conqueror;
  // The order matters: the index is set, SetCZ() follows, and only then is cz used for the
  // difficulty and the preload.
  campaign->SetCurrentZoneIndex(currentZone);
  campaign->SetCZ();
  // Kept within what the zone allows: a saved 4 with uDiffMode at 2 becomes 2.
  campaign->cz->SetCurrentDiffMode(std::clamp(currentDiff, 0, campaign->cz->uDiffMode));
  GameRS::Ins()->Preload->PreloadIngame();
}

// Works on the current zone as it stands, so ApplyZoneIndex has to come first.
void SaveSquadData::IngameInfo::ApplyWave() {
  ZoneData* zone = GameRS::Ins()->Conqueror->cz;
  zone->SetCurrentWave(currentWave, /*noHigh=*/false);
  zone->SetCurrentDiffMode(std::clamp(currentDiff, 0, zone->uDiffMode));
}

void SaveSquadData::ApplyTeam() {
  // The exchange takes the mark away even if the mode does not fit, so a second call does nothing.
  if (!std::exchange(Applyale, false) || !IsCampaign()) return;
  // Keeps the player from changing the board before the saved team stands on it. ApplyNow gives
  // the input back.
  HUDManager::IgnoreUserInput(true);
  applying_ = After(2, GameManager::Instance(), [this] { ApplyNow(); });
}

void SaveSquadData::ApplyNow() {
  HUDManager::IgnoreUserInput(false);  // first: whatever fails below, the player can go on
  // At least 1, since a save without a life would otherwise start the battle with a dead ship.
  GameSpawn::Instance()->ship->ForceLife(std::max(info.currentLife, 1));
  // Before the screen is updated below, so that it shows the restored slots and crystals.
  unit.Apply();
  GameCounter::Instance()->Load(counted);
  if (GamePlayUI* screen = GamePlayUI::Current()) {
    screen->UpdateUI();
    screen->setup->UpdateUISlot();
    ApplyCards();
  }
  ApplyTactics();
  if (GamePlayUI* screen = GamePlayUI::Current()) screen->setup->ForceUpdateUpgradeButton();
}

void SaveSquadData::UnitSave::Apply() const {
  GameController* controller = GameManager::Instance()->controller;
  controller->maxSlot = std::clamp(maxSlot, 0, GameController::kMostSlots);
  controller->ForceCrystal(crystal);
  for (const LevelEnemyInfo& saved : usingTeam) {
    BackgroundHitBox* cell = BoardController::Instance()->Cell(saved.PosX, saved.PosY);
    // Either answer means that somebody stands there. If two saved units name one cell, the first
    // gets it and the second is left out.
    const bool taken = cell->CanGetUnit() || cell->CanGetEnemy();
    UBase* restored = taken ? nullptr : Restore(saved.Id, saved.Rank, /*onBoard=*/true);
    if (!restored) continue;
    // Only after the unit exists: if it could not be made, the tile stays on its cell.
    RemoveTile(cell);
    cell->SetOwner(restored->object);
    MergeManager::Instance()->AddOldUnit(restored);
  }
  for (const UnitInTray& saved : teamTray) {
    // Once the tray is full, the remaining units are dropped before they are spawned, so none is
    // left without a place.
    UBase* restored = TrayManager::Instance()->IsFull() ? nullptr : Restore(saved.Id, saved.Rank, /*onBoard=*/false);
    if (!restored) continue;
    MergeManager::Instance()->AddOldUnit(restored);
    TrayManager::Instance()->AddPos(restored, saved.TrayIndex);
  }
}

// Fills three places at most, or fewer if the board has fewer. An id for which there is no card is
// replaced by a random one, so no place stays empty.
void SaveSquadData::ApplyCards() {
  SetupBoard* board = GamePlayUI::Current()->setup;
  const CardCollectionData* cards = GameRS::Ins()->Cards;
  const int ids[] = {card.Card1, card.Card2, card.Card3};
  for (size_t i = 0; i < std::min<size_t>(board->cards.size(), 3); i++) {
    CardData* offered = cards->GetCard(ids[i]);
    board->cards[i]->SetData(offered ? offered : cards->GetRandomCard(), /*isActive=*/true);
  }
}

void SaveSquadData::ApplyTactics() {
  TacticSystem* system = TacticSystem::Instance();
  for (size_t i = 0; i < tactic.tactics.size(); i++) {
    TacticItemData* taken = system->Data ? system->Data->GetTactic(tactic.tactics[i]) : nullptr;
    if (!taken) continue;
    // Set before ReApply(), so that the tactic already knows whether it was a gift when it takes
    // effect.
    taken->isGiving = std::ranges::count(tactic.gifts, taken->Id) > 0;
    taken->ReApply(i < tactic.stack.size() ? tactic.stack[i] : 1);
  }
  if (system->Data) system->Data->ReApply();
  system->ApplyOnStartWave();
  if (InputController::Initialized()) InputController::Instance()->InputSuccess();
  GameManager::Instance()->Revived = tactic.Reviveable;
  // A choice that was open when the run was saved is offered again. The exchange clears the mark,
  // so that it comes up once.
  if (!std::exchange(tactic.Choice, false)) return;
  if (GamePlayUI* screen = GamePlayUI::Current()) screen->ShowTactic();
}

// Runs while the program starts, for the sake of the two assignments; the value itself is not
// read. The lambdas ask GameRS only when they are called, so it need not be ready yet.
[[maybe_unused]] static const bool savedRunLinked = [] {
  Above().hasSavedRun = [] { return GameRS::Ins()->SaveSquad->Saved; };
  Above().dropSavedRun = [] { GameRS::Ins()->SaveSquad->ClearSave(); };
  return true;
}();

}  // namespace Vastel
