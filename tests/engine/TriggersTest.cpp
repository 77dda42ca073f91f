/*
 * Checks how colliders find each other, both through begin and end calls to listeners and through
 * direct questions by point, circle and swept circle. A Listener writes each call as "self+other "
 * or "self-other " into the shared string told. Step() runs the game once, hands that text back
 * and empties it, so a test compares exactly what one step reported. SetUp clears told as well, so
 * that nothing carries over from an earlier test.
 */
#include "engine/core/Triggers.h"

#include <set>
#include <sstream>

#include "Support.h"

using namespace engine;

namespace {

std::string told;

struct Listener : Component, TouchListener {
  std::function<void(Collider&)> react;
  void TouchBegins(Collider& other) override {
    // Written before react runs, so the call stays on record even when the reaction throws or
    // destroys one of the two objects.
    told += object->name.str() + "+" + other.object->name.str() + " ";
    if (react) react(other);
  }
  void TouchEnds(Collider& other) override { told += object->name.str() + "-" + other.object->name.str() + " "; }
};

Collider* Add(const char* name, Vec2 at, float radius = 0.5f, bool listens = false) {
  auto* object = new SceneObject(name);
  object->local.position = at;
  auto* collider = object->Add<Collider>();
  collider->radius = radius;
  if (listens) object->Add<Listener>();
  return collider;
}
Collider* AddBox(const char* name, Vec2 at, Vec2 size) {
  Collider* box = Add(name, at);
  box->size = size;
  return box;
}

std::string Names(const std::vector<Collider*>& found) {
  std::string names;
  for (Collider* c : found) names += c->object->name.str() + " ";
  return names;
}

}  // namespace

class TriggersTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    told.clear();
  }
  std::string Step() {
    game->Step(0.0201f);
    // The exchange leaves told empty, so a following step in which nothing changes gives "".
    return std::exchange(told, "");
  }
};

TEST_F(TriggersTest, ShapesTouch) {
  // Two circles of radius 1 touch up to a distance of 2: 1.9 does, 2.1 does not, and {1.5, 1.5} is
  // about 2.12 away. Scale 2 doubles the other radius, so 2.9 is within 3. Against a 2 by 2 box
  // the nearest point counts: at {1.8, 1.8} its corner is about 1.13 away, at {1.6, 1.6} about
  // 0.85. The last two boxes have far centres but reach over the circle's own centre.
  struct {
    Vec2 at, boxSize;  // of the other one; a circle of radius 1 without a size
    float scale;
    bool touches;
  } cases[] = {
      {{1.9f, 0}, {}, 1, true},         {{2.1f, 0}, {}, 1, false},       {{1.5f, 1.5f}, {}, 1, false},
      {{2.9f, 0}, {}, 2, true},         {{1.9f, 0}, {2, 2}, 1, true},    {{2.1f, 0}, {2, 2}, 1, false},
      {{1.8f, 1.8f}, {2, 2}, 1, false}, {{1.6f, 1.6f}, {2, 2}, 1, true}, {{0, 30}, {2, 60}, 1, true},
      {{40, 0}, {100, 1}, 1, true},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(testing::PrintToString(std::pair(c.at.x, c.at.y)));
    Collider* circle = Add("a", {}, 1, true);
    Collider* other = Add("b", c.at, 1);
    other->size = c.boxSize;
    other->object->local.scale = {c.scale, c.scale};
    // Asked from both sides, as the answer must not depend on which collider is asked. Only "a"
    // listens, so the step reports the pair once.
    EXPECT_EQ(circle->Touches(*other), c.touches);
    EXPECT_EQ(other->Touches(*circle), c.touches);
    EXPECT_EQ(Step(), c.touches ? "a+b " : "");
    circle->object->DestroyNow();
    other->object->DestroyNow();
  }
}

