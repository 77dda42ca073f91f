/*
 * Checks where widgets end up: at their anchors, under a new parent, on a screen of another shape,
 * in groups and in a scroll view; the last test covers text input. Most pieces are written as JSON
 * and made by Build, so reading the content is tested along with the layout. Places are compared
 * as text from PlaceOf, in whole px from the upper left corner of the parent. Anchors follow a new
 * size at once, while groups and the screen are given a frame before they are checked.
 */
#include "Support.h"
#include "engine/content/Content.h"
#include "engine/core/Time.h"
#include "engine/core/Tween.h"
#include "engine/ui/Input.h"
#include "engine/ui/Layout.h"

using namespace engine;

namespace {

constexpr float kSlack = 0.01f;  // px

// Where a widget lies in its parent: distance of the left and upper edges, width, height.
std::string PlaceOf(const SceneObject* object) {
  const Box outer = Rect::Of(object->parent())->Bounds(), inner = Rect::Of(object)->Bounds();
  const Vec2 at = object->local.position;
  return Fmt("{0:0} {1:0} {2:0} {3:0}", at.x + inner.x - outer.x, outer.y + outer.h - at.y - inner.y - inner.h, inner.w,
             inner.h);
}

// Lists the places in the order of the tree and leaves out inactive children, as the groups do.
std::string PlacesIn(const SceneObject* parent) {
  std::string places;
  for (const SceneObject* child : parent->children())
    if (child->IsActive()) places += (places.empty() ? "" : ", ") + PlaceOf(child);
  return places;
}

}  // namespace

class LayoutTest : public EngineTest {
 protected:
  SceneObject* Build(const std::string& json, SceneObject* parent = nullptr) {
    // The counter gives each piece its own path, so a later one does not overwrite the content of
    // an earlier one.
    const std::string path = "Prefabs/Piece" + std::to_string(pieces_++);
    WriteContent(path, json);
    return Instantiate(Assets::Template(path), parent);
  }
  Camera* AddCamera(float size) {
    auto* camera = (new SceneObject("Camera"))->Add<Camera>();
    camera->size = size;
    return camera;
  }

 private:
  int pieces_ = 0;
};

TEST_F(LayoutTest, WidgetsKeepTheirPlaceAtTheirAnchor) {
  // With a point as anchor the numbers are an offset and a size. For "c" in 1000 x 800 the left
  // edge is (1000 - 100) / 2 + 10 = 460 and the upper one (800 - 50) / 2 + 20 = 395. Offsets to
  // the left or upwards are negative, as in "br".
  const struct {
    // With "fill" the numbers are the gaps at left, top, right and bottom: 1000 - 10 - 30 = 960
    // wide. With "top" and "bottom" they are the left gap, the distance from that edge, the right
    // gap and the height. With "left" and "right" they are the upper gap, the distance from that
    // edge, the lower gap and the width.
    const char *anchor, *at, *place, *inLargerParent;
  } cases[] = {
      {"tl", "[10, 20, 100, 50]", "10 20 100 50", "10 20 100 50"},
      {"t", "[10, 20, 100, 50]", "460 20 100 50", "560 20 100 50"},
      {"tr", "[-10, 20, 100, 50]", "890 20 100 50", "1090 20 100 50"},
      {"l", "[10, 20, 100, 50]", "10 395 100 50", "10 495 100 50"},
      {"c", "[10, 20, 100, 50]", "460 395 100 50", "560 495 100 50"},
      {"r", "[-10, 20, 100, 50]", "890 395 100 50", "1090 495 100 50"},
      {"bl", "[10, -20, 100, 50]", "10 730 100 50", "10 930 100 50"},
      {"b", "[10, -20, 100, 50]", "460 730 100 50", "560 930 100 50"},
      {"br", "[-10, -20, 100, 50]", "890 730 100 50", "1090 930 100 50"},
      {"fill", "[10, 20, 30, 40]", "10 20 960 740", "10 20 1160 940"},
      {"top", "[10, 20, 30, 40]", "10 20 960 40", "10 20 1160 40"},
      {"bottom", "[10, 20, 30, 40]", "10 740 960 40", "10 940 1160 40"},
      {"left", "[10, 20, 30, 40]", "20 10 40 760", "20 10 40 960"},
      {"right", "[10, 20, 30, 40]", "940 10 40 760", "1140 10 40 960"},
  };
  for (const auto& c : cases)
    for (const char* pivot : {"[0.5, 0.5]", "[0, 1]"}) {
      SCOPED_TRACE(Fmt("{0} turning about {1}", c.anchor, pivot));
      SceneObject* panel = Build(Fmt(R"({"at": [0, 0, 1000, 800], "children": [
          {"name": "widget", "at": {0}, "anchor": "{1}", "pivot": {2},
           "children": [{"name": "inner", "at": [5, 5, 5, 5], "anchor": "fill"}]}]})",
                                     c.at, c.anchor, pivot));
      SceneObject* widget = panel->Find("widget");
      EXPECT_EQ(PlaceOf(widget), c.place);
      Rect::Of(panel)->SetSize({1200, 1000});
      EXPECT_EQ(PlaceOf(widget), c.inLargerParent);
      // The inner widget keeps 5 px on each side, 10 less each way, which shows that a new size is
      // passed on to the children of children.
      const Vec2 size = Rect::Of(widget)->Size() - Vec2{10, 10};
      EXPECT_EQ(PlaceOf(widget->Find("inner")), Fmt("5 5 {0:0} {1:0}", size.x, size.y));
    }
}

