/*
 * Declares a card that sells a unit, with references to its pictures, price and figure and the
 * private steps of a purchase. Its flags start as not buyable, not locked and in the intro. The
 * tweens are members, so a motion begun in one method can be reached from another.
 */
#pragma once
#include <string>

#include "engine/Tween.h"
#include "engine/Visuals.h"
#include "framework/Vastel.h"

namespace Vastel {

class ButtonBase;
class CardData;
class UBase;

// A recruit card: a tap buys a unit of it.
class CardView : public Component {
 public:
  int Index = 0;
  Ref<CardView> card1, card2;  // the two others
  Ref<CanvasGroup> myCanvasGroup;
  Ref<ButtonBase> chooseButton;
  Ref<Image> unitIcon, unitShadow, unitFrame, cardIcon, cclassIcon;
  Ref<Text> priceText;
  Optional<Particles> effect;
  Optional<SceneObject> lockFrame, unlockFrame;
  Ref<SceneObject> unit;  // the figure on the card
  Optional<SceneObject> pointer, fxMerge;
  bool buyable = false;
  bool islockCard = false;  // a deal is under way
  bool isIntro = true;
  Ref<CardData> data;
  LifeRef<UBase> currentUnit;  // bought last

  void WhenStarted() override;
  // The parameter hides the field of the same name: in the body a plain data means the argument,
  // and the field needs this->data.
  void SetData(CardData* data, bool isActive);
  void ChooseCard();
  int GetUID() const;
  int GetCost() const;
  // Sets or clears the flag and nothing else. The overload without arguments is a separate
  // function, which LockCard(true) does not run.
  void LockCard(bool status) { islockCard = status; }
  void LockCard();
  void Unlock();
  void OpenCard(bool force);
  void ResetCard();
  void PlayIntro();
  void CloseIntro();
  void CloseCard();
  void ForceClose();
  void Overturned();
  void TurnCanvas(bool status);
  void UpdateUI();
  void EffectMergeable();
  void CheckRefreshable();
  void ShowNoti(const std::string& text);

 private:
  void AddNewUnit(bool isFullSlot);
  void CreateUnit(bool isFullSlot);
  void PlayAnim(bool status, bool locked);
  void BuyAnim();
  void PlayNewAnim(bool spent);
  void TellTutorial();
  Tween scaleTween, unitTween, rotateTween, shakeTween;
};

}  // namespace Vastel
