/*
 * Checks the framework's widgets one at a time: buttons, swipes, tabs, notices, bars,
 * advertisements and lists. A test builds its widget on a fresh SceneObject, or instantiates it
 * from a small JSON prefab written beforehand, then drives it with pointer calls or by playing
 * game time. Handlers append words to a local string, so one comparison covers both which
 * callbacks ran and in what order. The hooks set through Use(), Links() and Time::scale are
 * reached from outside the widget, so a test has to set them before the call that reads them.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "framework/core/EventDispatcher.h"
#include "framework/core/EventKey.h"
#include "framework/core/GameLinks.h"
#include "framework/core/PoolManager.h"
#include "framework/frames/HUDManager.h"
#include "framework/spare/Controls.h"
#include "framework/widgets/ListViews.h"
#include "framework/widgets/NotificationUI.h"
#include "framework/widgets/Widgets.h"

namespace Vastel {

// Claim() hands out the row's onClaimed callback, so a test can fire it the way a row would and
// see whether the list hears of it.
struct NumberRow : ItemView<int> {
  Callback<int> Claim() const { return onClaimed; }
};
// The prefabs below have children called itemPrefab and container, just like the fields registered
// for NumberList. The JSON contains no other link between the two, so a renamed field needs a
// renamed child.
FIELDS(NumberRow, Component)
struct NumberList : LayoutFrameView<int, NumberRow> {
  int claimed = 0;
  // Sums the models it is handed instead of counting calls, so the test sees which value arrived
  // and not merely that one did.
  void InvokeOnClaimed(int model) override { claimed += model; }
};
FIELDS(NumberList, TweenFrame, itemPrefab, container)

class Offline : public Network {
 public:
  bool Reachable() override { return false; }
};

class WidgetsTest : public EngineTest {
 protected:
  template <class T>
  T* Make() {
    return (new SceneObject("widget"))->Add<T>();
  }
  // Sends the click even when the pointer has moved between down and up. A widget that tells
  // swipes or holds from clicks therefore has to decide that by itself.
  static void Press(PointerTarget* target, Vec2 from, Vec2 to) {
    Pointer pointer;
    pointer.world = from;
    target->PointerDown(pointer);
    pointer.world = to;
    target->PointerUp(pointer);
    target->PointerClick(pointer);
  }
};

// The rest after a click is shared by the buttons. The second one is deaf 0.03 s after the first
// was clicked and hears again at 0.06 s, so the pause lies between those two times.
TEST_F(WidgetsTest, ButtonsRestAfterEachClick) {
  auto* first = Make<ButtonBase>();
  auto* second = Make<ButtonBase>();
  std::string clicks;
  first->AddEvent([&] { clicks += "1"; });
  second->AddEvent([&] { clicks += "2"; });
  game->Step();
  first->PointerClick({});
  game->Step(0.03f);
  second->PointerClick({});
  EXPECT_EQ(clicks, "1");
  game->Step(0.03f);
  second->PointerClick({});
  EXPECT_EQ(clicks, "12");

  // Waits out the rest that the last accepted click began; otherwise the next click on the second
  // button would be refused for the wrong reason.
  game->Step(0.1f);
  first->SetState(false);
  first->PointerClick({});
  second->PointerClick({});  // a dead button takes no rest
  EXPECT_EQ(clicks, "122");
}

TEST_F(WidgetsTest, WithoutNetworkAButtonOnlySaysSo) {
  WriteContent("Prefabs/Notices", R"({"NotificationUI": {}, "at": [0, 0, 1080, 2400], "children": [
      {"name": "toast", "at": [0, 0, 900, 110], "LockbarNotify": {}, "active": false, "children": [
        {"name": "content", "Text": {}}, {"name": "icon", "children": [{"name": "iconContent", "Text": {}}]}]},
      {"name": "power", "children": [{"name": "txtPower", "Text": {}}, {"name": "cgPower", "CanvasGroup": {}}]},
      {"name": "itemUi"}]})");
  auto* notices = Instantiate(Assets::Template<NotificationUI>("Prefabs/Notices"));
  Use().network = std::make_shared<Offline>();
  auto *first = Make<ButtonBase>(), *second = Make<ButtonBase>();
  // The listeners fail the test if they run at all, since a click without a network must end in
  // the notice alone.
  for (ButtonBase* button : {first, second}) button->AddEvent([] { ADD_FAILURE() << "runs without a network"; });
  game->Step();
  first->PointerClick({});
  SceneObject* toast = notices->toast->object;
  EXPECT_TRUE(toast->IsActive());
  EXPECT_EQ(notices->toast->content->text, "Internet not available!");
  game->Step(0.03f);
  // Overwrites the text so that a repeated notice would show up as a change. The second click
  // comes 0.03 s after the first, within the shared rest, so a click refused for want of a network
  // starts that rest too.
  notices->toast->content->text = "?";
  second->PointerClick({});
  EXPECT_EQ(notices->toast->content->text, "?");

  // A second notice cuts the first one short and runs its full time, also while the game is paused.
  Time::scale = 0;
  // By now the first toast has moved up. The second Show() has to put it lower again, which is
  // what the comparison with the old height proves. Counted from there it is still visible after
  // 1.4 s and gone after 1.6 s, so the first notice's end must not hide it early.
  game->Play(0.7f);
  const float high = toast->local.position.y;
  notices->SetContent("Next", 0.5f)->Show();
  EXPECT_LT(toast->local.position.y, high);
  game->Play(1.4f);
  EXPECT_TRUE(toast->IsActive());
  game->Play(0.2f);
  EXPECT_FALSE(toast->IsActive());
}

TEST_F(WidgetsTest, SwipesAreNoClicks) {
  // A swipe needs enough way sideways and not too much up or down: 0.3 across with 0.5 up still
  // counts, while 0.3 with 1.2 up, or a mere 0.1 across, stays a click.
  const struct {
    Vec2 way;
    const char* heard;
  } cases[] = {{{0.3f, 0.5f}, "right"}, {{-0.3f, 0}, "left"}, {{0.3f, 1.2f}, "click"}, {{0.1f, 0}, "click"}};
  auto* button = Make<SwipeButton>();
  std::string heard;
  button->AddClickEvent([&] { heard += "click"; });
  button->AddSwipeLeftEvent([&] { heard += "left"; });
  button->AddSwipeRightEvent([&] { heard += "right"; });
  for (const auto& c : cases) {
    heard.clear();
    // Starts away from the origin, so the way has to be measured from where the pointer went down.
    // Taken from the end point alone, the swipe to the left would end at x = 1.7 and look like one
    // to the right.
    Press(button, {2, 2}, Vec2{2, 2} + c.way);
    game->Step();
    EXPECT_EQ(heard, c.heard) << c.way.x << ", " << c.way.y;
  }
}

TEST_F(WidgetsTest, ATabsIconSaysWhetherItIsChosen) {
  auto* tab = Make<TabButton>();
  tab->tabName = Make<Text>();
  tab->imgIcon = Make<Image>();
  tab->selectColor = Color::Hex(0xffc93c);
  // Chosen comes first, so the second pass also proves that the colour and the full opacity are
  // taken back.
  for (bool chosen : {true, false}) {
    tab->SetState(chosen);
    EXPECT_EQ(tab->imgIcon->color, chosen ? tab->selectColor : tab->unselectColor);
    EXPECT_EQ(tab->tabName->color.a, chosen ? 1 : 0.5f);
  }
}

TEST_F(WidgetsTest, AListTellsOneListenerOfItsDrags) {
  WriteContent("Prefabs/List", R"({"at": [0, 0, 200, 200], "ScrollRectExtended": {}, "children": [
      {"name": "content", "at": [0, 0, 200, 1000]}]})");
  auto* list = Instantiate(Assets::Template<ScrollRectExtended>("Prefabs/List"));
  std::string told;
  // The second registration replaces the first for both events. If listeners were collected, "old
  // begin" would be heard as well.
  for (const char* listener : {"old", "new"}) {
    list->AddOnBeginDrag([&told, listener] { told += Fmt("{0} begin ", listener); });
    list->AddOnEndDrag([&told, listener] { told += Fmt("{0} end ", listener); });
  }
  list->DragBegin({});
  list->DragEnd({});
  EXPECT_EQ(told, "new begin new end ");
}

TEST_F(WidgetsTest, AHoldButtonClicksOnceUntilItIsEnabledAgain) {
  auto* button = Make<HoldButton>();
  std::string heard;
  button->AddHoldEvent([&] { heard += "hold "; });
  button->AddReleaseEvent([&] { heard += "release "; });
  button->AddListener([&] { heard += "click "; });
  // The first press gives hold, release and click, the second only hold and release. The click is
  // used up until the button is disabled and enabled again, as the last part shows.
  for (int i = 0; i < 2; i++) Press(button, {}, {});
  EXPECT_EQ(heard, "hold release click hold release ");
  heard.clear();
  button->SetEnabled(false);
  button->SetEnabled(true);
  Press(button, {}, {});
  EXPECT_EQ(heard, "hold release click ");
}

TEST_F(WidgetsTest, AnItemIsExplainedWhileItIsPressed) {
  // The description comes from this hook and contains the id, so "Item 7" proves that the item set
  // on the widget was looked up.
  Links().item = [](int id) { return ItemLook{.description = Fmt("Item {0}", id)}; };
  auto* tip = Make<ItemInfo>();
  tip->item = 7;
  tip->txtDes = Make<Text>();
  tip->info = tip->txtDes->object;
  tip->info->SetActive(false);
  tip->PointerDown({});
  EXPECT_TRUE(tip->info->IsActive());
  EXPECT_EQ(tip->txtDes->text, "Item 7");
  tip->PointerUp({});
  EXPECT_FALSE(tip->info->IsActive());
  Links() = {};
}

TEST_F(WidgetsTest, ABarThatOverflowsStopsFullAndCompletesOnce) {
  auto* bar = Make<FillAmountBase>();
  bar->processImage = bar->object->Add<Image>();
  bar->processText = Optional<Text>(Make<Text>());
  int completed = 0;
  bar->AddOnComplete([&] { completed++; });
  Time::scale = 0;
  // The bar moves by 1 per second in real time, hence 0.6 after 0.4 s although the game is paused.
  // It looks full from 0.8 s on, but completes only when the whole way of 1.3 has been covered:
  // not yet at 1.25 s, once by 1.35 s.
  bar->FillBar(0.2f, 1.5f);
  game->Play(0.4f);
  EXPECT_NEAR(bar->processImage->fillAmount, 0.6f, 0.03f);
  game->Play(0.85f);
  EXPECT_EQ(bar->processText->text, "100%");
  EXPECT_EQ(completed, 0);  // the way to 1.5 takes 1.3 s
  game->Play(0.1f);
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(bar->isComplete);
  // 0.29f lies slightly below 0.29, so a percentage that is cut off in double precision would read
  // 28%.
  bar->ForceFillAmountBar(0.29f);
  EXPECT_EQ(bar->processText->text, "29%");
  // On an inactive object FillBar must change nothing: the fill stays at the forced 0.29 even
  // after a second.
  bar->object->SetActive(false);
  bar->FillBar(0.5f);
  game->Play(1);
  EXPECT_FLOAT_EQ(bar->processImage->fillAmount, 0.29f);
}

TEST_F(WidgetsTest, RewardedAdsAreSkippedByClubMembers) {
  auto* button = Make<AdsButton>();
  std::string heard;
  struct Listener : Component {
    int count = 0;
    void Hear() { count++; }
  };
  auto* listener = Make<Listener>();
  EventDispatcher::Instance()->AddListener(EventKey::OnWatchRewardAdSuccess, {listener, &Listener::Hear});
  bool club = false;
  Links().adsFree = [&] { return club; };
  // won records the listener's count at the moment it runs, which reveals whether the event was
  // dispatched before the callback or after it.
  Callback<> won = [&] { heard += Fmt("won {0} ", listener->count); }, closed = [&] { heard += "closed "; };
  button->ShowRewardAds(won, closed);  // no ad service answers yet
  club = true;
  button->ShowRewardAds(won, closed);
  // With no reward callback there is nothing to win: neither closed nor the success event follows,
  // so the count stays at 1.
  button->ShowRewardAds({}, closed);
  EXPECT_EQ(heard, "closed won 1 ") << "the reward saves, so it has to be counted before";
  EXPECT_EQ(listener->count, 1);
  // The adsFree hook refers to the local variable club, so it has to go before the test's
  // variables do.
  Links() = {};
}

TEST_F(WidgetsTest, ListsKeepTheirRows) {
  WriteContent("Prefabs/NumberList", R"({"NumberList": {}, "children": [
      {"name": "container"}, {"name": "itemPrefab", "active": false, "NumberRow": {}}]})");
  auto* list = Instantiate(Assets::Template<NumberList>("Prefabs/NumberList"));
  // Writes the models of the visible rows in order, then a slash and the number of rows held.
  // "678/5" means three rows shown and two kept hidden for later.
  auto shown = [&] {
    std::string models;
    for (const auto& row : list->items)
      if (row->object->IsActive()) models += std::to_string(row->Model);
    return models + "/" + std::to_string(list->items.size());
  };
  // The cases share one list, so their order matters: five rows shrink to three visible ones, grow
  // to seven, and all hide for empty data without being given up.
  const struct {
    std::vector<int> data;
    const char* shown;
  } cases[] = {{{1, 2, 3, 4, 5}, "12345/5"}, {{6, 7, 8}, "678/5"}, {{1, 2, 3, 4, 5, 6, 7}, "1234567/7"}, {{}, "/7"}};
  for (const auto& c : cases) {
    list->data = c.data;
    list->Gen();
    EXPECT_EQ(shown(), c.shown);
  }
  list->data = {4, 2};
  list->Gen();
  // Fires the callback with 5, which is not the row's own model 2, so the list must pass on the
  // argument it receives.
  list->items[1]->Claim()(5);
  EXPECT_EQ(list->claimed, 5);

  Pool::DestroyAll();  // a battle ended and took the rows with it
  list->data = {1, 2, 3, 4};
  // IEGen brings the rows in over time. After the restart at 0.05 s there are still fewer than
  // four 0.2 s later and exactly four by 0.35 s; two fillings running side by side would leave
  // more.
  list->IEGen();
  game->Play(0.05f);
  list->IEGen();  // starts over instead of filling twice
  game->Play(0.2f);
  EXPECT_LT(list->items.size(), 4u);
  game->Play(0.15f);
  EXPECT_EQ(shown(), "1234/4");
}

TEST_F(WidgetsTest, AListThatLosesItsRowsMakesNewOnes) {
  WriteContent("Prefabs/NumberList", R"({"NumberList": {}, "children": [
      {"name": "container"}, {"name": "itemPrefab", "active": false, "NumberRow": {}}]})");
  auto* list = Instantiate(Assets::Template<NumberList>("Prefabs/NumberList"));
  list->data = {1, 2, 3};
  list->Gen();
  Pool::DestroyAll();
  list->Gen();  // in the same frame, while the old ones are still on their way out
  game->Step();
  // Counts the container's children instead of the list's items, since rows left over from before
  // would only be seen there.
  EXPECT_EQ(list->container->children().size(), 3u);

  // Here the rows vanish in the middle of a timed filling. It must still get to the third row with
  // its right model instead of stopping or using a destroyed one.
  list->IEGen();
  game->Play(0.12f);
  Pool::DestroyAll();
  game->Play(0.3f);
  EXPECT_EQ(list->items[2]->Model, 3);
}

}  // namespace Vastel
