/*
 * Checks that rewards and purchases end up in the inventory and on disk. The tests load first,
 * because nothing is saved before the first load, and load again after giving, so that Held tells
 * what was written and not what was still in memory.
 */
#include "data/Grant.h"

#include "DataTest.h"
#include "data/CardData.h"
#include "data/CardInventory.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/Purchase.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"

using namespace Vastel;

namespace {

int Held(int id) { return GameRS::Ins()->Inv->GetAmount(id); }

}  // namespace

TEST_F(DataTest, RandomRewardsAreDrawnOnceAndSavedAtOnce) {
  using ID = ConstantItemID;
  SaveLoad::Instance()->Load();
  const std::vector<ItemClaim> given =
      Give({{ID::CoinID, 5}, {ID::CollectionRandom, 7}, {ID::CoinID, 6}, {ID::GemId, 0}});
  // No SaveNow comes before this load, so Give has to save by itself.
  SaveLoad::Instance()->Load();
  int pieces = 0;
  for (const ItemClaim& claim : given) {
    // This also asks for one entry per id: coins listed as 5 and 6 would both differ from the 11
    // held.
    EXPECT_EQ(Held(claim.id), claim.amount) << claim.id;
    pieces += claim.amount;
  }
  EXPECT_EQ(pieces, 5 + 7 + 6);
  EXPECT_EQ(Held(ID::CollectionRandom), 0);
}

TEST_F(DataTest, RandomPiecesBringANewUnitWhoeverOwnsNone) {
  using ID = ConstantItemID;
  constexpr int kPieces = 10;
  for (int item : {ID::RandomN, ID::RandomR, ID::RandomSR, ID::RandomSSR}) {
    SaveLoad::Instance()->Load();
    // Give has saved the units of the round before, and the load brings them back, so they are
    // taken away again.
    for (const auto& card : ConstantRS::Instance()->Cards->cardItems) {
      card->isOwn = false;
      GameRS::Ins()->Inv->RemoveAllAmount(card->uId);
    }
    const std::vector<ItemClaim> given = Give({{item, kPieces}});
    ASSERT_EQ(given.size(), 1u) << item;  // once there is an owned one, it gets the rest
    EXPECT_EQ(given[0].amount, kPieces);
    EXPECT_TRUE(ConstantRS::Instance()->Cards->GetItem(given[0].id)->isOwn);
    EXPECT_EQ(Held(given[0].id), kPieces - 1);  // the first piece is the unit
  }
}

TEST_F(DataTest, APurchaseIsPaidOnceAlsoWithoutItsScreen) {
  SaveLoad::Instance()->Load();
  std::vector<std::function<void(bool)>> questions;
  askPlayer = [&](const PlayerQuestion&, std::function<void(bool)> answer) { questions.push_back(answer); };
  int told = 0;
  EventDispatcher::Instance()->AddListener(EventKey::MissionBuyIAP, Callback<int>([&told](int) { told++; }));
  auto* screen = new SceneObject("screen");
  const auto product = std::make_unique<Product>();
  auto buy = [&] {
    Purchase(*product,
             [] {
               return std::vector<ItemClaim>{{ConstantItemID::GemId, 80}};
             },
             {screen, [] { ADD_FAILURE() << "a screen that is gone was told"; }});
  };
  buy();
  questions.at(0)(/*yes=*/false);
  EXPECT_EQ(Held(ConstantItemID::GemId), 0);

  buy();
  // The screen goes between question and answer. The reward must still arrive, while the screen's
  // own callback is dropped.
  screen->DestroyNow();
  questions.at(1)(/*yes=*/true);
  // The function refers to locals of this test and must not outlive them.
  askPlayer = nullptr;
  SaveLoad::Instance()->Load();
  EXPECT_EQ(Held(ConstantItemID::GemId), 80);
  EXPECT_EQ(told, 1);
}
