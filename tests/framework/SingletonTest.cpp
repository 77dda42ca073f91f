/*
 * Covers the kinds of singletons: those bound to a scene, those that make their own object, those
 * loaded from content, and plain ones without an object. The tests ask through Instance and
 * Initialized before creation, after destruction, across scene loads and during quitting. Instance
 * may create what is missing, depending on the kind, while Initialized only tells whether one
 * exists. The order of these calls therefore matters in each test.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "framework/core/Singleton.h"

using namespace Vastel;

namespace {

struct Bound : SingletonBind<Bound> {
  int awake = 0;
  Ref<Bound> seenByOther;
  void OnAwake() override { awake++; }
};
FIELDS(Bound, Component)

struct EarlyBird : Component {  // stands before Bound in its scene and asks for it in its first step
  bool found = false;
  void WhenCreated() override { found = Bound::Initialized(); }
};
FIELDS(EarlyBird, Component)

struct Free : SingletonFree<Free> {};
struct Lasting : SingletonFreeAlive<Lasting> {};

struct FromTemplate : SingletonResourcesPrefab<FromTemplate> {
  int number = 0;
};
FIELDS(FromTemplate, Component, number)

struct Plain : Singleton<Plain> {
  static inline int made = 0;
  int number = 7, seen = 0;
  void Initialize() override {
    made++;
    // Copies number so a test can see that the member already had its starting value of 7 when
    // Initialize ran.
    seen = number;
  }
};

struct Sheet : SingletonResourcesScriptable<Sheet> {
  int price = 0;
};
FIELDS(Sheet, DataAsset, price)

}  // namespace

class SingletonTest : public EngineTest {};

TEST_F(SingletonTest, BoundOnesAreNeverMade) {
  // Announces the message that the next line is meant to cause.
  Expect("[SingletonMono][Bound] must be added to scene before run!");
  EXPECT_FALSE(Bound::Instance());
  EXPECT_FALSE(Bound::Initialized());
}

TEST_F(SingletonTest, AScenesSingletonsAreThereBeforeAnythingWakes) {
  WriteContent("Scenes/Index", R"(["One"])");
  // EarlyBird comes first to ask before Bound has had its turn, and the third root brings a second
  // Bound. The earlier one stays the instance.
  WriteContent("Scenes/One", R"({"roots": [{"EarlyBird": {}}, {"Bound": {}}, {"name": "again", "Bound": {}}]})");
  for (int visit = 0; visit < 2; visit++) {  // the second time, the first instance has ended with its scene
    World::LoadNow(0);
    game->Step();
    EXPECT_TRUE(World::FindActive<EarlyBird>()->found);
    ASSERT_TRUE(Bound::Initialized());
    // Each visit has a new instance, so the count is 1 both times and not 2 on the second.
    EXPECT_EQ(Bound::Instance()->awake, 1);
    EXPECT_FALSE(World::Find("again"));  // the duplicate went with its object
  }
}

TEST_F(SingletonTest, WhatEndedIsNotMadeAgainButMayComeBack) {
  Ref<Free> first = Free::Instance();
  ASSERT_TRUE(first);
  EXPECT_EQ(first->object->name, "Free");
  EXPECT_EQ(Free::Instance(), first);
  first->object->DestroyNow();
  // After its object was destroyed, asking again gives nothing and makes no new object. One added
  // by hand does become the instance.
  EXPECT_FALSE(Free::Instance());
  EXPECT_FALSE(World::Find("Free"));
  Free* second = (new SceneObject("later"))->Add<Free>();
  EXPECT_EQ(Free::Instance(), second);
}

TEST_F(SingletonTest, OnlyTheAliveKindSurvivesASceneChange) {
  WriteContent("Scenes/Index", R"(["One"])");
  WriteContent("Scenes/One", R"({"roots": []})");
  Free::Instance();
  Lasting::Instance();
  World::LoadNow(0);
  game->Step();
  EXPECT_FALSE(Free::Initialized());
  EXPECT_TRUE(Lasting::Initialized());
}

TEST_F(SingletonTest, NothingIsMadeWhileTheGameQuits) {
  Free::Instance();
  World::AppQuit();
  // Quitting does not take away the instance that already exists, so it can still be reached here.
  // Only after it is destroyed does Instance stay empty.
  Free::Instance()->object->DestroyNow();
  EXPECT_FALSE(Free::Instance());
}

TEST_F(SingletonTest, TemplatesAndFilesOfTheirOwn) {
  WriteContent("Other", "{}");
  Expect("[SingletonMono][FromTemplate] Wrong resources path: Prefabs/FromTemplate/FromTemplate!");
  EXPECT_FALSE(FromTemplate::Instance());
  EXPECT_FALSE(Sheet::Instance());
  // The same singletons failed to load a moment ago. A failed search must not be remembered, or
  // these files would never be found.
  WriteContent("Prefabs/FromTemplate/FromTemplate", R"({"FromTemplate": {"number": 3}})");
  WriteContent("Scriptable/Sheet/Sheet", R"({"price": 5})");
  EXPECT_EQ(FromTemplate::Instance()->number, 3);
  EXPECT_EQ(Sheet::Instance()->price, 5);
}

TEST_F(SingletonTest, PlainOnesStartOverAfterDispose) {
  // The counter is static and outlives a test, so it starts from zero here in repeated runs too.
  Plain::made = 0;
  EXPECT_FALSE(Plain::Initialized());
  EXPECT_EQ(Plain::Instance()->seen, 7);
  Plain::Instance()->number = 8;
  Plain::Instance()->Dispose();
  EXPECT_FALSE(Plain::Initialized());
  // The changed 8 went with the disposed object; this is a second one with a fresh 7.
  EXPECT_EQ(Plain::Instance()->number, 7);
  EXPECT_EQ(Plain::made, 2);
}