TEST_F(TriggersTest, TellsWhoListensOnceForEachTouch) {
  Collider* area = Add("area", {}, 1, true);
  Collider* foe = Add("foe", {5, 0});
  EXPECT_EQ(Step(), "");
  // The radii add up to 1.5, so a distance of 1 touches and a distance of 3 does not.
  foe->object->local.position = {1, 0};
  EXPECT_EQ(Step(), "area+foe ");
  EXPECT_EQ(Step(), "");
  foe->object->local.position = {3, 0};
  EXPECT_EQ(Step(), "area-foe ");
  // Here the listener stands still and the other one jumps, and the way between does not count.
  // When the listener itself jumps it does, as AShotJumpsOverNothing shows.
  foe->object->local.position = {-3, 0};
  EXPECT_EQ(Step(), "") << "what only jumps to the other side touches nothing in between";

  foe->object->local.position = {0, 0};
  Time::scale = 0;
  EXPECT_EQ(Step(), "") << "no steps while the game is paused";
  Time::scale = 1;
  EXPECT_EQ(Step(), "area+foe ");
  // Switching the other collider off ends the touch and is told, unlike destroying it further
  // down.
  foe->SetEnabled(false);
  EXPECT_EQ(Step(), "area-foe ");
  foe->SetEnabled(true);
  EXPECT_EQ(Step(), "area+foe ") << "switched on inside";
  // The listener misses the end of this touch, and once it is on again the same touch begins anew.
  area->object->SetActive(false);
  EXPECT_EQ(Step(), "") << "who is off is told nothing";
  area->object->SetActive(true);
  EXPECT_EQ(Step(), "area+foe ");
  foe->object->DestroyNow();
  EXPECT_EQ(Step(), "") << "nobody is told of what no longer exists";
}

TEST_F(TriggersTest, NobodyIsToldOfSilentOnes) {
  Add("unit", {}, 1, true);
  Collider* cell = AddBox("cell", {}, {1, 1});
  cell->SetEnabled(false);
  // Silence only keeps listeners from being told: AtPoint still finds the cell.
  cell->silent = true;
  cell->SetEnabled(true);
  EXPECT_EQ(Step(), "");
  std::vector<Collider*> found;
  Triggers::AtPoint({}, found);
  EXPECT_EQ(Names(found), "unit cell ");
}

TEST_F(TriggersTest, ToldOnlyOfTheTagsItNotices) {
  Collider* shot = Add("shot", {}, 1, true);
  shot->notices = {"Enemy", "Border"};
  // All four lie on the shot, so only their tags can decide. Each is named like its tag, which
  // makes the report readable.
  for (const char* tag : {"Unit", "Enemy", "Shield", "Border"}) Add(tag, {})->object->tag = tag;
  EXPECT_EQ(Step(), "shot+Enemy shot+Border ");
}

TEST_F(TriggersTest, AShotJumpsOverNothing) {
  // With radius 0.1 the shot reaches circles of radius 0.5 up to 0.6 beside its way: "far" at 0.3
  // is hit, "beside" at 0.7 is missed. "far" is added before "near", so a report in order of
  // creation would fail.
  Collider* shot = Add("shot", {0, 0}, 0.1f, true);
  Add("far", {0.3f, 8});
  Add("near", {0, 4});
  Add("beside", {0.7f, 6});
  AddBox("border", {0, 12}, {20, 1});
  // Gives the shot a known place, from which its way in the next step is measured.
  Step();
  shot->object->local.position = {0, 20};
  EXPECT_EQ(Step(), "shot+near shot+far shot+border ") << "in the order of the way";
  // At y = 20 the shot touches none of them any more, so the touches made on the way end one step
  // later.
  EXPECT_EQ(Step(), "shot-far shot-near shot-border ");
}

TEST_F(TriggersTest, TheWayOutIsNoNewTouch) {
  Collider* shot = Add("shot", {0, 0}, 0.1f, true);
  Add("foe", {0, 0});
  EXPECT_EQ(Step(), "shot+foe ");
  // The way starts inside the foe, whose touch has already been told. Only the end may follow, not
  // a second begin.
  shot->object->local.position = {0, 2};
  EXPECT_EQ(Step(), "shot-foe ");
}

TEST_F(TriggersTest, OnlyWhatIsStillOnIsTold) {
  struct {
    const char* name;
    std::function<void(Collider& shot, Collider& hit)> react;
    const char* told;
  } cases[] = {
      {"the shot is used up", [](auto& shot, auto&) { shot.SetEnabled(false); }, "shot+a "},
      {"the shot is destroyed", [](auto& shot, auto&) { shot.object->DestroyNow(); }, "shot+a "},
      {"its listener is switched off", [](auto& shot, auto&) { shot.template Get<Listener>()->SetEnabled(false); },
       "shot+a "},
      {"the other victim is gone", [](auto&, auto&) { World::Find("b")->DestroyNow(); }, "shot+a "},
      {"it fails", [](auto&, auto&) { throw std::runtime_error("bad hit"); }, "shot+a shot+b "},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.name);
    Collider* shot = Add("shot", {0, 0}, 0.1f, true);
    // A reaction may destroy some of these. The Ref of a destroyed object tests false, so the
    // clean-up below skips it.
    Ref<SceneObject> objects[] = {shot->object, Add("a", {0, 2})->object, Add("b", {0, 4})->object};
    Step();
    // Set after the first step. On the way to y = 5 the shot meets "a" at 2 before "b" at 4, so
    // the reaction to "a" decides whether "b" is still told.
    shot->Get<Listener>()->react = [&](Collider& hit) { c.react(*shot, hit); };
    shot->object->local.position = {0, 5};
    EXPECT_EQ(Step(), c.told);
    for (auto& object : objects)
      if (object) object->DestroyNow();
  }
  // Expected twice, since the reaction throws once for "a" and once for "b": a failing listener
  // does not stop the calls after it.
  Expect("bad hit");
  Expect("bad hit");
}

