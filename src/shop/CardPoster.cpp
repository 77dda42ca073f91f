/*
 * Fills a poster either with a card or, while the card is unknown, with little more than its
 * rarity. Both ways pass through ShowRarity, which sets what they share and switches the parts
 * that belong to one of them. A layout may lack parts, so each is tested before use.
 */
#include "shop/CardPoster.h"

#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/text/Translated.h"

namespace Vastel {

FIELDS(CardPoster, Component, figure, ground, imgClass, rarityTag, cardName, rarityName, cardCost, cost, classDisc,
       unknown)

std::string UnitName(const CardData& card) { return Translated(card.unitData->unitName); }
std::string RarityName(CardRarity rarity) { return ConstantRS::Instance()->Rarity->GetRare(rarity).TagName; }
Color RarityColor(CardRarity rarity) { return ConstantRS::Instance()->Rarity->GetColor(rarity); }

void CardPoster::Show(const CardData& card) {
  const CardRarityData* looks = ConstantRS::Instance()->Rarity;
  const FactionInfo& faction = looks->GetFactionInfo(card.Faction());
  ShowRarity(card.rarity, /*revealed=*/true);
  if (figure) {
    figure->sprite = card.CardIcon;
    figure->baseColor = faction.color;
  }
  if (ground) ground->color = faction.color;
  if (imgClass) {
    imgClass->sprite = looks->GetCClass(card.Cclass());
    imgClass->color = faction.deep;
  }
  if (cardName) cardName->text = UnitName(card);
  if (cardCost) cardCost->text = std::to_string(card.price);
}

void CardPoster::ShowUnknown(CardRarity rarity) {
  ShowRarity(rarity, /*revealed=*/false);
  // Only the rarity is given here, so a fixed violet takes the place of a faction's colour.
  if (ground) ground->color = Palette::Violet;
}

void CardPoster::ShowRarity(CardRarity rarity, bool revealed) {
  if (rarityTag) rarityTag->color = RarityColor(rarity);
  if (rarityName) rarityName->text = RarityName(rarity);
  // These parts are switched in both directions, so that one poster can go from unknown to
  // revealed and back.
  if (figure) figure->object->SetActive(revealed);
  if (classDisc) classDisc->SetActive(revealed);
  if (cost) cost->SetActive(revealed);
  if (unknown) unknown->SetActive(!revealed);
}

}  // namespace Vastel
