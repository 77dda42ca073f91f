#pragma once
#include <vector>

#include "data/Data.h"
#include "shop/ShopItem.h"
#include "shop/chests/ChestOdds.h"

namespace Vastel {

// An offer of the card shop: wild cards, or pieces of one card.
class CardPackItemData : public ShopPack {
 public:
  bool IsWildCard = false;
  ItemClaim reward;
  bool bought = false;
  std::string SaleValue;  // on its badge

  void UpdateReward(int cardId);  // in an amount that suits its rarity
  void UpdateReward(int itemId, int value);
  void Buy();
  void ResetData() { bought = false; }
  void LoadFJson(const Json& node);
  Json Save2Json() const;

 protected:
  std::vector<ItemClaim> Take(int amount) override;

 private:
  void UpdatePrice();
};

// Six offers that are renewed every day, and a few times more for advertisements. Only developers see them, so they are
// kept on the device and not in the save.
class CardPackData : public Data {
 public:
  std::vector<Ref<CardPackItemData>> packs;  // the wild cards first
  int maxRefresh = 3;                        // in a day
  std::vector<int> defaultReward;            // card ids by offer
  RateInfo typeRate;                         // of rarities
  int currentRefresh = 0;                    // left today
  int tutIndex = 0;                          // the first offers follow a script, up to 4

  static CardPackData* Today();  // read from the device, and renewed if the day has changed
  void Keep();                   // on the device

  bool Refreshable() const { return currentRefresh > 0; }
  std::string RefreshRatio() const;
  void Reroll();
  void SetRewardValues();  // another way to fill it: different cards that the player owns
  void ResetOnOverDay() override;
  void LoadPeriod(const Json& node) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void RefreshReward();
  void OfferWildCards();
  void TutRefresh();
  void NormalRefresh();
  static bool IsUseOwner(CardRarity rarity);  // by chance: a card that the player owns

  int unit23Appear_ = 0;  // new days since it was started
  bool loaded_ = false;
  DayStamp since_;
};

}  // namespace Vastel
