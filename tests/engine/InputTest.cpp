/*
 * Feeds presses, moves, releases and back presses to the input system and checks which widget
 * hears what, and in which order. The listeners append "name:event" to one shared log, which a
 * test empties with Take and compares as a whole, so a missing, doubled or misplaced event shows.
 * Presses, moves and releases wait for the next frames, so a test has to step the game, or use a
 * helper such as TapAt, before it reads the log. SetUp builds the camera and the screen that the
 * px positions refer to.
 */
#include "Support.h"
#include "engine/core/World.h"
#include "engine/ui/Input.h"

using namespace engine;

namespace {

std::string told;  // what the widgets heard, in order
// Empties the log as it hands it out, so each check sees just what came since the one before.
std::string Take() { return std::exchange(told, ""); }

struct Listener : PointerTarget {
  bool takesDrag = false;
  std::function<void(const std::string& event)> reaction;

  // The event is logged before the reaction runs, so it is on record even if the reaction throws.
  // The reaction comes last because it may destroy this listener; nothing of the listener may be
  // used after it.
  void Hear(const std::string& event) {
    told += object->name.str() + ":" + event + " ";
    if (reaction) reaction(event);
  }
  void PointerDown(const Pointer&) override { Hear("down"); }
  void PointerUp(const Pointer&) override { Hear("up"); }
  void PointerClick(const Pointer&) override { Hear("click"); }
  // This is a question and not an event, so it leaves no trace in the log.
  bool TakesDrag(Vec2) const override { return takesDrag; }
  void DragBegin(const Pointer&) override { Hear("begin"); }
  void Drag(const Pointer&) override { Hear("drag"); }
  void DragEnd(const Pointer&) override { Hear("end"); }
};

}  // namespace

class InputTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    told.clear();
    (new SceneObject("Camera"))->Add<Camera>();
    screen = (new SceneObject("screen"))->Add<ScreenRoot>()->object;
  }
  // A widget that listens, in px from the upper left corner.
  Listener* Add(const char* name, Box place, SceneObject* parent = nullptr) {
    SceneObject* object = AddPlain(name, place, parent);
    // The touchable image gives the widget an area that can be hit. Without it the listener would
    // be passed over.
    object->Add<Image>()->touchable = true;
    return object->Add<Listener>();
  }
  SceneObject* AddPlain(const char* name, Box place, SceneObject* parent = nullptr) {
    auto* object = new SceneObject(name);
    object->SetParent(parent ? parent : screen.get(), false);
    auto* rect = object->Add<Rect>();
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetSize(place.Size());
    // The box counts down from the top while y grows upwards here, and the position is that of the
    // centre. The box {100, 100, 400, 100} gives {300, -150}: 100 + 400 / 2 and -100 - 100 / 2.
    rect->SetAnchoredPosition({place.x + place.w / 2, -place.y - place.h / 2});
    return object;
  }

  Ref<SceneObject> screen;
};

