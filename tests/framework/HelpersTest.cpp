/*
 * Tests helpers for random draws, the borders of the play field, rounding, delays, scroll lists,
 * touches and screen shapes. Most cases are small tables of inputs and results, chosen at the
 * limits where an answer changes. Draws are made predictable by filling random->next before the
 * call, and the tests with widgets, touches or delays step the game, as those results depend on
 * the frame.
 */
#include "Support.h"
#include "engine/ui/Input.h"
#include "framework/core/RandomHelper.h"
#include "framework/spare/BorderHelper.h"
#include "framework/spare/EngineHelper.h"
#include "framework/spare/FitSizes.h"
#include "framework/widgets/UIHelper.h"

using namespace Vastel;

class HelpersTest : public EngineTest {};

TEST_F(HelpersTest, WeightedDraws) {
  struct Case {
    std::vector<int> percentages;
    int draw, index;
  };
  for (const Case& c :
       {Case{{30, 30}, 30, 0}, {{30, 30}, 31, 1}, {{30, 30}, 60, 1}, {{30, 30}, 61, -1}, {{0, 100}, 1, 1}}) {
    // The draw is compared with the running sum of the weights: for 30 and 30, up to 30 gives
    // index 0, 31 to 60 gives 1, and 61 lies past the sum and gives -1. A weight of 0 is passed
    // over even by a draw of 1.
    random->next = {double(c.draw)};
    EXPECT_EQ(RandomHelper::RandomWithPercent(c.percentages), c.index) << c.draw;
  }
  for (int i = 0; i < 200; i++) {
    EXPECT_FALSE(RandomHelper::RandomWithProbability(0));
    EXPECT_TRUE(RandomHelper::RandomWithProbability(100));
    // Both ends of the range can be drawn.
    int inRange = RangeIntValue{2, 4}.GetRandomValue();
    EXPECT_TRUE(inRange >= 2 && inRange <= 4);
  }
}

TEST_F(HelpersTest, DrawsFromCollections) {
  const std::vector<int> three = {10, 20, 30}, none;
  EXPECT_EQ(RandomHelper::RandomInCollection(none), 0);
  // Three different items use up all six draws: 0 is taken, two more 0s are rejected, 1 is taken,
  // its repeat is rejected, then 2 is taken.
  random->next = {0, 0, 0, 1, 1, 2};
  EXPECT_EQ(RandomHelper::RandomInCollection(three, 3, false), three);  // what was drawn is drawn again
  // With true, items may repeat, so four can come from a list of three; with false that is an
  // error and the result is empty.
  EXPECT_EQ(RandomHelper::RandomInCollection(three, 4, true).size(), 4u);
  Expect("Can't Random Collection because out of range");
  EXPECT_TRUE(RandomHelper::RandomInCollection(three, 4, false).empty());

  // The indexes count among the items still left: 1 takes 20, 1 then takes 30 from {10, 30}, and 0
  // takes the remaining 10.
  random->next = {1, 1, 0};
  EXPECT_EQ(RandomHelper::RandomListInList(three, 3), (std::vector{20, 30, 10}));
  EXPECT_EQ(RandomHelper::RandomListInList(5, 3).size(), 3u);  // no more than there are

  std::vector<int> first = {1, 2, 3, 4, 5}, second = {10, 20, 30, 40, 50, 60};
  // Both lists are reordered in the same way, so pairs stay together. The sixth item of the longer
  // list has no partner and keeps its place.
  RandomHelper::Shuffle(first, second);
  for (int i = 0; i < 5; i++) EXPECT_EQ(second[i], first[i] * 10);
  EXPECT_EQ(second[5], 60);
}

