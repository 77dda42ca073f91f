#include "modes/results/StoryResultPopup.h"

#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/ItemExtension.h"
#include "engine/content/Fields.h"
#include "framework/sound/SoundIG.h"
#include "modes/story/ConquerorData.h"
#include "modes/story/CstLootCampaign.h"
#include "progression/funds/PiggyBankData.h"
#include "progression/profile/ProfileData.h"

namespace Vastel {

FIELDS(StoryResultPopup, ResultPopup, newZone, newZoneIcon, newZoneName)

// The next zone opens right after this call, which changes all of these.
void StoryResultPopup::SetStatus(bool won) {
  model = GameRS::Ins()->Conqueror.GetRef();
  cw = model->cz->currentWave;
  cz = std::max(model->CZ + 1, 1);
  cDiff = model->cz->cDiffMode;
  openZones_ = model->UZ;
  newZone->SetActive(false);
  ResultPopup::SetStatus(won);
}

void StoryResultPopup::UpdateUI(bool status) {
  reachWaveText->text = Fmt("Zone {0} - Wave {1}", cz, cw);
  ResultPopup::UpdateUI(status);
}

int StoryResultPopup::GetExp() const { return ProfileData::GetExpEarn(cw, cz, model->Zones.at(cz - 1).Waves(), cDiff); }

void StoryResultPopup::UpdateLevel() { CheckLevelUp(GetExp()); }

void StoryResultPopup::UpdateZoneReward() {
  CaculatorExp(false);
  Start(CaculatorZoneReward());
  AnnounceZone();
}

// The experience is only shown: the profile has it already.
void StoryResultPopup::CaculatorExp(bool) {
  GameManager::Instance()->controller->AddReward({ConstantItemID::Exp, GetExp()});
  GameRS::Ins()->Piggy->AddProgress(2 * cz * cw);
}

Routine StoryResultPopup::CaculatorZoneReward() {
  PayLoot();
  return ResultPopup::CaculatorZoneReward();
}

// Later zones pay more kinds.
void StoryResultPopup::PayLoot() {
  const CstLootCampaign& loot = *ConstantRS::Instance()->Loot.GetRef();
  const int zone = cz - 1;
  Give({ConstantItemID::CoinID, loot.GetCoin(zone, cDiff, cw)});
  if (zone >= 2) Give({ConstantItemID::Star, loot.GetStar(zone, cDiff, cw)});
  if (zone >= 2) Give({ConstantItemID::Ability, loot.GetAbility(zone, cDiff, cw)});
  if (zone >= 1) GiveRandom({ConstantItemID::RandomN, loot.GetRandomN(zone, cDiff, cw)});
  if (zone >= 1) GiveRandom({ConstantItemID::RandomR, loot.GetRandomR(zone, cDiff, cw)});
  if (zone >= 2) GiveRandom({ConstantItemID::RandomSR, loot.GetRandomSR(zone, cDiff, cw)});
  if (zone >= 3) GiveRandom({ConstantItemID::RandomSSR, loot.GetRandomSSR(zone, cDiff, cw)});
  if (zone >= 2) GiveRandom({ConstantItemID::CollectionRandom, loot.GetCollectionChip(zone, cDiff, cw)});
}

void StoryResultPopup::Give(const ItemClaim& claim) {
  if (claim.amount <= 0) return;
  claim.Claim();
  GameManager::Instance()->controller->AddReward(claim);
}

void StoryResultPopup::GiveRandom(const ItemClaim& claim) {
  for (const ItemClaim& drawn : ItemExtension::Stack(ItemExtension::Open(claim)))  // opening gives them
    GameManager::Instance()->controller->AddReward(drawn);
}

void StoryResultPopup::AnnounceZone() {
  if (model->UZ <= openZones_) return;
  const ZoneData& next = model->Zones.at(model->UZ);
  newZoneIcon->sprite = next.zoneIcon;
  newZoneName->text = next.GetZoneName();
  newZone->SetActive(true);
  SoundIG::Instance()->PlayEffect("unlock");
}

}  // namespace Vastel
