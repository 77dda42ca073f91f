/*
 * Plays the board between two waves with a simulated finger and then reads back who stands on
 * which cell or tray slot. The fixture builds a camera, the notices and the tray, steps one frame
 * and then allows casting, so dragging works from the first line of a test. Helpers put units
 * straight onto cells or slots and make them known to the merge manager. The tests drag, tap,
 * sell, merge or scroll from there, and check both the records of cells and slots and the places
 * where the units are drawn.
 */
#include "battle/Battle.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/CameraIngameFitSize.h"
#include "battle/board/DragBoards.h"
#include "battle/board/InputController.h"
#include "battle/board/ScrollBoard.h"
#include "battle/recruit/MergeManager.h"
#include "battle/recruit/TrayManager.h"
#include "battle/screens/GlossaryInfoPopup.h"
#include "data/CardCollectionData.h"
#include "data/CardData.h"
#include "data/zones/TerrainType.h"
#include "engine/ui/Input.h"
#include "framework/sound/SoundManager.h"
#include "framework/widgets/NotificationUI.h"

using namespace Vastel;

// The board between two waves, with the tray below it and a finger over it.
class SetupTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    // Kept inactive while it is put together, so that its components don't start before the
    // position is set.
    auto* camera = new SceneObject("camera");
    camera->SetActive(false);
    camera->local.position = {3.36f, -2};
    camera->Add<Camera>();
    camera->Add<CameraIngameFitSize>();
    camera->SetActive(true);
    Instantiate(Assets::Template("Prefabs/Ui/Notices"));
    Instantiate(Assets::Template("Prefabs/Battle/Tray"));
    tray = TrayManager::Instance();
    merges = MergeManager::Instance();
    input = InputController::Instance();
    // The new objects get one frame before casting is turned on; drags in the tests count on both.
    game->Step();
    input->ChangeCast(true);
  }

  // Units of different kinds never merge.
  UBase* Make(int kind, int rank = 0) {
    // The kind is written over the prefab's UId, so one test prefab stands for as many kinds as a
    // test needs. The unit has no place yet; OnBoard, OnTray or AddTarget gives it one.
    UBase* unit = spawn->SpawnUnit(Assets::Template<UBase>("Prefabs/Unit/Test"), {});
    unit->UId = kind;
    unit->SetRank(rank);
    return unit;
  }
  // Puts a fighter on a cell without a drag. It has to be marked as in use as well as made the
  // cell's owner, because the slot limit and the counter are about units in use.
  UBase* OnBoard(int row, int lane, int kind, int rank = 0) {
    UBase* unit = Make(kind, rank);
    unit->SetUsing(true);
    Cell(row, lane)->SetOwner(unit->object);
    merges->AddOldUnit(unit);
    return unit;
  }
  // Unlike OnBoard it leaves isUsing alone: a unit on the tray takes no slot of the board.
  UBase* OnTray(int slot, int kind, int rank = 0) {
    UBase* unit = Make(kind, rank);
    tray->AddPos(unit, slot);
    merges->AddOldUnit(unit);
    return unit;
  }

  Vec2 SlotPlace(int slot) { return tray->trays[slot]->object->Position(); }
  Vec2 CellPlace(int row, int lane) { return Cell(row, lane)->Place(); }
  // The unit is dropped a little above the finger.
  void Carry(Vec2 from, Vec2 to) { game->DragWorld(from, to - InputController::offsetRaycast); }

  // World point on the camera's middle line, 4.72 below its centre. A unit dropped here is sold
  // while the view is up, and kept once the view is swiped down.
  static constexpr Vec2 kSellPlace{3.36f, -6.72f};
  Ref<TrayManager> tray;
  Ref<MergeManager> merges;
  Ref<InputController> input;
};

