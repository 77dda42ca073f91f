/*
 * Looks up how rarities, classes and factions are shown, what a group of units is worth, and what
 * stars and abilities cost. Prices take two steps: RowOf picks the row of the rarity, then AtStep
 * the entry of the step. Lookups that miss give empty or default values rather than fail, so
 * callers need no null checks.
 */
#include "data/CardTables.h"

#include "data/DataLinks.h"
#include "engine/content/Fields.h"
#include "framework/text/Language.h"

namespace Vastel {

RECORD(CardRarityInfo, rarity, TagName, Tag, TagColor, icon)
RECORD(CClassInfo, Cclass, Icon, Power, Amount)
RECORD(FactionInfo, faction, Icon, color, deep, Power, Amount)
FIELDS(CardRarityData, DataAsset, data, cclass, faction)
RECORD(CstUnitStarInfo, coinNeed, starNeed)
RECORD(CstUnitSkillInfo, coinNeed, skillNeed)
FIELDS(CstUnitStar, DataAsset, data, levelNeedUpgradeStat, MaxLevelViaStar)
FIELDS(CstUnitSkill, DataAsset, data)

namespace {

// The highest threshold that the amount reaches, times what each counts.
int PowerOf(const std::vector<int>& thresholds, int power, int amount) {
  // Goes from the back, so thresholds must ascend. With 2, 4, 6 and a power of 15, an amount of 5
  // gives 4 * 15 = 60.
  for (size_t i = thresholds.size(); i-- > 0;)
    if (amount >= thresholds[i]) return thresholds[i] * power;
  return 0;
}

template <class Row>
const Row& RowOf(const std::vector<Row>& rows, CardRarity rarity) {
  // Static, because a reference to it is returned. Its price lists are empty, so a rarity without
  // a row costs 0.
  static const Row kNone;
  auto i = static_cast<size_t>(rarity);
  return i < rows.size() ? rows[i] : kNone;
}

int AtStep(const std::vector<int>& prices, int step) {
  if (prices.empty()) return 0;
  // With prices 10, 20, 40, step 5 costs 40.
  return prices[std::clamp(step, 0, static_cast<int>(prices.size()) - 1)];
}

}  // namespace

int CClassInfo::GetPower(int amount) const { return PowerOf(Amount, Power, amount); }
int FactionInfo::GetPower(int amount) const { return PowerOf(Amount, Power, amount); }

const CardRarityInfo& CardRarityData::GetRare(CardRarity rarity) const { return RowOf(data, rarity); }

Sprite CardRarityData::GetCClass(CClass type) const {
  for (const CClassInfo& info : cclass)
    if (info.Cclass == type) return info.Icon;
  return {};
}

const FactionInfo& CardRarityData::GetFactionInfo(Faction type) const {
  for (const FactionInfo& info : faction)
    if (info.faction == type) return info;
  // It has no thresholds, so its GetPower is 0 despite the default Power.
  static const FactionInfo none;
  return none;
}

UpgradePrice CstUnitStar::GetPrice(CardRarity rarity, int starUp) const {
  const CstUnitStarInfo& row = RowOf(data, rarity);
  // UpgradePrice is filled by position: items first, then coins.
  return {AtStep(row.starNeed, starUp), AtStep(row.coinNeed, starUp)};
}

UpgradePrice CstUnitSkill::GetPrice(CardRarity rarity, int skillUp) const {
  const CstUnitSkillInfo& row = RowOf(data, rarity);
  return {AtStep(row.skillNeed, skillUp), AtStep(row.coinNeed, skillUp)};
}

bool CstUnitStar::EnoughLevel(int star) const {
  // The star check is needed because AtStep would repeat the last threshold for a card with 4
  // stars.
  return star <= 3 && Above().playerLevel() >= AtStep(levelNeedUpgradeStat, star);
}

std::string CstUnitStar::RequireLevel(int star) const {
  // The table counts player levels from 0 and the text from 1: a threshold of 9 reads as level 10.
  return EnoughLevel(star) ? ""
                           : Fmt(Language::GetKey("uiunit_require_level", "Require level {0}"),
                                 AtStep(levelNeedUpgradeStat, star) + 1);
}

}  // namespace Vastel
