#pragma once
#include <vector>

#include "cards/screen/CardFace.h"
#include "data/CardTables.h"
#include "data/views/PriceButton.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// One of the five stars or ability levels, with what it brings.
class UpgradeStepView : public Component {
 public:
  Ref<Text> number, label;
  Ref<Image> sign;
  Ref<SceneObject> goFrameSelect;
  void Show(const std::string& text, bool open, bool current);
};

// Raises a card's star on one page and its ability on the other.
class CardUpgradePopup : public TweenFrame {
 public:
  Ref<Text> txtTitle;
  Ref<TabBase> btnTabStar, btnTabAbility;
  Ref<SceneObject> starGroup, abilityGroup, priceGroup, maxGroup, notice;
  Ref<CardFace> currentCard, reachCard;
  Ref<CardStars> currentStars, needStars;
  Ref<Image> imgAbilityIcon, imgNeed;
  Ref<Text> txtAbilityName, txtAbilityDes, txtCurrentLevelAbility, txtNeed, maxText;
  std::vector<Ref<UpgradeStepView>> groups;
  Ref<PriceButton> btnUpgrade;
  Ref<ButtonBase> btnMore;

  void OpenTab(CardData* card, bool isStar, Callback<> onChanged);  // `onChanged` at the hide, after an upgrade
  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void OpenPage(bool isStar);
  void UpdateUIStar();
  void UpdateUIAbility();
  void ShowPrice(UpgradePrice price, bool isMax);
  int NeededItem() const;
  void Upgrade();
  void OfferMore();
  void More();
  void Close() { Hide(); }

  Ref<CardData> model_;
  Callback<> onChanged_;
  bool isStar_ = true, changed_ = false;
};

}  // namespace Vastel
