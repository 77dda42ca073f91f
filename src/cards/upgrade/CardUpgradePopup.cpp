/*
 * Shows one card's star page or ability page and lets the player pay for the next step. OpenTab
 * must come first, since the pages read the card it stores. The tab last opened decides which
 * price, item and upgrade are used. A successful upgrade redraws the page at once, but the opener
 * is told only when the popup hides.
 */
#include "cards/upgrade/CardUpgradePopup.h"

#include "cards/upgrade/CardUpgrade.h"
#include "data/CardData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(UpgradeStepView, Component, number, label, sign, goFrameSelect)
FIELDS(CardUpgradePopup, TweenFrame, txtTitle, btnTabStar, btnTabAbility, starGroup, abilityGroup, priceGroup, maxGroup,
       notice, currentCard, reachCard, currentStars, needStars, imgAbilityIcon, imgNeed, txtAbilityName, txtAbilityDes,
       txtCurrentLevelAbility, txtNeed, maxText, groups, btnUpgrade, btnMore)

void UpgradeStepView::Show(const std::string& text, bool open, bool current) {
  // The number comes from the place among the siblings, so the first child reads 1. The children
  // must stand in the order of the groups list, with nothing before them.
  number->text = std::to_string(object->SiblingIndex() + 1);
  label->text = text;
  number->color = label->color = open ? Palette::Paper : Palette::Haze;
  sign->sprite = open ? "star_flat" : "lock";
  sign->color = open ? Palette::Gold : Palette::Lilac;
  goFrameSelect->SetActive(current);
}

void CardUpgradePopup::AddEvent() {
  btnTabStar->AddEvent({this, [this] { OpenPage(/*isStar=*/true); }});
  btnTabAbility->AddEvent({this, [this] { OpenPage(/*isStar=*/false); }});
  btnUpgrade->AddEvent({this, &CardUpgradePopup::Upgrade});
  btnMore->AddEvent({this, &CardUpgradePopup::More});
  tap2Hide->AddEvent({this, &CardUpgradePopup::Close});
}

void CardUpgradePopup::OpenTab(CardData* card, bool isStar, Callback<> onChanged) {
  model_ = card;
  onChanged_ = onChanged;
  // Cleared at each opening, or an upgrade from an earlier one would call the new callback without
  // cause.
  changed_ = false;
  OpenPage(isStar);
}

void CardUpgradePopup::OnHide(Callback<> onCompleted, bool instant) {
  TweenFrame::OnHide(onCompleted, instant);
  if (changed_) onChanged_();
}

void CardUpgradePopup::OpenPage(bool isStar) {
  isStar_ = isStar;
  starGroup->SetActive(isStar);
  abilityGroup->SetActive(!isStar);
  btnTabStar->OnSelect(isStar, /*alpha=*/1);
  btnTabAbility->OnSelect(!isStar, /*alpha=*/1);
  if (isStar) UpdateUIStar();
  else UpdateUIAbility();
}

void CardUpgradePopup::UpdateUIStar() {
  const int star = model_->star;
  txtTitle->text = Language::GetKey("uiupgradeablity_star", "Upgrade Star");
  maxText->text = Language::GetKey("uiupgradeablity_maxstars", "MAX STARS");
  currentCard->Show(model_);
  // Both faces show the same card; the star rows below tell the present state from the next one.
  reachCard->Show(model_);
  currentStars->Show(star);
  needStars->Show(star + 1);
  const std::vector<int>& caps = ConstantRS::Instance()->Star->MaxLevelViaStar;
  const std::string brings = Language::GetKey("uiupgradeablity_starstep", "Up to level {0}, ability level {1}");
  // With star 2, steps 0 to 2 are open and step 2 is framed; its text gives caps[2] and ability
  // level 3. The table needs an entry for each group, as at() throws beyond its end.
  for (int i = 0; i < std::ssize(groups); i++) groups[i]->Show(Fmt(brings, caps.at(i), i + 1), i <= star, i == star);
  ShowPrice(CardUpgrade::StarPrice(*model_), model_->IsMaxStar());
}

void CardUpgradePopup::UpdateUIAbility() {
  const UnitSkillData& ability = *model_->ability;
  txtTitle->text = Language::GetKey("uiupgradeablity_title", "Upgrade Ability");
  maxText->text = Language::GetKey("uiupgradeablity_maxability", "MAX ABILITY");
  notice->SetActive(!ability.IsMax());
  imgAbilityIcon->sprite = ability.abilityIcon;
  txtAbilityName->text = ability.AbilityName();
  txtAbilityDes->text = ability.GetDes();
  // The star sets the ceiling: cLevel 1 on a card with star 2 reads 2/3.
  txtCurrentLevelAbility->text =
      Fmt("{0} {1}/{2}", Language::GetKey("uiupgradeablity_level", "Level"), ability.cLevel + 1, model_->star + 1);
  // Open steps follow the star, but the frame follows the ability. With star 2 and cLevel 1, steps
  // 0 to 2 are open and step 1 is framed.
  for (int i = 0; i < std::ssize(groups); i++)
    groups[i]->Show(ability.items.at(i).GetDes(model_->uId), i <= model_->star, i == ability.cLevel);
  ShowPrice(CardUpgrade::AbilityPrice(*model_), ability.IsMax());
}

void CardUpgradePopup::ShowPrice(UpgradePrice price, bool isMax) {
  maxGroup->SetActive(isMax);
  priceGroup->SetActive(!isMax);
  const ItemStack held = GameRS::Ins()->Inv->GetItem(NeededItem());
  imgNeed->sprite = ItemStack(NeededItem(), price.items).Icon();
  // Holding exactly the price counts as enough: 5 of 5 is green, 4 of 5 is red.
  txtNeed->text = Fmt("<color={0}>{1}</color>/{2}", held.a < price.items ? "#FF7979" : "#3BFF0A", held.a, price.items);
  btnUpgrade->Set({ConstantItemID::CoinID, price.coins});
}

int CardUpgradePopup::NeededItem() const { return isStar_ ? ConstantItemID::Star : ConstantItemID::Ability; }

void CardUpgradePopup::Upgrade() {
  // CardUpgrade has already shown the reason for a refusal; what is left is to offer the missing
  // goods.
  if (!(isStar_ ? CardUpgrade::Star(*model_) : CardUpgrade::Ability(*model_))) return OfferMore();
  changed_ = true;
  // The card has changed, so steps, price and held amount are all drawn anew.
  OpenPage(isStar_);
  PlaySound("star");
  btnUpgrade->Rest();
}

// Not while a level stands in the way.
void CardUpgradePopup::OfferMore() {
  // These are the conditions that CardUpgrade tests as its gate. More items or coins would not get
  // the player past them.
  if (isStar_ ? !ConstantRS::Instance()->Star->EnoughLevel(model_->star) : model_->IsMaxSkill()) return;
  const UpgradePrice price = isStar_ ? CardUpgrade::StarPrice(*model_) : CardUpgrade::AbilityPrice(*model_);
  OfferWhatIsShort({NeededItem(), price.items}, this);
  OfferWhatIsShort({ConstantItemID::CoinID, price.coins}, this);
}

void CardUpgradePopup::More() { PopupHUD::Instance()->Show<GetMorePopup>()->UpdateUI(NeededItem()); }

}  // namespace Vastel
