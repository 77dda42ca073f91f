// What it is worth to a team to have something: the points of wins that it adds, at the level at which the team wins
// half of its battles without it.
#include <map>
#include <numeric>
#include <set>

#include "../Bench.h"
#include "Balance.h"
#include "Phone.h"
#include "Trial.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "cards/collection/CollectionData.h"
#include "cards/techcore/TechCoreData.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/CardTypes.h"
#include "data/GameRS.h"
#include "framework/core/Constant.h"
#include "tactics/TacticData.h"
#include "tactics/TacticItemData.h"
#include "tactics/TacticSystem.h"
#include "tactics/synergy/SynergyData.h"
#include "units/UBase.h"

using namespace Vastel;

namespace {

// Something that a team may have.
struct Boon {
  std::string name;
  int team = 0;  // among those that are measured without
  Trial with;
  Tally tally = {};
};

// Six who fight face to face, for the tactics that are taken for such a team.
const std::vector<int> kBrawlers{2, 4, 20, 7, 16, 33};
const std::set<int> kForBrawlers{12, 17};

// Four cards of each faction, and two that suit them. All other tactics are for the starters.
const std::map<Faction, std::vector<int>> kTeams{{Faction::Modern, {1, 3, 17, 24, 28, 33}},
                                                 {Faction::Future, {10, 13, 19, 26, 28, 33}},
                                                 {Faction::Raider, {5, 6, 11, 22, 9, 28}},
                                                 {Faction::Imperial, {4, 7, 12, 30, 9, 8}},
                                                 {Faction::Beast, {2, 16, 20, 34, 9, 8}}};

// Three cards of each class or all that there are, and others that suit them.
const std::map<CClass, std::vector<int>> kClassTeams{
    {CClass::Striker, {2, 4, 20, 5, 9, 8}}, {CClass::Vanguard, {7, 28, 34, 1, 5, 9}},
    {CClass::Ranger, {1, 15, 19, 7, 2, 9}}, {CClass::Stealth, {22, 25, 27, 7, 2, 9}},
    {CClass::Medic, {9, 10, 7, 2, 4, 5}},   {CClass::Energize, {8, 12, 17, 7, 2, 9}},
    {CClass::Sniper, {3, 5, 23, 7, 2, 9}},  {CClass::Commander, {24, 30, 31, 7, 2, 9}},
    {CClass::Scout, {16, 26, 33, 7, 5, 9}}};

// Rows and lanes in which a player lets the units stand for a tactic: alone, or in the middle.
using Places = std::vector<std::pair<int, int>>;
const std::map<int, Places> kPlacesFor{
    {5, {{3, 2}, {3, 0}, {3, 4}, {1, 2}, {1, 0}, {1, 4}, {0, 0}, {0, 4}, {0, 2}, {0, 1}, {0, 3}}},
    {9, {{2, 2}, {2, 1}, {2, 3}, {2, 0}, {2, 4}, {1, 2}, {1, 1}, {1, 3}, {1, 0}, {1, 4}, {0, 2}}}};

void SwitchSynergiesOff() {
  constexpr int kNever = 99;  // cards
  for (const auto& [faction, team] : kTeams) GameRS::Ins()->Synergy->GetRecord(faction)->stack = {kNever};
}

// Takes the units on the board from the front on.
void PlaceUnits(const Places& places) {
  const BoardController& board = *BoardController::Instance();
  std::vector<UBase*> units;
  for (int row = Constant::MaxH - 1; row >= 0; row--)
    for (int lane = 0; lane < BoardController::MaxY; lane++) {
      BackgroundHitBox* cell = board.Cell(row, lane);
      if (!cell->CanGetUnit()) continue;
      units.push_back(cell->GetU());
      cell->UnEquip();
    }
  for (size_t i = 0; i < units.size(); i++)
    board.Cell(places.at(i).first, places.at(i).second)->SetOwner(units[i]->object);
}

void TakeTactic(int id) {
  constexpr int kStars = 3;
  const Ref<TacticSystem> battle = TacticSystem::Instance();
  if (kPlacesFor.contains(id)) battle->AddActionOnStart(Callback<>([id] { PlaceUnits(kPlacesFor.at(id)); }));
  TacticItemData* tactic = battle->Data->all.at(id);
  tactic->Stack = kStars;  // a gift: it neither comes again nor takes another's place
  for (int star = 0; star < kStars; star++) {
    tactic->Apply();
    battle->Data->Destack(tactic);
  }
  battle->Data->curTacticUsable--;
  battle->ApplyOnStartWave();
}

void FillNode(int node) {
  constexpr int kLast = 99;
  GameRS::Ins()->TechCore->Locked = false;
  GameRS::Ins()->TechCore->items.at(node)->SetData(kLast);
}

void CollectClass(CClass type, bool owned, int level) {
  for (CardData* card : GameRS::Ins()->Cards->cards)
    if (card->Cclass() == type) card->isOwn = owned;
  GameRS::Ins()->Collection->GetEntry(type)->SetLevel(level);
}

// Measures all of them, and then, three times, those that seem to be worth the least more closely, for the least of
// many is mostly bad luck at first. Answers the least. Each is compared with its team's battles of the same seeds.
double LeastWorth(const std::vector<Trial>& without, std::vector<Boon> boons, const Effort& effort) {
  constexpr int kRounds = 4;
  std::vector<Tally> teams(without.size());
  auto worth = [&](const Boon& boon) { return boon.tally.WinsPercent() - teams[boon.team].WinsPercent(); };
  Seeds seeds{1, effort.seeds};
  for (int round = 0; round < kRounds; round++) {
    std::vector<Trial> trials;
    std::set<int> compared;
    for (const Boon& boon : boons) {
      trials.push_back(boon.with);
      compared.insert(boon.team);
    }
    for (int team : compared) trials.push_back(without[team]);
    const std::vector<Tally> tallies = PlayAll(trials, seeds, effort.battles);
    auto played = tallies.begin();
    for (Boon& boon : boons) boon.tally += *played++;
    for (int team : compared) teams[team] += *played++;
    std::ranges::sort(boons, {}, worth);
    for (const Boon& boon : boons)
      std::fprintf(stderr, "worth %s: %+.0f points, from %.0f%%, %d battles\n", boon.name.c_str(), worth(boon),
                   teams[boon.team].WinsPercent(), boon.tally.battles);
    boons.resize((boons.size() + 2) / 3);
    seeds = {seeds.first + seeds.count, seeds.count * 2};
  }
  return worth(boons.front());
}

// At its even match.
std::vector<Trial> MatchAll(std::vector<Trial> trials, const Effort& effort) {
  for (Trial& trial : trials) trial = EvenMatch(trial, effort.battles);
  return trials;
}

}  // namespace