TEST_F(InputTest, TheUppermostWidgetIsTouched) {
  using Object = SceneObject*;
  // Both widgets lie on the same box, x from 100 to 500 and y from 100 to 200, and upper is added
  // last, so it wins unless the change prevents it. The tested point is near the left edge on
  // purpose: turned by 90 degrees about its centre at x 300, upper spans x from 250 to 350 and no
  // longer holds x 120.
  const struct {
    const char* what;
    std::function<void(Object lower, Object upper)> change;
    // Empty means that the touch is swallowed: a widget lies there, but no target gets it. "panel"
    // means that the visual of upper still catches the touch, which then goes up to its parent and
    // not down to the sibling beneath.
    const char* touched;
  } cases[] = {
      {"later in the tree", [](Object, Object) {}, "upper"},
      {"a canvas in a higher layer", [](Object lower, Object) { lower->Add<Canvas>()->layer = Canvas::Layer::UI; },
       "lower"},
      {"a canvas of higher order", [](Object lower, Object) { lower->Add<Canvas>()->order = 1; }, "lower"},
      {"a hidden canvas", [](Object, Object upper) { upper->Add<Canvas>()->SetEnabled(false); }, "lower"},
      {"a canvas that takes no pointers", [](Object, Object upper) { upper->Add<Canvas>()->touchable = false; },
       "lower"},
      {"a group that lets pointers through",
       [](Object, Object upper) { upper->Add<CanvasGroup>()->blocksTouch = false; }, "lower"},
      {"a group that does not react", [](Object, Object upper) { upper->Add<CanvasGroup>()->interactable = false; },
       ""},
      {"an invisible group", [](Object, Object upper) { upper->Add<CanvasGroup>()->alpha = 0; }, "upper"},
      {"a visual that is not touchable", [](Object, Object upper) { upper->Get<Image>()->touchable = false; }, "lower"},
      {"scaled down to nothing",
       [](Object, Object upper) {
         upper->local.scale = {0, 0};
       },
       "lower"},
      {"turned out of the way", [](Object, Object upper) { upper->local.rotation = 90; }, "lower"},
      {"a component that is off", [](Object, Object upper) { upper->Get<Listener>()->SetEnabled(false); }, "panel"},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Listener* panel = Add("panel", {0, 0, 1080, 2400});
    SceneObject* lower = Add("lower", {100, 100, 400, 100}, panel->object)->object;
    SceneObject* upper = Add("upper", {100, 100, 400, 100}, panel->object)->object;
    c.change(lower, upper);
    const PointerTarget* target = Input::TargetAt({120, 150});
    EXPECT_EQ(target ? target->object->name.str() : "", c.touched);
    // Asked apart from the target, since a point can be over a widget though nobody hears the
    // touch, as with the group that does not react.
    EXPECT_TRUE(Input::OverWidget({120, 150}));
    // Takes both children with it at once; otherwise the widgets of this case would lie under
    // those of the next.
    panel->object->DestroyNow();
  }
  EXPECT_FALSE(Input::OverWidget({120, 150}));
}

TEST_F(InputTest, AMaskHidesWhatLeavesIt) {
  SceneObject* window = AddPlain("window", {0, 0, 500, 500});
  window->Add<Mask>();
  Add("wide", {0, 0, 1000, 100}, window);
  // Both points lie on the child, which is 1000 px wide. What differs is the right edge of the
  // window at 500, beyond which the mask hides the child from touches too.
  EXPECT_TRUE(Input::TargetAt({499, 50}));
  EXPECT_FALSE(Input::TargetAt({501, 50}));
}

TEST_F(InputTest, PressReleaseAndClickComeInOrder) {
  const struct {
    Vec2 press, release;
    // Widget a spans x from 100 to 200 and b from 300 to 400. The up goes to the widget that was
    // pressed, wherever the finger is by then; the click needs the release on that same widget. A
    // press on nothing stays unheard even if it is released on a.
    const char* heard;
  } cases[] = {
      {{150, 150}, {150, 150}, "a:down a:up a:click "},
      {{150, 150}, {190, 190}, "a:down a:up a:click "},  // a long way, but still on it
      {{150, 150}, {350, 150}, "a:down a:up "},
      {{350, 150}, {150, 150}, "b:down b:up "},
      {{900, 900}, {150, 150}, ""},
  };
  Add("a", {100, 100, 100, 100});
  Add("b", {300, 100, 100, 100});
  for (const auto& c : cases) {
    Input::PressAt(c.press);
    Input::ReleaseAt(c.release);  // between two frames, and yet a full tap
    game->Step();
    // The second frame is needed because press and release are handled in a frame each, even when
    // both were there before the first.
    game->Step();
    EXPECT_EQ(Take(), c.heard);
  }
}

TEST_F(InputTest, ADragTakenOverByAnOuterWidgetCancelsTheClick) {
  Listener* list = Add("list", {0, 0, 1000, 1000});
  list->takesDrag = true;
  Listener* button = Add("button", {100, 100, 800, 800}, list->object);
  // A way of 5 px to each side is too short for a drag, so it still counts as a tap.
  game->Drag({500, 500}, {505, 505}, 0.03f);
  EXPECT_EQ(Take(), "button:down button:up button:click ");
  Input::PressAt({500, 500});
  // The moves arrive between two frames and are merged, hence a single list:drag. Before the list
  // begins its drag, the button gets its up without a click.
  for (float y : {490, 400, 300}) Input::MoveTo({500, y});
  Input::ReleaseAt({500, 300});
  game->Step();
  game->Step();
  EXPECT_EQ(Take(), "button:down button:up list:begin list:drag list:end ");

  // Now the inner widget takes the drag itself, so the list hears nothing. The click comes as
  // well, because y 300 is still on the button, which reaches from 100 to 900.
  button->takesDrag = true;
  game->Drag({500, 500}, {500, 300}, 0.03f);
  EXPECT_EQ(Take(), "button:down button:begin button:drag button:up button:click button:end ");
}

