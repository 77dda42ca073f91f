#pragma once
#include <string>
#include <vector>

#include "data/DayStamp.h"
#include "shop/ShopItem.h"
#include "shop/chests/ChestOdds.h"

namespace Vastel {

// A chest that gives pieces of cards, and the best of its rarities at every `target`-th opening. What it draws is given
// and saved before it is shown.
class ChestItem : public ShopItem {
 public:
  bool goldenChest = false;  // gives only SSR cards while a purchase owes the player one
  std::string keyDescription;
  std::string specialDesClaimable, keySpecialDesClaimable;  // once the target is reached
  int target = 10;
  int chestIndex = 0;  // its look while it is opened
  Color color;         // of its cell and its page
  Ref<OpenChestRarityRate> rarity;
  ItemStack keyPrice;  // of one opening

  int progress = 0;          // openings towards the target
  int amount = 1;            // pieces of the draw that is being made
  CallbackList<> onChanged;  // after every opening, and when a free one comes back

  bool Freeable() const { return progress >= target; }
  int GetRemainProgress() const { return target - progress; }
  float GetRatio() const { return static_cast<float>(progress) / target; }
  std::string GetRatioString() const;
  std::string GetDescription() const;
  int KeysHeld() const;

  // Pays `times` the cost and opens it `count` times; says what is missing otherwise.
  void Buy(const ItemStack& cost, int times, int count);
  void Claim(int count, bool showable) override;
  void AdsClaim();  // one opening that never gives an SSR card
  void TutClaim();  // the tutorial's gift; it counts towards nothing

  // Draws. Each gives what it answers; a rarity without cards gives nothing.
  virtual ItemClaim GetReward() { return Draw(DrawKind::Single); }
  virtual std::vector<ItemClaim> GetReward(int count);
  ItemClaim GetAdsReward() { return Draw(DrawKind::Ad); }
  virtual CardRarity GetCardType();  // also sets `amount`
  virtual void ResetData() { progress = 0; }

 protected:
  virtual void CountOpenings(int count);  // for missions
  CardRarity RollRarity() const { return Freeable() ? rarity->Best() : rarity->Ran(); }
  void UpdateAmount(CardRarity type);
  ItemClaim GivePieces(const CardData* card) const;
  void Present(std::vector<ItemClaim> rewards);

 private:
  enum class DrawKind { Single, Multi, Ad };
  ItemClaim Draw(DrawKind kind);
  void Track() const;
};

// A chest that keys open, and that can be opened for free every few days.
class KeyChestItemData : public ChestItem {
 public:
  int lifeTime = 1;      // days between two free openings
  int missionEvent = 0;  // event key that counts the openings of this chest
  bool free = false;

  void CheckReset();
  int GetRemainDay() { return since_.DaysLeft(lifeTime); }
  void ClaimFree();
  void LoadFJson(const Json& node);
  Json Save2Json() const;

 protected:
  void CountOpenings(int count) override;
  virtual void OpenForFree();

 private:
  void Watched();
  DayStamp since_;  // the free opening came back, or was used
};

// The plainest chest.
class CoinChestPackItemData : public KeyChestItemData {
 public:
  std::vector<ItemClaim> tutReward;
  void TutClaim();  // eight draws and `tutReward`
};

// The chest that the tutorial opens.
class EpicChestPackItemData : public KeyChestItemData {};

// The best chest for keys. Its free opening is a lesser one.
class LegendChestPackItemData : public KeyChestItemData {
 protected:
  void OpenForFree() override;
};

}  // namespace Vastel
