/*
 * Works out a battle's slot and sell prices, the row of each class and the pictures of units, with
 * the state of the board asked through the links of Above().
 */
#include "data/ConstantRS.h"

#include "data/DataLinks.h"
#include "engine/content/Fields.h"

namespace Vastel {

Sprite MaterialRS::GetNPC(int character) const {
  return character >= 0 && character < static_cast<int>(npc.size()) ? npc[character] : Sprite();
}

// Ids that lie 100 apart share a figure: 4 and 104 both give unit_05.
Sprite ConstantRS::Units(int uId) { return Sprite(Fmt("unit_{0:D2}", uId % 100 + 1)); }

int ConstantRS::GetSlotCost() const {
  constexpr int kCheapest = 3, kDearest = 7;  // slots; the ones beyond cost as much as the second
  const int onBoard = Above().boardSlots();
  const int slots = (onBoard > 0 ? onBoard : kCheapest) - Above().bonusSlot();
  // Slots 3, 4 and 7 give 5, 10 and 25, while 2 or 8 give 10. A bonus slot isn't counted, so 5 on
  // the board with one cost as 4.
  return slots >= kCheapest && slots <= kDearest ? 5 * slots - 10 : 10;
}

int ConstantRS::GetMaxUpSlot() const { return maxUpSlot + Above().bonusSlot(); }

int ConstantRS::GetSellCost(int originCost, int rank) const {
  constexpr int kTop = 6;
  if (rank < 0 || rank > kTop) rank = kTop;
  // Each rank above 1 doubles the price: a cost of 3 gives 12 at rank 3. A rank out of range
  // counts as 6, which is 32 times the cost.
  return rank <= 1 ? originCost : originCost << (rank - 1);
}

int ConstantRS::GetRow(CClass cclass) const {
  switch (cclass) {
    case CClass::Sniper:
    case CClass::Stealth: return 0;
    case CClass::Ranger:
    case CClass::Energize:
    case CClass::Commander: return 1;
    case CClass::Medic: return 2;
    default: return 3;
  }
}

FIELDS(ConstantRS, Component, MoveCurve, maxUpSlot)
FIELDS(MaterialRS, DataAsset, ActiveColor, GreyColor, npc)

}  // namespace Vastel
