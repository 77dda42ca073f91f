#pragma once
#include "data/Data.h"
#include "data/Purchase.h"

namespace Vastel {

// The gems that campaign battles put aside. The player buys the bank, takes them, and it fills again.
class PiggyBankData : public Data {
 public:
  int startAt = 100, target = 1200;  // gems in an empty and in a full one
  Ref<Product> product;

  int progress = startAt;
  bool purchased = false;   // and not emptied yet
  bool claimed = false;     // only kept for the save
  bool notiOffine = false;  // it was not looked at since the game started

  void AddProgress(int value) { progress = std::min(progress + value, target); }
  float Ratio() const;
  void Buy(Callback<> bought);  // in the store
  void Claim();
  bool Notiable() const { return notiOffine; }
  void TurnOffNotiOffline();

  void Reload() override { progress = startAt; }  // when the feature opens
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