TEST_F(SetupTest, DropsFollowTheRules) {
  // Three slots are enough for whatever this test puts on the board, so no drop here is refused
  // for lack of a slot.
  rules->maxSlot = 3;
  UBase *first = OnTray(0, 1), *second = OnTray(1, 2), *onBoard = OnBoard(1, 1, 3);

  // The drags build on one another: each starts from where the last one left the units, so the
  // blocks can't be reordered.
  Carry(SlotPlace(0), CellPlace(2, 2));
  EXPECT_EQ(Cell(2, 2)->GetU(), first) << "from the tray onto a free cell";
  EXPECT_TRUE(first->isUsing);
  EXPECT_FALSE(tray->trays[0]->IsEquiped);

  Carry(CellPlace(2, 2), CellPlace(1, 1));
  EXPECT_EQ(Cell(1, 1)->GetU(), first) << "two on the board change places";
  EXPECT_EQ(Cell(2, 2)->GetU(), onBoard);

  // The second unit comes from slot 1, so the first one has to go back to exactly that slot and
  // stop being in use.
  Carry(SlotPlace(1), CellPlace(1, 1));
  EXPECT_EQ(Cell(1, 1)->GetU(), second) << "so do one from the tray and one on the board";
  EXPECT_EQ(tray->trays[1]->target, first);
  EXPECT_FALSE(first->isUsing);

  Carry(CellPlace(1, 1), SlotPlace(7));
  EXPECT_EQ(tray->trays[7]->target, second) << "back to the tray";
  EXPECT_TRUE(Cell(1, 1)->Empty());

  Carry(SlotPlace(7), CellPlace(5, 2));
  EXPECT_EQ(tray->trays[7]->target, second) << "the enemies' half takes nobody";
  EXPECT_TRUE(Cell(5, 2)->Empty());
  // The slot's record would look right even if the unit were left hanging where the finger let go,
  // so its place is measured too.
  EXPECT_NEAR(Distance(second->object->Position(), SlotPlace(7)), 0, 0.01f);

  // Start and target are the same cell. An exchange that first emptied one side would lose the
  // unit here.
  Carry(CellPlace(2, 2), CellPlace(2, 2));
  EXPECT_EQ(Cell(2, 2)->GetU(), onBoard) << "onto its own cell";

  Carry(CellPlace(2, 2), {-1.5f, 3});
  EXPECT_EQ(Cell(2, 2)->GetU(), onBoard) << "beside everything: it goes back";
  EXPECT_NEAR(Distance(onBoard->object->Position(), CellPlace(2, 2)), 0, 0.01f);
}

// The limit is one and one unit fights. A drop on a free cell would make two and is refused; a
// drop on the fighter keeps the number at one, so the two change places.
TEST_F(SetupTest, AFullBoardOnlyExchanges) {
  rules->maxSlot = 1;
  UBase *waiting = OnTray(0, 1), *fighter = OnBoard(3, 2, 2);
  Carry(SlotPlace(0), CellPlace(2, 2));
  EXPECT_EQ(tray->trays[0]->target, waiting);
  EXPECT_TRUE(Cell(2, 2)->Empty());
  Carry(SlotPlace(0), CellPlace(3, 2));
  EXPECT_EQ(Cell(3, 2)->GetU(), waiting);
  EXPECT_EQ(tray->trays[0]->target, fighter);
}

TEST_F(SetupTest, ATapLeavesTheUnitWhereItIs) {
  UBase* unit = OnBoard(2, 2, 1);
  for (float seconds : {0.1f, 0.4f}) {  // a long press lifts it, but without a move it is none
    game->DragWorld(CellPlace(2, 2), CellPlace(2, 2), seconds);
    EXPECT_EQ(Cell(2, 2)->GetU(), unit);
    // A local position of zero is how a unit rests on its cell; anything else would mean that it
    // is still lifted.
    EXPECT_EQ(unit->object->local.position, Vec2());
    EXPECT_FALSE(input->Moving);
  }
}

TEST_F(SetupTest, ATapTellsWhatStandsThere) {
  // Rank 4 is there to show that the subtitle's level is something else: it still reads 1.
  OnBoard(2, 2, 0, 4);
  PutEnemy(4, 1);
  PutEnemy(7, 2, "Prefabs/Boss/B07");
  Cell(3, 4)->terrainType = TerrainType::Block;
  struct {
    Vec2 place;
    const char *title, *subtitle;
    bool fights;
  } const cases[] = {{CellPlace(2, 2), "Pip", "Lvl. 1 · Ranger · Modern", true},
                     {CellPlace(4, 1), "Snarl", "Melee Enemy", true},
                     {CellPlace(8, 2), "Old Wick", "Melee Boss", true},  // its head, over a free cell
                     {CellPlace(3, 4), "Block", "", false}};
  for (auto& [place, title, subtitle, fights] : cases) {
    game->TapWorld(place);
    EXPECT_TRUE(input->infoBoard->object->IsActive());
    EXPECT_EQ(input->infoBoard->title->text, title);
    EXPECT_EQ(input->infoBoard->subtitle->text, subtitle);
    // The block of numbers shows for units and enemies alike, but not for terrain, which has a
    // title and nothing more.
    EXPECT_EQ(input->infoBoard->numbers->activeSelf(), fights);
  }
  game->TapWorld(CellPlace(0, 0));
  // The panel gets 0.2 seconds to close before it is checked.
  Play(0.2f);
  EXPECT_FALSE(input->infoBoard->object->IsActive()) << "nothing is there";
}

