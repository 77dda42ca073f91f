#pragma once
#include <string>
#include <unordered_map>
#include <vector>

#include "data/ItemStack.h"
#include "engine/content/Content.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

struct ConstantItemID {
  static constexpr int CoinID = 1, GemId = 2, EnergyId = 3, NormalKey = 4, EliteKey = 5, WildCard = 6, Exp = 7,
                       LegendKey = 8, TacticReroll = 9, Star = 10, Ability = 11, DailyTicket = 12, BattlePass = 13,
                       TowerTicket = 14, Afk = 15, RandomN = 17, RandomR = 18, RandomSR = 19, RandomSSR = 20,
                       Techcore = 21, DailyBadge = 22, HonorToken = 23, WeeklyBadge = 24, ATPoint = 25, Striker = 31,
                       Vanguard = 32, Ranger = 33, Sniper = 34, Energize = 35, Medic = 36, Stealth = 37, Commander = 38,
                       Scout = 39, CollectionRandom = 42;
  static constexpr int FirstCard = 100, LastCard = 199;               // pieces of cards
  static constexpr int CardOf(int unit) { return FirstCard + unit; }  // a unit's template holds 19, its card 119
  static constexpr int UnitOf(int card) { return card - FirstCard; }
};

// What rewards and prices know of an item.
class IItem : public DataAsset {
 public:
  virtual int Id() const = 0;
  virtual std::string Name() const = 0;
  virtual std::string Description() const = 0;
  virtual Sprite Icon() const = 0;
  virtual void Claim(int amount, bool showable) = 0;  // gives it to the player; `showable` with a popup
};

// The definition of something that the inventory can hold.
class Item : public IItem {
 public:
  Sprite icon;
  int id = 1;
  std::string displayName, description;
  ItemStack price;  // where it is sold

  int Id() const override { return id; }
  std::string Name() const override;
  std::string Description() const override;
  Sprite Icon() const override { return icon; }
  void Claim(int amount, bool showable) override;
};

// Items that belong together.
class ItemCollector : public DataAsset {
 public:
  std::string nameCollector = "other";
  std::vector<Ref<Item>> items;
};

// Finds the definition of an item id.
class ItemDatabase : public DataAsset {
 public:
  static constexpr int NoneId = 0;
  std::vector<Ref<ItemCollector>> collectors;  // the first definition of an id holds

  static ItemDatabase* Instance() { return Assets::Get<ItemDatabase>("Datas/ItemDatabase"); }
  static Item* TryGetItem(int id);  // or null
  static bool Constains(int id) { return TryGetItem(id) != nullptr; }
  static int GetCount();  // of the ids that have a definition

  void WhenLoaded() override;

 private:
  using Items = std::unordered_map<int, Ref<Item>>;
  static const Items& All();

  Items itemDictionary_;
};

}  // namespace Vastel
