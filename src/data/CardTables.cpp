#include "data/CardTables.h"

#include "data/GameRS.h"
#include "engine/Fields.h"
#include "progression/ProfileData.h"

namespace Vastel {

RECORD(CardRarityInfo, rarity, TagName, Tag, TagColor, icon)
RECORD(CClassInfo, Cclass, Icon, Power, Amount)
RECORD(FactionInfo, faction, Icon, color, deep, Power, Amount)
FIELDS(CardRarityData, DataAsset, data, cclass, faction)
RECORD(UpgradeSteps, coinNeed, itemNeed)
FIELDS(UpgradeTable, DataAsset, data)
FIELDS(CstUnitStar, UpgradeTable, levelNeedUpgradeStat, MaxLevelViaStar)
FIELDS(CstUnitSkill, UpgradeTable)

namespace {

// The highest threshold that the amount reaches, times what each counts.
int PowerOf(const std::vector<int>& thresholds, int power, int amount) {
  for (size_t i = thresholds.size(); i-- > 0;)
    if (amount >= thresholds[i]) return thresholds[i] * power;
  return 0;
}

int AtStep(const std::vector<int>& prices, int step) {
  if (prices.empty()) return 0;
  return prices[std::clamp(step, 0, static_cast<int>(prices.size()) - 1)];
}

}  // namespace

int CClassInfo::GetPower(int amount) const { return PowerOf(Amount, Power, amount); }
int FactionInfo::GetPower(int amount) const { return PowerOf(Amount, Power, amount); }

const CardRarityInfo& CardRarityData::GetRare(CardRarity rarity) const {
  static const CardRarityInfo kNone;
  auto i = static_cast<size_t>(rarity);
  return i < data.size() ? data[i] : kNone;
}

Sprite CardRarityData::GetCClass(CClass type) const {
  for (const CClassInfo& info : cclass)
    if (info.Cclass == type) return info.Icon;
  return {};
}

const FactionInfo& CardRarityData::GetFactionInfo(Faction type) const {
  for (const FactionInfo& info : faction)
    if (info.faction == type) return info;
  static const FactionInfo none;
  return none;
}

UpgradePrice UpgradeTable::GetPrice(CardRarity rarity, int step) const {
  auto row = static_cast<size_t>(rarity);
  if (row >= data.size()) return {};
  return {AtStep(data[row].itemNeed, step), AtStep(data[row].coinNeed, step)};
}

bool CstUnitStar::EnoughLevel(int star) const {
  return star <= 3 && GameRS::Ins()->Profile->currentLv >= AtStep(levelNeedUpgradeStat, star);
}

std::string CstUnitStar::RequireLevel(int star) const {
  return EnoughLevel(star) ? "" : Fmt("Require level {0}", AtStep(levelNeedUpgradeStat, star) + 1);
}

}  // namespace Vastel
