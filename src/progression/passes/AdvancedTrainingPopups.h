#pragma once
#include <vector>

#include "cards/screen/CardFace.h"
#include "framework/core/TimeReset.h"
#include "framework/widgets/Noti.h"
#include "progression/UnitPortrait.h"
#include "progression/missions/MissionItemDataBase.h"
#include "progression/passes/PassLadder.h"

namespace Vastel {

// Introduces the training, once by itself and whenever none runs.
class AdvancedTrainingStart : public TweenFrame {
 public:
  Ref<ButtonBase> buttonSelect;

  void AddEvent() override;
  void SpecialTrigger(Callback<> onCompleted) override;
};

// A card to choose for the training.
class AdvancedCardSelecter : public ItemView<Ref<CardData>> {
 public:
  Ref<CardFace> imageCard;

  void WhenCreated() override;
  void UpdateUI() override;
};

// All SSR cards, those that the player owns first.
class AdvancedTrainingChoseUnit : public LayoutFrameView<Ref<CardData>, AdvancedCardSelecter> {
 public:
  void OnShow(Callback<> onCompleted, bool instant) override;
  void InvokeOnClaimed(Ref<CardData> card) override;
};

// A question about the chosen card. Closing it leads back to the choice.
class AdvancedTrainingQuestion : public TweenFrame {
 public:
  Ref<CardFace> imageCard;

  void UpdateUi(CardData* card);

 protected:
  Ref<CardData> cardData;
};

// Asks before the seven days begin.
class AdvancedTrainingConfirm : public AdvancedTrainingQuestion {
 public:
  Ref<ButtonBase> buttonCancle, buttonConfirm;

  void AddEvent() override;

 private:
  void Confirm();
};

// Says that the card has to be found first.
class AdvancedTrainingNotOwned : public AdvancedTrainingQuestion {
 public:
  Ref<ButtonBase> buttonOpenChest;
  Ref<GameAction> openChestAction;

  void AddEvent() override;
};

// The training that runs: its unit, its level and all rows.
class AdvancedTraining : public TweenFrame {
 public:
  Ref<UnitPortrait> imageUnitCard;
  Ref<Image> imageProgess;
  Ref<Text> textUnit, textATPoint, textATProgess;
  Ref<UITimeReset> timeEnd;
  Ref<ButtonBase> buttonInfo;
  Ref<PassLadder> items;
  Ref<PassButtons> buttons;

  void AddEvent() override;
  void OnShow(Callback<> onCompleted, bool instant) override;
  void OnHide(Callback<> onCompleted, bool instant) override;

 private:
  void UpdateUi();
  void ClaimAll();
};

// One way to earn training points.
class AdvancedTrainingSource : public ItemView<Ref<MissionItemDataBase>> {
 public:
  Ref<Text> label, points;

  void UpdateUI() override;
};

// Lists these ways.
class AdvancedTrainingInfo : public LayoutFrameView<Ref<MissionItemDataBase>, AdvancedTrainingSource> {
 public:
  void OnShow(Callback<> onCompleted, bool instant) override;
};

}  // namespace Vastel
