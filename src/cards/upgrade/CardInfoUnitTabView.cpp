/*
 * Shows one card's numbers, looks, ability and pieces, and starts what the player can do with it.
 * Open sets the card, and UpdateUI then redraws everything from it; upgrades, the star and ability
 * popup and the exchange popup all come back to UpdateUI, so no part keeps its own copy of the
 * state. The tab swaps between two frames, the card itself and the choice of a place in the team.
 */
#include "cards/upgrade/CardInfoUnitTabView.h"

#include "cards/CardNames.h"
#include "cards/upgrade/CardExchangeFrameView.h"
#include "cards/upgrade/CardUpgrade.h"
#include "cards/upgrade/CardUpgradePopup.h"
#include "data/CardCollectionData.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Item.h"
#include "data/TutorialRS.h"
#include "data/UnitInfoData.h"
#include "data/UnitSkillData.h"
#include "engine/content/Fields.h"
#include "framework/core/GameLinks.h"
#include "framework/frames/HudRoots.h"
#include "framework/sound/SoundManager.h"
#include "framework/text/Language.h"
#include "modes/trial/TrialMode.h"
#include "shop/GetMorePopup.h"

namespace Vastel {

FIELDS(UiUnitStatView, Component, valueText, suf)
FIELDS(CardInfoBoardStat, Component, hpGroup, atkGroup, apGroup, aspdGroup, critChanceGroup, evasionGroup,
       critDamageGroup, hitGroup)
FIELDS(CardInfoUnitTabView, Component, mainFrame, equipFrame, statBoard, cardAnim, shadowAnim, stars, ground,
       imgFrameUnit, imgFactionIcon, imgClassIcon, imgTag, imgAbilityIcon, txtCost, txtTag, txtCardName, txtLevel,
       txtFactionName, txtClassName, txtAbilityName, txtAbilityDes, txtAbilityLevel, btnUpgradeLevel, btnSelect, btnTry,
       btnTryLock, btnUnlockUnit, btnUpAbility, btnUpStar, btnMoreFragment, goMaxUpgrade, goMaxCurrentUpgrade,
       notiLevelUpgradeable, notiNewSelect, notiStar, notiAbility, fragmentGroup, fragmentLock, fragmentProgressFull,
       fragmentPlus, fragmentIcon, fragmentProgress, txtFragment, upgradeEffect, hand)

// ---- The numbers

void UiUnitStatView::UpdateUI(int value, int plusValue) {
  valueText->text = Fmt("{0}{1}", value, suf);
  // The green number is a separate hint and is not added to the value; at 0 it is left out.
  if (plusValue != 0) valueText->text += Fmt(" <color=#86FF3B>+{0}</color>", plusValue);
}

void CardInfoBoardStat::UpdateUI(const CardData& card) {
  const UnitInfoData& unit = *card.unitData;
  hpGroup->UpdateUI(card.GetHp(), unit.hpUp);
  atkGroup->UpdateUI(card.GetAtk(), unit.atkUp);
  apGroup->UpdateUI(card.GetAp(), unit.apUp);
  aspdGroup->UpdateUI(card.GetAspd());
  critChanceGroup->UpdateUI(card.GetCritRate());
  evasionGroup->UpdateUI(card.GetEvasion(), unit.evasionUp);
  // Shown as the damage of a critical hit and not as a percentage: 150 percent with an attack of
  // 80 gives 120.
  critDamageGroup->UpdateUI(card.GetCritDamage() * card.GetAtk() / 100);
  hitGroup->UpdateUI(card.GetHit(), unit.hitUp);
  const Color deep = ConstantRS::Instance()->Rarity->GetFactionInfo(card.Faction()).deep;
  // Each child of the board needs an Image, as all of them are tinted.
  for (SceneObject* tile : object->children()) tile->Need<Image>()->color = deep;
}

// ---- What the poster shows

void CardInfoUnitTabView::WhenCreated() {
  btnUpgradeLevel->AddEvent({this, &CardInfoUnitTabView::UpgradeLevel});
  btnSelect->AddEvent({this, &CardInfoUnitTabView::Equip});
  btnTry->AddEvent({this, &CardInfoUnitTabView::GotoTry});
  btnTryLock->AddEvent({this, &CardInfoUnitTabView::GotoTry});
  btnUnlockUnit->AddEvent({this, &CardInfoUnitTabView::OpenShop});
  btnUpStar->AddEvent({this, [this] { OpenUpgrade(/*isStar=*/true); }});
  btnUpAbility->AddEvent({this, [this] { OpenUpgrade(/*isStar=*/false); }});
  btnMoreFragment->AddEvent({this, &CardInfoUnitTabView::OpenExchangePopup});
  hand->target = btnUpgradeLevel->object;
}

void CardInfoUnitTabView::Open(CardData* card) {
  data_ = card;
  // The tab may have been left with the team choice open, so each card starts on the main frame.
  ShowMainFrame();
  cardAnim->Show(card->uId);
  cardAnim->FadeIn(1);
  shadowAnim->Show(card->uId);
  shadowAnim->FadeIn(0.3f);
  UpdateUI();
}

void CardInfoUnitTabView::UpdateUI() {
  statBoard->UpdateUI(*data_);
  stars->Show(data_->star);
  UpdateUnitInfo();
  UpdateUIFaction();
  UpdateUIAbility();
  UpdateUIFragment();
  UpdateButtons();
  UpdateEquipButton();
}

void CardInfoUnitTabView::FadeAnim() {
  cardAnim->FadeTo(0);
  shadowAnim->FadeTo(0);
}

void CardInfoUnitTabView::UpdateUnitInfo() {
  const CardRarityInfo& rarity = ConstantRS::Instance()->Rarity->GetRare(data_->rarity);
  txtCost->text = std::to_string(data_->price);
  txtCardName->text = data_->unitData->Name();  // the title font has only capitals
  txtTag->text = rarity.TagName;
  imgTag->sprite = rarity.Tag;
  txtTag->color = rarity.TagColor;
  imgFrameUnit->sprite = data_->FrameUnitIg;
  // The level is stored from 0 and shown from 1, while the cap is shown as it comes: a stored 4
  // with a cap of 10 reads 5/10.
  txtLevel->text = Fmt("{0}<color=#7F71FB>/{1}</color>", data_->level + 1, data_->MaxCurrent());
}

void CardInfoUnitTabView::UpdateUIFaction() {
  const CardRarityData* table = ConstantRS::Instance()->Rarity;
  const FactionInfo& faction = table->GetFactionInfo(data_->Faction());
  ground->color = imgFactionIcon->color = imgClassIcon->color = faction.color;
  txtCardName->shadowColor = Lerp(faction.color, Palette::Paper, 0.45f);
  imgFactionIcon->sprite = faction.Icon;
  imgClassIcon->sprite = table->GetCClass(data_->Cclass());
  txtFactionName->text = FactionName(data_->Faction());
  txtClassName->text = ClassName(data_->Cclass());
}

void CardInfoUnitTabView::UpdateUIAbility() {
  const UnitSkillData& ability = *data_->ability;
  txtAbilityName->text = ability.AbilityName();
  // Ability levels count from 0 too.
  txtAbilityLevel->text = Fmt("{0} {1}", Language::GetKey("uiunit_ablity_level", "Level"), ability.cLevel + 1);
  txtAbilityDes->text = ability.GetDes();
  imgAbilityIcon->sprite = ability.abilityIcon;
}

void CardInfoUnitTabView::UpdateUIFragment() {
  const bool enough = data_->EnoughCard();
  fragmentGroup->SetActive(data_->isOwn);
  fragmentLock->SetActive(!data_->isOwn);
  fragmentIcon->sprite = data_->CardProfile;
  // Pieces can exceed the need: a ratio of 1.2 fills the bar as 1 does, while the text is not
  // capped here.
  fragmentProgress->fillAmount = std::min(data_->Ratio(), 1.0f);
  fragmentProgress->object->SetActive(!enough);
  fragmentPlus->SetActive(!enough);
  fragmentProgressFull->SetActive(enough);
  txtFragment->text = data_->RatioString();
}

void CardInfoUnitTabView::UpdateButtons() {
  // The cap meant here is the one for now: the two signs below tell a card that more stars can
  // take further from one that is finished.
  const bool owned = data_->isOwn, atCap = data_->IsMaxUpgrade();
  for (const auto& button : {btnSelect, btnTry, btnUpAbility, btnUpStar}) button->object->SetActive(owned);
  for (const auto& button : {btnTryLock, btnUnlockUnit}) button->object->SetActive(!owned);
  btnUpgradeLevel->object->SetActive(owned && !atCap);
  // Pieces come first: while they are lacking the button names them, and only with enough of them
  // does it show the price in coins.
  btnUpgradeLevel->Set(data_->EnoughCard() ? ItemStack{ConstantItemID::CoinID, data_->GetPrice()}
                                           : ItemStack{data_->uId, data_->GetPiece()});
  // For an owned card exactly one of the upgrade button and these two signs is on; for a card not
  // owned, none is.
  goMaxUpgrade->SetActive(owned && atCap && data_->IsMaxStar());
  goMaxCurrentUpgrade->SetActive(owned && atCap && !data_->IsMaxStar());

  notiLevelUpgradeable->SetActive(owned && data_->Upgradeable());
  // Reads the dot that was set just above, so the two lines must keep their order. The hand shows
  // only while the game still guides the player and the upgrade can be had.
  hand->object->SetActive(notiLevelUpgradeable->activeSelf() && GameRS::Ins()->Tut->GuidesPlayer());
  notiStar->SetActive(owned && data_->StarUpgradeable());
  notiAbility->SetActive(owned && data_->AbilityUpgradeable());
  // The buttons take their colour from their dots, which must be set before.
  btnUpStar->SetColor(notiStar->activeSelf() ? Palette::Lime : Palette::Haze);
  btnUpAbility->SetColor(notiAbility->activeSelf() ? Palette::Lime : Palette::Haze);
}

// The dot of a new card shows once.
void CardInfoUnitTabView::UpdateEquipButton() {
  const bool inTeam = GameRS::Ins()->Cards->HasEquip(data_.get());
  // A card that is in the team already cannot be chosen again.
  btnSelect->SetState(!inTeam, /*setAlpha=*/false, /*setMat=*/true);
  notiNewSelect->SetActive(data_->isOwn && !inTeam && data_->isNewSelect);
  // Called only when the dot is really shown, so a new card that sits in the team or is not owned
  // keeps its mark.
  if (notiNewSelect->activeSelf()) data_->SetNewSelect();
}

// ---- What its buttons do

void CardInfoUnitTabView::UpgradeLevel() {
  // On failure nothing on the tab has changed, so there is no redraw, effect or sound.
  if (!CardUpgrade::Level(*data_)) return OfferMore();
  // The new level changes the numbers, the price, the pieces and perhaps the cap, so all parts are
  // drawn again.
  UpdateUI();
  upgradeEffect->Play();
  PlaySound("upgrade");
  btnUpgradeLevel->Rest();
}

// A pack may have been offered already.
void CardInfoUnitTabView::OfferMore() {
  Frame* screen = GetInParents<Frame>();
  // With enough pieces it must be coins that were short. Otherwise pieces are, and the exchange
  // opens only if this popup is still on top, so that it does not cover an offer that came up
  // meanwhile.
  if (data_->EnoughCard()) OfferWhatIsShort({ConstantItemID::CoinID, data_->GetPrice()}, screen);
  else if (screen->Hud->IsFrameOnTop(screen)) OpenExchangePopup();
}

void CardInfoUnitTabView::Equip() {
  // The team choice takes the main frame's place. Its first callback hides the whole popup, the
  // second brings the main frame back.
  mainFrame->SetActive(false);
  equipFrame->Open(data_, {this, [this] { GetInParents<Frame>()->Hide(); }},
                   {this, &CardInfoUnitTabView::ShowMainFrame});
}

void CardInfoUnitTabView::ShowMainFrame() {
  equipFrame->Hide();
  mainFrame->SetActive(true);
}

void CardInfoUnitTabView::GotoTry() { StartTrial(data_->uId); }

void CardInfoUnitTabView::OpenShop() { Links().showTab(ToolBarType::Shop); }

void CardInfoUnitTabView::OpenUpgrade(bool isStar) {
  // Both buttons open the same popup on different tabs. The callback redraws this tab, whose
  // stars, numbers and dots may be out of date by then.
  PopupHUD::Instance()->Show<CardUpgradePopup>()->OpenTab(data_, isStar, {this, &CardInfoUnitTabView::UpdateUI});
}

void CardInfoUnitTabView::OpenExchangePopup() {
  // The button for more pieces can be tapped at any time, but with enough of them there is nothing
  // to exchange.
  if (data_->EnoughCard()) return;
  PopupHUD::Instance()->Show<CardExchangeFrameView>()->Open(data_, {this, &CardInfoUnitTabView::UpdateUI});
}

}  // namespace Vastel
