#pragma once
#include "data/views/PriceButton.h"
#include "framework/core/TimeReset.h"
#include "framework/widgets/ListViews.h"
#include "shop/chests/ChestPackData.h"

namespace Vastel {

class CardPoster;
class ChestOddsView;
class ChestPurchaseConfimation;
class HoldButton;

// The cell of a chest for keys: how near its guarantee is, and whether it can be opened now.
class KeyChestPackItem : public ItemView<Ref<KeyChestItemData>> {
 public:
  Ref<ButtonBase> buyButton;
  Ref<Image> ground, chest, keyIcon;
  Ref<Text> title, progress, keyValue;
  Ref<SceneObject> noti, freeGroup;
  Ref<UITimeReset> timer;
  int eventKey = 0;  // tells that its keys changed

  void AddEvent() override;
  void UpdateUI() override;
  void Buy();

 protected:
  virtual void OpenPage(ChestPurchaseConfimation& popup) = 0;
};

// The coin chest's cell.
class CoinChestPackItem : public KeyChestPackItem {
  void OpenPage(ChestPurchaseConfimation& popup) override;
};

// The epic chest's cell, which the tutorial lifts above its dimmed screen.
class EpicChestPackItem : public KeyChestPackItem {
 public:
  void AddCanvas();
  void RemoveCanvas();

 private:
  void OpenPage(ChestPurchaseConfimation& popup) override;
};

// The legend chest's cell.
class LegendChestPackItem : public KeyChestPackItem {
  void OpenPage(ChestPurchaseConfimation& popup) override;
};

// The banner of the promoted chest.
class SpecialChestPackItem : public ItemView<Ref<SpecialChestItemData>> {
 public:
  Ref<Text> day, progressText;
  Ref<Image> progress;
  Ref<SceneObject> timeOut, info;
  Ref<PriceButton> buyx1Button, buyx10Button;
  Ref<HoldButton> btnInfo;
  Ref<ChestOddsView> odds;
  Ref<CardPoster> unit;

  void AddEvent() override;
  void UpdateUI() override;
  void EventShowPromoted();
  // For gems, without the page.
  void Buy() { Model->GemBuy1(); }
  void Buyx10() { Model->GemBuy10(); }
  void ShowInfo() { info->SetActive(true); }
  void HideInfo() { info->SetActive(false); }
};

// The banner of the beginner chest, while it waits to be opened.
class BeginnerChestPackItem : public ItemView<Ref<BeginnerChestItemData>> {
 public:
  Ref<ButtonBase> buyButton;
  Ref<ScrollView> ticker;  // its description passes by, again and again

  void AddEvent() override;
  void UpdateUI() override { object->SetActive(Model->IsOffered()); }
  void WhenEnabled() override { moveTween_.SetPaused(false); }
  void WhenDisabled() override { moveTween_.SetPaused(true); }

 private:
  Tween moveTween_;
};

// The shop's section of chests. It is as high as the cells that show.
class ChestPackView : public Component {
 public:
  Ref<CoinChestPackItem> coinChest;
  Ref<EpicChestPackItem> epicChest;
  Ref<LegendChestPackItem> legendChest;
  Ref<SpecialChestPackItem> specialChest;
  Ref<BeginnerChestPackItem> beginnerChest;

  void SetData(ChestPackData* packData);
  void UpdateUI();
};

}  // namespace Vastel
