#pragma once
#include "engine/core/Tween.h"
#include "engine/draw/Visuals.h"
#include "framework/core/Vastel.h"

namespace Vastel {

class ButtonBase;
class CardData;
class SetupBoard;
class UBase;

// A recruit card: a tap buys a unit of it.
class CardView : public Component {
 public:
  Ref<Figure> unitIcon;
  Ref<Image> cardIcon;  // the light behind the unit
  Ref<Image> factionIcon, cclassIcon;
  Ref<Text> priceText;
  Ref<SceneObject> tag;  // with the price
  Optional<Particles> effect;
  Optional<SceneObject> lockFrame, fxMerge;
  Optional<SceneObject> pointer;  // a hand that taps here until the first unit is bought
  bool buyable = false;
  bool islockCard = false;  // a deal is under way
  Ref<CardData> data;
  LifeRef<UBase> currentUnit;  // bought last

  void WhenCreated() override;
  void SetData(CardData* data, bool isActive);
  void ChooseCard();
  int GetUID() const;
  int GetCost() const;
  void LockCard(bool status) { islockCard = status; }  // while new cards are dealt
  void LockCard();                                     // until `Unlock`, with a padlock on it
  void Unlock();
  void OpenCard(bool force);
  void ResetCard();
  void PlayIntro();
  void CloseIntro();
  void CloseCard();
  void ForceClose();
  void Overturned() { PlayAnim(/*gone=*/false, /*locked=*/false); }
  void TurnCanvas(bool status);
  void UpdateUI();
  void ShowWhetherAffordable();
  void EffectMergeable();
  void CheckRefreshable();

 private:
  void Buy(bool isFullSlot);
  void AddNewUnit(bool isFullSlot);
  void CreateUnit(bool isFullSlot);
  void RiseByChance(UBase* unit);
  void PlayAnim(bool gone, bool locked);  // turns it over
  void BuyAnim();
  void Land();
  void Paint();
  bool SameOnOffer() const;

  Ref<SetupBoard> board_;
  Ref<ButtonBase> chooseButton_;
  Ref<CanvasGroup> group_;
  Tween scaleTween, unitTween;  // not the fade: a card that is dealt while it comes in must still come in
};

}  // namespace Vastel
