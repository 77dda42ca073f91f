#pragma once
#include "data/Data.h"

namespace Vastel {

// The gems that campaign battles put aside. There is no way to break the bank yet.
class PiggyBankData : public Data {
 public:
  int startAt = 100, target = 1200;  // gems in an empty and in a full one
  int progress = startAt;
  bool purchased = false, claimed = false;

  void AddProgress(int value) { progress = std::min(progress + value, target); }
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;
};

}  // namespace Vastel
