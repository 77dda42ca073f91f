#pragma once
#include <vector>

#include "data/CardTypes.h"
#include "data/Item.h"
#include "data/ItemClaim.h"

namespace Vastel {

// An item that stands for a random one. It gives nothing itself: its picks are drawn and given when it is opened.
class RandomItem : public Item {
 public:
  void Claim(int, bool) override {}
  Item* GetItem();                         // one pick, which the player gets at once; null when there is none
  std::vector<Item*> GetItem(int amount);  // picks that are not given

 protected:
  virtual std::vector<Item*> LoadSource() = 0;  // what it picks from now

 private:
  static Item* Draw(const std::vector<Item*>& list);
};

// A piece of a random card of one rarity that the player owns, or of any while none is owned.
class ItemRandomCard : public RandomItem {
 public:
  CardRarity rarity = CardRarity::N;

 protected:
  std::vector<Item*> LoadSource() override;
};

// A random class chip.
class ItemRandomChip : public RandomItem {
 public:
  Ref<ItemCollector> source;

 protected:
  std::vector<Item*> LoadSource() override;
};

// Hours of idle coin earnings.
class ItemAfk : public Item {
 public:
  void Claim(int amount, bool showable) override;
  ItemClaim GetItem(int hours) const;  // their coins at the player's level
};

// Experience for the player's profile.
class ItemXp : public Item {
 public:
  void Claim(int amount, bool showable) override;
};

}  // namespace Vastel
