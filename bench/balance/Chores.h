#pragma once
#include <vector>

namespace Vastel {
class CardData;
}

// What a player who pays nothing and watches no advertisement does between battles.
void TakeWhatIsFree();
bool ShouldSellUnits();  // a mission asks for it
void GoShopping();       // for coins, gems and tokens; opens the chests
void ImproveTeam();      // chooses its cards, and raises them, their classes and the tech core
void RaiseOthers();      // with the coins that the team has no use for: one that grows may take a place in it
bool SendTowerTeams();   // the team and the best of the other cards, once there are enough
void FieldTeam(const std::vector<Vastel::CardData*>& cards);  // the first six
