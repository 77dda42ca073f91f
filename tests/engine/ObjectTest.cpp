/*
 * Checks the life of objects and components: the order of the hooks, routines and timers that end
 * with their owner, references to what is gone, and callback lists that change while they run.
 * Teller writes each hook into the shared log, which Take empties, so a test can compare the exact
 * order since its last look. Hooks at adding and switching come at once, while started and frame
 * need a step of the game.
 */
#include "Support.h"
#include "engine/core/Tween.h"

using namespace engine;

namespace {

std::string told;  // what the components below did, in order

struct Teller : Component {
  std::string mark;
  void Say(const std::string& what) { told += object->name.str() + mark + ":" + what + " "; }
  void WhenRegistered() override { Say("registered"); }
  void WhenCreated() override { Say("created"); }
  void WhenEnabled() override { Say("enabled"); }
  void WhenStarted() override { Say("started"); }
  void EachFrame() override { Say("frame"); }
  void WhenDisabled() override { Say("disabled"); }
  void WhenDestroyed() override { Say("destroyed"); }

  // Speaks before it waits, so the first number is logged within Start itself. Count(2) says 0, 1
  // and then "counted" after two waits of 0.1 s.
  Routine Count(int times) {
    for (int i = 0; i < times; i++) {
      Say(std::to_string(i));
      co_await Wait(0.1f);
    }
    Say("counted");
  }
  // Stops the routines of its component while being one of them. It still runs on to the next
  // co_await and must not come back from there.
  Routine StopItself() {
    StopRoutines();
    co_await NextFrame();
    Say("must not come");
  }
};

struct Thrower : Component {
  void EachFrame() override { throw std::runtime_error("broken frame"); }
};

std::string Take() { return std::exchange(told, ""); }

}  // namespace

class ObjectTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    told.clear();
  }
};

TEST_F(ObjectTest, HooksComeInOrder) {
  auto* a = new SceneObject("a");
  a->Add<Teller>();
  EXPECT_EQ(Take(), "a:registered a:created a:enabled ");
  game->Step();
  EXPECT_EQ(Take(), "a:started a:frame ");
  a->SetActive(false);
  game->Step();
  EXPECT_EQ(Take(), "a:disabled ");
  a->SetActive(true);
  game->Step();
  EXPECT_EQ(Take(), "a:enabled a:frame ");
  Ref<SceneObject> ref = a;
  a->Destroy();
  // Destroy waits for the end of the frame: the object lives on, gets one more frame, and is then
  // disabled and destroyed. DestroyNow would not wait.
  EXPECT_TRUE(ref);
  game->Step();
  EXPECT_EQ(Take(), "a:frame a:disabled a:destroyed ");
  EXPECT_FALSE(ref);
  EXPECT_THROW(ref->Path(), EmptyReference);
}

TEST_F(ObjectTest, AnInactiveObjectIsCreatedAtItsFirstActivation) {
  auto* parent = new SceneObject("p");
  parent->SetActive(false);
  auto* child = new SceneObject("c");
  // The child must be under the inactive parent before it gets its component; otherwise the hooks
  // would run at once in Add.
  child->SetParent(parent);
  child->Add<Teller>();
  game->Step();
  EXPECT_EQ(Take(), "");
  parent->SetActive(true);
  EXPECT_EQ(Take(), "c:registered c:created c:enabled ");
}

TEST_F(ObjectTest, LifeEndsAtRecyclingWhileTheObjectStays) {
  auto* o = new SceneObject("o");
  auto* teller = o->Add<Teller>();
  Ref<Teller> ref = teller;
  // A Ref holds as long as the object exists, a LifeRef just until EndLife. The timer belongs to
  // that life too, so it must not fire although its 0.05 s pass.
  LifeRef<Teller> life = teller;
  int calls = 0;
  After(0.05f, teller, [&calls] { calls++; });
  o->EndLife();
  game->Play(0.2f);
  EXPECT_TRUE(ref);
  EXPECT_FALSE(life);
  EXPECT_EQ(calls, 0);
}

TEST_F(ObjectTest, AFailureEndsOneHookAndNotTheFrame) {
  // The failing object is made first, and the other one must still get its frame in the same step.
  Expect("bad: frame failed: broken frame");
  (new SceneObject("bad"))->Add<Thrower>();
  (new SceneObject("good"))->Add<Teller>();
  game->Step();
  EXPECT_NE(Take().find("good:frame"), std::string::npos);
}

