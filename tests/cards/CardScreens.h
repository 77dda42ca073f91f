/*
 * Reaches into the card tab for the tests: finds cards and their cells, sets held amounts, and
 * taps with enough play time afterwards for the screen to settle.
 */
#pragma once
#include "cards/screen/CardPanel.h"
#include "data/CardCollectionData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "engine/platform/Game.h"
#include "framework/frames/HudRoots.h"

namespace Vastel {

inline CardData& CardOf(int id) { return *GameRS::Ins()->Cards->GetCard(id); }

// Sets the amount rather than adding to it, by emptying the item first.
inline void Hold(int itemId, int amount) {
  Inventory* inventory = GameRS::Ins()->Inv;
  inventory->Remove(itemId, inventory->GetAmount(itemId));
  inventory->Add(itemId, amount);
}

inline CardCollectionView& CardList() { return *CardPanel::Current()->unitTab->unitCollection; }
// Cells are found by id, so the items must stay in id order however the screen sorts them.
inline CardItemView& CellOf(int id) { return *CardList().items[id - ConstantItemID::FirstCard]; }

// Scrolls the collection to the card first.
inline void TapCard(Game& game, int id) {
  CardList().scroll->Show(CellOf(id).Get<Rect>());
  game.Play(0.1f);
  game.TapWorld(CellOf(id).object->Position());
  game.Play(0.7f);
}

inline void TapFilter(Game& game, int index) {
  game.TapWorld(CardPanel::Current()->unitTab->Get<FilterHub>()->items[index]->object->Position());
  game.Play(0.3f);
}

}  // namespace Vastel
