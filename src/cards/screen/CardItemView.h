#pragma once
#include "cards/screen/CardFace.h"
#include "data/CardData.h"
#include "framework/widgets/ListViews.h"

namespace Vastel {

// Dims a card of the team row that the filter leaves out.
class CardMask : public Component {
 public:
  void ActiveMask() { object->SetActive(true); }
  void DeactiveMask() { object->SetActive(false); }
};

// The card cell of the collection, the team row and the team picker; without a card it is an empty slot.
class CardItemView : public ItemView<Ref<CardData>> {
 public:
  Ref<CardFace> face;
  Ref<SceneObject> unlockGroup, lockGroup, infoGroup, upgradeableGo, noti, notiEquiped;
  Ref<ButtonBase> selectButton, equipButton, infoButton, closeInfoButton;
  Ref<CardMask> cardMask;
  Optional<Text> gain;               // of the team's power, if the picked card took this place
  bool forEquip = false;             // a slot of the team picker
  bool isCardOnBoadEquiped = false;  // a cell of a team
  int equipPos = 0;
  Callback<int> onEquiped;  // of a picker's slot, with `equipPos`

  void WhenCreated() override;
  void UpdateUI() override;
  void UpdateNoti();
  void CloseInfoGroup();
  void SelectButtonStatus(bool status) { selectButton->interactable = status; }

  void TutRaise();  // above the tutorial's cover, until it is drawn anew
  void TutDisableButton() { SetOtherButtons(/*on=*/false); }
  void TutEnableButton() { SetOtherButtons(/*on=*/true); }

 private:
  void OnSelect();
  void OpenInfoGroup();
  void OnEquip();
  void ShowInfo();
  void ReUpdateUI();
  void SetOtherButtons(bool on);  // all but `infoButton`
};

}  // namespace Vastel