TEST_F(TriggersTest, ARecycledShotStartsAnew) {
  Add("foe", {0, 4});
  Collider* shot = Add("shot", {0, 8}, 0.1f, true);
  Step();
  shot->object->SetActive(false);
  // The straight way from y = 8 to 0 crosses the foe at 4. Being switched off in between must make
  // the shot forget where it was.
  shot->object->local.position = {0, 0};
  shot->object->SetActive(true);
  EXPECT_EQ(Step(), "") << "it did not fly from its old place to the new one";
}

TEST_F(TriggersTest, Questions) {
  Add("one", {1, 0});
  AddBox("cell", {0, 0}, {2, 2});
  Collider* off = Add("off", {0, 0});
  Collider* late = Add("late", {0, 3});
  off->SetEnabled(false);
  std::vector<Collider*> found;
  // "one" covers x from 0.5 to 1.5 and the cell from -1 to 1, so both hold 0.8. "off" lies there
  // too but is disabled.
  Triggers::AtPoint({0.8f, 0}, found);
  EXPECT_EQ(Names(found), "one cell ");
  // The cell ends at y = 1 and "late" starts at 2.5. The two earlier finds must be gone, so each
  // question empties the list first.
  Triggers::AtPoint({0, 1.5f}, found);
  EXPECT_EQ(Names(found), "");
  // The circle reaches down to y = 1, exactly the edge of the cell, and that counts as touching.
  Triggers::InCircle({0, 2}, 1, found);
  EXPECT_EQ(Names(found), "cell late ");
  late->object->local.position = {0, 9};
  // The circle comes down from y = 12 and meets "late" at its new place, though no step has run
  // since it moved. "one" is 1 beside the way, within 0.5 + 0.6, and is reached after the cell's
  // upper edge.
  Triggers::AlongCircle({0, 12}, {0, -12}, 0.6f, found);
  EXPECT_EQ(Names(found), "late cell one ") << "nearest first, at the places of this moment";
}

// Many on random ways: each is told exactly what plain comparing of all pairs finds.
TEST_F(TriggersTest, AgreesWithComparingAll) {
  std::vector<Collider*> all;
  for (int i = 0; i < 150; i++) {
    Collider* c = Add(std::to_string(i).c_str(), {}, random->Range(0.05f, 0.8f), i % 2);
    if (i % 5 == 0) c->size = {random->Range(0.2f, 40.0f), random->Range(0.2f, 3.0f)};
    all.push_back(c);
  }
  std::set<std::string> touching;
  for (int step = 0; step < 60; step++) {
    for (Collider* c : all) {
      c->object->local.position = {random->Range(-20.0f, 40.0f), random->Range(-60.0f, 60.0f)};
      c->SetEnabled(false);  // so that no way between the places counts
      // A zero leaves the collider off, so pairs with a disabled member are tried as well.
      if (random->Range(0, 4)) c->SetEnabled(true);
    }
    // Switching everything off above makes each touch of this round a new one, so the full set of
    // touching pairs must be reported. Only the first of a pair has to listen; if both do, the
    // pair counts once each way round.
    std::set<std::string> expected;
    for (Collider* a : all)
      for (Collider* b : all)
        if (a != b && a->Get<Listener>() && a->IsLive() && b->IsLive() && a->Touches(*b))
          expected.insert(a->object->name.str() + "+" + b->object->name.str());
    std::istringstream words(Step());
    std::set<std::string> begun;
    for (std::string word; words >> word;)
      if (word.find('+') != word.npos) {
        // The insert fails for a word already there, which catches a pair told twice in one step.
        EXPECT_TRUE(begun.insert(word).second) << word;
      }
    EXPECT_EQ(begun, expected);
  }
}
