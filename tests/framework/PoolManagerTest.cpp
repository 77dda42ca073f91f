/*
 * Checks how pooled copies of templates are spawned, returned, reused and destroyed. The tests
 * write two tiny prefabs, one with a component that counts its callbacks and one that is a bare
 * object, and spawn them through Pool. They then compare object identity, position and lifetime. A
 * destroyed object counts as gone only after a game step, so several tests step before they look
 * at their references.
 */
#include "Support.h"
#include "engine/content/Fields.h"
#include "framework/spare/PoolRegister.h"

using namespace Vastel;

namespace {

struct Shot : Poolable {
  int spawned = 0, recycled = 0;
  Vec2 wokeAt;
  // Keeps the place the object has at the moment it is enabled. This shows whether Spawn moves a
  // copy before it wakes it, for new copies and reused ones alike.
  void WhenEnabled() override { wokeAt = object->Position(); }
  void OnSpawnCallback() override { spawned++; }
  void OnRecycleCallback() override { recycled++; }
};
FIELDS(Shot, Component)

}  // namespace

class PoolManagerTest : public EngineTest {
 protected:
  void SetUp() override {
    EngineTest::SetUp();
    WriteContent("Prefabs/Shot", R"({"Shot": {}})");
    WriteContent("Prefabs/Spark", "{}");
    shot = Assets::Template<Shot>("Prefabs/Shot");
    spark = Assets::Template("Prefabs/Spark");
  }
  Ref<Shot> shot;
  Ref<SceneObject> spark;
};

TEST_F(PoolManagerTest, CopiesComeBackInTheOrderOfTheirReturn) {
  Ref<Shot> a = Pool::Spawn(shot, {1, 2}), b = Pool::Spawn(shot, {3, 4});
  EXPECT_EQ(a->wokeAt, (Vec2{1, 2}));  // not where its template stands
  EXPECT_EQ(a->spawned, 1);
  // A LifeRef ends when its copy is recycled, while the plain Ref in a stays valid because the
  // object itself lives on in the pool.
  LifeRef<Shot> target = a;
  Pool::Recycle(a);
  Pool::Recycle(b);
  EXPECT_FALSE(a->object->IsActive());
  EXPECT_EQ(a->recycled, 1);
  EXPECT_FALSE(target);
  // Returned first, so handed out first: a comes before b, as in a queue.
  EXPECT_EQ(Pool::Spawn(shot, {5, 6}, 90.0f), a);
  EXPECT_EQ(a->wokeAt, (Vec2{5, 6}));
  EXPECT_FLOAT_EQ(a->object->Rotation(), 90);
  EXPECT_EQ(Pool::Spawn(shot), b);
}

TEST_F(PoolManagerTest, PlacesAreInTheWorldAndScaleIsTheParents) {
  auto* parent = new SceneObject("parent");
  // The parent is moved, turned and scaled on purpose. A copy spawned without a place still lands
  // at the world's origin with no rotation, while its local scale of 1 means it is drawn at the
  // parent's scale of 2.
  parent->local = {{5, 5}, 30, {2, 2}};
  SceneObject* copy = Pool::Spawn(spark, parent);
  EXPECT_EQ(copy->parent(), parent);
  EXPECT_NEAR(copy->Position().Length(), 0, 1e-5);
  EXPECT_NEAR(copy->Rotation(), 0, 1e-5);
  EXPECT_EQ(copy->local.scale, (Vec2{1, 1}));
}

TEST_F(PoolManagerTest, OnlyRegisteredTemplatesKeepTheirCopies) {
  // The last argument keeps the template from being registered, so recycling this copy destroys
  // it.
  Ref<SceneObject> loose = Pool::Spawn(spark, nullptr, {}, {1, 1}, 0, false);
  EXPECT_FALSE(Pool::HasPooled(spark));
  Pool::Recycle(loose);
  game->Step();
  EXPECT_FALSE(loose);

  Ref<SceneObject> twice = Pool::Spawn(spark);
  EXPECT_TRUE(Pool::HasSpawned(twice));
  Pool::Recycle(twice);
  Pool::Recycle(twice);  // it is not in use any more, so this destroys it
  game->Step();
  EXPECT_FALSE(twice);
  EXPECT_TRUE(Pool::Spawn(spark));
}

TEST_F(PoolManagerTest, RegisteringFillsUpToASize) {
  SceneObject* fresh = PoolManager::Instance()->object->Find("New copies");
  // The size is a total and not an amount to add: asking for 3 twice leaves 3 copies, and 5 then
  // adds only two.
  for (auto [size, expected] : {std::pair{3, 3u}, {3, 3u}, {5, 5u}}) {
    Pool::RegisterPool(spark, size);
    EXPECT_EQ(fresh->children().size(), expected);
  }
}

TEST_F(PoolManagerTest, DestroyAllLeavesNoCopy) {
  std::vector<Ref<SceneObject>> copies;
  for (int i = 0; i < 4; i++) copies.push_back(Pool::Spawn(spark));
  copies.push_back(Pool::Spawn(shot)->object);
  // DestroyAll meets copies in three states here: one waiting in the pool, one already destroyed,
  // and the rest in use.
  Pool::Recycle(copies[0]);
  copies[1]->DestroyNow();  // as when its scene ends
  Pool::DestroyAll();
  game->Step();
  for (auto& copy : copies) EXPECT_FALSE(copy);
  EXPECT_TRUE(Pool::HasPooled(spark));
  EXPECT_TRUE(Pool::Spawn(spark));
  // The copy spawned just above is still in use, and the template stays known after this call.
  Pool::UnRegisterPool(spark);
  EXPECT_TRUE(Pool::HasPooled(spark));
}

TEST_F(PoolManagerTest, AWarmPoolAllocatesNothing) {
  std::array<SceneObject*, 60> copies;
  auto spawn = [&](SceneObject* prefab) {
    for (SceneObject*& one : copies) one = Pool::Spawn(prefab, {1, 1});
  };
  auto recycle = [&] {
    for (SceneObject* one : copies) Pool::Recycle(one);
  };
  // Sixty copies of another template make the pool's own containers grow before anything is
  // measured. The sixty shots also exist before the counter starts, so only recycling and reuse
  // are counted.
  spawn(spark);
  recycle();
  Pool::DestroyAll();  // leaves room for as many others
  game->Step();
  spawn(shot->object);
  game->Step();
  Allocations allocations;
  recycle();  // all at once, for the first time
  spawn(shot->object);
  recycle();
  EXPECT_EQ(allocations.Count(), 0);
}

TEST_F(PoolManagerTest, PoolRegistersPrepareThemAtTheirTime) {
  // The second entry has no prefab and must not stop the first from being registered. With the
  // mode Start, registration waits for the first step after the object is made.
  WriteContent("Prefabs/Field", R"({"PoolRegister": {"startupPoolMode": "Start", "pools": [
      {"prefab": "Prefabs/Spark", "size": 2}, {"size": 3}]}})");
  auto* pools = Instantiate(Assets::Template<PoolRegister>("Prefabs/Field"));
  EXPECT_FALSE(Pool::HasPooled(Assets::Template("Prefabs/Spark")));
  game->Step();
  EXPECT_TRUE(Pool::HasPooled(Assets::Template("Prefabs/Spark")));
  pools->UnRegisterPools(false);
  EXPECT_FALSE(pools->enabled());
}
