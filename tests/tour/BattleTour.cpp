/*
 * Plays recruiting, defeat and revival, and a boss wave by tapping and dragging in the running
 * game, with a picture at each stage. Small helpers turn cells and tray slots into world
 * positions, and Carry makes a press, a move and a release out of two such positions. Every test
 * enters a battle first, because the helpers reach the board, tray and campaign through
 * singletons. Within a test the order counts: later steps use the units, crystals and lives that
 * earlier ones left behind.
 */
#include "Tour.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/BoardController.h"
#include "battle/board/InputController.h"
#include "battle/board/ShipBase.h"
#include "battle/flow/GameController.h"
#include "battle/flow/GameManager.h"
#include "battle/flow/GameSpawn.h"
#include "battle/recruit/CardView.h"
#include "battle/recruit/SetupBoard.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/BossAppearPopup.h"
#include "battle/screens/GamePlayUI.h"
#include "battle/screens/GlossaryInfoPopup.h"
#include "battle/screens/IngameHUD.h"
#include "battle/screens/RevivePopup.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/GameRS.h"
#include "data/Inventory.h"
#include "data/Item.h"
#include "data/zones/ConquerorData.h"
#include "engine/ui/Input.h"
#include "units/UBase.h"

namespace Vastel {

// What a finger does in a battle, and what happens between its waves, on a tall and on a short screen.
class BattleTour : public Tour {
 protected:
  BattleTour() : Tour("battle_") {}
  void TapOn(Vec2 world) {
    game->TapWorld(world);
    game->Play(0.5f);
  }
  // By their places in the team.
  void Offer(std::array<int, 3> places) {
    // The places index CardUsable(), so the test decides the offer. A place given twice, as in {0,
    // 0, 1}, puts two equal cards up for sale, which is what merging needs.
    for (int i = 0; i < 3; i++)
      SetupBoard::Current()->cards[i]->SetData(GameRS::Ins()->Cards->CardUsable()[places[i]], true);
    game->Play(0.9f);
  }
  // With a picture of the unit over its goal, when that has a name.
  void Carry(Vec2 from, Vec2 to, const std::string& picture = "") {
    // The finger stops offsetRaycast short of the goal, so that finger plus offset gives `to`. The
    // press below has no such shift.
    const Vec2 finger = Camera::Main()->ToScreen(to - InputController::offsetRaycast);
    Input::PressAt(Camera::Main()->ToScreen(from));
    game->Step();
    Input::MoveTo(finger);
    game->Play(0.5f);
    if (!picture.empty()) Look(picture);
    Input::ReleaseAt(finger);
    game->Play(0.5f);
  }
  void SendOneUnit() {
    // Buys card0 alone. The boss test then buys card1, whose unit waits in slot 0 because Carry
    // has emptied it.
    Offer({0, 1, 2});
    Tap("cards/card0");
    Carry(Slot(0), Cell(3, 2)->Place());
  }
  void AwaitSetUp() {
    // Both conditions count, since a tap is lost while input is off.
    ASSERT_TRUE(game->PlayUntil([] { return Battle()->Scrollable() && Input::IsOn(); }));
    game->Play(0.5f);
  }

