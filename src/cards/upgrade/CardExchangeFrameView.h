#pragma once
#include "cards/screen/CardFace.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

// Offers wild cards for the pieces that a card lacks, and the ways to where pieces are earned.
class CardExchangeFrameView : public TweenFrame {
 public:
  Ref<CardFace> face;
  Ref<Text> wildCardValue, cardValue;
  Ref<ButtonBase> btnExchange, btnGoCampaign, btnGoChest, btnClose;

  void Open(CardData* card, Callback<> onClosed);
  void AddEvent() override;

 private:
  void Exchange();
  void Close();
  void GoCampaign();
  void GoChest();

  Ref<CardData> model_;
  Callback<> onClosed_;
};

}  // namespace Vastel