TEST_F(InputTest, FingersAreToldApart) {
  Add("a", {100, 100, 100, 100});
  Add("b", {300, 100, 100, 100});
  Input::PressAt({150, 150}, 0);
  Input::PressAt({350, 150}, 1);
  game->Step();
  Input::ReleaseAt({150, 150}, 0);
  game->Step();
  // An assertion that ends the test, since the two lines below index into the touches.
  ASSERT_EQ(Input::Touches().size(), 2u);
  EXPECT_EQ(Input::Touches()[0].phase, Input::Phase::Ended);
  EXPECT_EQ(Input::Touches()[1].phase, Input::Phase::Held);
  Input::ReleaseAt({350, 150}, 1);
  game->Step();
  EXPECT_EQ(Take(), "a:down b:down a:up a:click b:up b:click ");
}

TEST_F(InputTest, EachPhaseOfATouchIsSeenForOneFrame) {
  using enum Input::Phase;
  Input::PressAt({10, 10});
  Input::MoveTo({20, 10});
  Input::ReleaseAt({20, 10});
  Input::PressAt({30, 10});
  // The first four calls are made before any frame, yet each press and release gets a frame of its
  // own: the second press waits until the first touch has ended. The move to {20, 10} does not
  // show as a phase, as the release follows it at once.
  const std::vector<Input::Phase> expected = {Began, Ended, Began, Held, Moved, Ended};
  for (size_t frame = 0; frame < expected.size(); frame++) {
    if (frame == 4) Input::MoveTo({40, 10});
    if (frame == 5) Input::ReleaseAt({50, 10});
    game->Step();
    ASSERT_EQ(Input::Touches().size(), 1u) << "frame " << frame;
    EXPECT_EQ(Input::Touches()[0].phase, expected[frame]) << "frame " << frame;
    if (frame == 0) EXPECT_EQ(Input::Touches()[0].screen, Vec2(10, 10)) << "where it went down";
  }
  EXPECT_EQ(Input::Touches()[0].screen, Vec2(50, 10));
  // An ended touch is still listed in its last frame and is gone in the next.
  game->Step();
  EXPECT_TRUE(Input::Touches().empty());
}

TEST_F(InputTest, WhatHasJustComeUnderAPlayersFingerTakesNoTap) {
  using Object = SceneObject*;
  const struct {
    const char* what;
    // The tap is at x 200. Shifted by 20, upper spans 120 to 520 and is still under it; shifted by
    // 500, it starts at 600 and uncovers lower.
    std::function<void(Object lower, Object upper)> change;
    const char* heard;  // of a tap at once; later all of them are tapped
  } cases[] = {
      {"nothing changed", [](Object, Object) {}, "upper:down upper:up upper:click "},
      {"one above it went", [](Object, Object upper) { upper->SetActive(false); }, ""},
      {"one came over it", [](Object lower, Object) { lower->SetLastSibling(); }, ""},
      {"one above it moved away", [](Object, Object upper) { upper->local.position.x += 500; }, ""},
      {"it moved a little", [](Object, Object upper) { upper->local.position.x += 20; },
       "upper:down upper:up upper:click "},
      {"it takes quick taps",
       [](Object lower, Object) {
         // Exempts lower from the wait, though it has just come to the top like the one in the
         // case before.
         lower->Add<QuickTaps>();
         lower->SetLastSibling();
       },
       "lower:down lower:up lower:click "},
  };
  Input::ofPlayer = true;
  for (const auto& c : cases) {
    SCOPED_TRACE(c.what);
    Listener* list = Add("list", {0, 0, 1080, 1000});
    list->takesDrag = true;
    SceneObject* lower = Add("lower", {100, 100, 400, 100}, list->object)->object;
    SceneObject* upper = Add("upper", {100, 100, 400, 100}, list->object)->object;
    // Gives the new widgets time to count as settled, so that the change below is the one thing
    // that is fresh.
    game->Play(0.5f);
    c.change(lower, upper);
    // One tap comes right after the change and one 0.15 s later, both with the same outcome. The
    // tap after a further 0.2 s must be heard by somebody, so the wait has to be over by then.
    for (float wait : {0.15f, 0.2f}) {
      game->TapAt({200, 150});
      EXPECT_EQ(Take(), c.heard);
      game->Play(wait);
    }
    game->TapAt({200, 150});
    EXPECT_NE(Take(), "");

    // Where upper was on top, this uncovers lower just before the drag, which a tap would not
    // survive.
    upper->DestroyNow();
    game->Drag({200, 150}, {200, 500}, 0.03f);
    EXPECT_NE(Take().find("list:begin"), std::string::npos);  // a drag is meant wherever it begins
    list->object->DestroyNow();
  }
}

