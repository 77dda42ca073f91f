#pragma once
#include "data/Data.h"

namespace Vastel {

// IRONVALE_DEVELOPER=on shows what is kept from players: cheat panels, the tower, the growth packs, the card shop.
bool DeveloperMode();

// Remembers which changes of older saves were made.
class GameConfig : public Data {
 public:
  bool firstPlayVersion1300 = false;  // interrupted battles of older versions were dropped

  void LoadDefaultData() { firstPlayVersion1300 = false; }
  void LoadFJson(const Json& node) override;
  Json Save2Json() override;

 private:
  void SolveFirstPlayVersion();
};

}  // namespace Vastel
