/*
 * Gives the shop tests a new player who has reached home, and short ways to read and change the
 * inventory, the clock and the save. Purchases go to a store that just collects callbacks, which a
 * test calls to decide when and how a purchase ends.
 */
#pragma once
#include <nlohmann/json.hpp>

#include "Support.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/ConstantRS.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/RM.h"
#include "data/SaveLoad.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "play/Player.h"
#include "shop/ShopData.h"

namespace Vastel {

// Answers a purchase when the test says so.
struct SlowStore : Store {
  // In the order of the requests. Calling one doesn't remove it, so a test can report the same
  // purchase twice.
  std::vector<Callback<bool>> asked;
  std::string PriceText(const std::string&, const std::string& fallback) override { return fallback; }
  void Buy(const std::string&, const std::string&, Callback<bool> done) override { asked.push_back(done); }
};

// A new player at home.
class ShopTest : public EngineTest {
 protected:
  ShopTest() { options.firstScene = 0; }
  void SetUp() override {
    EngineTest::SetUp();
    ASSERT_TRUE(Player(*game).ReachHome());
  }

  static ShopData* Shop() { return GameRS::Ins()->Shop; }
  static CardData* Card(int id) { return ConstantRS::Instance()->Cards->GetItem(id); }
  static int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }
  static void Get(int id, int amount) { GameRS::Ins()->Inv->Add(id, amount); }
  static void PassDays(int days) {
    DateTime& now = RM::Instance()->RealTime;
    now = DateTime::FromSeconds(now.Seconds() + days * 86400);
  }
  static void ReloadWithoutSaving() {
    // What is in memory is dropped here, so anything not saved before is lost.
    GameRS::Ins()->Reload();
    SaveLoad::Instance()->Load();
  }
  // Adds up what is sent with an event; one that sends nothing counts as 1.
  const int& Count(int key) {
    // The listener keeps a reference into the map, whose entries stay in place when others are
    // added. Ask once for a key and before its event, as a second call would add another listener
    // to the same sum.
    int& sum = counts_[key];
    EventDispatcher::Instance()->AddListener(key, [&sum](int value) { sum += std::max(value, 1); });
    return sum;
  }

 private:
  std::map<int, int> counts_;
};

}  // namespace Vastel
