#include "data/Grant.h"

#include "DataTest.h"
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
  SaveLoad::Instance()->Load();
  int pieces = 0;
  for (const ItemClaim& claim : given) {
    EXPECT_EQ(Held(claim.id), claim.amount) << claim.id;
    pieces += claim.amount;
  }
  EXPECT_EQ(pieces, 5 + 7 + 6);
  EXPECT_EQ(Held(ID::CollectionRandom), 0);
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
  buy();
  ASSERT_EQ(questions.size(), 1u);
  questions[0](/*yes=*/false);
  EXPECT_EQ(Held(ConstantItemID::GemId), 0);

  buy();
  screen->DestroyNow();
  questions.at(1)(/*yes=*/true);
  askPlayer = nullptr;
  SaveLoad::Instance()->Load();
  EXPECT_EQ(Held(ConstantItemID::GemId), 80);
  EXPECT_EQ(told, 1);
}
