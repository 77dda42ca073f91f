/*
 * Draws the summary of one zone: its picture, boss, enemies, reached wave and possible loot.
 * UpdateUI reads the zone from the campaign and passes its stored difficulty on to UpdateUILoot. A
 * caller that changes the difficulty therefore has to store it in the zone before it calls
 * UpdateUI.
 */
#include "modes/prepare/PrepareItem.h"

#include "combat/fighter/CharacterData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/views/RewardRow.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "modes/prepare/ZonePicture.h"
#include "modes/story/CstLootCampaign.h"

namespace Vastel {

FIELDS(PrepareItem, Component, zoneBg, bossIcon, eIcon, waveReachText, lockFrame, loot)

void PrepareItem::UpdateUI(int zone) {
  const ConquerorData* campaign = GameRS::Ins()->Conqueror;
  const ZoneData& shown = campaign->Zones.at(zone);
  lockFrame->SetActive(zone > campaign->UZ);
  waveReachText->text = shown.GetWaveReachValue();
  // The parent is switched, so whatever frames the text goes away with it.
  waveReachText->object->parent()->SetActive(!waveReachText->text.empty());
  zoneBg->Show(shown);
  bossIcon->sprite = shown.GetBossIcon();
  const std::vector<int> kinds = shown.GetEnemyKinds();
  // Spare icons are hidden, and kinds beyond the last icon are left out.
  for (size_t i = 0; i < eIcon.size(); i++) {
    eIcon[i]->object->SetActive(i < kinds.size());
    if (i < kinds.size()) eIcon[i]->sprite = GameRS::Ins()->CharacterData->enemies->Get(kinds[i]).GetIcon(zone);
  }
  // PreparePopup stores -1 for a locked zone; its loot is then shown for difficulty 0.
  UpdateUILoot(zone, std::max(shown.cDiffMode, 0));
}

void PrepareItem::UpdateUILoot(int zone, int diff) {
  struct Kind {
    int item, firstZone;
    std::string (CstLootCampaign::*range)(int zone, int diff) const;
  };
  // The order here is the order on screen. Zone 0 shows coins alone, zone 1 three kinds, zone 2
  // seven, and zone 3 onwards all eight. Coins must stay first with firstZone 0, because the
  // resizing below takes cell 0 to be theirs.
  static constexpr Kind kKinds[] = {{ConstantItemID::CoinID, 0, &CstLootCampaign::GetCoinDes},
                                    {ConstantItemID::Star, 2, &CstLootCampaign::GetStarDes},
                                    {ConstantItemID::Ability, 2, &CstLootCampaign::GetAbilityDes},
                                    {ConstantItemID::RandomN, 1, &CstLootCampaign::GetRandomNDes},
                                    {ConstantItemID::RandomR, 1, &CstLootCampaign::GetRandomRDes},
                                    {ConstantItemID::RandomSR, 2, &CstLootCampaign::GetRandomSRDes},
                                    {ConstantItemID::RandomSSR, 3, &CstLootCampaign::GetRandomSSRDes},
                                    {ConstantItemID::CollectionRandom, 2, &CstLootCampaign::GetCollectionChipDes}};
  const CstLootCampaign* table = ConstantRS::Instance()->Loot;
  std::vector<ItemClaim> items;
  std::vector<std::string> ranges;
  for (const Kind& kind : kKinds) {
    if (zone < kind.firstZone) continue;
    // The amount of 1 only fills the cell; the range text replaces it once the row is set.
    items.emplace_back(kind.item, 1);
    ranges.push_back((table->*kind.range)(zone, diff));
  }
  loot->Set(items);
  // items and ranges grow together in the loop above, so the same index means the same kind in
  // both.
  for (size_t i = 0; i < ranges.size(); i++) loot->items[i]->amountText->text = ranges[i];
  constexpr Vec2 kCoinCell{188, 112};  // design px: the coins have the longest range
  loot->items[0]->Need<Rect>()->SetSize(kCoinCell);
}

}  // namespace Vastel
