/*
 * Turns a finished campaign battle into its pay and its result screen. SetStatus copies the wave,
 * the zone, the difficulty and the newest open zone out of the shared campaign data, and the text
 * and pay methods work from those copies. The reward step goes back to the live data and compares
 * it with the copy to learn whether a zone has opened since.
 */
#include "modes/results/StoryResultPopup.h"

#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"
#include "framework/text/Language.h"
#include "modes/story/CstLootCampaign.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(StoryResultPopup, ResultPopup, newZone, newZoneIcon, newZoneName)

// The next zone opens right after this call, which changes all of these.
void StoryResultPopup::SetStatus(bool won) {
  model = GameRS::Ins()->Conqueror.GetRef();
  cw = model->cz->currentWave;
  // CZ counts from 0 and the shown zone from 1, so CZ 2 becomes zone 3. The max keeps cz - 1
  // usable as an index even when CZ is negative.
  cz = std::max(model->CZ + 1, 1);
  cDiff = model->cz->cDiffMode;
  openZones_ = model->UZ;
  newZone->SetActive(false);
  // Comes last, so that whatever the base starts finds the copies filled in.
  ResultPopup::SetStatus(won);
}

// The first battle may be skipped, before its first wave.
void StoryResultPopup::UpdateUI(bool status) {
  reachWaveText->text = cw > 0 ? Fmt(Language::GetKey("uiresult_zone_wave", "Zone {0} - Wave {1}"), cz, cw)
                               : Fmt(Language::GetKey("uihome_zone", "ZONE {0}"), cz);
  ResultPopup::UpdateUI(status);
}

void StoryResultPopup::CaculatorExp(bool) {
  EarnExp(ProfileData::GetExpEarn(cw, cz, model->Zones.at(cz - 1).Waves(), cDiff));
  // Three waves won in zone 2 add 2 * 2 * 3 = 12.
  GameRS::Ins()->Piggy->AddProgress(2 * cz * cw);
}

// Later zones pay more kinds.
void StoryResultPopup::CaculatorCoin(bool) {
  const CstLootCampaign& loot = *ConstantRS::Instance()->Loot.GetRef();
  // Back to an index from 0. Index 0 pays coins alone, 1 adds RandomN and RandomR, 2 adds stars,
  // abilities, RandomSR and collection chips, and 3 adds RandomSSR.
  const int zone = cz - 1;
  Earn({ConstantItemID::CoinID, loot.GetCoin(zone, cDiff, cw)});
  if (zone >= 2) Earn({ConstantItemID::Star, loot.GetStar(zone, cDiff, cw)});
  if (zone >= 2) Earn({ConstantItemID::Ability, loot.GetAbility(zone, cDiff, cw)});
  if (zone >= 1) Earn({ConstantItemID::RandomN, loot.GetRandomN(zone, cDiff, cw)});
  if (zone >= 1) Earn({ConstantItemID::RandomR, loot.GetRandomR(zone, cDiff, cw)});
  if (zone >= 2) Earn({ConstantItemID::RandomSR, loot.GetRandomSR(zone, cDiff, cw)});
  if (zone >= 3) Earn({ConstantItemID::RandomSSR, loot.GetRandomSSR(zone, cDiff, cw)});
  if (zone >= 2) Earn({ConstantItemID::CollectionRandom, loot.GetCollectionChip(zone, cDiff, cw)});
}

void StoryResultPopup::UpdateZoneReward() {
  ResultPopup::UpdateZoneReward();
  AnnounceZone();
}

void StoryResultPopup::AnnounceZone() {
  // UZ is the index of the newest open zone: if it went from 2 to 3, Zones[3] is announced. If it
  // did not grow, the panel stays hidden as SetStatus left it.
  if (model->UZ <= openZones_) return;
  const ZoneData& next = model->Zones.at(model->UZ);
  newZoneIcon->sprite = next.zoneIcon;
  newZoneName->text = next.GetZoneName();
  newZone->SetActive(true);
  SoundIG::Instance()->PlayEffect("unlock");
}

}  // namespace Vastel
