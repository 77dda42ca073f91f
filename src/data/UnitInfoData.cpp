/*
 * Credits pieces of a unit and lifts its card to a minimum star and level.
 */
#include "data/UnitInfoData.h"

#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "engine/content/Fields.h"

namespace Vastel {

FIELDS(UnitInfoData, Item, IconIg, unitName, rarity, faction, cclass, atk, hp, ap, aspd, hit, evasion, critChance,
       critDamage, atkUp, hpUp, apUp, aspdUp, hitUp, evasionUp, critChanceUp, critDamageUp, maxMp, startMp, mpGain,
       moveSpeed, bulletSpeed, atkRange)

void UnitInfoData::Claim(int amount, int rank, int grade) {
  Claim(amount, /*showable=*/false);
  // The maximum means a claim can't lower a card: level 3 with grade 1 stays 3. Without a card,
  // only the pieces count.
  if (CardData* card = ConstantRS::Instance()->Cards->GetItem(id))
    card->SetInfo(std::max(card->level, grade), std::max(card->star, rank));
}

}  // namespace Vastel
