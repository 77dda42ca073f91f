#pragma once
#include <vector>

#include "data/Data.h"
#include "data/Purchase.h"

namespace Vastel {

enum class Track { Free, Paid };

// One row of a pass. A reward without an id is pieces of the card that the pass features.
struct PassItemData {
  ItemClaim freeItemClaim;
  std::vector<ItemClaim> paidItemClaim;
  int expToUpLevel = 0;  // battle pass: from the row before to this one

  bool freeClaimed = false, paidClaimed = false;
};

// Rows that open one after the other, each with a reward for everybody and more for those who bought the pass.
class PassData : public Data {
 public:
  std::vector<PassItemData> rows;
  Ref<Product> product;

  int level = 0;
  bool purchased = false;
  bool forNextToo = false;  // it may have been bought after the end of this pass, so the next one is bought as well

  virtual int CardId() const = 0;      // of the featured card
  virtual int OpenRows() const = 0;    // from the top
  virtual bool RunsToday() const = 0;  // by whatever clock there is
  bool OnSale() const { return !purchased && RunsToday(); }

  bool OpenedLevel(size_t row) const { return row < rows.size() && static_cast<int>(row) < OpenRows(); }
  std::vector<ItemClaim> Rewards(size_t row, Track track) const;
  bool Claimed(size_t row, Track track) const;
  bool CanApply(size_t row, Track track) const;
  void Apply(size_t row, Track track);  // takes the reward, or says that it is out of reach
  void ClaimAll();
  bool AnyClaimable() const { return FirstClaimable() < rows.size(); }
  size_t GetIndexClaimable() const;  // the first row where something waits, else the one that `level` stands at

  void Buy(Callback<> bought);  // in the store
  virtual void Purchase();

 protected:
  void SettlePurchase();              // it is for this pass alone once a server's date says that this one runs
  void LoadTracks(const Json& node);  // what is bought and taken, of a pass that begins or goes on
  void SaveTracks(Json& node, size_t rowCount) const;

 private:
  size_t FirstClaimable() const;
  std::vector<ItemClaim> Take(size_t row, Track track);
};

}  // namespace Vastel