  static GameManager* Battle() { return GameManager::Instance(); }
  static ConquerorData* Campaign() { return GameRS::Ins()->Conqueror; }
  static ShipBase* Base() { return GameSpawn::Instance()->ship; }
  static BackgroundHitBox* Cell(int row, int lane) { return BoardController::Instance()->Cell(row, lane); }
  static Vec2 Slot(int index) { return TrayManager::Instance()->trays[index]->object->Position(); }
  static UBase* Waiting(int index) { return TrayManager::Instance()->trays[index]->target; }
  template <class T>
  static bool IsOpen() {
    return IngameHUD::Instance()->GetActiveFrame<T>() != nullptr;
  }
};

TEST_P(BattleTour, RecruitsAreBoughtMergedPlacedAndSold) {
  EnterBattle(0);
  Battle()->controller->AddCoin(7);
  Offer({0, 0, 1});
  Look("01_offer");
  Tap("cards/card0", 0.2f);
  Look("02_bought");
  game->Play(0.5f);
  Tap("cards/card1", 0.35f);
  Glimpse("03_merging");
  game->Play(0.6f);
  Tap("cards/card2", 1.2f);
  Look("04_merged");
  ASSERT_TRUE(Waiting(0) && Waiting(1) && !Waiting(2));
  EXPECT_EQ(Waiting(0)->Rank, 1);

  UBase *merged = Waiting(0), *other = Waiting(1);
  Carry(Slot(0), Cell(1, 2)->Place(), "05_onto_the_board");
  EXPECT_EQ(Cell(1, 2)->GetU(), merged);
  // Dropping on a taken cell swaps the two: the unit on the board goes back to the slot the other
  // came from.
  Carry(Slot(1), Cell(1, 2)->Place(), "06_exchanging");
  EXPECT_EQ(Cell(1, 2)->GetU(), other);
  EXPECT_EQ(Waiting(1), merged);

  Tap("rerollButton");
  Offer({0, 2, 3});
  for (const char* card : {"cards/card0", "cards/card1", "cards/card2"}) Tap(card);
  Carry(Slot(0), Cell(0, 1)->Place());
  Carry(Slot(2), Cell(3, 3)->Place());
  // Units stand on (1, 2), (0, 1) and (3, 3) by now, so this would be the fourth on the board; it
  // has to return to slot 1.
  Carry(Slot(1), Cell(2, 4)->Place(), "07_no_slot_left");
  Look("08_refused");
  EXPECT_EQ(Waiting(1), merged);
  game->Play(1.5f);

  // Read just before the sale, because the purchases have changed the balance; the sale must add
  // exactly one.
  const int crystals = Battle()->controller->crystal;
  Carry(Cell(0, 1)->Place(), Slot(7) - Vec2{0, 1.68f}, "09_selling");
  EXPECT_TRUE(Cell(0, 1)->Empty());
  EXPECT_EQ(Battle()->controller->crystal, crystals + 1);
  Tap("upgradeSlotButton", 0.2f);
  Look("10_one_more_slot");
  // Adding the negated balance brings it to 0, so the next offer has to show its price as too
  // high.
  Battle()->controller->AddCoin(-Battle()->controller->crystal);
  Offer({0, 1, 2});
  Look("10_too_dear");
  EXPECT_EQ(SetupBoard::Current()->cards[0]->priceText->color, Palette::Hot);

  TapOn(Slot(1));
  Look("11_about_a_unit");
  Tap("btnPreview");
  Look("12_the_enemies");
  Carry(Cell(3, 3)->Place(), Slot(7));
  EXPECT_FALSE(Cell(3, 3)->Empty()) << "the tray lies under the start button";
  TapOn(GameSpawn::Instance()->enemies.front()->object->Position());
  Look("13_about_an_enemy");
  EXPECT_TRUE(InputController::Instance()->infoBoard->object->IsActive());
}

TEST_P(BattleTour, LivesAreLostAndBoughtBack) {
  EnterBattle(5);
  GameRS::Ins()->Inv->Add(ConstantItemID::GemId, RevivePopup::kGemPrice);
  SendOneUnit();
  Tap("startGameButton");
  ASSERT_TRUE(game->PlayUntil([] { return Battle()->WaveEnding; }, 35));
  // The waits add up: the pictures come after 0.8, 1.25 and 3.85 seconds of play, apart from any
  // time that Look takes.
  for (auto [name, seconds] : {std::pair{"20_wave_lost", 0.8f}, {"21_life_breaks", 0.45f}, {"22_paid_anyway", 2.6f}}) {
    game->Play(seconds);
    Look(name);
  }
  AwaitSetUp();
  Look("23_two_lives");
  EXPECT_EQ(Base()->life, 2);

  // This second defeat costs another life, so the third start is fought with the last one and has
  // to end in RevivePopup.
  Tap("startGameButton");
  AwaitSetUp();
  Tap("startGameButton", 2);
  Look("24_last_life");
  ASSERT_TRUE(game->PlayUntil(IsOpen<RevivePopup>, 40));
  game->Play(2.5f);
  Look("25_revive");
  Tap("reviveGem");
  Look("26_revived");
  AwaitSetUp();
  EXPECT_EQ(Base()->life, 2);
}

TEST_P(BattleTour, ABossIsAnnouncedAndStillThereAfterARestart) {
  EnterBattle(0);
  SendOneUnit();
  Tap("cards/card1");
  // Sets the wave before the last, counted from 0: a zone of 20 waves gives 18, and the forced win
  // then leads to 19, the boss wave.
  Campaign()->cz->currentWave = Campaign()->cz->Waves() - 2;
  Tap("startGameButton", 2);
  GamePlayUI::Current()->ForceNextwave();
  game->Play(1);
  Look("30_wave_won");
  ASSERT_TRUE(game->PlayUntil(IsOpen<BossAppearPopup>));
  for (auto [name, seconds] : {std::pair{"31_boss_banner", 0.6f}, {"32_boss_arrives", 1.2f}}) {
    game->Play(seconds);
    Look(name);
  }
  AwaitSetUp();
  Look("33_saved");

  StartGame();
  ASSERT_TRUE(Player(*game).ReachHome());
  game->Play(1.5f);
  Look("34_welcome_back");
  Tap("btnConfirm");
  // Initialized() is asked first, so that Battle() is not used before the resumed battle has its
  // manager.
  ASSERT_TRUE(game->PlayUntil([] { return GameManager::Initialized() && Battle()->Scrollable(); }));
  game->Play(3);
  Look("35_resumed");
  // The unit carried to (3, 2) and the one left in slot 0 must both have survived the restart.
  EXPECT_TRUE(Cell(3, 2)->GetU() && Waiting(0));
  Tap("cards/card2");
}

ON_BOTH_SCREENS(BattleTour);

}  // namespace Vastel
