#pragma once
#include <deque>
#include <vector>

#include "data/Data.h"
#include "data/ItemStack.h"
#include "engine/core/Tween.h"

namespace Vastel {

// An item that the player holds.
struct ItemSlot : ItemStack {
  using ItemStack::ItemStack;
  void Stack(int amount);    // stops at the largest number
  void Destack(int amount);  // stops at 0
  Json Save2Json() const;
};

// Everything countable that the player has. Each change is told to the game by events; an addition is saved soon.
class Inventory : public Data {
 public:
  void Add(int id, int amount);
  void Add(const std::vector<ItemStack>& items);
  void Remove(int id, int amount);
  void Remove(const std::vector<ItemStack>& items);
  void RemoveAllAmount(int id);        // without events
  void SetAmount(int id, int amount);  // without events: what belongs to another week or season

  int GetAmount(int id) const;
  ItemStack GetItem(int id) const;  // endless for an infinite one
  bool ItemOwner(int id) const;     // it was held once
  bool EnoughPrice(const ItemStack& price) const;
  void EnoughPrice(const ItemStack& price, Callback<> onEnough, Callback<> onFail = {});  // calls, then pays
  void AddInfiniteItem(int id);
  void RemoveInfiniteItem(int id);
  const std::deque<ItemSlot>& GetAllItem() const { return slots_; }  // in the order in which they first came
  void AddInitialize(const std::vector<ItemStack>& items);           // without events

  void Reload() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  ItemSlot* Find(int id);
  const ItemSlot* Find(int id) const;
  ItemSlot& SlotOf(int id);  // a new one for an item that was never held
  void DispatcherEvent(int id, int change);
  void UnitAction(int id, int change);
  void Save();

  std::deque<ItemSlot> slots_;  // their places hold: listeners may add items while one is changed
  std::string unknown_;  // the list of saved items that a newer version of the game has added; it finds them again
  std::vector<int> infiniteItemIds_;
  Tween saving_;  // runs while additions share a save
};

}  // namespace Vastel