TEST_F(HelpersTest, ThePlayFieldsEdges) {
  // Holds the area, the number of its edges and the height at which the last edge ends. The
  // field's corner lies at 10.25 and 13.5.
  for (auto [type, edges, sideEnd] : {std::tuple{AreaType::All, 4u, -13.5f},
                                      {AreaType::OneHalf, 3u, 0.0f},
                                      {AreaType::CenterTop, 3u, 13.5f},
                                      {AreaType::RandomTop, 1u, 13.5f}}) {
    auto list = BorderHelper::GetListEdgeBorderSpawn(type, 0);
    EXPECT_EQ(list.size(), edges);
    EXPECT_EQ(list[0].end, (Vec2{10.25f, 13.5f}));
    EXPECT_FLOAT_EQ(list.back().end.y, sideEnd);
  }
  // Without a second argument the margin is 5: 10.25 + 5 and 13.5 + 5 are still inside, a
  // hundredth more is not. With a margin of 1 the lower limit is -14.5, so -15 is out.
  EXPECT_FALSE(BorderHelper::IsOutBound({15.25f, 18.5f}));
  EXPECT_TRUE(BorderHelper::IsOutBound({15.26f, 0}));
  EXPECT_TRUE(BorderHelper::IsOutBound({0, -15}, 1));
  EXPECT_EQ(BorderHelper::GetRandomPositionBorder(AreaType::CenterTop, 2), (Vec2{0, 15.5f}));

  Vec2 left = IGHelper::RotateDirection({0, -1}, 90);  // clockwise, a little off
  EXPECT_NEAR(left.x, -0.9995f, 1e-3);
  EXPECT_NEAR(left.y, -0.031f, 1e-3);
}

TEST_F(HelpersTest, SmallSteps) {
  // The results match adding 0.5 and cutting off the fraction: 2.5 becomes 3, while -2.7 becomes
  // -2.2 and then -2, not -3.
  for (auto [value, whole] : {std::pair{2.5, 3}, {2.49, 2}, {4.4999, 4}, {-2.7, -2}})
    EXPECT_EQ(EngineHelper::ConvertToInt(value), whole) << value;

  auto widget = [](Vec2 at) {
    Rect* rect = (new SceneObject("widget"))->Add<Rect>();
    rect->SetSize({100, 100});
    rect->object->SetPosition(at);
    return rect;
  };
  // The heights are 100, so a distance of 100 just touches. The 500 to the side count when the
  // last argument is true.
  EXPECT_TRUE(UIHelper::InVisible(widget({0, 0}), widget({500, 100}), false));  // they touch
  EXPECT_FALSE(UIHelper::InVisible(widget({0, 0}), widget({500, 101}), false));
  EXPECT_FALSE(UIHelper::InVisible(widget({0, 0}), widget({500, 0}), true));

  int calls = 0;
  auto* timer = (new SceneObject("timer"))->Add<Rect>();
  EngineHelper::DelayWait(timer, 0.5f, {[&] { calls++; }});
  // Counts steps and not seconds, so it fires on the second step, long before the delay of 0.5.
  EngineHelper::DelayFrame(timer, 2, {[&] { calls += 10; }});
  game->Step();
  EXPECT_EQ(calls, 0);
  game->Step();
  EXPECT_EQ(calls, 10);
  game->Play(0.5f);
  EXPECT_EQ(calls, 11);
}

TEST_F(HelpersTest, ListsScrollUntilARowIsInTheMiddle) {
  WriteContent("Prefabs/List", R"({"at": [0, 0, 200, 200], "ScrollView": {}, "children": [
      {"name": "content", "at": [0, 0, 200, 1000], "children": [
        {"name": "first", "at": [0, 0, 200, 100]}, {"name": "third", "at": [0, 250, 200, 100]},
        {"name": "last", "at": [0, 900, 200, 100]}]}]})");
  auto* scroll = Instantiate(Assets::Template<ScrollView>("Prefabs/List"));
  game->Step();
  auto row = [&](const char* name) { return Rect::Of(scroll->object->Find(name)); };
  int moves = 0;
  scroll->onMoved.Add([&] { moves++; });
  // The content of 1000 in a view of 200 leaves 800 to scroll. The middle of "third" is at 300,
  // 200 below the view's middle, so the position is 1 - 200 / 800 = 0.75. The first and last rows
  // cannot reach the middle and are held at 1 and 0.
  for (auto [name, position] : {std::pair{"first", 1.0f}, {"third", 0.75f}, {"last", 0.0f}})
    EXPECT_NEAR(UIHelper::GetVerticalNormalizedPositionAt(scroll, row(name)), position, 1e-4) << name;
  EXPECT_EQ(moves, 0);  // asking moves nothing

  RectTransformExtension::FocusAt(scroll, row("last"), 1);
  game->Play(0.3f);
  RectTransformExtension::FocusAt(scroll, row("third"), 0.2f);  // instead of the first way
  game->Play(1);
  EXPECT_NEAR(UIHelper::TransformBoundsTo(row("third"), scroll->object).Center().y,
              Rect::Of(scroll->object)->Bounds().Center().y, 0.01f);
}

