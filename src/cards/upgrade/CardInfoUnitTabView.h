#pragma once
#include "cards/screen/TeamViews.h"
#include "data/views/PriceButton.h"
#include "framework/widgets/TutorialPointer.h"

namespace Vastel {

// One of a card's numbers, with what each level adds to it.
class UiUnitStatView : public Component {
 public:
  Ref<Text> valueText;
  std::string suf;
  void UpdateUI(int value, int plusValue = 0);
};

// The eight numbers of a card.
class CardInfoBoardStat : public Component {
 public:
  Ref<UiUnitStatView> hpGroup, atkGroup, apGroup, aspdGroup, critChanceGroup, evasionGroup, critDamageGroup, hitGroup;
  void UpdateUI(const CardData& card);
};

// The poster of one card, with all that the player can do with it.
class CardInfoUnitTabView : public Component {
 public:
  Ref<SceneObject> mainFrame;
  Ref<EquipCardView> equipFrame;
  Ref<CardInfoBoardStat> statBoard;
  Ref<UnitFigure> cardAnim, shadowAnim;
  Ref<CardStars> stars;
  Ref<Image> ground, imgFrameUnit, imgFactionIcon, imgClassIcon, imgTag, imgAbilityIcon;
  Ref<Text> txtCost, txtTag, txtCardName, txtLevel, txtFactionName, txtClassName;
  Ref<Text> txtAbilityName, txtAbilityDes, txtAbilityLevel;
  Ref<PriceButton> btnUpgradeLevel;
  Ref<ButtonBase> btnSelect, btnTry, btnTryLock, btnUnlockUnit, btnUpAbility, btnUpStar, btnMoreFragment;
  Ref<SceneObject> goMaxUpgrade, goMaxCurrentUpgrade, notiLevelUpgradeable, notiNewSelect, notiStar, notiAbility;
  Ref<SceneObject> fragmentGroup, fragmentLock, fragmentProgressFull, fragmentPlus;
  Ref<Image> fragmentIcon, fragmentProgress;
  Ref<Text> txtFragment;
  Ref<Particles> upgradeEffect;
  Ref<TutorialPointer> hand;  // shows new players the level's button

  void WhenCreated() override;
  void Open(CardData* card);
  void UpdateUI();
  void FadeAnim();

 private:
  void UpdateUnitInfo();
  void UpdateUIFaction();
  void UpdateUIAbility();
  void UpdateUIFragment();
  void UpdateButtons();
  void UpdateEquipButton();

  void UpgradeLevel();
  void OfferMore();
  void Equip();
  void ShowMainFrame();
  void GotoTry();
  void OpenShop();
  void OpenUpgrade(bool isStar);
  void OpenExchangePopup();

  Ref<CardData> data_;
};

}  // namespace Vastel