TEST_F(SetupTest, ATapOnAWidgetTellsNothingAboutTheCellBehind) {
  OnBoard(2, 2, 0);
  // The panel is opened first, so that the tap on the widget has something to close.
  game->TapWorld(CellPlace(2, 2));
  ASSERT_TRUE(input->infoBoard->object->IsActive());
  auto* cover = new SceneObject("cover");
  // The cover lies on the UI layer, takes touches and spans 50 by 50, so the same tap as before
  // now meets it instead of the cell.
  cover->Add<Canvas>()->layer = Canvas::Layer::UI;
  auto* image = cover->Add<Image>();
  image->touchable = true;
  image->size = {50, 50};
  game->TapWorld(CellPlace(2, 2));
  // Stopped game time must not keep the panel open, so its closing can't depend on the scaled
  // clock.
  Time::scale = 0;  // the widget may be the pause button
  Play(0.2f);
  EXPECT_FALSE(input->infoBoard->object->IsActive());
}

TEST_F(SetupTest, TheSlotCounterTellsWhatADropWouldChange) {
  auto* counter = new SceneObject("counter");
  board->txtSlot = counter->Add<Text>();
  rules->maxSlot = 3;
  OnBoard(1, 1, 1);
  OnTray(0, 2);
  // The expected number is what the board would hold after the drop, over the limit of 3. One unit
  // fights at the start: joining makes 1 + 1 = 2, an exchange leaves 1, going to a free tray slot
  // leaves 0.
  struct {
    Vec2 from, over;
    const char* shown;
  } const cases[] = {{SlotPlace(0), CellPlace(2, 2), "2/3"},   // joins
                     {SlotPlace(0), CellPlace(1, 1), "1/3"},   // is exchanged
                     {CellPlace(1, 1), SlotPlace(3), "0/3"},   // leaves
                     {CellPlace(1, 1), SlotPlace(0), "1/3"}};  // is exchanged
  for (auto& [from, over, shown] : cases) {
    // Press and move are given a frame each, so that the unit is already held when the finger
    // moves on.
    Input::PressAt(Camera::Main()->ToScreen(from));
    game->Step();
    Input::MoveTo(Camera::Main()->ToScreen(over - InputController::offsetRaycast));
    game->Step();
    EXPECT_EQ(board->txtSlot->text, shown);
    // Ends the drag before the finger lifts, so nothing is really dropped. The next case needs the
    // same start again: one unit on cell (1, 1) and one in slot 0.
    input->ForceEquipView();
    Input::ReleaseAt(Camera::Main()->ToScreen(over));
    game->Step();
  }
}

TEST_F(SetupTest, AHeldUnitGoesBackWhenDraggingEnds) {
  UBase* unit = OnBoard(2, 2, 1);
  Input::PressAt(Camera::Main()->ToScreen(CellPlace(2, 2)));
  game->Step();
  Input::MoveTo(Camera::Main()->ToScreen(CellPlace(3, 4)));
  game->Step();
  // Without this check the test would also pass if the unit had never been lifted.
  ASSERT_NE(unit->object->local.position, Vec2());
  input->ChangeCast(false);  // a card is bought with another finger
  EXPECT_EQ(unit->object->local.position, Vec2());
  // Neither the moving flag nor the remembered unit may outlive the drag, though the finger is
  // still down.
  EXPECT_FALSE(input->Moving || input->OriginUbase);
}

