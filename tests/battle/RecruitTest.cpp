/*
 * Buys, merges, rerolls and upgrades on a recruit board made from the game's prefabs, and compares
 * crystals, tray and buttons afterwards. SetUp wires a screen by hand, gives 20 crystals and deals
 * three known cards; Buy then goes through the card's own ChooseCard. Part of the result takes
 * time, as when a bought unit finds its place or a merge ends, so many tests let the game play
 * between the purchase and what they expect.
 */
#include "battle/Battle.h"
#include "battle/board/DragBoards.h"
#include "battle/board/InputController.h"
#include "battle/flow/CombatTimer.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/IgSetupButtonGroupEffect.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/IngameHUD.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/widgets/ButtonBase.h"
#include "framework/widgets/NotificationUI.h"

using namespace Vastel;

// The recruit board with three dealt cards and enough crystals.
class RecruitTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    Instantiate(Assets::Template("Prefabs/Ui/Notices"));
    Instantiate(Assets::Template("Prefabs/Battle/Tray"));
    auto* screen = new SceneObject("Story");
    // The screen stays inactive while its parts are added, so that it does not run before setup,
    // timer and gameplayUI are assigned.
    screen->SetActive(false);
    auto* battle = screen->Add<GamePlayUI>();
    battle->setup = setup = Instantiate(Assets::Template("Prefabs/Battle/RecruitBoard"), screen)->Get<SetupBoard>();
    battle->timer = (new SceneObject("timer"))->Add<CombatTimer>();
    screen->Add<IngameHUD>()->gameplayUI = {battle};
    screen->SetActive(true);
    rules->crystal = 20;
    game->Step();
    setup->Active(true);
    Deal({100, 101, 102});
    setup->EnablePlayButton(true);
  }

  // Cards by their ids.
  void Deal(std::array<int, 3> ids) {
    // Setting the card data directly goes past the reroll, so dealing costs nothing and the cards
    // are known. Card 100 holds unit 0 and card 101 holds unit 1.
    for (int i = 0; i < 3; i++) setup->cards[i]->SetData(GameRS::Ins()->Cards->GetCard(ids[i]), true);
    Play(0.5f);
  }
  UBase* Buy(int card) {
    // A refused purchase shows as a null unit, which the tests of refusals rely on.
    setup->cards[card]->ChooseCard();
    return setup->cards[card]->currentUnit;
  }

  Ref<SetupBoard> setup;
};

TEST_F(RecruitTest, ACardBuysOneUnit) {
  UBase* unit = Buy(1);
  ASSERT_TRUE(unit);
  EXPECT_EQ(unit->UId, 1);
  EXPECT_EQ(rules->crystal, 19);
  EXPECT_EQ(TrayManager::Instance()->trays[0]->target, unit);
  EXPECT_FALSE(setup->cards[1]->buyable);
  EXPECT_FALSE(setup->startGameButton->interactable) << "until it found its place";
  setup->cards[1]->ChooseCard();
  EXPECT_EQ(rules->crystal, 19) << "a spent card sells nothing";
  Play(0.5f);
  EXPECT_TRUE(setup->startGameButton->interactable);
}

TEST_F(RecruitTest, TheTechCoreGivesARankMoreToWhoIsBoughtOrMerged) {
  TechCoreSystem* core = TechCoreSystem::Instance();
  core->rankupRecurit = 100;
  EXPECT_EQ(Buy(0)->Rank, 1);
  core->rankupRecurit = 0;
  core->rankUpMerge = 100;
  // Two units of rank 0 merge to rank 1, and the bonus for merging lifts the result to 2. The
  // bonus for buying is off again by then, or the two would start at rank 1.
  Deal({101, 101, 102});
  for (int card : {0, 1}) Buy(card);
  Play(1);
  EXPECT_TRUE(MergeManager::Instance()->CanCombo(/*unitId=*/1, /*rank=*/2));
}

TEST_F(RecruitTest, RefusalsCostNothing) {
  // Each obstacle is taken away before the next one is set up, so that every refusal has a single
  // cause.
  setup->cards[0]->LockCard(true);
  EXPECT_FALSE(Buy(0));
  setup->cards[0]->LockCard(false);
  manager->IsCombating = true;
  EXPECT_FALSE(Buy(0));
  manager->IsCombating = false;
  rules->crystal = 0;
  EXPECT_FALSE(Buy(0));
  rules->crystal = 20;
  for (int slot = 0; slot < 10; slot++) {
    UBase* unit = spawn->SpawnUnit(Assets::Template<UBase>("Prefabs/Unit/Test"), {});
    // Ids 10 to 19 differ from one another and from the card's unit 0, so no merge can make room
    // in the full tray.
    unit->UId = 10 + slot;
    TrayManager::Instance()->AddPos(unit, slot);
  }
  EXPECT_FALSE(Buy(0)) << "the tray is full";
  EXPECT_EQ(rules->crystal, 20);
  EXPECT_TRUE(setup->cards[0]->buyable);

  TrayManager::Instance()->trays[4]->target->UId = 0;
  // The id was changed after spawning, so the merge manager has to be told of this unit before it
  // can match the card.
  MergeManager::Instance()->AddOldUnit(TrayManager::Instance()->trays[4]->target);
  Buy(0);
  // The new deal comes before the purchase is finished, so the purchase lapses. The second try
  // gets 0.4 seconds to finish; it costs its crystal and raises the unit in slot 4 from rank 0 to
  // 1.
  Deal({105, 101, 102});
  EXPECT_EQ(rules->crystal, 20) << "the chosen card was dealt away";
  Deal({100, 101, 102});
  Buy(0);
  Play(0.4f);
  EXPECT_EQ(TrayManager::Instance()->trays[4]->target->Rank, 1) << "but an equal one takes it in";
  EXPECT_EQ(rules->crystal, 19);
}

