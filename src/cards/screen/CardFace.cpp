/*
 * Paints a card, a unit's figure and a row of stars from the data it is given. CardFace::Show sets
 * colours, looks and groups anew each time, so it also undoes an earlier Grey or HideProgress;
 * callers that want either must apply it again after each Show.
 */
#include "cards/screen/CardFace.h"

#include "data/CardData.h"
#include "data/CardTables.h"
#include "data/ConstantRS.h"
#include "data/UnitInfoData.h"
#include "engine/content/Fields.h"
#include "framework/core/Constant.h"

namespace Vastel {

FIELDS(CardFace, Component, ground, imgFrameUnit, cardIcon, classIcon, imgTag, imgFrameLevel, progress, progressFull,
       nameText, tagText, priceText, levelText, pierceText, progressGroup, levelGroup)
FIELDS(UnitFigure, Component)
FIELDS(CardStars, Component, stars)

void CardFace::Show(const CardData* card) {
  const CardRarityData* table = ConstantRS::Instance()->Rarity;
  const FactionInfo& faction = table->GetFactionInfo(card->Faction());
  ground->color = faction.color;
  imgFrameUnit->sprite = card->FrameUnitIg;
  cardIcon->sprite = card->CardIcon;
  cardIcon->look = Look::Plain;
  classIcon->sprite = table->GetCClass(card->Cclass());
  classIcon->color = faction.color;
  imgTag->color = table->GetColor(card->rarity);
  tagText->text = table->GetRare(card->rarity).TagName;
  nameText->text = card->unitData->Name();
  priceText->text = std::to_string(card->price);

  // With enough pieces for the next step the level badge turns lime, and the full bar replaces the
  // partial one; exactly one of the two bars is active.
  const bool enough = card->EnoughCard();
  levelGroup->SetActive(card->isOwn);
  levelText->text = std::to_string(card->level + 1);
  levelText->color = enough ? Palette::Ink : Palette::Paper;
  imgFrameLevel->color = enough ? Palette::Lime : Palette::Ink;
  progressGroup->SetActive(card->isOwn);
  pierceText->text = card->RatioString();
  // The ratio may pass 1, and a bar can't be more than full: 0.4 fills two fifths, 1.5 counts as
  // 1.
  progress->fillAmount = std::min(card->Ratio(), 1.0f);
  progress->object->SetActive(!enough);
  progressFull->object->SetActive(enough);
}

void CardFace::HideProgress() {
  levelGroup->SetActive(false);
  progressGroup->SetActive(false);
}

void CardFace::Grey() {
  ground->color = Palette::Slot;
  cardIcon->look = Look::Grey;
  classIcon->color = Palette::Haze;
}

void UnitFigure::Show(int uId) {
  Need<Figure>()->sprite = ConstantRS::Units(uId);
  // An inactive figure gets its sprite but no animation, so Show has to run again once the object
  // is active.
  if (object->IsActive()) Need<ClipPlayer>()->Play(AnimationEventName::IDLE, /*loop=*/true);
}

void UnitFigure::FadeTo(float alpha) {
  // A fade still running would go on writing the same alpha, so it is stopped before the new one
  // starts from the current value.
  KillTweens(object);
  Figure* figure = Get<Figure>();
  Change(figure, &figure->color.a, alpha, 0.2f);
}

void UnitFigure::FadeIn(float alpha) {
  Need<Figure>()->color.a = 0;
  FadeTo(alpha);
}

void CardStars::Show(int star) {
  for (int i = 0; i < std::ssize(stars); i++) {
    // `star` is the index of the last lit star: 2 lights three and dims the others to 0.35, and -1
    // would light none.
    stars[i]->look = i <= star ? Look::Plain : Look::Grey;
    stars[i]->color.a = i <= star ? 1 : 0.35f;
  }
}

}  // namespace Vastel