TEST_F(LayoutTest, WrongPlacesAreReported) {
  // Both messages are announced before the pieces are built: the first has three numbers, the
  // second an anchor that does not exist.
  Expect("needs four numbers");
  Expect("unknown anchor \"middle\"");
  Build(R"({"at": [0, 0, 100]})");
  Build(R"({"at": [0, 0, 100, 100], "anchor": "middle"})");
}

TEST_F(LayoutTest, WidgetsMovedByHandStayThereWhenTheirParentGrows) {
  SceneObject* panel = Build(R"({"at": [0, 0, 1000, 800], "children": [
      {"name": "widget", "at": [0, 0, 100, 100], "anchor": "br"}]})");
  SceneObject* widget = panel->Find("widget");
  // The widget starts at 900 700. As y grows upwards, {-200, 300} leads to 700 400, and this
  // becomes its new offset from the lower right corner: 100 px more each way move it by 100.
  MoveLocal(widget, widget->local.position + Vec2{-200, 300}, 0.1f);
  game->Play(0.2f);
  EXPECT_EQ(PlaceOf(widget), "700 400 100 100");
  Rect::Of(panel)->SetSize({1100, 900});
  EXPECT_EQ(PlaceOf(widget), "800 500 100 100");

  // Counts from the anchor to the pivot, here the centre: 1100 - 50 - 50 = 1000 and 900 - 50 - 50
  // = 800. A new size then grows about that centre, so the left edge goes to 1050 - 100 = 950.
  Rect::Of(widget)->SetAnchoredPosition({-50, 50});
  EXPECT_EQ(PlaceOf(widget), "1000 800 100 100");
  Rect::Of(widget)->SetSize({200, 300});
  EXPECT_EQ(Rect::Of(widget)->anchoredPosition(), Vec2(-50, 50));
  EXPECT_EQ(PlaceOf(widget), "950 700 200 300");
}

TEST_F(LayoutTest, AWidgetUnderAnotherParentKeepsItsAnchorOrItsPlaceInTheWorld) {
  SceneObject* small = Build(R"({"at": [0, 0, 200, 200], "children": [
      {"name": "widget", "at": [-10, 10, 50, 50], "anchor": "tr"}]})");
  SceneObject* large = Build(R"({"at": [0, 0, 1000, 1000]})");
  SceneObject* widget = small->Find("widget");
  // False keeps the offset from the anchor: 1000 - 50 - 10 = 940. True, further down, keeps the
  // place in the world and works out a new offset instead.
  widget->SetParent(large, false);
  EXPECT_EQ(PlaceOf(widget), "940 10 50 50");

  const Vec2 place = widget->Position();
  widget->SetParent(small, true);
  EXPECT_NEAR(Distance(widget->Position(), place), 0, kSlack);
  // The panel grows about its centre, so 100 px more in width move its right edge, and the widget
  // anchored there, by 50.
  Rect::Of(small)->SetSize({300, 200});
  EXPECT_NEAR(Distance(widget->Position(), place + Vec2{50, 0}), 0, kSlack);
}

