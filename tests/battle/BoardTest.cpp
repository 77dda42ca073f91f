/*
 * Checks the rules of the battle board, of the screen shapes and of the battle's crystals and
 * counters in small hand-built situations. BoardTest switches combat on in its SetUp, since the
 * path search otherwise answers with the starting cell, and it compares cells by their names,
 * which read row_lane. RulesTest registers a listener first and then compares what was announced
 * with what was stored. The screen tests work on plain ratios and on a camera assembled by hand,
 * whose panels have to be in place before the game steps.
 */
#include "battle/Battle.h"
#include "battle/board/BackgroundHitBox.h"
#include "battle/board/CameraIngameFitSize.h"
#include "battle/board/SPA.h"
#include "battle/spare/CameraFitSize.h"
#include "battle/spare/SA.h"
#include "combat/fighter/CharacterHitBox.h"
#include "data/zones/TerrainType.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/PoolManager.h"
#include "tactics/environment/TerrainBase.h"

using namespace Vastel;

class BoardTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    manager->IsCombating = true;
  }
  // The answer is the next cell to walk to, not the whole way. Getting the starting cell back
  // means that there is no step to take.
  std::string Way(int row, int lane, int toRow, int toLane) {
    return Name(SPA::Instance()->UFind(Cell(row, lane), Cell(toRow, toLane)));
  }
  static std::string Name(BackgroundHitBox* cell) { return cell ? cell->object->name.str() : "none"; }
  // Something that stands in the way.
  void Block(int row, int lane) { Cell(row, lane)->SetOwner((new SceneObject("rock"))->Add<TerrainBase>()->object); }
};

TEST_F(BoardTest, FindsTheFirstStepOfAShortestWay) {
  EXPECT_EQ(Way(2, 1, 4, 2), "3_1") << "rows before lanes";
  // Touching at a corner is near enough: (3, 2) already counts as beside (4, 3), so the answer is
  // the starting cell.
  EXPECT_EQ(Way(3, 2, 4, 3), "3_2") << "beside it already";
  Block(4, 2);
  EXPECT_EQ(Way(3, 2, 5, 2), "3_3") << "round a rock: the right side first";
  Block(4, 3);
  // With lanes 1 to 3 of row 4 closed, the way leads round by lane 0 or lane 4. The tie goes to
  // the right, so the first step is 3_3. Closing those two as well shuts the whole row.
  Block(4, 1);
  EXPECT_EQ(Way(3, 2, 6, 2), "3_3") << "(4, 4) and (4, 0) are equally far";
  Block(4, 0);
  Block(4, 4);
  EXPECT_EQ(Way(3, 2, 6, 2), "3_2") << "no way";
  manager->IsCombating = false;
  EXPECT_EQ(Way(2, 1, 4, 2), "2_1") << "nobody walks between waves";
  EXPECT_EQ(Name(board->object->Add<SA>()->UFind(Cell(0, 0), Cell(3, 1))), "2_0") << "but the way is there";
}

TEST_F(BoardTest, AUnitPrefersTheCellAhead) {
  UBase* unit = PutUnit(3, 2);
  EBase* enemy = PutEnemy(4, 3);
  // The unit does not step sideways towards lane 3 but goes straight on in its own lane. The enemy
  // stays where it is, and so does a unit without a target.
  EXPECT_EQ(Name(board->GetUDirectMove(unit, enemy)), "4_2");
  EXPECT_EQ(Name(board->GetEDirectMove(enemy, unit)), "4_3");
  EXPECT_EQ(Name(board->GetUDirectMove(unit, nullptr)), "3_2");
}

TEST_F(BoardTest, AHiddenEnemyShieldsThoseBehindIt) {
  UBase* unit = PutUnit(3, 2);
  EBase *far = PutEnemy(8, 2), *near = PutEnemy(6, 2);
  EXPECT_EQ(board->FindETarget(3, 2), near);
  // A hidden enemy still ends the search in its lane, so nothing is found rather than the one in
  // row 8. An inactive one is passed over.
  near->hidden = true;
  EXPECT_EQ(board->FindETarget(3, 2), nullptr);
  near->object->SetActive(false);
  EXPECT_EQ(board->FindETarget(3, 2), far);
  EXPECT_EQ(board->FindUTarget(8, 2), unit);
  unit->SetUsing(false);
  EXPECT_EQ(board->FindUTarget(8, 2), nullptr) << "it lies on the tray";
}

TEST_F(BoardTest, ACellIsFreeAsSoonAsItsFighterIsGone) {
  BackgroundHitBox* cell = Cell(3, 2);
  UBase* unit = PutUnit(3, 2);
  EXPECT_FALSE(cell->Empty());
  EXPECT_EQ(cell->GetU(), unit);
  EXPECT_EQ(cell->GetE(true), unit);
  EXPECT_EQ(cell->GetE(false), nullptr);
  // Nobody clears the owner here: the cell notices by itself that its fighter is no longer active.
  // The rock, which stays active, has to be taken away by setting the owner to null.
  unit->object->SetActive(false);
  EXPECT_TRUE(cell->Empty());
  Block(3, 2);
  EXPECT_FALSE(cell->Empty());
  EXPECT_FALSE(cell->CanGetUnit());
  cell->SetOwner(nullptr);
  EXPECT_TRUE(cell->Empty());
}