TEST_F(InputTest, SwitchingOffLetsEveryFingerGoWithoutAClick) {
  Listener* button = Add("a", {100, 100, 100, 100});
  Input::PressAt({150, 150});
  game->Step();
  // The list of touches is empty at once, without a frame. The listener still gets its up, so that
  // no widget is left pressed.
  Input::SetOn(false);
  EXPECT_TRUE(Input::Touches().empty());
  game->Step();
  EXPECT_EQ(Take(), "a:down a:up ");
  game->TapAt({150, 150});
  game->PressBack();
  EXPECT_FALSE(Input::BackPressed());
  EXPECT_EQ(Take(), "");

  Input::SetOn(false);
  Input::SetOn(true);            // the last call wins
  Input::ReleaseAt({150, 150});  // of a finger that was let go long ago
  game->Step();
  EXPECT_EQ(Take(), "");
  game->PressBack();
  EXPECT_TRUE(Input::BackPressed());
  // A back press is seen for one frame, like the phases of a touch.
  game->Step();
  EXPECT_FALSE(Input::BackPressed());

  // Input goes off in the middle of the down and on again with the up that this causes. The click
  // stays away all the same.
  button->reaction = [](const std::string& event) { Input::SetOn(event != "down"); };
  game->TapAt({150, 150});
  EXPECT_EQ(Take(), "a:down a:up ");
}

TEST_F(InputTest, AListenerMayDestroyWhatItBelongsTo) {
  // Each ending is tried at each of four events, twelve runs in all. The last one also removes the
  // camera, without which a px position has no place in the world.
  const std::function<void()> endings[] = {
      [] { World::Find("list")->DestroyNow(); },
      [this] { screen->DestroyNow(); },
      [this] {
        screen->DestroyNow();
        Camera::Main()->object->DestroyNow();
      },
  };
  for (const auto& end : endings)
    for (const char* when : {"down", "up", "click", "begin"}) {
      SCOPED_TRACE(when);
      // Puts back what the ending of the run before has destroyed; a reference to a destroyed
      // object tests as false.
      if (!Camera::Main()) (new SceneObject("Camera"))->Add<Camera>();
      if (!screen) screen = (new SceneObject("screen"))->Add<ScreenRoot>()->object;
      const Ref<Listener> list = Add("list", {0, 0, 1000, 1000});
      list->takesDrag = true;
      const Ref<Listener> button = Add("button", {100, 100, 800, 800}, list->object);
      // Both get the same reaction because the events are spread over them: the button hears down,
      // up and click, the list hears begin.
      list->reaction = button->reaction = [&](const std::string& event) {
        if (event == when) end();
      };
      game->TapAt({150, 150});
      // The tap brings the first three events and the drag the begin. The drag also runs when the
      // tap has already destroyed everything, so input must cope with an empty screen.
      game->Drag({150, 150}, {600, 600}, 0.05f);
      EXPECT_FALSE(list);
      EXPECT_FALSE(Input::TargetAt({150, 150}));
    }
}

TEST_F(InputTest, AFailingListenerEndsOnlyItsOwnCall) {
  Expect("broken press");
  Add("a", {100, 100, 100, 100})->reaction = [](const std::string& event) {
    if (event == "down") throw std::runtime_error("broken press");
  };
  game->TapAt({150, 150});
  EXPECT_EQ(Take(), "a:down a:up a:click ");
}
