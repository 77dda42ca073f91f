#pragma once
#include <optional>
#include <string>
#include <vector>

#include "data/CardTypes.h"
#include "data/Data.h"
#include "data/ItemClaim.h"
#include "data/Purchase.h"

namespace Vastel {

enum class PackOfferType { OfferSR, OfferSSR, OfferKey, OfferStar };

// A pack that is offered for a day to a player who runs short of something. It counts what the player does until it is
// due, runs, and then rests until a start two days after it began.
class PackOfferItemData : public DataAsset {
 public:
  PackOfferType Type = PackOfferType::OfferSR;
  std::string PackName, keyName, PackDes, keyDes, Tag;
  Ref<Product> product;
  std::vector<ItemClaim> rewards;

  int64_t startTime = 0;  // Unix seconds
  bool active = false, delaying = false;
  bool sold = false;  // else its time was over

  virtual void AddPlayCount(int uid) {}
  virtual void AddUpgradeCount(int value) = 0;
  bool Activeable() const { return IsCounting() && IsDue(); }
  virtual void ActiveOffer(int uid);
  virtual bool SpecialTriggerable() { return false; }  // once: asking counts as its showing
  virtual std::vector<ItemClaim> Rewards() const { return rewards; }

  int64_t GetEndTime() const;  // Unix seconds; 0 when it doesn't run
  int64_t GetRemainTime();     // seconds; ends an offer whose time is over
  void Buy(Callback<> bought);
  void ResetData();  // ends it
  void ResetProgress();

  virtual void LoadFJson(const Json& node);
  virtual Json Save2Json() const;

 protected:
  bool IsCounting() const;
  void Begin();
  virtual bool IsDue() const = 0;
  virtual void ResetCounters() = 0;

 private:
  int64_t SecondsPassed() const;  // since it began
};

// Pieces of a card, for a player who fights with cards of its rarity and raises them.
class PieceOfferData : public PackOfferItemData {
 public:
  struct Counter {
    int card = 0, playCount = 0, upgradeCount = 0;
  };
  CardRarity rarity = CardRarity::SR;

  void AddPlayCount(int uid) override { Count(uid, &Counter::playCount); }
  void AddUpgradeCount(int uid) override { Count(uid, &Counter::upgradeCount); }
  void ActiveOffer(int uid) override;
  void RefreshReward(int uid) { offered_ = uid; }
  std::vector<ItemClaim> Rewards() const override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() const override;

 protected:
  bool IsDue() const override;
  void ResetCounters() override;

 private:
  void Count(int uid, int Counter::*counter);

  std::vector<Counter> cards_;  // all of the rarity, saved by their places
  int offered_ = 0;             // card id
};

// An offer with one counter.
class CountedOfferData : public PackOfferItemData {
 public:
  int requireCount = 1;
  int count = 0;

  void AddUpgradeCount(int value) override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() const override;

 protected:
  bool IsDue() const override { return count >= requireCount; }
  void ResetCounters() override { count = 0; }
};

// Legend keys, for a player who has spent some and the last one. It waits for the home screen to show itself.
class PackOffer3Data : public CountedOfferData {
 public:
  bool showUp = false;  // it has shown itself in this run

  void ActiveOffer(int uid) override;
  bool SpecialTriggerable() override;
  void LoadFJson(const Json& node) override;
  Json Save2Json() const override;
};

// Stars and ability books, for a player who has raised stars.
class PackOffer4Data : public CountedOfferData {
 public:
  int requireLevel = 1;  // as the player sees it

 protected:
  bool IsDue() const override;
};

// The four offers.
class PackOfferData : public Data {
 public:
  std::vector<Ref<PackOfferItemData>> Offers;  // by type

  PackOfferItemData& Of(PackOfferType type) const { return *Offers.at(static_cast<size_t>(type)); }
  void ActiveOffer(PackOfferType type, int uid) { Of(type).ActiveOffer(uid); }

  // The nearest offer that runs, before or after one.
  std::optional<PackOfferType> Previous(PackOfferType type) {
    return FindRunning(static_cast<int>(type) - 1, /*step=*/-1);
  }
  std::optional<PackOfferType> Next(PackOfferType type) { return FindRunning(static_cast<int>(type) + 1, /*step=*/1); }
  bool IsPreOfferActive(PackOfferType type) { return Previous(type).has_value(); }
  bool IsNextOfferActive(PackOfferType type) { return Next(type).has_value(); }
  bool IsActiving() { return FindRunning(/*from=*/0, /*step=*/1).has_value(); }
  int64_t GetRemainTime();  // seconds until the first one ends; more than a day when none runs
  void ShowOfferCurrentActive();
  bool CanSpecialTrigger() { return Of(PackOfferType::OfferKey).SpecialTriggerable(); }

  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  std::optional<PackOfferType> FindRunning(int from, int step);
};

}  // namespace Vastel