TEST_F(BoardTest, FreeCellsBesideOthers) {
  EXPECT_EQ(Name(board->GetFreePosAroundTarget(3, 0)), "3_1");
  // Both side cells are free and the left one wins. Lane 0 has no left side, so the call above
  // gets the right one.
  EXPECT_EQ(Name(board->GetFreePosAroundTarget(3, 2)), "3_1");
  EXPECT_EQ(Name(board->GetFreePosAroundTarget(3, 2, 4)), "4_2");
  Block(3, 1);
  Block(3, 3);
  EXPECT_EQ(Name(board->GetFreePosAroundTarget(3, 2)), "4_2") << "the farthest row";
  EXPECT_EQ(Name(board->GetEndPos(1)), "9_1");
  Block(9, 1);
  EXPECT_EQ(Name(board->GetEndPos(1)), "9_2") << "from the middle outwards";
}

TEST(ScreenShapes, FollowTheScreen) {
  struct {
    float width, height;
    ResolutionType type;
    float size;
  } cases[] = {{1080, 1920, ResolutionType::R16_9, 9.5f},
               {1080, 2400, ResolutionType::R20_9, 11.7f},
               {1000, 2400, ResolutionType::R21_9, 12.25f},
               {1000, 2500, ResolutionType::R22_9, 13}};
  // The ratio has to be reached, being nearest is not enough: 2400 / 1000 = 2.4 is closer to 22:9
  // (2.44) than to 21:9 (2.33), yet it counts as 21:9.
  for (const auto& screen : cases) {
    ScreenShape shape = ScreenShape::Of(screen.height / screen.width);
    EXPECT_EQ(shape.resolutionType, screen.type) << screen.height;
    EXPECT_EQ(shape.CameraSize, screen.size) << screen.height;
  }
}

TEST_F(BoardTest, TheOtherCameraMovesTheCurrencyBarOnAShortScreen) {
  Screen::width = 1080;
  Screen::height = 1920;
  auto* camera = new SceneObject("camera");
  camera->Add<Camera>();
  auto* fit = camera->Add<CameraFitSize>();
  CurrencyFitSize* bar = camera->Add<CurrencyFitSize>();
  for (Ref<Rect>* panel : {&bar->currency, &bar->zoneUI, &bar->homeUI, &bar->shopUI, &bar->cardUI})
    *panel = (new SceneObject("panel"))->Add<Rect>();
  fit->currency = bar;
  game->Step();
  EXPECT_EQ(fit->CameraSize, 9.5f);
  EXPECT_EQ(bar->currency->anchoredPosition(), Vec2(0, 100));
}

class RulesTest : public BattleTest {
 protected:
  void SetUp() override {
    BattleTest::SetUp();
    EventDispatcher::Instance()->AddListener(EventKey::CoinIngameChanged,
                                             [this](int change) { told.push_back(change); });
  }
  std::vector<int> told;
};

TEST_F(RulesTest, CrystalsStayInTheirBounds) {
  rules->AddCoin(0);
  rules->AddCoin(-7);
  EXPECT_EQ(rules->crystal, 0);
  // 501 and -1 are refused without a word to the listener, so 12 directly follows -7 in the list.
  // The change of 0 was silent too.
  rules->ForceCrystal(501);
  rules->ForceCrystal(-1);
  rules->ForceCrystal(12);
  EXPECT_EQ(rules->crystal, 12);
  EXPECT_EQ(told, (std::vector{-7, 12}));
}

TEST_F(RulesTest, MissionsHearOfTheBattleAtItsEnd) {
  using Told = std::vector<std::pair<int, int>>;
  Told heard;
  for (int key : {EventKey::MissionKillEnemy, EventKey::MissionKilleLiteEnemy, EventKey::MissionKilleBoss,
                  EventKey::MissionExpand6Slot, EventKey::NotTactic, EventKey::MissionAcceptChallengeAndWin})
    EventDispatcher::Instance()->AddListener(key, [&heard, key](int value) { heard.emplace_back(key, value); });
  GameCounter* counter = GameCounter::Instance();
  for (bool elite : {true, false, false}) counter->AddEnemyDied(elite);
  counter->SetAcceptChallenge();
  rules->maxSlot = 5;
  // The elite kill is counted apart, which leaves 2 for the ordinary ones. Five slots are too few
  // for the slot mission, and the accepted challenge is not reported after Action(false).
  counter->Action(false);
  EXPECT_EQ(heard, (Told{{EventKey::MissionKillEnemy, 2}, {EventKey::MissionKilleLiteEnemy, 1}}));

  // Without this the kills and the accepted challenge would carry over into the second report.
  // Counts of 0 send no event, so two entries remain.
  counter->Initialize();
  heard.clear();
  rules->maxSlot = 6;
  counter->Action(true);
  EXPECT_EQ(heard, (Told{{EventKey::MissionExpand6Slot, 0}, {EventKey::NotTactic, 0}}));
}

TEST_F(RulesTest, RerollsCostWhatTheirPriceSays) {
  for (int price : {0, 1, 2}) {
    // refreshCount is itself the price: 0 + 1 + 2 = 3 crystals go in three rerolls, which leaves
    // 2. A price of 3 is then refused and takes nothing, while a price of 2 uses up the rest.
    rules->refreshCount = price;
    EXPECT_TRUE(rules->Rerollable());
  }
  EXPECT_EQ(rules->crystal, 2);
  rules->refreshCount = 3;
  EXPECT_FALSE(rules->Rerollable());
  EXPECT_EQ(rules->crystal, 2);
  rules->refreshCount = 2;
  EXPECT_TRUE(rules->Rerollable()) << "the last crystals count";
  EXPECT_EQ(rules->crystal, 0);
}