void PrintTacticWorth(const Effort& effort) {
  constexpr int kTactics = 38;
  const auto factions = RunJobs(kTactics, [](int id) {
    Phone phone(/*seed=*/1);
    phone.Start();
    return Assets::Get<TacticData>("Datas/TacticData")->all.at(id)->faction;
  });
  constexpr int kWithBrawlers = 1;
  std::vector<Trial> teams{{}, {.team = kBrawlers}};
  std::map<Faction, int> places;
  for (const auto& [faction, team] : kTeams) {
    places[faction] = static_cast<int>(teams.size());
    teams.push_back({.team = team});
  }
  teams = MatchAll(teams, effort);
  std::vector<Boon> boons;
  for (int id = 0; id < kTactics; id++) {
    const int team = kForBrawlers.contains(id) ? kWithBrawlers : places[factions[id]];
    boons.push_back({Fmt("tactic {0}", id), team, teams[team]});
    boons.back().with.after = [id] { TakeTactic(id); };
  }
  Print("tactic_worth_least", LeastWorth(teams, boons, effort), "points");
}

void PrintSynergyWorth(const Effort& effort) {
  std::vector<Trial> teams;
  for (const auto& [faction, team] : kTeams) teams.push_back({.team = team, .before = SwitchSynergiesOff});
  teams = MatchAll(teams, effort);
  std::vector<Boon> boons;
  for (const auto& [faction, team] : kTeams) {
    const int place = static_cast<int>(boons.size());
    boons.push_back({Fmt("synergy {0}", static_cast<int>(faction)), place, teams[place]});
    boons.back().with.before = nullptr;
  }
  Print("synergy_worth_least", LeastWorth(teams, boons, effort), "points");
}

void PrintNodeWorth(const Effort& effort) {
  constexpr int kNodes = 8;
  const std::vector<Trial> teams = MatchAll({{}}, effort);
  std::vector<Boon> boons;
  for (int node = 0; node < kNodes; node++) {
    boons.push_back({Fmt("node {0}", node), 0, teams.front()});
    boons.back().with.before = [node] { FillNode(node); };
  }
  Print("core_node_worth_least", LeastWorth(teams, boons, effort), "points");
}

// All cards of a class and some of its levels, against none.
void PrintClassWorth(const Effort& effort) {
  constexpr int kLevels = 20;
  std::vector<Trial> teams;
  for (const auto& [type, team] : kClassTeams)
    teams.push_back({.team = team, .before = [type] { CollectClass(type, /*owned=*/false, /*level=*/0); }});
  teams = MatchAll(teams, effort);
  std::vector<Boon> boons;
  for (const auto& [type, team] : kClassTeams) {
    const int place = static_cast<int>(boons.size());
    boons.push_back({Fmt("class {0}", static_cast<int>(type)), place, teams[place]});
    boons.back().with.before = [type] { CollectClass(type, /*owned=*/true, kLevels); };
  }
  Print("class_worth_least", LeastWorth(teams, boons, effort), "points");
}