TEST_F(RecruitTest, ACardWithoutAUnitTakesNoCrystals) {
  Expect("U99");
  setup->cards[0]->data->uId = 198;
  // There are crystals enough, but no unit comes of it. Such a failure must leave neither a
  // payment nor a disabled start button behind.
  EXPECT_FALSE(Buy(0));
  EXPECT_EQ(rules->crystal, 20);
  EXPECT_TRUE(setup->startGameButton->interactable);
}

TEST_F(RecruitTest, RerollsGetDearer) {
  // The price goes up by one with each reroll. Paying 0, 1, 2 and 3 leaves 20, 19, 17 and 14
  // crystals. The fifth reroll would cost 4, one more than the 3 crystals set below.
  rules->refreshCount = 0;
  for (int left : {20, 19, 17, 14}) {
    EXPECT_TRUE(setup->Rerollable());
    EXPECT_EQ(rules->crystal, left);
  }
  rules->crystal = 3;
  EXPECT_FALSE(setup->Rerollable());
  EXPECT_EQ(rules->crystal, 3);
}

TEST_F(RecruitTest, NoRerollIsPaidForBeforeTheLastOneCouldBeSeen) {
  rules->refreshCount = 1;
  // The first click pays 1. The second, 0.3 seconds later, is ignored and does not raise the
  // price, so the third, 0.6 seconds after the first, pays 2.
  for (auto [wait, left] : {std::pair{0.0f, 19}, {0.3f, 19}, {0.3f, 17}}) {
    Play(wait);
    setup->rerollButton->PointerClick({});
    EXPECT_EQ(rules->crystal, left);
  }
}

TEST_F(RecruitTest, WhatIsTooDearHasARedPrice) {
  for (int crystals : {20, 0}) {
    // AddCoin announces the change, unlike a plain write to crystal, and so gives the price labels
    // a cause to change colour. The first round is a change of 0 and checks the colours as SetUp
    // left them.
    rules->AddCoin(crystals - rules->crystal);
    for (const Text* price : {setup->refreshPrice.get(), setup->upgradeSlotPrice.get()})
      EXPECT_EQ(price->color == setup->invalidColor, crystals == 0);
  }
}

TEST_F(RecruitTest, SlotsAreBoughtUpToTheLast) {
  rules->crystal = 100;
  setup->UpgradeSlot();
  EXPECT_EQ(rules->maxSlot, 3) << "nobody is there to stand on it";
  Buy(0);
  rules->crystal = 100;
  // Five purchases lead from 3 slots to 8 and cost 5 + 10 + 15 + 20 + 25 = 75, which the 100
  // crystals cover. At 8 a further call changes nothing.
  for (int price : {5, 10, 15, 20, 25}) {
    const int before = rules->crystal;
    setup->UpgradeSlot();
    EXPECT_EQ(before - rules->crystal, price);
  }
  EXPECT_EQ(rules->maxSlot, 8);
  EXPECT_FALSE(setup->upgradeSlotButton->object->activeSelf());
  setup->UpgradeSlot();
  EXPECT_EQ(rules->maxSlot, 8);
}

TEST_F(RecruitTest, CardsThatWouldMergeSaySo) {
  Deal({100, 100, 102});
  EXPECT_TRUE(setup->cards[0]->fxMerge->activeSelf() && setup->cards[1]->fxMerge->activeSelf());
  EXPECT_FALSE(setup->cards[2]->fxMerge->activeSelf());
  // Before this, an equal card in the same offer was reason enough for the sign. Now the other
  // card matches the unit just bought, until the crystals run out.
  Buy(0);
  Play(0.5f);
  EXPECT_TRUE(setup->cards[1]->fxMerge->activeSelf());
  rules->AddCoin(-rules->crystal);
  EXPECT_FALSE(setup->cards[1]->fxMerge->activeSelf());
}

TEST_F(RecruitTest, TheButtonsMakeWayWhileAUnitIsHeld) {
  auto shown = [this] {
    return std::ranges::count_if(std::array{setup->rerollButton, setup->upgradeSlotButton, setup->startGameButton},
                                 [](ButtonBase* button) { return button->object->activeSelf(); });
  };
  UBase* unit = Buy(0);
  board->SellBoard->Active(true, unit);
  EXPECT_EQ(shown(), 0);
  // The last slot is reached while the buttons are hidden, so just two of the three may come back.
  rules->maxSlot = 8;
  board->SellBoard->Active(false, unit);
  EXPECT_EQ(shown(), 2) << "there is no slot left to buy";
}

TEST_F(RecruitTest, AWaveStartsOnceAndWithSomebodyOnTheBoard) {
  setup->StartGame();
  Play(0.6f);
  EXPECT_FALSE(manager->IsCombating);
  PutUnit(3, 2);
  int started = 0;
  EventDispatcher::Instance()->AddListener(EventKey::StartWave, [&started](int) { started++; });
  // The second call falls into the delay before combat begins, and the one after Play into combat
  // itself. Neither may raise StartWave again.
  setup->StartGame();
  setup->StartGame();
  Play(0.6f);
  EXPECT_TRUE(manager->IsCombating);
  setup->StartGame();
  EXPECT_EQ(started, 1);
}
