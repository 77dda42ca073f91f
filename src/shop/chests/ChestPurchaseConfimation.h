#pragma once
#include <vector>

#include "data/views/PriceButton.h"
#include "framework/core/TimeReset.h"
#include "framework/frames/TweenFrame.h"

namespace Vastel {

class CardPoster;
class ChestItem;
class KeyChestItemData;
class OpenChestRarityRate;
class SpecialChestItemData;

// The odds of a chest, one column for each row of its table.
class ChestOddsView : public Component {
 public:
  std::vector<Ref<SceneObject>> columns;
  void Show(const OpenChestRarityRate& odds);
};

// What the page of every chest has: its odds, the keys that the player holds and the way to its guarantee.
class ChestPurchasePage : public Component {
 public:
  Ref<ChestOddsView> odds;
  Ref<Image> chest, keyIcon, imgGuarantee;
  Ref<Text> keyQuantity, progressValue, txtGuarantee;
  Ref<PriceButton> key1Button, key10Button;

  void Open(ChestItem* model);  // null hides the page
  virtual void UpdateUI();
  void WhenCreated() override;

 protected:
  virtual int ManyOpenings() const = 0;  // of the second button
  Ref<ChestItem> model_;

 private:
  void KeyBuy1();
  void KeyBuy10();
};

// The page of a chest for keys. Its free opening takes an advertisement.
class ChestPurchaseKeys : public ChestPurchasePage {
 public:
  Ref<PriceButton> freeButton;
  Ref<SceneObject> freeTimer, zeroKey;
  Ref<SceneObject> notiX1;  // marks the first button while it stands alone
  Ref<UITimeReset> timeReset;

  void UpdateUI() override;
  void WhenCreated() override;

 protected:
  int ManyOpenings() const override;
  virtual bool NeedsAd() const { return true; }
  KeyChestItemData* Chest() const;

 private:
  void Watch();
};

// The coin chest's page: its free opening is simply taken.
class ChestPurchaseCoin : public ChestPurchaseKeys {
 protected:
  bool NeedsAd() const override { return false; }
};

// The epic chest's page, where the tutorial points at a gift.
class ChestPurchaseEpic : public ChestPurchaseKeys {
 public:
  Ref<SceneObject> tutorial;  // in place of the buttons: the gift's, and a hand
  Ref<SceneObject> buttons;
  Ref<ButtonBase> btnFreeNoAds;

  void TutOpenFree(Callback<> onCloseTut);
  void WhenCreated() override;

 private:
  void FreeNoAds();
  void ShowTutorial(bool shown);
  Callback<> onCloseTut_;
};

// The legend chest's page. It says what the free opening gives, since that never is what the bar promises.
class ChestPurchaseLegend : public ChestPurchaseKeys {
 public:
  Ref<Text> freeNote;
  void UpdateUI() override;
};

// The promoted chest's page. Gems open it where the keys don't reach.
class ChestPurchasePromoted : public ChestPurchasePage {
 public:
  Ref<PriceButton> gem1Button, gem10Button;
  Ref<Image> imgGuaranteeProgess;
  Ref<Text> txtGuaranteeProgess, unitValue, gemQuantity;
  Ref<CardPoster> unit;

  void UpdateUI() override;
  void WhenCreated() override;

 protected:
  int ManyOpenings() const override;

 private:
  SpecialChestItemData* Chest() const;
};

// Shows what a chest may hold and what opening it costs, one page for each chest.
class ChestPurchaseConfimation : public TweenFrame {
 public:
  Ref<ChestPurchaseCoin> coinGroup;
  Ref<ChestPurchaseEpic> epicGroup;
  Ref<ChestPurchaseLegend> legendGroup;
  Ref<ChestPurchasePromoted> promotedGroup;
  Ref<ButtonBase> closeButton;
  Ref<Image> panel;
  Ref<Text> title;

  void OpenCoin(ChestItem* model) { Open(coinGroup, model); }
  void OpenEpic(ChestItem* model) { Open(epicGroup, model); }
  void OpenLegend(ChestItem* model) { Open(legendGroup, model); }
  void OpentPromoted(ChestItem* model) { Open(promotedGroup, model); }

  void TutShowHand();  // it can't be closed until the gift is taken
  void TutHide();

  void AddEvent() override;
  void OnHide(Callback<> onCompleted, bool instant) override;
  Frame* OnBack() override;

 private:
  void Open(ChestPurchasePage* shown, ChestItem* model);
};

}  // namespace Vastel