TEST_F(LayoutTest, AScreenFollowsTheCameraAndTheShapeOfTheWindow) {
  Camera* camera = AddCamera(12);
  camera->object->SetPosition({3, 4});
  SceneObject* screen = Build(R"({"ScreenRoot": {}, "children": [
      {"name": "corner", "at": [0, 0, 100, 100], "anchor": "br", "pivot": [1, 0]}]})");
  // Its pivot is its own lower right corner, so its position is exactly the corner of the screen.
  const SceneObject* corner = screen->Find("corner");
  const auto cornerOnScreen = [&] { return camera->ToScreen(corner->Position()); };
  EXPECT_NEAR(Distance(cornerOnScreen(), {1080, 2400}), 0, kSlack);
  // The camera size is half the visible height: 24 units for 2400 px make 0.01 for each px.
  EXPECT_NEAR(corner->World().scale.x, 0.01f, 1e-6f);

  camera->size = 9;
  camera->object->SetPosition({0, -2});
  Screen::width = 540;
  Screen::height = 960;
  game->Step();
  EXPECT_NEAR(Distance(cornerOnScreen(), {540, 960}), 0, kSlack);
  // The width stays 1080 whatever the window, and the height follows its shape: 1080 * 960 / 540 =
  // 1920.
  EXPECT_EQ(Rect::Of(screen)->Size(), Vec2(1080, 1920));
}

TEST_F(LayoutTest, GroupsLineUpTheirActiveChildren) {
  // The anchor of b and the pivot of c are there to show that a group places its children
  // regardless of them. The inactive child must take neither room nor spacing.
  const char* children = R"([{"name": "a", "at": [0, 0, 100, 50]}, {"name": "off", "active": false, "at": [0, 0, 9, 9]},
      {"name": "b", "at": [0, 0, 60, 30], "anchor": "c"}, {"name": "c", "at": [0, 0, 40, 50], "pivot": [0, 0]}])";
  const struct {
    // In a column b starts at 50 + 10 = 60 and c at 60 + 30 + 10 = 100, which makes 150 in height.
    // Padding {20, 5} adds 5 above and below, and to the right leaves 300 - 20 - 100 = 180 for a.
    // The row is 100 + 60 + 40 + 2 * 10 = 220 wide; centred in 300 it starts at 40.
    const char *group, *places;
    Vec2 size;
  } cases[] = {
      {R"("spacing": 10)", "0 0 100 50, 0 60 60 30, 0 100 40 50", {300, 150}},
      {R"("spacing": 10, "padding": [20, 5], "align": "Right")",
       "180 5 100 50, 220 65 60 30, 240 105 40 50",
       {300, 160}},
      {R"("kind": "Horizontal", "spacing": 10)", "0 25 100 50, 110 35 60 30, 180 25 40 50", {220, 100}},
      {R"("kind": "Horizontal", "spacing": 10, "align": "Center", "fitContent": false)",
       "40 25 100 50, 150 35 60 30, 220 25 40 50",
       {300, 100}},
      {R"("kind": "Grid", "columns": 2, "spacing": 10)", "0 0 100 50, 110 10 60 30, 0 60 40 50", {300, 110}},
      {R"("kind": "Grid", "cell": [140, 80], "spacing": 20, "align": "Center")",
       "0 0 140 80, 160 0 140 80, 80 100 140 80",
       {300, 180}},
  };
  // Without a given cell the grid takes the largest child, 100 x 50, so b sits 10 px down in its
  // cell. With a given cell the children take its size, two fit into 2 * 140 + 20 = 300, and the
  // one left over is centred at 80.
  for (const auto& c : cases) {
    SCOPED_TRACE(c.group);
    // Fmt replaces just the braces around a number, so the braces of the JSON can stand as they
    // are, and {{0}} becomes an object with the text of the case inside.
    SceneObject* group =
        Build(Fmt(R"({"at": [0, 0, 300, 100], "LayoutGroup": {{0}}, "children": {1}})", c.group, children));
    game->Step();
    EXPECT_EQ(PlacesIn(group), c.places);
    EXPECT_EQ(Rect::Of(group)->Size(), c.size);
  }
}

