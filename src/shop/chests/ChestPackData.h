#pragma once
#include <array>

#include "data/Data.h"
#include "shop/chests/BeginnerChestItemData.h"
#include "shop/chests/ChestItem.h"
#include "shop/chests/SpecialChestItemData.h"

namespace Vastel {

// The five chests, and what keeps their draws from giving the same cards again and again.
class ChestPackData : public Data {
 public:
  // The card of a rarity that was drawn last, and how often in a row.
  struct Streak {
    int id = -1, count = 0;
  };

  Ref<CoinChestPackItemData> coinChest;
  Ref<EpicChestPackItemData> normalChest;
  Ref<LegendChestPackItemData> eliteChest;
  Ref<BeginnerChestItemData> beginnerChest;
  Ref<SpecialChestItemData> specialChest;

  Streak ssrBackup, srBackup, rBackup;
  int progessSSROwnedBackup = 0;  // owned SSR cards since the last new one
  bool sSROnPurchaseIap = false;  // the SSR card that a first purchase owes has been drawn

  bool NotiFree() const;
  bool SSRIAP() const;  // a purchase owes an SSR card

  // Whether the next card of a rarity has to be one that the player lacks. For SSR, asking uses up what a purchase
  // owes.
  bool MustBeNew(CardRarity type);
  bool IsNewSSR();
  bool IsNewSR() const { return srBackup.count > 1; }
  bool IsNewR() const { return rBackup.count > 1; }

  void SetDataBackup(bool isOwned, const CardData& card);  // notes a drawn card
  void SetIDUnit(CardRarity type, int id);                 // its two halves
  void SetOwned(CardRarity type, bool owned);
  void ResetBackup(CardRarity type);
  void ResetBackup();

  using Data::CheckReset;
  void CheckReset();
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  std::array<KeyChestItemData*, 3> KeyChests() const;
  Streak* StreakOf(CardRarity type);  // null for N
};

}  // namespace Vastel
