#pragma once
#include <string>
#include <vector>

#include "data/Data.h"
#include "engine/draw/Visuals.h"

namespace Vastel {

// What a bonus of the tech core raises; TechCoreSystem has a counter for each.
enum class TechCoreType {
  CrystalStart,
  CrystalElite,
  RefreshCore,
  RankupRecurit,
  RankUpMerge,
  ReceiveRank3,
  NewTactic2Star,
  OldTactic2Star,
  ChooseATactic,
  MpGain,
  StartMp,
  MaxMp,
  CritRate,
  CritDamage,
  HealWhenCrit
};

// One bonus.
class TechCoreItem : public DataAsset {
 public:
  TechCoreType Type = TechCoreType::CrystalStart;
  int Value = 0;

  void Apply() const;
};

// One level of a node: its price and what it adds to the levels before it.
struct TechCoreItemInfo {
  int ItemNeedUpgrade = 0;                               // points
  std::vector<std::string> Description, DescriptionKey;  // one for each row; left out: those of the level before
  std::vector<Ref<TechCoreItem>> Items;

  void Apply() const;
  void GetInfo() const;  // sends OnGetInfoTechCoreItem for each bonus
};

// A node of the tech core, which is bought level by level.
class TechCoreItemBase : public DataAsset {
 public:
  std::string title, titleKey;
  Sprite icon;
  int requireLevel = 1;          // of the player, as it is shown
  std::vector<int> unlockLevel;  // for each row of the description: bought levels from which it holds
  std::vector<TechCoreItemInfo> items;

  int level = -1;  // the highest bought one, -1: none

  virtual void Upgrade() { SetData(level + 1); }
  int UnUpgrade();  // answers what its levels had cost
  void SetData(int toLevel) { level = std::clamp(toLevel, -1, LastLevel()); }
  void SetDefaultValue() { level = -1; }

  bool IsMax() const { return level >= LastLevel(); }
  int GetPrice() const;  // of the next level, or of the last
  std::string GetPriceString() const;
  bool Unlockable() const;
  bool Upgradeable(int own) const { return Unlockable() && own >= GetPrice(); }
  int RowLevel(size_t row) const { return unlockLevel.at(row < unlockLevel.size() ? row : 0); }
  bool UnlockItem(size_t row) const { return level + 1 >= RowLevel(row); }
  const TechCoreItemInfo& GetCurrentData() const { return items.at(std::max(level, 0)); }
  std::string GetDescription(size_t row) const;

  // For all bought levels.
  void Apply() const;
  void GetInfo() const;

 private:
  int LastLevel() const { return static_cast<int>(items.size()) - 1; }
};

// The nodes of the tech core and the points that are tied up in them. The inventory holds all points that were ever
// earned; buying takes none of them away.
class TechCoreData : public Data {
 public:
  std::vector<Ref<TechCoreItemBase>> items;  // never reorder them: the save stores their levels by their places

  bool Locked = false;  // until its tutorial: nothing is saved, and battles get no bonus
  int remainCore = 0, usedCore = 0;

  bool Buy(TechCoreItemBase& node);  // its next level; says so when points are missing
  void Refund();                     // of all levels, as often as the player likes
  void Pay(int value);
  void ReloadRemainCore();
  void UnUpgrade();  // all points are free again
  void ResetData();  // and all levels gone
  void UnlockAssign();
  static bool IsTutorialDue();

  bool Notiable();
  void GetInfo() const;

  // Bought levels by their weight in the team's power: plain ones, sixth ones and last ones.
  int GetNode1Count() const;
  int GetNode5Count() const;
  int GetNode10Count() const;

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void MoveTutorialOn();
};

}  // namespace Vastel