TEST_F(LayoutTest, GroupsFollowEveryChangeBelowThem) {
  SceneObject* panel = Build(R"({"at": [0, 0, 500, 1000], "children": [
      {"name": "list", "at": [0, 100, 500, 10], "anchor": "t", "LayoutGroup": {"spacing": 0}, "children": [
        {"name": "row", "at": [0, 0, 500, 10], "LayoutGroup": {"spacing": 0}, "children": [
          {"name": "text", "at": [0, 0, 500, 100]}, {"name": "more", "active": false, "at": [0, 0, 500, 70]}]},
        {"name": "last", "at": [0, 0, 500, 40]}]}]})");
  const SceneObject *list = panel->Find("list"), *last = panel->Find("last");
  game->Step();
  // The outer group needs the final height of the row: 100 + 40 = 140. So the inner group has to
  // be laid out first, and again when 70 px unfold and make it 210.
  EXPECT_EQ(PlaceOf(list), "0 100 500 140");
  EXPECT_EQ(PlaceOf(last), "0 100 500 40");

  After(0.01f, panel, Callback<>(panel, [panel] { panel->Find("more")->SetActive(true); }));
  game->Step();  // unfolds in this frame, and is drawn right in it
  EXPECT_EQ(PlaceOf(list), "0 100 500 210");
  EXPECT_EQ(PlaceOf(last), "0 170 500 40");

  panel->Find("last")->SetFirstSibling();
  // Lays the group out at once, without waiting for a frame.
  list->Get<LayoutGroup>()->Rebuild();
  EXPECT_EQ(PlaceOf(last), "0 0 500 40");
}

// The view shows 1000 px of 200 rows at 100 px each, so the content is 20000 px high and can be
// scrolled by 19000. SetUp runs a frame so that the group has grown to that height before a test
// starts.
class ScrollTest : public LayoutTest {
 protected:
  void SetUp() override {
    LayoutTest::SetUp();
    AddCamera(12);
    SceneObject* screen = Build(R"({"ScreenRoot": {}, "children": [
        {"name": "view", "at": [0, 400, 1080, 1000], "ScrollView": {}, "children": [
          {"name": "rows", "at": [0, 0, 0, 10], "anchor": "top", "LayoutGroup": {"spacing": 0}}]}]})");
    view = screen->Find("view")->Get<ScrollView>();
    rows = screen->Find("rows");
    WriteContent("Prefabs/Row", R"({"at": [0, 0, 1080, 100]})");
    for (int i = 0; i < 200; i++) Instantiate(Assets::Template("Prefabs/Row"), rows);
    game->Step();
  }
  // Positive towards the end of the list, since the rows move up and y grows upwards. It counts
  // from the last StartHere.
  float Scrolled() const { return rows->local.position.y - start_; }
  void StartHere() { start_ = rows->local.position.y; }

  Ref<ScrollView> view;
  Ref<SceneObject> rows;

 private:
  float start_ = 0;
};

TEST_F(ScrollTest, FollowsTheFingerThenGlidesToAStop) {
  StartHere();
  int begun = 0, ended = 0;
  view->onDragBegin.Add([&] { begun++; });
  view->onDragEnd.Add([&] { ended++; });
  Input::PressAt({500, 1200});
  game->Step();
  // Twenty moves of 30 px make 600, of which the first merely starts the drag, so 570 are left. At
  // 30 px a frame and 60 frames a second the speed is 1800.
  for (float y = 1170; y >= 600; y -= 30) {
    Input::MoveTo({500, y});
    game->Step();
  }
  EXPECT_NEAR(Scrolled(), 570, 1);  // but for the way to the first move
  EXPECT_NEAR(view->velocity().y, 1800, 100);
  Input::ReleaseAt({500, 600});
  game->Play(0.2f);
  EXPECT_GT(Scrolled(), 750);
  game->Play(4);
  // The glide has to end at exactly zero; a rest of speed would keep the rows creeping.
  EXPECT_EQ(view->velocity(), Vec2());
  const float rest = Scrolled();
  game->Play(0.5f);
  EXPECT_EQ(Scrolled(), rest);
  EXPECT_EQ(begun, 1);
  EXPECT_EQ(ended, 1);
}

TEST_F(ScrollTest, SwingsBackAtItsEnds) {
  StartHere();
  Input::PressAt({500, 600});
  game->Step();
  Input::MoveTo({500, 700});
  game->Step();
  Input::MoveTo({500, 1000});
  game->Step();
  // The finger went 300 px past its first move, but beyond the end the rows follow just part of
  // the way.
  EXPECT_LT(Scrolled(), -50);
  EXPECT_GT(Scrolled(), -200);
  Input::ReleaseAt({500, 1000});
  game->Play(1);
  EXPECT_EQ(Scrolled(), 0);

  view->SetNormalized(1);
  game->Drag({500, 1200}, {500, 500}, 0.1f);
  EXPECT_GT(view->Normalized(), 1);
  game->Play(2);
  EXPECT_FLOAT_EQ(view->Normalized(), 1);
}