TEST_F(SetupTest, SoldUnitsPayByRank) {
  GameRS::Ins()->Cards->GetCard(100)->price = 3;
  // A sale pays the price times 2 to the power of rank - 1, and rank 0 pays like rank 1. With
  // price 3, rank 3 gives 3 * 4 = 12 and rank 6 gives 3 * 32 = 96. A unit outside the team counts
  // with price 1, so rank 3 gives 4.
  struct {
    int kind, rank, pays;
  } const cases[] = {{0, 0, 3}, {0, 1, 3}, {0, 3, 12}, {0, 6, 96}, {20, 3, 4}};  // kind 20 is not in the team
  for (auto [kind, rank, pays] : cases) {
    LifeRef<UBase> unit = OnTray(4, kind, rank);
    const int before = rules->crystal;
    Carry(SlotPlace(4), kSellPlace);
    EXPECT_EQ(rules->crystal - before, pays) << "rank " << rank;
    // A LifeRef reads as false once its unit is gone. Slot 4 must be free as well, because the
    // next case puts its unit there.
    EXPECT_FALSE(unit || tray->trays[4]->IsEquiped || merges->Upslotable());
  }
}

TEST_F(SetupTest, NothingIsSoldWhereNoSellingPlaceIsSeen) {
  LifeRef<UBase> unit = OnBoard(2, 2, 1);
  Carry(CellPlace(2, 2), {-4.5f, 3});
  ASSERT_TRUE(unit) << "the edge of the field only ends shots";
  // The drop point is the one that sells in the test above; the turned view is what makes the
  // difference. Half a second lets the view arrive first.
  ScrollBoard::Instance()->SwipeDown();
  Play(0.5f);
  Carry(CellPlace(2, 2), kSellPlace);
  EXPECT_TRUE(unit);
}

TEST_F(SetupTest, ATrayUnderAButtonTakesNobody) {
  UBase* unit = OnBoard(2, 2, 1);
  // Gives the finger's screen point for a unit that should hover at the given place. The press
  // below adds the offset first, so that the two cancel out and the finger lands on the unit
  // itself.
  const auto onScreen = [](Vec2 finger) { return Camera::Main()->ToScreen(finger - InputController::offsetRaycast); };
  Input::PressAt(onScreen(CellPlace(2, 2) + InputController::offsetRaycast));
  game->Step();
  Input::MoveTo(onScreen(SlotPlace(7)));
  game->Step();
  // The screen appears while the unit is already held over slot 7, and gets a frame of its own
  // before the release. The release must therefore look at what covers the tray now, not at the
  // slot found earlier.
  auto* screen = new SceneObject("screen");
  screen->Add<Rect>();
  screen->Add<ScreenRoot>();
  screen->Add<Canvas>()->layer = Canvas::Layer::UI;
  screen->Add<Image>()->touchable = true;
  game->Step();
  Input::ReleaseAt(onScreen(SlotPlace(7)));
  game->Step();
  EXPECT_EQ(Cell(2, 2)->GetU(), unit);
  EXPECT_FALSE(tray->trays[7]->IsEquiped);
}

TEST_F(SetupTest, EqualUnitsMergeStepByStep) {
  // Two steps follow from one purchase. The bought unit of rank 0 joins the waiting one, which
  // becomes rank 1; that one then equals the fighter and lifts it to rank 2. The fighter on the
  // board is the one that stays, and a last pause finds nothing more to merge.
  UBase* fighter = OnBoard(3, 2, 1, 1);
  LifeRef<UBase> waiting = OnTray(0, 1), bought = Make(1);
  tray->AddTarget(bought, false);
  Play(0.22f);
  EXPECT_EQ(waiting->Rank, 1);
  EXPECT_FALSE(bought);
  EXPECT_TRUE(merges->isProcessing);
  Play(0.2f);
  EXPECT_EQ(fighter->Rank, 2);
  EXPECT_FALSE(waiting);
  EXPECT_TRUE(tray->None());
  Play(0.2f);
  EXPECT_FALSE(merges->isProcessing);
}

