#pragma once
#include <string>

#include "framework/frames/TweenFrame.h"
#include "progression/profile/NameCheck.h"
#include "shop/chests/OpenChestPopups.h"

namespace Vastel {

// Asks a new player for a name, in front of the first battle. The beginner gift follows it.
class CreateAnAcountPanel : public TweenFrame {
 public:
  Ref<TextInput> nameField;
  Ref<ButtonBase> confirmButton;

  void AddEvent() override;

 private:
  void OnInputValueChange(std::string value);
  void ConfirmName();
  void Answered(NameCheck::Answer answer);
  void OpenGift();
};

// The chest with a new player's first cards. It only shows them: they came with the empty inventory.
class BeginnerGiftPanel : public OpenChestX10Popup {
 public:
  int skin = 0;  // of the chest

  void Open();

 private:
  void CardsShown() override;
  void Finish() override;
  void SkipAction();
};

}  // namespace Vastel