TEST_F(HelpersTest, TouchesOfTheBattleAreThoseBesideAllWidgets) {
  auto* camera = (new SceneObject("camera"))->Add<Camera>();
  EXPECT_EQ(CameraHelper::Camera(), camera);
  auto* screen = new SceneObject("screen");
  screen->Add<ScreenRoot>();
  auto* panel = new SceneObject("panel");  // in the middle
  panel->SetParent(screen, false);
  panel->Add<Rect>()->SetSize({400, 400});
  panel->Add<Image>()->touchable = true;
  game->Step();
  // The first finger lands on the panel, the second beside it. A touch on the panel is reported
  // neither when it begins nor when it is released.
  for (auto [finger, beside] : {std::pair{Vec2{540, 1200}, false}, {{100, 100}, true}}) {
    Input::PressAt(finger);
    game->Step();
    EXPECT_EQ(InputUtils::IsPointerOverUIObject(), !beside);
    EXPECT_EQ(InputUtils::MouseButtonDown(), beside);
    EXPECT_EQ(InputUtils::PointerDown(), beside);
    Input::ReleaseAt(finger);
    game->Step();
    EXPECT_FALSE(InputUtils::MouseButtonDown());
    EXPECT_EQ(InputUtils::PointerUp(), beside);
    game->Step();
  }
  Input::PressAt({100, 100});
  Input::PressAt({900, 100}, /*id=*/1);
  game->Step();
  EXPECT_TRUE(InputUtils::MouseButtonDown());
  EXPECT_FALSE(InputUtils::PointerDown());  // two fingers scroll nothing
}

TEST_F(HelpersTest, PhonesByTheirShape) {
  using enum ResolutionType;
  // The ratios need not be exact: 2340 / 1080 is 19.5 to 9 and counts as R19_9. At 2800 no shape
  // fits, which gives Other.
  for (auto [height, type] : {std::pair{1920, R16_9},
                              {2052, R10_19},
                              {2160, R18_9},
                              {2340, R19_9},
                              {2400, R20_9},
                              {2520, R21_9},
                              {2640, R22_9},
                              {2800, Other}})
    EXPECT_EQ(ResolutionOf(1080, height), type) << height;
}

TEST_F(HelpersTest, ShortPhonesGetTheirOwnPlaces) {
  auto widget = [](Vec2 size, SceneObject* parent = nullptr) {
    auto* object = new SceneObject("widget");
    if (parent) object->SetParent(parent);
    object->Add<Rect>()->SetSize(size);
    return object;
  };
  for (auto [height, scale, x] : {std::tuple{1920, 0.85f, 40.0f}, {2340, 1.0f, 0.0f}}) {
    Screen::height = height;
    auto* popup = widget({100, 100})->Add<PopupFitSize>();
    auto* moved = widget({100, 100})->Add<AutoRectTransform>();
    moved->Add();
    // At a width of 1080, a height of 1920 gives 0.5625, inside this range, so the custom place is
    // used; 2340 gives about 0.46, and the widget stays at 0.
    moved->customs[0].aspectRatioRange = {0.5f, 0.6f};
    moved->customs[0].anchoredPosition = {40, 0};
    game->Step();
    moved->Check();
    EXPECT_FLOAT_EQ(popup->object->local.scale.x, scale);
    EXPECT_FLOAT_EQ(Rect::Of(moved->object)->anchoredPosition().x, x);
  }
  using enum SimpleScaleToFit::FitMode;
  auto* fitted = widget({100, 50}, widget({300, 100}))->Add<SimpleScaleToFit>();
  // The parent is 3 times as wide and 2 times as high: Smallest takes 2 and stays within it,
  // Largest takes 3 and covers it.
  for (auto [mode, scale] : {std::pair{Smallest, 2.0f}, {Largest, 3.0f}}) {
    fitted->m_FitMode = mode;
    fitted->CalculateAndApplyScaling();
    EXPECT_FLOAT_EQ(fitted->object->local.scale.x, scale);
  }
}