TEST_F(ScrollTest, StandsWhereTheCodePutsIt) {
  int moves = 0;
  view->onMoved.Add([&] { moves++; });
  EXPECT_EQ(view->Normalized(), 0);
  // Each call must report one move, and the frames after it none, hence three in all.
  for (float place : {0.25f, 1.0f, 0.5f}) {
    view->SetNormalized(place);
    game->Play(0.1f);
    EXPECT_NEAR(view->Normalized(), place, 1e-5f);
  }
  EXPECT_EQ(moves, 3);

  const struct {
    int row;
    // Show puts the row in the middle of the view where it can: the centre of row 100 is at 10050,
    // less half the view gives 9550. For the first and last rows this would be -450 and 19450, so
    // they are held at 0 and 19000.
    float scrolled;
  } cases[] = {{0, 0}, {100, 100 * 100 + 50 - 500}, {199, 19000}};
  view->SetNormalized(0);
  StartHere();
  for (const auto& c : cases) {
    view->Show(Rect::Of(rows->children()[c.row]));
    EXPECT_NEAR(Scrolled(), c.scrolled, 0.1f) << "row " << c.row;
  }
  // The content shrinks to 19900 px and its end to 18900, so the view, which stood at 19000, must
  // go back by 100.
  rows->children()[0]->SetActive(false);  // a list that gets shorter leaves no gap at its end
  game->Play(0.1f);
  EXPECT_FLOAT_EQ(view->Normalized(), 1);
}

TEST_F(ScrollTest, StopsUnderAFingerAndWhenItMayNotScroll) {
  game->Drag({500, 1200}, {500, 600}, 0.1f);
  EXPECT_GT(view->velocity().y, 1000);
  // The finger alone stops the glide; it does not have to move.
  Input::PressAt({500, 900});
  game->Step();
  EXPECT_EQ(view->velocity(), Vec2());
  Input::ReleaseAt({500, 900});
  game->Step();

  view->scrollable = false;
  StartHere();
  game->Drag({500, 1200}, {500, 600});
  EXPECT_EQ(Scrolled(), 0);
}

TEST_F(LayoutTest, TextInputTakesWholeCharactersUpToItsLimit) {
  AddCamera(12);
  SceneObject* screen = Build(R"({"ScreenRoot": {}, "children": [
      {"name": "first", "at": [0, 0, 500, 100], "Image": {"touchable": true}, "TextInput": {"limit": 4},
       "children": [{"name": "label", "Text": {}}, {"name": "placeholder", "Text": {"text": "NAME"}}]},
      {"name": "second", "at": [0, 200, 500, 100], "Image": {"touchable": true}, "TextInput": {}}]})");
  auto* first = screen->Find("first")->Get<TextInput>();
  auto* second = screen->Find("second")->Get<TextInput>();
  std::string told;
  first->onChanged.Add([&](std::string text) { told += text + ";"; });
  first->onSubmit.Add([&](std::string text) { told += "submitted " + text; });

  // No field has the focus yet, so this text must not turn up in the one tapped next.
  Input::TypeText("nobody listens");
  game->TapAt({100, 50});
  EXPECT_TRUE(first->placeholder->enabled());
  // The tab is dropped, and of the last three characters two still fit into the limit of 4. The
  // limit counts characters and not bytes, as the result has 9 bytes in UTF-8.
  for (const char* typed : {"a", "é\t", "日本語"}) Input::TypeText(typed);
  game->Step();
  EXPECT_EQ(first->text(), "aé日本");
  EXPECT_FALSE(first->placeholder->enabled());
  // Takes away one whole character, here one of three bytes.
  Input::EraseText();
  Input::TypeText("!\n");
  game->Step();
  // There is one change for each text typed or erased, not one for each character. The line break
  // submits and gives up the focus without becoming part of the text.
  EXPECT_EQ(told, "a;aé;aé日本;aé日;aé日!;submitted aé日!");
  EXPECT_EQ(TextInput::Focused(), nullptr);
  EXPECT_EQ(first->label->text, "aé日!");

  first->Focus();
  game->TapAt({100, 250});
  EXPECT_EQ(TextInput::Focused(), second);
  game->TapAt({900, 1500});  // where nothing is
  EXPECT_EQ(TextInput::Focused(), second);
  // A field that is switched off must let go of the focus, or typed text would go to something
  // hidden.
  second->object->SetActive(false);
  EXPECT_EQ(TextInput::Focused(), nullptr);
}
