/*
 * Carries out the steps by which a card grows and answers whether each was done. Star and ability
 * steps go through one shared payment check, while a level relies on the card's own check and an
 * exchange trades wild cards for pieces. A step that succeeds changes the card or the inventory
 * first and saves last, so the save holds the finished state.
 */
#include "cards/upgrade/CardUpgrade.h"

#include <optional>

#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/SaveLoad.h"
#include "data/UnitSkillData.h"
#include "framework/core/Constant.h"
#include "framework/core/EventDispatcher.h"
#include "framework/widgets/NotificationUI.h"
#include "shop/offers/PackOfferData.h"

namespace Vastel {
namespace {

bool Refuse(const std::string& why) {
  Toast(why);
  return false;
}

bool Holds(int itemId, int amount) { return GameRS::Ins()->Inv->EnoughPrice({itemId, amount}); }

// The pack that is offered for a card that has come this far.
std::optional<PackOfferType> PieceOffer(const CardData& card) {
  // An SR card at level 5 gets no offer and at level 6 it does; for SSR the offer starts at level
  // 4. Other rarities have none.
  if (card.rarity == CardRarity::SR && card.level > 5) return PackOfferType::OfferSR;
  if (card.rarity == CardRarity::SSR && card.level > 3) return PackOfferType::OfferSSR;
  return std::nullopt;
}

void CountForOffer(PackOfferType type, int value) { GameRS::Ins()->Offer->Of(type).AddUpgradeCount(value); }

// For a star or an ability level. `gate` says what else stands in the way, if anything does.
bool PayStep(int itemId, UpgradePrice price, const std::string& gate) {
  // Looked up before the gate is tested, so a shortage activates the offer even when the gate is
  // what refuses.
  const bool hasItems = Holds(itemId, price.items);
  if (!hasItems) GameRS::Ins()->Offer->ActiveOffer(PackOfferType::OfferStar, ConstantItemID::Star);
  if (!gate.empty()) return Refuse(gate);
  if (!hasItems || !Holds(ConstantItemID::CoinID, price.coins)) return Refuse(Constant::InsufficientResources());
  // Both stocks have been checked by now, so a step that can't be paid in full takes neither coins
  // nor items.
  GameRS::Ins()->Inv->Remove(ConstantItemID::CoinID, price.coins);
  GameRS::Ins()->Inv->Remove(itemId, price.items);
  return true;
}

}  // namespace

bool CardUpgrade::CanGrow(const CardData* card) {
  return card && (card->Upgradeable() || card->StarUpgradeable() || card->AbilityUpgradeable());
}

UpgradePrice CardUpgrade::StarPrice(const CardData& card) {
  return ConstantRS::Instance()->Star->GetPrice(card.rarity, card.star);
}

UpgradePrice CardUpgrade::AbilityPrice(const CardData& card) {
  return ConstantRS::Instance()->Skill->GetPrice(card.rarity, card.ability->cLevel);
}

bool CardUpgrade::Level(CardData& card) {
  if (!card.Upgradeable()) {
    if (auto offer = PieceOffer(card)) GameRS::Ins()->Offer->ActiveOffer(*offer, card.uId);
    return Refuse(Constant::InsufficientResources());
  }
  card.Upgrade();
  constexpr int kMissionLevel = 9;
  Dispatch(EventKey::MissionUpgradeUnit);
  // Compared after the upgrade, so the event goes out when a card arrives at 9 and not for the
  // levels above it.
  if (card.level == kMissionLevel) Dispatch(EventKey::MissionUpgradeUnitToLevelX);
  GameRS::Ins()->Cards->GetPower();
  Dispatch(EventKey::ReSortCurrentFilter);
  if (auto offer = PieceOffer(card)) CountForOffer(*offer, card.uId);
  SaveNow();
  return true;
}

bool CardUpgrade::Star(CardData& card) {
  // Price and level requirement are both read from the present star, so they must be evaluated
  // before UpgradeStar. An empty requirement lets the step pass.
  if (!PayStep(ConstantItemID::Star, StarPrice(card), ConstantRS::Instance()->Star->RequireLevel(card.star)))
    return false;
  CountForOffer(PackOfferType::OfferStar, 1);
  card.UpgradeStar();
  Dispatch(EventKey::MissionUpgradeUnitStar);
  GameRS::Ins()->Cards->GetPower();
  SaveNow();
  return true;
}

bool CardUpgrade::Ability(CardData& card) {
  const std::string gate =
      card.IsMaxSkill() ? Language::GetKey("noti_requirestarlevel", "Require Star level") + " " : "";
  if (!PayStep(ConstantItemID::Ability, AbilityPrice(card), gate)) return false;
  card.ability->Upgrade();
  Dispatch(EventKey::MissionUpgradeSkill);
  if (card.ability->IsMax()) Dispatch(EventKey::MissionUpgradeMaxSkill);
  // cLevel counts from zero: 1 after the upgrade is the second level.
  if (card.ability->cLevel == 1) Dispatch(EventKey::MissionUpgradeAbilityLevel2);
  GameRS::Ins()->Cards->GetPower();
  SaveNow();
  return true;
}

bool CardUpgrade::Exchange(CardData& card) {
  const int missing = card.GetPierceNeed();
  // With nothing missing it answers false without a message, which also keeps zero or negative
  // amounts away from the inventory.
  if (missing <= 0) return false;
  if (!Holds(ConstantItemID::WildCard, missing)) return Refuse(Constant::InsufficientResources());
  GameRS::Ins()->Inv->Remove(ConstantItemID::WildCard, missing);  // first: an addition may save at once
  GameRS::Ins()->Inv->Add(card.uId, missing);
  SaveNow();
  return true;
}

}  // namespace Vastel