TEST_F(SetupTest, AMergedUnitIsNoPartOfTheChainAnyMore) {
  LifeRef<UBase> first = Make(1), second = Make(1), other = Make(2);
  tray->AddTarget(first, false);
  tray->AddTarget(second, false);
  tray->AddTarget(other, false);
  Play(0.22f);
  // Which of the two equal units survives is left open, so the rank is read from whichever is
  // still there.
  EXPECT_EQ(first ? first->Rank : second->Rank, 1);
  Play(1);
  EXPECT_EQ(first ? first->Rank : second->Rank, 1) << "once, though both waited in the queue";
  EXPECT_FALSE(first && second);
  EXPECT_EQ(other->Rank, 0);
  EXPECT_FALSE(merges->isProcessing);
  // Three were made and one was used up: the survivor and the unit of the other kind remain.
  EXPECT_EQ(spawn->units.size(), 2u);
}

TEST_F(SetupTest, AFullTrayStillTakesWhatMergesAtOnce) {
  // Slot and kind have the same number, so the ten units can't merge among themselves and kind 4
  // waits in slot 4.
  for (int slot = 0; slot < 10; slot++) OnTray(slot, slot);
  ASSERT_TRUE(tray->IsFull());
  LifeRef<UBase> bought = Make(4);
  tray->AddTarget(bought, true);
  // No frame is played in between: with no free slot to wait in, the bought unit has to merge
  // within the call.
  EXPECT_FALSE(bought);
  EXPECT_EQ(tray->trays[4]->target->Rank, 1);
}

TEST_F(SetupTest, AUnitInItsPoolMergesWithNobody) {
  UBase *stays = OnTray(0, 1), *gone = OnTray(1, 1);
  // Both units have the same kind and rank and would fit together. The merge is asked for after
  // the removal, as a late request would do it.
  merges->RemoveUnit(gone);
  merges->TryMerge(gone, /*isFullSlot=*/true);
  Play(1);
  EXPECT_EQ(stays->Rank, 0);
}

TEST_F(SetupTest, TheHighestRankStays) {
  // Two of rank 5 make one of rank 6, but two of rank 6 stay side by side, because 6 is the top.
  LifeRef<UBase> a = OnTray(0, 1, 5), b = Make(1, 5);
  tray->AddTarget(b, false);
  Play(0.5f);
  EXPECT_EQ(a->Rank, 6);
  LifeRef<UBase> c = Make(1, 6);
  tray->AddTarget(c, false);
  Play(0.5f);
  EXPECT_TRUE(a && c);
}

TEST_F(SetupTest, UnitsFindTheirOwnPlaces) {
  SoundManager::SetAutoDeploy(true);
  rules->maxSlot = 2;
  // The search begins in the middle lane, so on an empty board the back row offers lane 2 first.
  EXPECT_EQ(tray->GetBacks(0), Cell(0, 2));
  // Kinds 10 to 14 differ from one another and from the units made later, so nothing merges while
  // the back row fills up.
  for (int lane = 0; lane < 5; lane++) OnBoard(0, lane, 10 + lane);
  EXPECT_EQ(tray->GetBacks(0), Cell(3, 2)) << "behind the last row comes the front";
  EXPECT_FALSE(tray->Fill(Make(1))) << "the slots are taken";
  // The five keep their cells but no longer count as fighters, which frees both slots for
  // AutoFill.
  for (int lane = 0; lane < 5; lane++) Cell(0, lane)->GetU()->SetUsing(false);

  UBase *first = OnTray(3, 1), *second = OnTray(5, 2), *third = OnTray(8, 3);
  // Two slots are free for three units, and those in tray slots 3 and 5 go before the one in slot
  // 8.
  tray->AutoFill();
  EXPECT_TRUE(first->isUsing && second->isUsing);
  EXPECT_FALSE(third->isUsing);
  EXPECT_EQ(tray->trays[8]->target, third);
}

TEST_F(SetupTest, OnlyALongSwipeTurnsTheView) {
  auto scroll = ScrollBoard::Instance();
  // A place without a cell or a slot, so the drag swipes the view instead of lifting a unit. The
  // limit lies between 0.9 and 1.1 world units.
  const Vec2 beside{-1.5f, 3};
  game->DragWorld(beside, beside - Vec2{0, 0.9f});
  EXPECT_TRUE(scroll->isUp);
  Play(0.5f);
  game->DragWorld(beside, beside - Vec2{0, 1.1f});
  EXPECT_FALSE(scroll->isUp);
  Play(0.5f);
  EXPECT_NEAR(Camera::Main()->object->Position().y, CameraIngameFitSize::Instance()->SwipeDownValue, 0.01f);
}