TEST_F(ObjectTest, PlacesInTheWorldSurviveAnotherParent) {
  auto* parent = new SceneObject("p");
  // Shifted, turned and scaled at once, so the child keeps its place just if its local values undo
  // all three.
  parent->local = {{3, 4}, 90, {2, 2}};
  auto* child = new SceneObject("c");
  child->SetPosition({1, 1});
  child->SetParent(parent);
  EXPECT_NEAR(child->Position().x, 1, 1e-4);
  EXPECT_NEAR(child->Position().y, 1, 1e-4);
  EXPECT_NEAR(child->Rotation(), 0, 1e-4);
  child->SetPosition({5, 6});
  EXPECT_NEAR(Distance(child->Position(), {5, 6}), 0, 1e-4);
}

TEST_F(ObjectTest, RoutinesRunAtOnceAndEndWithTheirObject) {
  auto* o = new SceneObject("o");
  auto* teller = o->Add<Teller>();
  Take();
  RoutineRef routine = teller->Start(teller->Count(2));
  EXPECT_EQ(Take(), "o:0 ");
  EXPECT_TRUE(routine.Running());
  // The limit of 1 keeps a routine that hangs from blocking the test.
  game->PlayUntil([&] { return !routine.Running(); }, 1);
  EXPECT_NE(Take().find("o:counted"), std::string::npos);

  routine = teller->Start(teller->Count(9));
  // Switching off ends the routine for good; switching on again does not resume it.
  o->SetActive(false);
  EXPECT_FALSE(routine.Running());
  o->SetActive(true);
  teller->Start(teller->StopItself());
  game->Play(0.2f);
  EXPECT_EQ(Take().find("must not come"), std::string::npos);
}

TEST_F(ObjectTest, ScaledWaitsStandStillWhileTheGameIsPaused) {
  auto* teller = (new SceneObject("o"))->Add<Teller>();
  RoutineRef routine = teller->Start(teller->Count(1));
  Time::scale = 0;
  game->Play(1);
  EXPECT_TRUE(routine.Running());
  Time::scale = 1;
  game->Play(0.2f);
  EXPECT_FALSE(routine.Running());
}

TEST_F(ObjectTest, ACallbackListThatNeverRunsForgetsOwnersThatAreGone) {
  struct Listener : Component {
    void Hear() {}
  };
  for (auto add : {&CallbackList<>::Add, &CallbackList<>::AddOnce, &CallbackList<>::AddLast}) {
    CallbackList<> list;
    for (int i = 0; i < 100; i++) {
      auto* listener = (new SceneObject("listener"))->Add<Listener>();
      (list.*add)({listener, &Listener::Hear});
      // Before each addition all but the first listener are destroyed, so two is the most that may
      // be left: the first and the new one. The list never runs here, so adding has to clear out
      // the dead ones.
      EXPECT_LE(list.Count(), 2);
      if (i) listener->object->DestroyNow();  // the first one stays
    }
  }
}

TEST_F(ObjectTest, CallbackListsMayChangeWhileTheyRun) {
  struct Listener : Component {
    CallbackList<>* list = nullptr;
    Listener* other = nullptr;
    std::string* log = nullptr;
    void A() {
      *log += "A";
      // B has not had its turn yet and is skipped in this very pass, while D waits for the next.
      // Hence "AC" first and "ACD" in the second pass.
      list->Remove({other, &Listener::B});
      list->Add({this, &Listener::D});
    }
    void B() { *log += "B"; }
    void C() { *log += "C"; }
    void D() { *log += "D"; }
  };
  CallbackList<> list;
  std::string log;
  auto* l = (new SceneObject("l"))->Add<Listener>();
  l->list = &list;
  l->other = l;
  l->log = &log;
  list.Add({l, &Listener::A});
  list.Add({l, &Listener::B});
  list.Add({l, &Listener::C});
  list();
  EXPECT_EQ(log, "AC");
  list();
  EXPECT_EQ(log, "ACACD");
  l->object->DestroyNow();
  // The owner is gone, so nothing is called, and the list is empty afterwards.
  list();
  EXPECT_EQ(log, "ACACD");
  EXPECT_TRUE(list.Empty());
}
